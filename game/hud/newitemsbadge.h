#pragma once
// The badge of something new in a list: on the thing itself, on the list's tab and on the button that leads to it.

#include "game/hud/badge.h"

namespace game {

class NewItemsBadge : public Badge {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void Listen() override;
    bool ShouldShow() const override;

private:
    engine::Ref<engine::GameObject> list;  // the new things are on it and below it
};

}  // namespace game
