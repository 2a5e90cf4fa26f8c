#pragma once
// The base of everything that the player can hold. At most one thing is held at a time; whatever ends the thing, its
// destruction too, ends the hold.

#include "engine/core/appstatic.h"
#include "engine/core/component.h"

namespace game {

class PickupObject : public engine::Component {
public:
    static bool AnyObjectIsClicked();         // a finger holds something
    static PickupObject* LastPickedObject();  // taken last, or tapped last; may be null
    static void SetLastPickedObject(PickupObject* object);

    void Disabled() override;  // overrides call this

protected:
    void Hold();
    void Release();  // harmless for a thing that is not held

private:
    struct Hand {
        engine::Ref<PickupObject> holds, last;
    };
    static engine::AppStatic<Hand> hand;
};

}  // namespace game
