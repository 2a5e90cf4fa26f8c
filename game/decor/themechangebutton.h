#pragma once
// A theme in the row below the picked thing. A tap puts it on at once; a free or owned one stays, any other only when
// it is bought with the button that then appears.

#include "engine/core/component.h"
#include "game/records/theme.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace game {

class DecorItem;
struct ItemThemeChangeData;

class ThemeChangeButton : public engine::Component {
public:
    void OnItemSelected(DecorItem& item);
    void ResetButton();
    void OnClick();

    void Created() override { ResetButton(); }
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    const ItemThemeChangeData& ThemeData() const;
    void SetupLockVisuals();
    void HandleNotifications();
    void ShowChosen(bool chosen);
    void UpdateItemSavedData();
    void OnPurchaseWithCoins();
    void OnPurchaseWithAd();
    void OnAdFinished();
    void OnSuccessfulUnlock();

    Theme theme = Theme::Default;
    engine::Ref<engine::Image> buttonImage;
    engine::Ref<engine::GameObject> tagCoinsGO, tagAdGO;
    engine::Ref<engine::Label> priceText, globalPriceText;
    engine::Ref<engine::GameObject> selectionFrameGO, selectionTick;
    engine::Ref<engine::Button> globalCoinButton, globalAdButton;  // shared by the row
    engine::Ref<engine::Image> themeChangeNotification;            // glows behind a new theme
    engine::Ref<DecorItem> selectedItem;
};

}  // namespace game
