#pragma once
// The loading screen: loads the first scene behind the intro and shows it once the intro has reached its loop and the
// bar is full. The intro's animation must carry the event "loader", which brings the bar.

#include <string>

#include "engine/core/component.h"
#include "engine/core/world.h"

namespace engine {
class AudioClip;
class AudioSource;
class SkeletonAnimation;
}  // namespace engine

namespace game {

class ProgressBar;

class Loader : public engine::Component {
public:
    std::string sceneToLoad = "DogRoom";
    bool skipsIntro = false;  // shows the scene as soon as it is there

    void ShowLoader();

    void Created() override;
    void Started() override;
    void Update() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Routine LoadScene();
    void HandleIntroEvent(const std::string& event);

    engine::Ref<engine::GameObject> progressBarHolder;
    engine::Ref<ProgressBar> progressBar;
    engine::Ref<engine::AudioSource> audioPlayer;
    engine::Ref<engine::AudioClip> intro;
    engine::Ref<engine::SkeletonAnimation> skeletonAnimation;
    std::string loopAnimation = "introLoop";

    engine::SceneLoad asyncOperation;
    bool loading = false, sceneLoaded = false;
    float progressValue = 0;  // 0..1
    float timer = 0;          // seconds over which the bar has been approaching progressValue
};

}  // namespace game
