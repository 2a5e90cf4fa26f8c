/*
 * Builds a level from authored data and keeps its platforms in rows, one for each step up.
 * SpawnLevel picks the level, draws the start height, sets the bounds, spawns the background and
 * then the platforms, each stage using what the earlier ones stored. The number of rows so far
 * decides the height of the next platform, so the order of spawning is the order of climbing.
 * Beside that, the code fades the ambience from world to world and lets testers tune the parallax,
 * with values kept in the preferences.
 */
#include "game/minigames/jumper/levelgenerator.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/format.h"
#include "engine/core/operations.h"
#include "engine/core/random.h"
#include "engine/data/prefab.h"
#include "engine/data/preferences.h"
#include "engine/render/camera.h"
#include "engine/tween/tween.h"
#include "game/minigames/jumper/levelbackground.h"
#include "game/minigames/jumper/levelmanager.h"
#include "game/minigames/jumper/spaceshipplatform.h"
#include "game/shell/customcolors.h"
#include "game/shell/gamemanager.h"
#include "game/shell/gamesettings.h"
#include "game/shell/log.h"
#include "services/debug/debugconsole.h"

namespace game::jumper {

using engine::Preferences;
using engine::Random;
using engine::Vec2;
using engine::Vec3;

namespace {

constexpr const char *kParallax = "parallax_value", *kParallaxIncrement = "parallaxIncrement_value";
constexpr Vec3 kAbovePlatform{0, 1.2f, 0};  // where the bunny is put
constexpr float kMagnetHurry = 1.6f;        // platforms with a magnet are faster
constexpr int kLowestReward = 10, kHighestReward = 50;

float RewardFor(PlatformType type) {
    if (type == PlatformType::Cracked) return 1.85f;
    return type == PlatformType::Spaceship ? 1.7f : 1.6f;
}

}  // namespace

// --- the level -------------------------------------------------------------------------------------------------------

void LevelGenerator::Created() {
    MonoSingleton::Created();
    // Defaults first, so that saved values may replace them.
    SetDefaultDebugValues();
    SetSavedDebugValues();
    AddCommands();
    for (const EnvironmentAmbience& ambience : environmentsAmbiences) ambience.audioSource->volume = 0;
}

void LevelGenerator::SpawnLevel(int levelIndex, float height) {
    const LevelData& level = GetLevel(levelIndex);
    const std::vector<jumper::SpawnPlatform> platforms = level.levelParams->GetPlatforms();
    levelStartHeight = level.DrawStartHeight();
    SetBounds(*level.levelParams);

    // The base is row 0 and the win platform comes after all others: ten platforms fill rows 1 to
    // 10, and the top is row 11.
    const float top = levelStartHeight + heightDistance * static_cast<float>(platforms.size() + 1);
    // Must be there before the first platform, since the environment of a platform is looked up in
    // it.
    levelBackground = level.levelBackground->Instantiate().Get<LevelBackground>();
    levelBackground->SpawnParallaxLayers(parallax, parallaxIncrement,
                                         {height, leftMaxBound, rightMaxBound, levelStartHeight, top});

    LevelManager::The().SetLevelReward(CalculateLevelReward(platforms));
    SpawnBase(levelStartHeight);
    for (const jumper::SpawnPlatform& platform : platforms) SpawnPlatform(platform);
    SpawnPlatform({PlatformType::Win, {}});
    Log::Message(
        Log::FormatString("Spawning level: {0} | Params: {1} | Background: {2} | Start height: {3}",
                          {levelIndex + 1, level.levelParams->name, level.levelBackground->name, levelStartHeight}),
        kGreen);
}

const LevelGenerator::LevelData& LevelGenerator::GetLevel(int level) const {
    return level < static_cast<int>(levels.size()) ? levels[static_cast<std::size_t>(level)] : GetDynamicLevel(level);
}

const LevelGenerator::LevelData& LevelGenerator::GetDynamicLevel(int level) const {
    // The whole level index is wrapped, not the distance past the last authored level: with three
    // difficulties, index 20 takes entry 2. The max spares an empty list a modulo by zero, and
    // at() then rejects it.
    const Difficulty difficulty = loopLevelDifficulties.at(static_cast<std::size_t>(level) %
                                                           std::max<std::size_t>(loopLevelDifficulties.size(), 1));
    Log::Message("-Max levels reached, spawning dynamic level. Difficulty: " + engine::ToString(difficulty), kCyan);
    if (difficulty == Difficulty::Easy) return easyLevelDynamicPreset;
    return difficulty == Difficulty::Hard ? hardLevelDynamicPreset : mediumLevelDynamicPreset;
}

float LevelGenerator::LevelData::DrawStartHeight() const {
    const Vec2 range = startHeightRange;
    // A range counts only when neither end is 0; {0, 5} leaves the fixed startHeight in force.
    return range.x != 0 && range.y != 0 ? Random::Range(range.x, range.y) : startHeight;
}

// Sets two kinds of bounds. leftBound and rightBound limit where a platform may be drawn, wider
// for faster levels up to maxBoundsDistance. leftMaxBound and rightMaxBound are the edges of the
// screen at the depth of this object.
void LevelGenerator::SetBounds(const LevelParamsSO& params) {
    platformMovementSpeed = params.GetPlatformSpeed();
    float distance = platformMovementSpeed * platformSpeedToBoundsMult;
    if (distance > maxBoundsDistance) {
        Log::Message(
            Log::FormatString("Bounds distance too big: {0} changing to: {1}...", {distance, maxBoundsDistance}), kRed);
        distance = maxBoundsDistance;
    }
    const engine::Camera& camera = engine::Camera::The();
    const Vec3 place = camera.object().Position();
    leftBound = place.x - distance;
    rightBound = place.x + distance;
    const float depth = object().Position().z - place.z;
    leftMaxBound = camera.ViewportToWorld({0, 0, depth}).x;
    rightMaxBound = camera.ViewportToWorld({1, 0, depth}).x;
}

int LevelGenerator::CalculateLevelReward(const std::vector<jumper::SpawnPlatform>& platforms) {
    float sum = 0;
    for (const jumper::SpawnPlatform& platform : platforms) sum += RewardFor(platform.type);
    // Four basic and two cracked platforms make 6.4 + 3.7 = 10.1, so 11 coins. The modifier comes
    // after the limits and may lead out of them: at 1.5 it makes 16.5, cut to 16. The base and the
    // win platform that SpawnLevel adds are not counted.
    const int coins = std::clamp(static_cast<int>(std::ceil(sum)), kLowestReward, kHighestReward);
    const float factor = GameManager::The().GetCurrentGameSettings().GetJumperRewardModifier();
    return static_cast<int>(static_cast<float>(coins) * factor);
}

// --- platforms -------------------------------------------------------------------------------------------------------

Vec3 LevelGenerator::GetPlatformPosition() const {
    // The row about to be added will have the present count as its index, so the position must be
    // asked for before the row is added.
    const auto row = static_cast<float>(platformRows.size());
    return {Random::Range(leftBound, rightBound), levelStartHeight + heightDistance * row, 0};
}

PlatformBase& LevelGenerator::Place(PlatformType type, Vec3 position) const {
    // A type without a prefab falls back to the first entry; with an empty list, at() throws.
    const auto known = std::ranges::find(platformsPrefabs, type, &PlatformPrefab::type);
    const PlatformPrefab& wanted = known == platformsPrefabs.end() ? platformsPrefabs.at(0) : *known;
    return wanted.prefab->Instantiate(position, Vec3(0)).Need<PlatformBase>();
}

void LevelGenerator::SpawnBase(float height) {
    PlatformBase& base = Place(PlatformType::Basic, {0, height, 0});
    base.Initialize(true, levelBackground->GetPlatformEnvironment(height));
    platformRows.push_back({{&base}});
    bunny->SetPosition(base.object().Position() + kAbovePlatform);
    bunny->SetActive(true);
}

void LevelGenerator::RespawnPlatform(float height) {
    SpawnBase(height);
}

void LevelGenerator::DeletePlatforms() {
    for (const PlatformRow& row : platformRows)
        for (const auto& platform : row.platforms) platform->object().Destroy();
    // Emptied as well, so that no row refers to a destroyed platform and heights count from row 0
    // again.
    platformRows.clear();
}

void LevelGenerator::SpawnPlatform(const jumper::SpawnPlatform& platform) {
    PlatformBase& placed = Place(platform.type, GetPlatformPosition());
    placed.Initialize(false, levelBackground->GetPlatformEnvironment(placed.object().Position().y));
    PlatformRow& row = platformRows.emplace_back();
    // The platform must be in the row before SpawnSpaceships, which takes the front one as its
    // first ship. The modifiers are applied through this platform, not through the ships added to
    // its row.
    row.platforms.emplace_back(&placed);
    if (platform.type == PlatformType::Spaceship) SpawnSpaceships(row, platform.Has(SpawnModifier::IsTutorial));
    ApplyPlatformModifiers(placed, platform);
}

// The first one stands there already; the others follow it at even distances that fill the screen.
void LevelGenerator::SpawnSpaceships(PlatformRow& row, bool forTutorial) const {
    auto& first = dynamic_cast<SpaceshipPlatform&>(*row.platforms.front());
    const float width = first.GetWidth();
    const float hurry = engine::Clamp01(platformMovementSpeed / kSpaceshipSpawnDistanceTargetSpeed);
    // Slow levels set the ships closer together, but with no gap smaller than a ship's width: with
    // width 3 and distance 8, half the target speed gives a gap of 4, and a quarter gives 3
    // instead of 2. The tutorial takes the full distance.
    const float gap =
        forTutorial ? spaceshipPlatformSpawnDistance : std::max(width, spaceshipPlatformSpawnDistance * hurry);
    const float screen = 2 * rightMaxBound;
    // Whole ships only, then the step is stretched to use up the rest: width 3 and gap 4 on a
    // screen of 20 make 20 / 7, cut to 2, and a step of 10. Doubling rightMaxBound takes the
    // screen to be centred on x 0.
    const int count = static_cast<int>(screen / (width + gap));
    const float step = screen / static_cast<float>(count);

    first.InitializeSpaceship(step);
    const Vec3 behind(first.IsMovingLeft() ? step : -step, 0, 0);
    // Up to and including count, so there is one ship more than the division gave: three at a step
    // of 10 reach over all 20 units from first to last.
    for (int i = 1; i <= count; ++i) {
        PlatformBase& next = Place(PlatformType::Spaceship, first.object().Position() + behind * static_cast<float>(i));
        next.Initialize(false, first.GetEnvironment());
        dynamic_cast<SpaceshipPlatform&>(next).InitializeSpaceshipNeighbour(step, first);
        row.platforms.emplace_back(&next);
    }
    // Only now is the row complete, so each ship is given all of them, itself included.
    for (const auto& ship : row.platforms) dynamic_cast<SpaceshipPlatform&>(*ship).AddNeighbours(row.platforms);
}

// Works through the list in order, and a modifier listed twice is applied twice. IsTutorial does
// nothing by itself here; it only spares a platform with a magnet the higher speed.
void LevelGenerator::ApplyPlatformModifiers(PlatformBase& platform, const jumper::SpawnPlatform& wanted) {
    for (SpawnModifier modifier : wanted.spawnModifiers) {
        if (modifier == SpawnModifier::Coin) platform.SpawnCoin();
        if (modifier != SpawnModifier::MagnetPowerup) continue;
        platform.SpawnMagnetPowerup();
        if (!wanted.Has(SpawnModifier::IsTutorial)) platform.SetSpeedMultiplier(kMagnetHurry);
    }
}

// Compares addresses across whole rows, so any ship of a line stands for its row. A platform found
// in no row sets currentRow to the number of rows.
void LevelGenerator::UpdateRow(const PlatformBase& platform) {
    const auto row = std::ranges::find_if(platformRows, [&platform](const PlatformRow& one) {
        return std::ranges::any_of(one.platforms, [&platform](const auto& p) { return p.Get() == &platform; });
    });
    currentRow = static_cast<int>(row - platformRows.begin());
}

// --- how it sounds ---------------------------------------------------------------------------------------------------

void LevelGenerator::SetEnvironmentAmbience(Environment environment) {
    const float seconds = ambienceTransitionDur * (envAmbienceWasSet ? 1 : 2.5f);
    for (const EnvironmentAmbience& ambience : environmentsAmbiences) {
        const bool isHere = ambience.environment == environment;
        engine::tween::Cancel(ambience.audioSource);  // it may still grow louder
        // Starts from the present volume, so a fade cut short by the next one goes on without a
        // jump. The first fade of all takes 2.5 times as long.
        engine::tween::Value(ambience.audioSource, ambience.audioSource->volume, isHere ? ambience.maxVolume : 0.f,
                             seconds, [source = ambience.audioSource](float volume) { source->volume = volume; });
    }
    envAmbienceWasSet = true;
}

// --- for testers -----------------------------------------------------------------------------------------------------

void LevelGenerator::SetDefaultDebugValues() {
    parallax = defaultParallax;
    parallaxIncrement = defaultParallaxIncrement;
}

void LevelGenerator::SetSavedDebugValues() {
    const auto load = [](const char* key, float& value) {
        // Here -1 stands for nothing saved, so it cannot serve as a value of its own.
        if (const float saved = Preferences::GetFloat(key, -1); saved != -1) value = saved;
    };
    load(kParallax, parallax);
    load(kParallaxIncrement, parallaxIncrement);
}

void LevelGenerator::AddCommands() {
    const auto add = [](const char* name, const char* help, void (LevelGenerator::*change)(float)) {
        services::DebugConsole::AddCommand(name, {help, [change](const std::string& line) {
                                                      // Takes the last word, so jumper_parallax 0.5 gives
                                                      // 0.5. Without a space, find_last_of returns npos,
                                                      // adding 1 makes 0, and the whole line is tried as a
                                                      // number.
                                                      const std::string number =
                                                          line.substr(line.find_last_of(' ') + 1);
                                                      if (const auto share = engine::ReadNumber<float>(number))
                                                          (The().*change)(*share);
                                                  }});
    };
    add("jumper_parallax", "How much the background follows the camera, 0 to 1",
        &LevelGenerator::ChangeParallaxStrength);
    add("jumper_layers", "How much more each world does than the one below, 0 to 1",
        &LevelGenerator::ChangeParallaxLayers);
}

float LevelGenerator::GetParallaxStrength() const {
    return engine::InverseLerp(parallaxRange.x, parallaxRange.y, parallax);
}
float LevelGenerator::GetParallaxLayers() const {
    return engine::InverseLerp(parallaxIncrementRange.x, parallaxIncrementRange.y, parallaxIncrement);
}

// Saves the value, not the share: with a range of 0.5 to 0.9, a share of 0.5 saves 0.7, and a
// share above 1 saves 0.9. A background already spawned keeps the number it was given.
void LevelGenerator::ChangeParallaxStrength(float share) {
    parallax = engine::Lerp(parallaxRange.x, parallaxRange.y, engine::Clamp01(share));
    Preferences::SetFloat(kParallax, parallax);
}

void LevelGenerator::ChangeParallaxLayers(float share) {
    parallaxIncrement = engine::Lerp(parallaxIncrementRange.x, parallaxIncrementRange.y, engine::Clamp01(share));
    Preferences::SetFloat(kParallaxIncrement, parallaxIncrement);
}

// --- authored values -------------------------------------------------------------------------------------------------

void LevelGenerator::LevelData::Fields(engine::FieldList& f) {
    f("levelParams", levelParams);
    f("levelBackground", levelBackground);
    f("startHeight", startHeight);
    f("startHeightRange", startHeightRange);
}
void LevelGenerator::EnvironmentAmbience::Fields(engine::FieldList& f) {
    f("environment", environment);
    f("audioSource", audioSource);
    f("maxVolume", maxVolume);
}
void LevelGenerator::PlatformPrefab::Fields(engine::FieldList& f) {
    f("type", type);
    f("prefab", prefab);
}

// Lists authored values only. What is worked out at run time, such as the bounds, the rows and the
// current parallax, is left out.
void LevelGenerator::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("levels", levels);
    f("easyLevelDynamicPreset", easyLevelDynamicPreset);
    f("mediumLevelDynamicPreset", mediumLevelDynamicPreset);
    f("hardLevelDynamicPreset", hardLevelDynamicPreset);
    f("loopLevelDifficulties", loopLevelDifficulties);
    f("platformsPrefabs", platformsPrefabs);
    f("environmentsAmbiences", environmentsAmbiences);
    f("bunny", bunny);
    f("platformSpeedToBoundsMult", platformSpeedToBoundsMult);
    f("maxBoundsDistance", maxBoundsDistance);
    f("heightDistance", heightDistance);
    f("spaceshipPlatformSpawnDistance", spaceshipPlatformSpawnDistance);
    f("parallaxRange", parallaxRange);
    f("parallaxIncrementRange", parallaxIncrementRange);
    f("defaultParallax", defaultParallax);
    f("defaultParallaxIncrement", defaultParallaxIncrement);
    f("ambienceTransitionDur", ambienceTransitionDur);
}

// SetDefaultDebugValues changes only the values in memory; those in the preferences stay and are
// loaded again by the next Created.
void LevelGenerator::Operations(engine::OperationList& o) {
    MonoSingleton::Operations(o);
    o("SetDefaultDebugValues", &LevelGenerator::SetDefaultDebugValues);
    o("DeletePlatforms", &LevelGenerator::DeletePlatforms);
}

}  // namespace game::jumper
