/*
 * Moves, scales and tints one tile of the board and takes it away again, nearly all of it with
 * tweens. PrepareTile ties the tile to its piece; LeaveBoard cuts that tie, and from then on taps
 * are ignored while the picture bursts or shrinks. Fall, pulse and refusal act on the same object,
 * so Settle or LeaveBoard ends what is running before a new state begins. The burst of the tile
 * and that of the ice over it share DestroyWithParticles, which starts the particle effects and
 * removes the target later.
 */
#include "game/minigames/match2/tile.h"

#include "engine/core/fields.h"
#include "engine/data/prefab.h"
#include "engine/physics/collider2d.h"
#include "engine/render/particlesystem.h"
#include "engine/render/sprite.h"
#include "engine/render/spriterenderer.h"
#include "engine/tween/tween.h"
#include "game/minigames/match2/level.h"
#include "game/minigames/match2/levelmanager.h"

namespace game::match2 {

using engine::Color;
using engine::Ease;
using engine::GameObject;
using engine::SpriteRenderer;
using engine::Vec2;
using engine::Vec3;
namespace tween = engine::tween;

namespace {

constexpr float kFadeTime = 0.43f, kShrinkTime = 0.3f, kRemoveTime = 1;  // seconds
constexpr float kReplaceTime = 0.25f, kAppearTime = 0.25f;
constexpr Vec3 kLandingScale{1.1f, 0.86f, 1};
constexpr float kLandingTime = 0.07f;
constexpr float kPulseScale = 1.17f, kPulseTime = 0.5f;
constexpr float kHintFadeTime = 0.65f;
constexpr float kRefusalAngle = 9, kRefusalTime = 0.07f;
constexpr float kSpeedDamping = 0.2f;

SpriteRenderer& PictureOf(const engine::Component& tile) {
    return tile.Need<SpriteRenderer>();
}

}  // namespace

// --- its place -------------------------------------------------------------------------------------------------------

void Tile::PrepareTile(Piece& shown, Vec2 at) {
    piece = &shown;
    newPosition = at;
    object().SetPosition(Vec3(at, 0));
}

// Compares with the last target, not with where the tile is now, so a repeated call during the
// fall leaves the running move alone. PrepareTile sets the same field, so a tile put down on its
// cell does not move either.
void Tile::UpdatePos(Vec2 target, float seconds) {
    if (target == newPosition) return;
    newPosition = target;
    Settle();
    PictureOf(*this).color = Color();  // after a hint it may still have been on the way there
    tween::Move(object(), Vec3(target, 0), seconds).Ease(Ease::InOutQuad).OnComplete([this] {
        if (growth) return;  // reshuffled in the fall
        // The squash is relative to the tile's own scale: at scale 0.5 it aims at 0.55 wide and
        // 0.43 high.
        growth = tween::Scale(object(), GetInitialScale() * kLandingScale, kLandingTime).PingPong(2);
    });
}

// A cancelled tween leaves the object halfway, so scale and angle are put back by hand. The
// position is left as it is, and UpdatePos starts its next move from there.
void Tile::Settle() {
    tween::Cancel(object());
    UpdateScale();
    object().SetLocalEuler(Vec3(0));
}

// The scale drops to zero before the delay begins, so the tile stays unseen while it waits.
// Keeping the tween in growth is what lets a fall that ends meanwhile skip its landing squash.
void Tile::Appear(float delay) {
    growth.Cancel();
    object().SetLocalScale(Vec3(0));
    growth = tween::Scale(object(), GetInitialScale(), kAppearTime).Delay(delay).Ease(Ease::OutBack);
}

// A tile without a piece has left the board, and a frozen one cannot start a match. The level gets
// the tile itself and decides whether there are neighbours to destroy.
void Tile::OnPointerDown(engine::PointerEvent&) {
    if (!piece || piece->isSpread || !LevelManager::The().IsInputAllowed()) return;
    LevelManager::The().SpawnedLevel().DestroySameAdjacentTiles(*this);
}

// --- its kind --------------------------------------------------------------------------------------------------------

void Tile::ConvertToSpread() {
    // The ice is a child of the tile, so it moves and scales with it, and Tint reaches its picture
    // too.
    spreadMask = &LevelManager::The().SpawnedLevel().SpreadTileMask()->Instantiate(&object());
}

void Tile::RemoveSpread(PowerupType destroyedByPowerup) {
    // The reference is emptied before the burst, so a second call does nothing although the ice
    // object lives on until its delayed removal.
    if (spreadMask) DestroyWithParticles(*std::exchange(spreadMask, {}), destroyedByPowerup);
}

// Takes over picture, scale and burst pictures; piece, place and ice stay as they are. The burst
// pictures change only if both tiles have the component for them.
void Tile::ChangeType(const Tile& pattern) {
    PictureOf(*this).sprite = PictureOf(pattern).sprite;
    scale = pattern.scale;
    UpdateScale();
    auto* bits = Get<CustomTileDestroy>();
    const auto* newBits = pattern.Get<CustomTileDestroy>();
    if (bits && newBits) bits->sprites = newBits->sprites;
}

// --- its end ---------------------------------------------------------------------------------------------------------

void Tile::LeaveBoard() {
    // Comes first in Destroy and Replace: the cancel at its end would otherwise stop the tweens
    // they start.
    piece = nullptr;
    Need<engine::BoxCollider2D>().SetEnabled(false);
    tween::Cancel(object());
}

// With a delay only the burst waits. The tile stays visible meanwhile, but it is already off the
// board and takes no taps.
void Tile::Destroy(PowerupType destroyedByPowerup, float delay) {
    LeaveBoard();
    const auto burst = [this, destroyedByPowerup] { DestroyWithParticles(object(), destroyedByPowerup); };
    if (delay > 0)
        tween::Call(this, delay, burst);
    else
        burst();
}

void Tile::Replace() {
    LeaveBoard();
    tween::Scale(object(), 0, kReplaceTime).Ease(Ease::InOutQuad).OnComplete([this] { object().Destroy(); });
}

// The target is this tile or its ice. Each custom picture gets an effect of its own, so three
// pictures make four effects with the secondary one. Without custom pictures a single effect
// throws copies of this tile's picture.
void Tile::DestroyWithParticles(GameObject& target, PowerupType destroyedByPowerup) {
    const LevelManager& manager = LevelManager::The();
    if (const auto* custom = target.Get<CustomTileDestroy>())
        for (const auto& sprite : custom->sprites) Burst(*manager.customDestroyParticle, sprite, custom);
    else
        Burst(*manager.destroyParticle, PictureOf(*this).sprite, nullptr);
    // A bomb has its own secondary effect; both line powerups share the rocket's.
    const auto& secondary = destroyedByPowerup == PowerupType::None   ? manager.secondaryParticle
                            : destroyedByPowerup == PowerupType::Bomb ? manager.bombSecondaryParticle
                                                                      : manager.rocketSecondaryParticle;
    Burst(*secondary, {}, nullptr);

    tween::Fade(target.Need<SpriteRenderer>(), 0, kFadeTime).Ease(Ease::InOutQuad);
    tween::Scale(target, 0, kShrinkTime).Ease(Ease::InOutQuad);
    // Later than the longer of the two tweens, which takes 0.43 seconds, so neither loses its
    // target on the way.
    tween::Call(target, kRemoveTime, [&target] { target.Destroy(); });
}

// The effect hangs under the common effects parent instead of the tile, so it neither shrinks nor
// disappears with it, and it removes itself after its own duration.
void Tile::Burst(const engine::Prefab& prefab, engine::Ref<engine::Sprite> sprite, const CustomTileDestroy* custom) {
    GameObject& effect = prefab.Instantiate(object().Position(), Vec3(0), &LevelManager::The().EffectsParent());
    auto& particles = effect.Need<engine::ParticleSystem>();
    // Without a sprite the prefab keeps its own pictures, as for the secondary effect.
    if (sprite) particles.sprites = {sprite};
    if (custom && custom->overrideStartSpeed) {
        particles.startSpeed = {custom->startSpeed.x, custom->startSpeed.y};
        particles.speedLimit = custom->startSpeed.y;
        particles.damping = kSpeedDamping;
    }
    tween::Call(effect, particles.duration, [&effect] { effect.Destroy(); });
}

// --- hints -----------------------------------------------------------------------------------------------------------

void Tile::Pulsate() {
    tween::Scale(object(), GetInitialScale() * kPulseScale, kPulseTime).PingPong().Ease(Ease::InOutSine);
}

// Includes the pictures of children, so ice is tinted along with its tile. Zero seconds sets the
// colour at once.
void Tile::Tint(Color color, float seconds) {
    for (SpriteRenderer* picture : object().GetAllInChildren<SpriteRenderer>()) {
        if (seconds > 0)
            tween::Tint(*picture, color, seconds);
        else
            picture->color = color;
    }
}

// The tints run on the pictures and the pulse on the object, so both have to be cancelled. This
// happens before the new tint, which would otherwise compete with the old one.
void Tile::EndHint(bool fade) {
    for (SpriteRenderer* picture : object().GetAllInChildren<SpriteRenderer>()) tween::Cancel(picture);
    Settle();
    Tint(Color(), fade ? kHintFadeTime : 0);
}

// Holds back while another tween runs on the object, so quick taps do not pile up and a fall is
// not disturbed. The tile swings to 9 first, and the completion then starts the swing to -9.
void Tile::Refuse() {
    if (tween::IsTweening(object())) return;
    tween::RotateZ(object(), kRefusalAngle, kRefusalTime).PingPong(2).OnComplete([this] {
        tween::RotateZ(object(), -kRefusalAngle, kRefusalTime).PingPong(2);
    });
}

void CustomTileDestroy::Fields(engine::FieldList& f) {
    f("sprites", sprites);
    f("overrideStartSpeed", overrideStartSpeed);
    f("startSpeed", startSpeed);
}

}  // namespace game::match2
