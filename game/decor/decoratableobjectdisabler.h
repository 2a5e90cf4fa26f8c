#pragma once
// A part of a decor item that is there in some themes only: its own object is switched on and off.

#include <vector>

#include "game/decor/decoratable.h"

namespace game {

class DecoratableObjectDisabler : public Decoratable {
public:
    bool HasThemeSetup(Theme theme) const override;
    void SetColor(engine::Color) override {}

    void Fields(engine::FieldList& f) override;

protected:
    void ChangeTheme(Theme theme) override;

private:
    struct DecoratableEnableData {
        Theme theme = Theme::Default;
        bool state = false;
        void Fields(engine::FieldList& f);
    };
    std::vector<DecoratableEnableData> states;
};

}  // namespace game
