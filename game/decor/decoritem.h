#pragma once
// An object of a room or the map that can be redecorated: its saved theme is shown from the start, others can be tried
// and bought in the decor mode.

#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "game/decor/theme.h"

namespace game {

class Decoratable;
class DecorDataContainerSO;
class GiftItem;

class DecorItem : public engine::Component {
public:
    engine::Event<Theme> OnThemeChanged;  // raised before the item itself answers the new theme
    engine::Event<Theme> OnThemePurchased;

    void LoadSelectedTheme();  // the saved one; takes back a preview
    void ChangeTheme(Theme theme, bool useEffects) { ChangeTheme(theme, useEffects, useEffects); }
    void ChangeTheme(Theme theme, bool useSelectionEffect, bool canBounce);
    void ChangeThemeAndSaveData(Theme theme, bool useSelectionEffect, bool canBounce);
    bool ItemLockedByProgress() const;  // its building is not built, or it is still wrapped
    bool ItemThemeUnlocked(Theme theme) const;
    bool TryToClick();
    void OnDeselectItem();

    const DecorDataContainerSO& ItemData() const;
    Theme CurrentTheme() const { return currentTheme; }

    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<DecorDataContainerSO> itemData;
    engine::Ref<GiftItem> correspondingGiftBox;  // of a thing that is delivered as a present
    std::vector<engine::Ref<Decoratable>> decoratables;
    Theme currentTheme = Theme::Default;
};

}  // namespace game
