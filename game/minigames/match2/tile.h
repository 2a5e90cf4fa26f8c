#pragma once
// Shows a piece of the board, takes the finger's tap, and bursts. Made from the prefabs in the folder match2.

#include <vector>

#include "engine/core/component.h"
#include "engine/core/math.h"
#include "engine/tween/tween.h"
#include "engine/ui/pointerevent.h"
#include "game/minigames/match2/tiletype.h"

namespace engine {
class Prefab;
class Sprite;
}  // namespace engine

namespace game::match2 {

struct Piece;

// Pictures that fly from a tile, or from the ice over it, in place of small copies of itself.
class CustomTileDestroy : public engine::Component {
public:
    std::vector<engine::Ref<engine::Sprite>> sprites;
    bool overrideStartSpeed = false;
    engine::Vec2 startSpeed{0};  // lowest and highest

    void Fields(engine::FieldList& f) override;
};

class Tile : public engine::Component, public engine::PointerDownHandler {
public:
    void PrepareTile(Piece& shown, engine::Vec2 at);  // moves there at once
    void UpdatePos(engine::Vec2 target, float seconds);
    void Appear(float delay = 0);
    void UpdateScale() { object().SetLocalScale(GetInitialScale()); }
    engine::Vec3 GetInitialScale() const { return engine::Vec3(scale); }
    Piece* GetPiece() const { return piece; }  // none once it has left the board

    void ConvertToSpread();  // freezes
    void RemoveSpread(PowerupType destroyedByPowerup);
    void ChangeType(const Tile& pattern);
    void Destroy(PowerupType destroyedByPowerup, float delay = 0);  // off the board at once
    void Replace();                                                 // shrinks away without a bang

    void Pulsate();
    void Tint(engine::Color color, float seconds);
    void EndHint(bool fade);
    void Refuse();  // there is nothing to match

    void Loaded() override { scale = object().LocalScale().x; }
    void OnPointerDown(engine::PointerEvent& event) override;

private:
    void Settle();  // ends whatever moves it
    void LeaveBoard();
    void DestroyWithParticles(engine::GameObject& target, PowerupType destroyedByPowerup);
    void Burst(const engine::Prefab& particles, engine::Ref<engine::Sprite> sprite, const CustomTileDestroy* custom);

    Piece* piece = nullptr;
    float scale = 1;
    engine::Vec2 newPosition{0};
    engine::Tween growth;                        // as it appears or lands
    engine::Ref<engine::GameObject> spreadMask;  // while it is ice
};

}  // namespace game::match2
