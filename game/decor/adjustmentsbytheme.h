#pragma once
// Things beside a decor item that follow its theme: one stands elsewhere, the shadow of another changes its size.

#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "game/records/theme.h"

namespace game {

class CustomShadow;
class DecorItem;

class PositionAdjustmentByTheme : public engine::Component {
public:
    void Created() override;
    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    struct PositionAdjustmentData {
        Theme theme = Theme::Default;
        engine::Vec3 localPos{0};
        void Fields(engine::FieldList& f);
    };
    void Adjust(Theme theme);

    engine::Ref<DecorItem> decorItem;
    std::vector<PositionAdjustmentData> adjustments;
};

// Stands on the shadow itself, which keeps its authored look until the theme changes for the first time.
class ShadowAdjustmentByTheme : public engine::Component {
public:
    void Created() override;
    void Enabled() override;
    void Disabled() override;
    void Fields(engine::FieldList& f) override;

private:
    struct ShadowAdjustmentData {
        Theme theme = Theme::Default;
        engine::Vec3 scale{1}, offset{0}, shelfOffset{0};
        void Fields(engine::FieldList& f);
    };
    void Adjust(Theme theme);

    engine::Ref<DecorItem> decorItem;
    engine::Ref<CustomShadow> customShadow;
    std::vector<ShadowAdjustmentData> shadowAdjustments;
};

}  // namespace game
