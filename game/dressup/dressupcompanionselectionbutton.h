#pragma once
// A companion in the wardrobe's and the garden's list. A tap puts it beside the pet on the podium.

#include <string>

#include "game/records/companionbreed.h"
#include "game/shell/newitem.h"
#include "game/wallet/prepareablecontentelement.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace game {

class DressupCategoryContent;

class DressupCompanionSelectionButton : public PrepareableContentElement, public NewItem {
public:
    void PrepareContent() override;  // hidden until the player knows the garden
    virtual void ChooseCompanion();
    void SetSelectedByPet(engine::Sprite* portrait);  // who has it; null: nobody
    void SetRemoveButtonActiveState(bool state);

    CompanionBreed GetBreed() const { return companionBreed; }
    bool IsUnlocked() const;  // has hatched in the garden
    bool CanBeNew() const override { return IsUnlocked(); }
    std::string GetWasSeenStatKey() const override { return engine::ToString(companionBreed) + "_was_seen"; }

    void Created() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

protected:
    bool isLocked = false;

private:
    engine::Ref<DressupCategoryContent> categoryContent;
    CompanionBreed companionBreed = CompanionBreed::None;
    engine::Ref<engine::GameObject> lockedDisplay, removeButtonImg, backgroundGlowImage;
    engine::Ref<engine::GameObject> petPortrait;
    engine::Ref<engine::Image> petDisplay;  // in the portrait
};

}  // namespace game
