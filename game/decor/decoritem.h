#pragma once
// A thing of a room or the map that can be redecorated: its saved theme is shown from the start, others can be tried
// and bought in the decor mode. It stands beside the thing itself, which knows nothing of it; its parts say what of the
// thing changes.

#include <vector>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "game/records/theme.h"

namespace game {

class Decoratable;
class DecorDataContainerSO;
class GiftItem;
class ObjectDragController;

// A thing that shows its theme itself.
class ThemedThing {
public:
    virtual ~ThemedThing() = default;
    virtual void SetTheme(Theme theme) = 0;
};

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
    bool TryToClick();  // false when it is picked already, or locked
    void OnDeselectItem();
    void OnEnterDecor();
    void OnExitDecor();

    const DecorDataContainerSO& ItemData() const;
    const engine::Ref<GiftItem>& GetCorrespondingGiftBox() const { return correspondingGiftBox; }
    std::vector<engine::Ref<GiftItem>> GetGiftItems() const;  // in which it comes, the last one its own
    Theme CurrentTheme() const { return currentTheme; }
    const engine::Ref<engine::GameObject>& GetThing() const { return thing; }  // none for walls and floors

    void Created() override;
    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    void ShowWrappedThings(bool shown);

    engine::Ref<DecorDataContainerSO> itemData;
    engine::Ref<engine::GameObject> thing;               // stands where the item stands; may be missing
    engine::Ref<GiftItem> correspondingGiftBox;          // of a thing that is delivered as a present
    std::vector<engine::Ref<Decoratable>> decoratables;  // its parts; those below it when none are named
    engine::Ref<ObjectDragController> dragController;    // of a thing that the player can move
    Theme currentTheme = Theme::Default;
};

// What an object shows whose decor item may be missing.
inline Theme ThemeOf(const engine::Ref<DecorItem>& item) {
    return item ? item->CurrentTheme() : Theme::Default;
}

}  // namespace game
