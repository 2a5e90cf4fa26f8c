#pragma once
// The mode in which the player redecorates a room or the map. Pets, presents, confetti and litter wait out of sight
// meanwhile; every thing that can take another look shows a pointer, and only those take touches.

#include <vector>

#include "engine/core/event.h"
#include "engine/core/math.h"
#include "game/shell/monosingleton.h"
#include "game/ui/hiddenobjects.h"

namespace engine {
class Sprite;
}

namespace game {

class DecorItem;

// How the parts of a decor item answer.
struct DecorEffects {
    float selectionEffectDuration = 0.3f, selectedEffectDuration = 0.5f;  // seconds
    engine::Color selectionEffectColor{1, 0.92f, 0.8f, 1}, selectedEffectColor{1, 0.94f, 0.86f, 1};
    float bounceScaleMult = 1.06f;
    engine::Color lockedItemEffectColor{0.55f, 0.5f, 0.7f, 0.6f};
    void Fields(engine::FieldList& f);
};

class DecorController : public MonoSingleton<DecorController> {
public:
    // Pets and things that must not be decorated hide, toys come to rest.
    static inline engine::AppEvent<> OnEnterAction;
    static inline engine::AppEvent<> OnExitAction;

    void EnterDecor();
    bool ExitDecor();                  // false: not now, the screen is still being uncovered
    bool HasNewNotifications() const;  // an item has a theme that the player has not seen
    engine::Vec3 PetsHidingPlace() const { return petsHidePosition->Position(); }
    const DecorEffects& Effects() const { return effects; }

    void Created() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void PerformEnterActions();
    void PerformExitActions();

    DecorEffects effects;
    engine::Ref<engine::Sprite> fadeSprite;
    engine::Ref<engine::GameObject> clicksBlockGO;  // over the whole screen, while it is covered
    engine::Ref<engine::GameObject> petsHidePosition;
    std::vector<engine::Ref<engine::GameObject>> objectsToDisable;
    std::vector<engine::Ref<DecorItem>> decorItems;  // all of the scene

    HiddenObjects hiddenObjects;
};

}  // namespace game
