#pragma once
// A part of a decor item: it knows one way to show a theme. Each kind says which themes it is set up for and how it
// changes to one; here is the feedback that all share in the decor mode: a flash when the item is picked and a slow
// pulse while it stays so, a bounce when a theme is put on, a tint while the item can't be had yet.

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/tween/tween.h"
#include "game/records/theme.h"

namespace game {

class Decoratable : public engine::Component {
public:
    virtual bool HasThemeSetup(Theme theme) const = 0;
    virtual void SetColor(engine::Color color) = 0;
    virtual void OnExitDecor() { StopEffects(); }
    virtual void EnableLockedItemEffect();
    virtual void OnSelect();
    virtual void OnDeselect() { StopEffects(); }

    void ChangeItemTheme(Theme theme, bool useSelectionEffect, bool canBounce);
    Theme CurrentTheme() const { return currentTheme; }

    void Fields(engine::FieldList& f) override;

protected:
    virtual void ChangeTheme(Theme theme) = 0;
    virtual engine::GameObject& Shown() { return object(); }  // what bounces

private:
    void StopEffects();
    void PlaySelectedEffect();
    void AnimateColor(engine::Color target, float seconds);
    void Bounce();

    bool useBounceAnim = true;
    Theme currentTheme = Theme::Default;
    engine::Tween color, bounce;
    engine::Vec3 initialScale{0};
};

}  // namespace game
