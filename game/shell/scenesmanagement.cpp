/*
 * Takes the game from scene to scene and works the mask that hides the change. A faded change goes
 * through FadeInSceneLoad to CloseMask, whose tween calls LoadScene by name when it ends; that
 * notes the scene left, closes it and hands the target to the World. The World's loaded event then
 * brings SceneLoaded, which prepares the new scene and opens the mask. The one tween kept in mask
 * serves as the lock for closing and opening. Visits are counted before the change, in saved stats
 * that also decide how later visits are labelled.
 */
#include "game/shell/scenesmanagement.h"

#include <algorithm>

#include "engine/core/appstatic.h"
#include "engine/core/fields.h"
#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/core/world.h"
#include "engine/render/sprite.h"
#include "engine/ui/cover.h"
#include "engine/ui/image.h"
#include "game/records/player.h"
#include "game/records/savedkeys.h"
#include "game/records/savedstats.h"
#include "game/shell/datahandler.h"
#include "game/shell/gamemanager.h"
#include "game/shell/giftstatus.h"
#include "game/shell/houses.h"
#include "game/shell/interstitial.h"
#include "game/shell/soundscontroller.h"
#include "game/shell/vanteleventsmanager.h"
#include "services/analytics/vantel.h"

namespace game {

using engine::Ease;
using engine::Event;
using engine::Ref;
using engine::World;

namespace {

// Kept apart from the singleton because static methods read and write it, which must work without
// an instance.
struct Shared {
    bool blockSceneLoading = false;
    std::string previousRoomName;
};
engine::AppStatic<Shared> shared;

bool IsOneOf(std::string_view name, std::span<const Scenes> scenes) {
    return std::ranges::any_of(scenes, [&](Scenes scene) { return engine::ToString(scene) == name; });
}

// The player must never end behind a closed mask.
std::string SceneThatExists(const std::string& name) {
    if (World::HasScene(name)) return name;
    engine::LogError(engine::Format("There is no scene '{}': loading the dog room", name));
    return engine::ToString(Scenes::DogRoom);
}

}  // namespace

void ScenesManagement::SetBlockSceneLoading(bool value) {
    shared->blockSceneLoading = value;
}

void ScenesManagement::Created() {
    MonoSingleton::Created();
    // Only the object that is the singleton's instance outlives its scene; another copy is not
    // persisted.
    if (IsInstance()) object().Persist();
}

void ScenesManagement::Started() {
    // SceneLoaded does not listen yet for the scene in which this object starts, so the page view
    // and the opening of the mask are done here. The intro scene gets no opening.
    services::Vantel::TrackPageView(GetActiveSceneName());
    if (!IsActiveScene(Scenes::Pexoverse_Intro)) FadeOut();
    World::OnSceneLoaded().Add(this, &ScenesManagement::SceneLoaded);
}

void ScenesManagement::Fields(engine::FieldList& f) {
    MonoSingleton::Fields(f);
    f("maskImage", maskImage);
    f("fadeImage", fadeImage);
    f("maskSceneSprites", maskSceneSprites);
    f("defaultMaskSprite", defaultMaskSprite);
}

void ScenesManagement::MaskSceneSprites::Fields(engine::FieldList& f) {
    f("scene", scene);
    f("sprite", sprite);
}

// --- changing scenes -------------------------------------------------------------------------------------------------

void ScenesManagement::LoadScene(Scenes scene, bool useFade) {
    if (shared->blockSceneLoading) return;
    SendTrafficEvents(scene);
    OnSceneChosen().Raise();
    if (useFade)
        FadeInSceneLoad(engine::ToString(scene), true);
    else
        LoadScene(engine::ToString(scene));
}

void ScenesManagement::LoadSceneIfIsNotActive(Scenes scene, bool useFade) {
    if (!IsActiveScene(scene)) LoadScene(scene, useFade);
}

bool ScenesManagement::FadeInSceneLoad(const std::string& sceneName, bool resetFade) {
    OnStartFadeIn().Raise();
    if (IsMaskMoving()) return false;
    // With the hole back at scale 7 the closing runs its whole way; without the reset it starts
    // from whatever scale the mask was left at.
    if (resetFade) maskImage->object().SetLocalScale(engine::Vec3(FADE_IN_MASK_SCALE));
    // The name is captured by value, since the tween ends long after the caller's string may be
    // gone.
    return CloseMask(GetMaskSceneSprite(sceneName), true, [this, sceneName] { LoadScene(sceneName); });
}

void ScenesManagement::LoadScene(const std::string& sceneName) {
    const std::string target = SceneThatExists(sceneName);
    OnStartLoadingScene().Raise();
    // A scene left while paused or slowed would otherwise hand its time scale on to the next one.
    engine::Time::SetScale(1);
    sceneLeftLast = GetActiveSceneName();
    // The two names differ only when the active scene is loaded again. Going from DogRoom to
    // MainMap sets both to DogRoom; loading MainMap once more sets sceneLeftLast to MainMap and
    // leaves previousSceneName empty.
    previousSceneName = sceneLeftLast == target ? "" : sceneLeftLast;
    // A scene outside kRooms, or an empty name, leaves the earlier room in place, so the last room
    // is still known after a detour.
    if (IsOneOf(previousSceneName, kRooms)) shared->previousRoomName = previousSceneName;
    GameManager::PlaceAllObjects();
    CloseScene();
    World::LoadScene(target);
}

// Keeps the names of the scenes left and the time scale as they are, and does not close the mask
// first. SceneLoaded still runs afterwards and opens it.
void ScenesManagement::ReloadCurrentScene() {
    CloseScene();
    World::LoadScene(GetActiveSceneName());
}

void ScenesManagement::CloseScene() {
    // The order matters: listeners may still change records, and saving comes last so that it
    // takes those changes in. CancelAll reaches every tween, the mask's own included.
    OnLeavingScene().Raise();
    engine::tween::CancelAll();
    DataHandler::SaveAllData();
}

void ScenesManagement::SceneLoaded(const std::string& name) {
    GiftStatus::ResetRoomGiftGainedCount();
    if (previousSceneName != name) services::Vantel::TrackPageView(name);
    if (IsOneOf(name, kHomeScenes)) HomeSceneLoaded(GetActiveSceneByName(name));
    if (GameManager* game = GameManager::Instance()) game->OnNewSceneLoad();
    // Last, so that the new scene is prepared before the mask starts to open on it.
    FadeOut();
}

void ScenesManagement::HomeSceneLoaded(Scenes scene) {
    // A visit to the sanctuary does not replace the home scene saved before it.
    if (scene != Scenes::Sanctuary) SavedStats::SetStringStat(saved::kLastScene, engine::ToString(scene));

    const bool fromMap = previousSceneName == engine::ToString(Scenes::MainMap);
    const bool fromSanctuary = previousSceneName == engine::ToString(Scenes::Sanctuary);
    // The last label is also the one for an empty previousSceneName, as after loading the scene
    // that was already active.
    ShowInterstitial(services::AdLocation::KEYWORD_BETWEEN_SCENES, fromMap         ? "after_map"
                                                                   : fromSanctuary ? "after_sanctuary"
                                                                                   : "after_room");
}

// --- the mask --------------------------------------------------------------------------------------------------------

bool ScenesManagement::FadeInScreen(const std::string& sceneName, bool fadeOutSounds, std::function<void()> onFinish) {
    OnStartFadeIn().Raise();
    return FadeInScreen(GetMaskSceneSprite(sceneName), fadeOutSounds, std::move(onFinish));
}

bool ScenesManagement::FadeInScreen(Ref<engine::Sprite> picture, bool fadeOutSounds, std::function<void()> onFinish) {
    // A refused request changes nothing on the screen and drops onFinish uncalled, so callers must
    // not wait for it after false.
    return !IsMaskMoving() && CloseMask(picture, fadeOutSounds, std::move(onFinish));
}

// Callers check IsMaskMoving first; this does not, and would start a second tween over a running
// one. The constant true lets them return its answer as their own.
bool ScenesManagement::CloseMask(Ref<engine::Sprite> picture, bool fadeOutSounds, std::function<void()> onFinish) {
    fadeImage->object().SetActive(true);
    SoundsController* sounds = SoundsController::Instance();
    // This also makes the controller refuse later plays, so pass false for fadeOutSounds where the
    // same scene goes on and must be heard.
    if (fadeOutSounds && sounds) sounds->FadeOutAllSourcesIn(FADE_IN_DURATION);
    maskImage->SetSprite(picture);
    // Shrinks the hole from its present scale to nothing. Unscaled time lets the mask close in a
    // paused game too, where the load waiting in onFinish would otherwise never come.
    mask = engine::tween::Scale(maskImage->object(), 0, FADE_IN_DURATION)
               .Ease(Ease::InOutQuad)
               .Unscaled()
               .OnComplete(std::move(onFinish));
    return true;
}

bool ScenesManagement::FadeOut(std::function<void()> onFinish) {
    if (IsMaskMoving()) return false;
    fadeImage->object().SetActive(true);
    // Opening starts from fully closed, even if the mask was open before, as after a load without
    // a fade.
    maskImage->object().SetLocalScale(engine::Vec3(0));
    mask = engine::tween::Scale(maskImage->object(), FADE_IN_MASK_SCALE, FADE_OUT_DURATION)
               .Ease(Ease::InOutQuad)
               .Unscaled()  // the game may be paused already
               .OnComplete([this, onFinish = std::move(onFinish)] {
                   if (onFinish) onFinish();
                   if (!IsMaskMoving()) fadeImage->object().SetActive(false);  // it may be closing again
               });
    return true;
}

Ref<engine::Sprite> ScenesManagement::GetMaskSceneSprite(std::string_view sceneName) const {
    // The first entry for a scene wins; a scene without an entry gets the default picture.
    for (const MaskSceneSprites& entry : maskSceneSprites)
        if (engine::ToString(entry.scene) == sceneName) return entry.sprite;
    return defaultMaskSprite;
}

// --- where we are and were -------------------------------------------------------------------------------------------

Scenes ScenesManagement::GetActiveSceneByName(std::string_view name) {
    return engine::FromString<Scenes>(name).value_or(Scenes::Pexoverse_Intro);
}

Scenes ScenesManagement::GetCurrentScene() {
    return GetActiveSceneByName(GetActiveSceneName());
}

std::string ScenesManagement::GetCurrentSceneInLowerCase() {
    return engine::LowerCase(engine::ToString(GetCurrentScene()));
}

const std::string& ScenesManagement::GetActiveSceneName() {
    return World::ActiveScene();
}
bool ScenesManagement::IsActiveScene(std::span<const Scenes> scenes) {
    return IsOneOf(GetActiveSceneName(), scenes);
}
bool ScenesManagement::IsActiveScene(Scenes scene) {
    // The span points at the parameter itself, which is enough because the callee does not keep
    // it.
    return IsActiveScene(std::span(&scene, 1));
}

bool ScenesManagement::IsActiveScene(RoomType room) {
    // The map is answered before the lookup, which finds the scene through the house that has this
    // room.
    return IsActiveScene(room == RoomType::MainMap ? Scenes::MainMap : HouseWith(&House::room, room).scene);
}
bool ScenesManagement::IsActiveScene(MapObjectEnum house) {
    return IsActiveScene(HouseWith(&House::building, house).scene);
}

bool ScenesManagement::IsCurrentSceneMiniGame() {
    return IsActiveScene(kMiniGames);
}
const std::string& ScenesManagement::GetPreviousRoomName() {
    return shared->previousRoomName;
}
void ScenesManagement::SetPreviousRoomName(const std::string& name) {
    shared->previousRoomName = name;
}
bool ScenesManagement::WasLastScene(std::span<const Scenes> scenes) const {
    return IsOneOf(sceneLeftLast, scenes);
}

void ScenesManagement::SetMiniGamePet(const std::string& name, const std::string& skin) {
    miniGamePetName = name;
    miniGamePetSkin = skin;
}

// --- what is reported ------------------------------------------------------------------------------------------------

void ScenesManagement::SendTrafficEvents(Scenes target) const {
    if (previousSceneName == engine::ToString(Scenes::SceneSelection)) return;
    // Both counters are read before this visit is counted. The entries reported below raise the
    // same stats, so the first visit to the cats' room still sees catsEntered as false, and every
    // later one sees it as true.
    const bool catsEntered = SavedStats::GetStat("cats_room_enter_times") > 0;
    const bool bunniesEntered = SavedStats::GetStat("bunnies_room_enter_times") > 0;

    // Leaving the map without the next house that the coins would buy.
    auto reportUnboughtHouse = [&](MapObjectEnum house, const char* stat) {
        const std::optional<Player>& player = Player::Current();
        const GameManager* game = GameManager::Instance();
        if (previousSceneName != engine::ToString(Scenes::MainMap) || !player || !game) return;
        if (player->GetMoney() >= game->GetPriceOf(house))
            VantelEventsManager::SendCustomEvent("Player Behavior", "Progress", "Misc", stat,
                                                 VantelEventsManager::kNoValue);
    };
    auto reportMissingBunnies = [&] {
        if (catsEntered) reportUnboughtHouse(MapObjectEnum::BunniesRoom, "did_not_buy_bunnies_when_could");
    };
    auto reportEntry = [](const char* label, const char* suffix, const char* stat) {
        // A visit with a suffix raises two counters: entering the dog room after the cats' room
        // counts once under the name with _after_cats and once under the plain name. The plain
        // counter therefore holds all visits that are reported here.
        if (*suffix) SendEnterTimesEvent(label, stat, suffix);
        SendEnterTimesEvent(label, stat);
    };

    if (target == Scenes::DogRoom) {
        // At most one of the two reports can go out: the first needs the cats' room never entered,
        // the second needs it entered.
        if (!catsEntered) reportUnboughtHouse(MapObjectEnum::CatsRoom, "did_not_buy_cats_when_could");
        reportMissingBunnies();
        reportEntry("Dogs Room",
                    catsEntered      ? "_after_cats"
                    : bunniesEntered ? "_after_bunnies"
                                     : "",
                    saved::kDogRoomEntered);
    } else if (target == Scenes::BunnyRoom) {
        reportEntry("Bunnies Room", "", "bunnies_room_enter_times");
    } else if (target == Scenes::CatRoom) {
        reportMissingBunnies();
        reportEntry("Cats Room", bunniesEntered ? "_after_bunnies" : "", "cats_room_enter_times");
    }
}

void ScenesManagement::SendEnterTimesEvent(const std::string& label, const std::string& statName,
                                           const std::string& suffix) {
    // The counter goes up even when no event is sent. With the suffix _after_cats, visit 1 sends
    // first_enter_time_after_cats, visit 5 sends entered_5_times_after_cats, and visits 2 to 4
    // send nothing.
    const int entries = SavedStats::Increase(statName + suffix);
    if (entries != 1 && entries % 5 != 0) return;
    const std::string event =
        entries == 1 ? "first_enter_time" + suffix : "entered_" + std::to_string(entries) + "_times" + suffix;
    VantelEventsManager::SendCustomEvent("Player Behavior", "Enter Times", label, event);
}

}  // namespace game
