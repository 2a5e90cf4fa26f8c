#pragma once
// Leads the camera into the bread box and back, and runs the juicer at the end of a level.

#include <string>
#include <vector>

#include "engine/core/math.h"
#include "game/shell/monosingleton.h"

namespace engine {
class AudioSource;
class Camera;
class CanvasGroup;
class ParticleSystem;
}  // namespace engine

namespace game {
class AnimationsController;
}

namespace game::findmissingobjects {

class Glass;
class InitialItem;

class TransitionController : public MonoSingleton<TransitionController> {
public:
    void SetupCamSize(float aspect);  // width / height
    void GenerateFinalJuiceColor(const std::vector<InitialItem*>& items);

    engine::Routine TransitionToBox();
    engine::Routine TransitionOutOfBox();
    engine::Routine StartJuicerSequence();
    void SetupGlasses(std::size_t stageCount);  // one on the table for each, as far as there are so many

    engine::Vec2 droppedItemFlyStartPos{0};
    float droppedItemFadeDuration = 0.3f;  // seconds

    void Created() override;
    void Started() override;
    void Fields(engine::FieldList& f) override;

private:
    engine::Routine SetCamera(engine::Vec2 position, float size);
    engine::Routine PlaceGlassInFillArea();
    void ShowInside(bool inside);
    void PlaceCamera(engine::Vec3 position, float size);
    void PlaySound(const char* clip) const;

    engine::Ref<engine::GameObject> cameraHolder;
    engine::Ref<engine::Camera> cam;
    float camMoveDuration = 0.8f;
    engine::Vec3 enterBoxCamPos{0}, insideBoxCamPos{0};
    float enterBoxCamSize = 1.6f, insideBoxCamSize = 3.6f, exitBoxCamSize = 3;  // for the reference shape
    std::vector<std::string> cameraCullingMaskInsideBox;                        // layers
    engine::Ref<engine::ParticleSystem> dustParticles;
    engine::Ref<engine::GameObject> insideBox;
    engine::Ref<engine::CanvasGroup> canvasGroup;         // covers everything but the buttons
    float fadeInDuration = 0.5f, fadeOutDuration = 0.5f;  // it covers, it clears
    float delayBeforeExitingBox = 0.9f, breadBoxOpenSpeed = 0.6f;
    std::vector<engine::Ref<Glass>> glasses;
    engine::Ref<engine::GameObject> glassFillTarget;
    float glassMoveDuration = 0.7f;
    engine::Ref<AnimationsController> juicerAnimControl;
    engine::Ref<engine::AudioSource> audioSource;
    engine::Vec2 referenceAspectRatio{16, 9}, referenceMinAspectRatio{4, 3};

    // For the present shape of the screen.
    float originalCamSize = 0, tableSize = 0, insideSize = 0, exitSize = 0;
    engine::Vec3 initialCamHolderPos{0};
    std::uint32_t initialCullingMask = 0;
    bool isInsideBox = false;
    engine::Color juiceColor;
};

// What juice of these colours looks like: the last one weighs half, the one before a quarter ...
engine::Color MixJuice(const std::vector<engine::Color>& colors, float saturation, float brightness);

}  // namespace game::findmissingobjects
