/*
 * Shows one goal as a picture with a number that runs to its new value, and a checkmark once the
 * goal is met. PrepareForLevel undoes what GoalCompleted left behind and comes before the first
 * SetAmountText, which takes a previous amount of 0 as the sign to count up from 0. Later amounts
 * pulse the picture and run on from the last one.
 */
#include "game/minigames/match2/goaluicontainer.h"

#include "engine/core/fields.h"
#include "engine/data/prefab.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/outline.h"
#include "game/ui/popup.h"

namespace game {

using engine::Vec3;
namespace tween = engine::tween;

namespace {
constexpr float kPulseScale = 1.3f, kPulseTime = 0.2f;
constexpr float kMetAlpha = 0.6f;
}  // namespace

void GoalUIContainer::Loaded() {
    popup = Get<Popup>();
    outline = GetInChildren<engine::Outline>(true);
}

void GoalUIContainer::PrepareForLevel() {
    object().SetActive(true);
    goalAmountText->object().SetActive(true);
    checkmark->SetActive(false);
    goalCompleted = false;
    previousGoalAmount = 0;
    tween::Cancel(thumbnail->object());
    thumbnail->object().SetLocalScale(Vec3(1));
    thumbnail->color = {};
    outline->SetEnabled(true);
    popup->ScaleUp();
}

void GoalUIContainer::SetThumbnailSprite(engine::Ref<engine::Sprite> sprite) {
    thumbnail->SetSprite(sprite);
}

void GoalUIContainer::SetAmountText(int amount) {
    if (amount == previousGoalAmount) return;
    const bool isFirst = previousGoalAmount == 0;
    if (isFirst)
        goalAmountText->SetNumber(0);
    else
        PulsateThumbnailOnce();
    // Two counts at once would both write to the label.
    count.Cancel();
    count =
        tween::Value(this, static_cast<float>(previousGoalAmount), static_cast<float>(amount), SCORE_CHANGE_DURATION,
                     [this](float shown) { goalAmountText->SetNumber(static_cast<int>(shown)); })
            .Delay(isFirst ? popup->GetDelay() : 0);
    // Set at once, not when the count ends: a change from 9 to 7 starts at 9 even while the label
    // still shows 11.
    previousGoalAmount = amount;
}

void GoalUIContainer::GoalCompleted() {
    // Without this a repeated call would burst the particles again.
    if (goalCompleted) return;
    goalCompleted = true;
    count.Cancel();
    goalAmountText->object().SetActive(false);
    checkmark->SetActive(true);
    PulsateThumbnailOnce().OnComplete([this] { tween::Fade(*thumbnail, kMetAlpha, ANIM_DURATION); });
    particles->Instantiate(&object());
    DisableOutline();
}

engine::Tween GoalUIContainer::PulsateThumbnailOnce() {
    engine::GameObject& picture = thumbnail->object();
    // A pulse that is cut short leaves the picture enlarged, so the scale goes back to 1 before
    // the next one begins.
    tween::Cancel(picture);
    picture.SetLocalScale(Vec3(1));
    return tween::Scale(picture, kPulseScale, kPulseTime).PingPong(2);
}

void GoalUIContainer::DisableOutline() {
    outline->SetEnabled(false);
}

engine::Ref<engine::Sprite> GoalUIContainer::GetGoalSprite() const {
    return thumbnail->GetSprite();
}

void GoalUIContainer::Fields(engine::FieldList& f) {
    f("thumbnail", thumbnail);
    f("checkmark", checkmark);
    f("goalAmountText", goalAmountText);
    f("particles", particles);
}

}  // namespace game
