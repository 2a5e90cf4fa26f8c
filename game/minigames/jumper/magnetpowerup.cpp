/*
 * Draws the platforms ahead under the bunny for a while after the magnet is taken. PowerupTaken
 * starts two things side by side: Update, which pulls in each frame while enableMagnet is set, and
 * FadeAway, which ends the pull after its time. Lines come from a pool that is hidden at the start
 * of a pull and handed out again platform by platform.
 */
#include "game/minigames/jumper/magnetpowerup.h"

#include <algorithm>

#include "engine/core/fields.h"
#include "engine/core/time.h"
#include "engine/data/prefab.h"
#include "engine/render/linerenderer.h"
#include "engine/tween/tween.h"
#include "game/minigames/jumper/bunny.h"
#include "game/minigames/jumper/collectable.h"
#include "game/minigames/jumper/levelgenerator.h"
#include "game/minigames/jumper/platformbase.h"

namespace game::jumper {

using engine::Vec3;

namespace {
constexpr float kPulledIn = 0.001f;
constexpr float kLineFadeTime = 4, kLineFadeBy = 0.74f;  // of the lines, towards the end
}  // namespace

void MagnetPowerup::PowerupTaken() {
    // Lets go of its parent, and below hides just the picture, because this object still has to
    // update and run its routine.
    object().SetParent(nullptr);
    bunny->EnableMagnetPowerup(*this);
    visualGO->SetActive(false);
    magnetStartTime = engine::Time::Now();
    enableMagnet = true;
    Start(FadeAway());
}

// Also when a fall has ended the pull already: the bunny still holds the humming magnet.
engine::Routine MagnetPowerup::FadeAway() {
    co_await engine::Seconds(kBaseDuration);
    const float fading = bunny->SetMagnetFadingAnimation();
    // The bunny's animation says how long it takes, so the pull ends together with it.
    co_await engine::Seconds(fading);
    DisableMagnetEffect();
}

void MagnetPowerup::DisableMagnetEffect() {
    // Lets a second call do nothing, as when FadeAway arrives after the pull was ended early.
    if (!enableMagnet) return;
    enableMagnet = false;
    // Goes through all rows, not just those in reach now, since the reach has moved up with the
    // bunny and left stopped platforms behind.
    for (const PlatformRow& row : LevelGenerator::The().GetPlatformRows())
        for (const auto& platform : row.platforms) {
            if (platform->WasTouched() || platform->IsBase()) continue;
            platform->SetMoveState(true);
            platform->SetSpeedMultiplier(1);
        }
    HideLines();
}

// --- the pull --------------------------------------------------------------------------------------------------------

void MagnetPowerup::Update() {
    if (enableMagnet) ApplyMagnet();
}

void MagnetPowerup::ApplyMagnet() {
    HideLines();
    const std::vector<PlatformRow>& rows = LevelGenerator::The().GetPlatformRows();
    const int first = LevelGenerator::The().GetCurrentRow();
    // One more than the count, because the row of the bunny is pulled too; near the top the reach
    // ends with the last row.
    const int end = std::min(static_cast<int>(rows.size()), first + kRowsAffectedCount + 1);
    for (int row = first; row < end; ++row) {
        const PlatformRow& pulled = rows[static_cast<std::size_t>(row)];
        if (!pulled.platforms.front()->IsBase()) PullRow(pulled, row - first);
    }
}

// The nearest one comes right under the bunny, the others beside it.
void MagnetPowerup::PullRow(const PlatformRow& row, int distance) {
    const Vec3 place = bunny->object().Position();
    // A copy, so that sorting leaves the generator's own order alone.
    std::vector<engine::Ref<PlatformBase>> platforms = row.platforms;
    std::ranges::sort(platforms, {},
                      [place](const auto& p) { return engine::Distance(p->object().Position(), place); });
    // Counts the places taken on each side, nearer platforms first. With the bunny at 0 and ships
    // at -3, 1 and 4, the one at 1 goes to the middle, the one at -3 one place to the left and the
    // one at 4 one place to the right.
    int toTheLeft = 0, toTheRight = 0;
    for (const auto& platform : platforms) {
        float offset = 0;
        if (platform != platforms.front()) {
            const bool isRight = platform->object().Position().x >= place.x;
            const int number = isRight ? ++toTheRight : -++toTheLeft;
            offset = (platform->GetWidth() + kDistanceBetweenPlatforms) * static_cast<float>(number);
        }
        // Its own swinging would work against the pull; DisableMagnetEffect turns it on again.
        platform->SetMoveState(false);
        const engine::Ref<Collectable> coin = platform->GetCollectable();
        if (coin && platform->IsVisible()) coin->CollectWithMagnet(bunny->object());
        MovePlatformTowardsBunny(*platform, distance, offset);
    }
}

// The one on which it stands stays: it would carry the bunny away, and follow it for ever.
void MagnetPowerup::MovePlatformTowardsBunny(PlatformBase& platform, int distance, float offset) {
    if (!platform.IsActiveAndEnabled() || !platform.IsVisible() || platform.WasTouched()) return;
    const Vec3 place = platform.object().Position();
    // The pull is sideways only: a platform keeps its height, and with it the distance between
    // rows.
    const Vec3 target(bunny->object().Position().x + offset, place.y, place.z);
    const float way = engine::Distance(place, target);
    if (way <= kPulledIn) platform.StartShake();
    // Full strength for the bunny's row and the next, then 0.8 at a distance of 2, 0.5 at 5, and
    // nothing from 10 on.
    const float weakness = distance < 2 ? 1 : engine::Clamp01(1 - 0.1f * static_cast<float>(distance));
    // Faster from far away, yet kStrength remains when the way is nearly 0, so the platform does
    // arrive; MoveTowards stops it at the target.
    const float speed = (kStrength + kDistanceBetweenPlatforms * way) * weakness;
    platform.object().SetPosition(engine::MoveTowards(place, target, speed * engine::Time::Delta()));
    ShowLine(place);
}

// --- what is seen of it ----------------------------------------------------------------------------------------------

void MagnetPowerup::HideLines() {
    for (const auto& line : lineRendPool) line->object().SetActive(false);
}

engine::LineRenderer& MagnetPowerup::FreeLine() {
    for (const auto& line : lineRendPool) {
        if (line->object().IsActive()) continue;
        line->object().SetActive(true);
        return *line;
    }
    // The look is chosen when a line is made, and the line keeps it in the pool.
    const bool underWater = bunny->GetEnvironment() == Environment::Sand;
    const engine::Ref<engine::Prefab> prefab = underWater ? lineRendWaterPrefab : lineRendPrefab;
    return *lineRendPool.emplace_back(prefab->Instantiate().Get<engine::LineRenderer>());
}

void MagnetPowerup::ShowLine(Vec3 to) {
    engine::LineRenderer& line = FreeLine();
    const Vec3 from = bunny->object().Position();
    line.SetPoint(0, {from.x, from.y, 0});
    line.SetPoint(1, {to.x, to.y, lineRendZValue});
    // Above 0 once the base duration is over. After 2 more seconds the far end has an alpha of 1 -
    // 0.74 * 0.5 = 0.63, and from 4 seconds on it stays at 0.26.
    const auto fading = static_cast<float>(engine::Time::Now() - magnetStartTime) - kBaseDuration;
    if (fading > 0)
        line.endColor = engine::Color{}.WithAlpha(1 - kLineFadeBy * engine::Clamp01(fading / kLineFadeTime));
}

void MagnetPowerup::Fields(engine::FieldList& f) {
    f("visualGO", visualGO);
    f("lineRendPrefab", lineRendPrefab);
    f("lineRendWaterPrefab", lineRendWaterPrefab);
    f("lineRendZValue", lineRendZValue);
}

}  // namespace game::jumper
