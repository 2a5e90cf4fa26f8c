#pragma once
// A tap on a care object sends the pet that waits for it: the bowl calls the thirsty one. Without one
// the thing itself answers.

#include <string>

#include "engine/core/component.h"
#include "engine/ui/pointerevent.h"

namespace game {

class ActionControllerBase;

class NeedObjectOnClick : public engine::Component, public engine::PointerClickHandler {
public:
    void OnPointerClick(engine::PointerEvent& event) override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Ref<ActionControllerBase> actionController;
    std::string clickSound = "Click";
};

}  // namespace game
