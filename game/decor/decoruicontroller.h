#pragma once
// The interface of the decor mode: the button that opens it, and the row of themes for the thing that is picked.

#include <optional>
#include <vector>

#include "engine/core/event.h"
#include "engine/core/math.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Button;
}

namespace game {

class ButtonIntroductionPanel;
class DecorItem;
class ThemeChangeButton;
enum class Theme : int;

class DecorUIController : public MonoSingleton<DecorUIController> {
public:
    static inline engine::AppEvent<DecorItem*> OnSelectionChanged;  // null: nothing is picked any more

    // Shows the button once the tutorial is over and a second pet has hatched; the first time with an introduction.
    void ShowDecorButton(bool shown);
    ButtonIntroductionPanel* Introduction() const;
    void DecorButtonSetInteractable(bool value);

    bool TryToSelectItem(DecorItem& item);  // false when it is picked already
    void ChangeTheme(Theme theme);          // of the picked thing, to be looked at
    bool PointAtPrice();                    // of a look that is only tried on; false: there is none, or it was shown
    void PutThemesAway();                   // asked for by the player
    void DeselectItem();
    void ShowBesideThemes(const engine::Bounds& thing);
    void OnExitDecor();

    void Started() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void ShowButtons();
    void ResetButtons(bool disable);

    engine::Ref<engine::GameObject> buttonsPanelGO, decorButton;
    engine::Ref<ButtonIntroductionPanel> decorIntroductionPanel;  // may be missing in a room
    std::vector<engine::Ref<ThemeChangeButton>> buttons;
    std::vector<engine::Ref<engine::GameObject>> buyButtons;  // for coins, for a film
    engine::Ref<DecorItem> selectedItem;
    std::optional<double> priceShownAt;
};

}  // namespace game
