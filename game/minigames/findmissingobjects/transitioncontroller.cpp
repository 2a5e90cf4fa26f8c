/*
 * Drives the camera between the kitchen and the inside of the bread box, and plays the juicer
 * scene at the end of a level. Its longer sequences are routines that wait for tweens, delays and
 * animations, so the order of their steps is the order on screen. The camera sizes are worked out
 * anew whenever the aspect ratio is reported, and isInsideBox decides which of them applies at
 * once. The juice colour has to be generated before the juicer sequence starts, since that only
 * reads the stored value.
 */
#include "game/minigames/findmissingobjects/transitioncontroller.h"

#include <algorithm>

#include "engine/audio/audiosource.h"
#include "engine/core/layers.h"
#include "engine/render/camera.h"
#include "engine/render/particlesystem.h"
#include "engine/render/sprite.h"
#include "engine/tween/tween.h"
#include "engine/ui/canvasgroup.h"
#include "game/animation/animationscontroller.h"
#include "game/animation/played.h"
#include "game/minigames/findmissingobjects/catcontroller.h"
#include "game/minigames/findmissingobjects/glass.h"
#include "game/minigames/findmissingobjects/initialitem.h"
#include "game/minigames/findmissingobjects/levelcreator.h"
#include "game/minigames/findmissingobjects/levelmanager.h"
#include "game/minigames/findmissingobjects/racooncontroller.h"
#include "game/shell/extensionmethods.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/soundscontroller.h"
#include "game/ui/aspectratiolistener.h"

namespace game::findmissingobjects {

using engine::Color;
using engine::Ease;
using engine::Seconds;
using engine::Vec2;
using engine::Vec3;
namespace tween = engine::tween;

namespace {

constexpr float kMaxInitialCamSize = 7.66f, kMaxInsideBoxCamSize = 4.85f;  // on the narrowest screen
constexpr float kKitchenWidth = 20, kShelfWidth = 9;  // units that a narrower window shows all the same
constexpr float kTimeToClose = 0.5f;                  // the bread box, after the camera has left it
constexpr float kTimeToSwitch = 1.9f;                 // until the cat's paw is on the button
constexpr float kGlassDelay = 3;
const std::vector<std::string> kJuiceSlots{"juice", "drop", "juiceGlass", "running"};

}  // namespace

void TransitionController::Created() {
    MonoSingleton::Created();
    // Kept before anything moves or zooms the camera. SetupCamSize starts from this size each
    // time, so repeated changes of the window don't add up.
    originalCamSize = cam->orthographicSize;
    initialCamHolderPos = cameraHolder->Position();
    initialCullingMask = cam->cullingMask;
}

void TransitionController::Started() {
    // Until SetupCamSize has run for the first time, tableSize, insideSize and exitSize are 0.
    AspectRatioListener::AddAspectChangeCallback(this, [this](float aspect) { SetupCamSize(aspect); });
}

// --- the camera ------------------------------------------------------------------------------------------------------

// Narrow screens show as much in width as wide ones, and more above and below.
void TransitionController::SetupCamSize(float aspect) {
    const float reference = referenceAspectRatio.x / referenceAspectRatio.y;
    const float narrowest = referenceMinAspectRatio.x / referenceMinAspectRatio.y;
    // 0 at the reference shape and 1 at the narrowest one, by default 16:9 and 4:3.
    const float narrow = engine::InverseLerp(reference, narrowest, aspect);
    // The orthographic size is half the height of the view, so half the width divided by the
    // aspect keeps the whole width visible. At 4:3 that asks for 10 / 1.333 = 7.5 and the 7.66
    // wins; at 1:1 it asks for 10.
    tableSize = std::max(engine::Lerp(originalCamSize, kMaxInitialCamSize, narrow), kKitchenWidth / 2 / aspect);
    // 0 at the original size and 1 at kMaxInitialCamSize, but above 1 once the width rule has
    // pushed tableSize beyond that. The original size must differ from kMaxInitialCamSize, or this
    // divides by zero.
    const float zoomedOut = (tableSize - originalCamSize) / (kMaxInitialCamSize - originalCamSize);
    LevelManager::The().AdjustDropPositionByAspect(zoomedOut);  // things come from above the picture
    insideSize = std::max(engine::Lerp(insideBoxCamSize, kMaxInsideBoxCamSize, narrow), kShelfWidth / 2 / aspect);
    // Keeps the authored proportion between the two sizes: with the defaults, an insideSize of
    // 4.85 gives 3 * 4.85 / 3.6, about 4.04.
    exitSize = exitBoxCamSize * insideSize / insideBoxCamSize;
    cam->orthographicSize = isInsideBox ? insideSize : tableSize;
}

// A cut without a tween. It sets the depth as well, which SetCamera leaves alone.
void TransitionController::PlaceCamera(Vec3 position, float size) {
    cameraHolder->SetPosition(position);
    cam->orthographicSize = size;
}

// Moves the holder and zooms the camera side by side, and ends when both tweens are done, so that
// a caller can wait for it before the next cut.
engine::Routine TransitionController::SetCamera(Vec2 position, float size) {
    const float depth = cameraHolder->Position().z;
    tween::Move(*cameraHolder, Vec3(position, depth), camMoveDuration).Ease(Ease::InOutQuad);
    tween::Value(cam, cam->orthographicSize, size, camMoveDuration, [this](float now) {
        cam->orthographicSize = now;
    }).Ease(Ease::InOutQuad);
    while (tween::IsTweening(cam) || tween::IsTweening(cameraHolder)) co_await engine::NextFrame();
}

void TransitionController::PlaySound(const char* clip) const {
    SoundsController::The().PlayOnce(clip, false, audioSource.Get());
}

// --- into the bread box and out of it --------------------------------------------------------------------------------

void TransitionController::ShowInside(bool inside) {
    insideBox->SetActive(inside);
    // Inside, the mask starts empty and gains just the listed layers, so the kitchen is not drawn
    // unless its layer is among them.
    cam->cullingMask = inside ? 0 : initialCullingMask;
    if (!inside) return;
    for (const std::string& layer : cameraCullingMaskInsideBox) cam->cullingMask |= engine::LayerMask(layer);
}

engine::Routine TransitionController::TransitionToBox() {
    PlaySound("SN-findMissing-breadbox-transition");
    RacoonController::The().OpenBreadBox(breadBoxOpenSpeed);
    co_await SetCamera(Vec2(enterBoxCamPos), enterBoxCamSize);

    // Set before the cut, so that a change of the window's shape from here on applies insideSize
    // and not tableSize.
    isInsideBox = true;
    ShowInside(true);
    PlaceCamera(insideBoxCamPos, insideSize);
    dustParticles->Play();
    // Nothing is awaited between the cut and this line, so the cover is up in the same step and
    // the jump from kitchen to box is hidden. The fade then uncovers the inside.
    canvasGroup->alpha = 1;
    tween::Fade(*canvasGroup, 0, fadeOutDuration).Ease(Ease::InOutQuad);
    // The raccoon and the cat are told to appear only after the cover has had its time to clear.
    co_await Seconds(fadeOutDuration);
    RacoonController::The().ShowInsideBox();
    CatController::The().ShowInsideBox();
}

engine::Routine TransitionController::TransitionOutOfBox() {
    co_await Seconds(delayBeforeExitingBox);
    RacoonController::The().HideFromBox(fadeInDuration);
    CatController::The().HideFromBox(fadeInDuration);
    PlaySound("SN-findMissing-breadbox-transition");
    engine::Tween zoom = tween::Value(cam, cam->orthographicSize, exitSize, fadeInDuration,
                                      [this](float size) { cam->orthographicSize = size; });
    // The cover closes while the camera zooms. Both have to be finished before the cut below,
    // which would otherwise be seen.
    tween::Fade(*canvasGroup, 1, fadeInDuration).Ease(Ease::InOutQuad);
    while (zoom.IsRunning() || tween::IsTweening(canvasGroup)) co_await engine::NextFrame();

    isInsideBox = false;
    ShowInside(false);
    // Starts again from the pose in which the camera went in, so the way out retraces the way in.
    PlaceCamera(enterBoxCamPos, enterBoxCamSize);
    canvasGroup->alpha = 0;
    co_await SetCamera(Vec2(initialCamHolderPos), tableSize);
    cam->orthographicSize = tableSize;  // the screen may have changed its shape on the way
    // The routine ends without waiting for this call; the box closes half a second later.
    tween::Call(this, kTimeToClose, [this] { RacoonController::The().CloseBreadBox(breadBoxOpenSpeed); });
}

// --- juice -----------------------------------------------------------------------------------------------------------

Color MixJuice(const std::vector<Color>& colors, float saturation, float brightness) {
    // An empty list throws here. The loop's first step blends the first colour with itself and
    // changes nothing, so three colours weigh 1/4, 1/4 and 1/2.
    Color mixed = colors.at(0);
    for (const Color& color : colors) mixed = engine::Lerp(mixed, color, 0.5f);
    const float most = std::max({mixed.r, mixed.g, mixed.b}), least = std::min({mixed.r, mixed.g, mixed.b});
    // Black has no hue to keep, and the divisions by most below would fail.
    if (most == 0) return {0, 0, 0, 1};
    const float bright = engine::Clamp01(most * brightness), pure = (most - least) / most;
    // The factor by which each channel's distance from the strongest one grows. Grey has pure = 0
    // and would divide by zero, so it keeps the factor 1.
    const float purer = pure > 0 ? engine::Clamp01(pure * saturation) / pure : 1;
    // Keeps the hue. For (0.8, 0.4, 0.2) with saturation 1.2 and brightness 1, pure is 0.75 and
    // purer 1.2, which makes (0.8, 0.32, 0.08).
    const auto make = [&](float channel) { return bright * (1 - (most - channel) / most * purer); };
    return {make(mixed.r), make(mixed.g), make(mixed.b), 1};
}

// Needs at least one item, because MixJuice reads the first colour unchecked by any test for an
// empty list. The order of the items matters, as later ones weigh more.
void TransitionController::GenerateFinalJuiceColor(const std::vector<InitialItem*>& items) {
    std::vector<Color> colors;
    for (const InitialItem* item : items) colors.push_back(AverageColorFromTexture(*item->GetSprite()));
    juiceColor = MixJuice(colors, LevelCreator::The().multS, LevelCreator::The().multV);
}

void TransitionController::SetupGlasses(std::size_t stageCount) {
    // With five glasses and three stages the first three are shown; more stages than glasses
    // simply show them all.
    for (std::size_t i = 0; i < glasses.size(); ++i) glasses[i]->object().SetActive(i < stageCount);
}

engine::Routine TransitionController::PlaceGlassInFillArea() {
    co_await Seconds(kGlassDelay);
    tween::Move(glasses.at(0)->object(), glassFillTarget->Position(), glassMoveDuration).Ease(Ease::InOutQuad);
}

engine::Routine TransitionController::StartJuicerSequence() {
    Glass& glass = *glasses.at(0);
    // Read before the glass sets off, since this is where it returns at the end.
    const Vec3 home = glass.object().Position();
    // Not awaited, so it runs beside this routine: the glass sets off 3 s after the start, about
    // 1.1 s after the juicer's sound at 1.9 s.
    Start(PlaceGlassInFillArea());
    CatController::The().PlayJuicerAnimation();
    co_await Seconds(kTimeToSwitch);

    PlaySound("SN-findMissing-juice-machine");
    HapticFeedbackController::The().Vibrate(HapticDuration::Medium);
    juicerAnimControl->SetColor(juiceColor, kJuiceSlots);
    co_await Played(juicerAnimControl, "turnOn");
    co_await Played(juicerAnimControl, "mixing");

    CatController::The().PlayGameWonAnimation();
    glass.object().SetActive(false);  // the juicer shows its own while it runs
    juicerAnimControl->SetAnimation("juiceRunning", 0, true);
    juicerAnimControl->SetColor(juiceColor, kJuiceSlots);
    co_await Played(juicerAnimControl);

    juicerAnimControl->SetAnimation("idle", 0).SetLoop(true);
    // The glass comes back at the place it was moved to, now filled, and then slides home. The
    // routine does not wait for that last move.
    glass.object().SetActive(true);
    glass.Fill(juiceColor);
    tween::Move(glass.object(), home, glassMoveDuration).Ease(Ease::InOutQuad);
}

// --- authored values -------------------------------------------------------------------------------------------------

void TransitionController::Fields(engine::FieldList& f) {
    // Values worked out at run time, such as tableSize, isInsideBox and juiceColor, are not
    // listed.
    MonoSingleton::Fields(f);
    f("cameraHolder", cameraHolder);
    f("cam", cam);
    f("camMoveDuration", camMoveDuration);
    f("enterBoxCamPos", enterBoxCamPos);
    f("enterBoxCamSize", enterBoxCamSize);
    f("insideBoxCamPos", insideBoxCamPos);
    f("insideBoxCamSize", insideBoxCamSize);
    f("exitBoxCamSize", exitBoxCamSize);
    f("cameraCullingMaskInsideBox", cameraCullingMaskInsideBox);
    f("dustParticles", dustParticles);
    f("insideBox", insideBox);
    f("canvasGroup", canvasGroup);
    f("fadeInDuration", fadeInDuration);
    f("fadeOutDuration", fadeOutDuration);
    f("delayBeforeExitingBox", delayBeforeExitingBox);
    f("breadBoxOpenSpeed", breadBoxOpenSpeed);
    f("droppedItemFlyStartPos", droppedItemFlyStartPos);
    f("droppedItemFadeDuration", droppedItemFadeDuration);
    f("glasses", glasses);
    f("glassFillTarget", glassFillTarget);
    f("glassMoveDuration", glassMoveDuration);
    f("juicerAnimControl", juicerAnimControl);
    f("audioSource", audioSource);
    f("referenceAspectRatio", referenceAspectRatio);
    f("referenceMinAspectRatio", referenceMinAspectRatio);
}

}  // namespace game::findmissingobjects
