#pragma once
// The one way to change scenes. Covers the change with a mask that closes over the screen and opens again, saves all
// records and tidies what the old scene shares with others, remembers the scenes left and the pet taken into a
// minigame. Lives for the whole process, and carries the mask with it.
//
// While the mask moves, further requests to close or open it are dropped; those that close it answer whether they were
// accepted, so that callers can back out.

#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/event.h"
#include "engine/tween/tween.h"
#include "game/records/buildings.h"
#include "game/records/scenes.h"
#include "game/shell/monosingleton.h"

namespace engine {
class Cover;
class Image;
class Sprite;
}  // namespace engine

namespace game {

class ScenesManagement : public MonoSingleton<ScenesManagement> {
public:
    // In this order.
    static inline engine::AppEvent<> OnSceneChosen;        // the player has chosen where to go
    static inline engine::AppEvent<> OnStartFadeIn;        // the mask closes
    static inline engine::AppEvent<> OnStartLoadingScene;  // the old scene is still whole
    static inline engine::AppEvent<> OnLeavingScene;       // last chance before all is saved; also of a reload

    static void SetBlockSceneLoading(bool value);  // loads by Scenes value are ignored meanwhile

    // --- changing scenes ---------------------------------------------------------------------------------------------
    void LoadScene(Scenes scene, bool useFade);
    void LoadSceneIfIsNotActive(Scenes scene, bool useFade);
    void LoadScene(const std::string& sceneName);  // at once, without the mask
    void ReloadCurrentScene();
    bool FadeInSceneLoad(const std::string& sceneName, bool resetFade);

    // --- the mask alone, for changes within a scene ------------------------------------------------------------------
    bool FadeInScreen(const std::string& sceneName, bool fadeOutSounds, std::function<void()> onFinish);
    bool FadeInScreen(engine::Ref<engine::Sprite> picture, bool fadeOutSounds, std::function<void()> onFinish);
    bool FadeOut(std::function<void()> onFinish = {});
    bool IsMaskMoving() const { return mask.IsRunning(); }
    engine::Ref<engine::Sprite> GetMaskSceneSprite(std::string_view sceneName) const;

    // --- where we are and were ---------------------------------------------------------------------------------------
    static Scenes GetActiveSceneByName(std::string_view name);  // Pexoverse_Intro for an unknown name
    static Scenes GetCurrentScene();
    static std::string GetCurrentSceneInLowerCase();  // as analytics events name it
    static const std::string& GetActiveSceneName();
    static bool IsActiveScene(std::span<const Scenes> scenes);
    static bool IsActiveScene(Scenes scene);
    static bool IsActiveScene(RoomType room);
    static bool IsActiveScene(MapObjectEnum room);
    static bool IsCurrentSceneMiniGame();
    static const std::string& GetPreviousRoomName();  // the room left last; empty without one
    static void SetPreviousRoomName(const std::string& name);
    const std::string& GetPreviousSceneName() const { return previousSceneName; }  // empty after a reload
    bool WasLastScene(std::span<const Scenes> scenes) const;  // the scene really left last is one of these

    // The pet that went into the minigame, and its skin; empty without one.
    const std::string& GetMiniGamePetName() const { return miniGamePetName; }
    const std::string& GetMiniGamePetSkin() const { return miniGamePetSkin; }
    void SetMiniGamePet(const std::string& name, const std::string& skin);

    // Counts the visits of a place, and reports the visits 1, 5, 10, 15 ...
    static void SendEnterTimesEvent(const std::string& label, const std::string& statName,
                                    const std::string& suffix = "");

    void Created() override;
    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    static constexpr float FADE_OUT_DURATION = 0.35f, FADE_IN_DURATION = 0.35f;
    static constexpr float FADE_IN_MASK_SCALE = 7;  // the mask's hole is larger than the screen

    struct MaskSceneSprites {
        Scenes scene = Scenes::Pexoverse_Intro;
        engine::Ref<engine::Sprite> sprite;
        void Fields(engine::FieldList& f);
    };

    void SendTrafficEvents(Scenes target) const;
    static void CloseScene();  // settles, stops and saves what the old scene leaves behind
    void SceneLoaded(const std::string& name);
    void HomeSceneLoaded(Scenes scene);
    bool CloseMask(engine::Ref<engine::Sprite> picture, bool fadeOutSounds, std::function<void()> onFinish);

    engine::Ref<engine::Image> maskImage;  // shapes the hole of the cover
    engine::Ref<engine::Cover> fadeImage;
    std::vector<MaskSceneSprites> maskSceneSprites;
    engine::Ref<engine::Sprite> defaultMaskSprite;
    engine::Tween mask;

    std::string previousSceneName, sceneLeftLast;
    std::string miniGamePetName, miniGamePetSkin;
};

}  // namespace game
