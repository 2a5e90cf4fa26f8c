#pragma once
// Something comes to the screen by itself where the player is tapping: those taps were meant for what lay there before.
// An unseen pane before everything else catches them, and goes when none is left to come.
//
//   StrayTaps::CatchAll();  // a panel covers the game
//   StrayTaps::Catch();     // a button comes; everything else goes on
//
// Who taps on where he tapped before he can have seen what came has to pause there for longer than between two taps in
// a game. After four seconds he is heard all the same, but on a panel he starts no film. Whoever has paused before it
// came, or goes to another place, means it, also while another finger still hammers. One that rests does no harm.

#include <vector>

#include "engine/ui/graphic.h"

namespace game {

class StrayTaps final : public engine::Graphic {
public:
    static void Catch() { Catch(false); }                 // where the last one was
    static StrayTaps& CatchAll() { return Catch(true); }  // and for a second everywhere
    static bool AreComing();
    static bool IsThisOne();  // the tap that is being answered

    void Created() override;
    void Update() override;
    void Draw(engine::DrawList&, const engine::DrawState&) override {}
    bool IsHit(engine::Vec2 localPoint) const override;

private:
    struct Tap {
        engine::Vec2 place;  // in pixels
        double until;        // another one may follow
    };
    static StrayTaps& Catch(bool everywhere);
    bool Continues(engine::Vec2 place) const;

    bool everywhere = false;
    double came = 0;
    std::vector<Tap> taps;
};

}  // namespace game
