/*
 * Shows one thing that a level asks for: a picture with a number that counts to the amount, or a
 * checkmark when the amount is 0 or less. PrepareForLevel puts everything back to the start and
 * belongs before the first Show of a level, as in ShowMissing. After that, previousGoalAmount and
 * goalCompleted keep a repeated Show from starting the same animations again.
 */
#include "game/minigames/stage/goaluicontainer.h"

#include "engine/core/fields.h"
#include "engine/data/prefab.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "engine/ui/outline.h"
#include "game/ui/countto.h"
#include "game/ui/popup.h"

namespace game {

using engine::Ref;
using engine::Vec3;
namespace tween = engine::tween;

namespace {
constexpr float kGoalScale = 1.3f, kGoalTime = 0.2f;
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
    // The pulse has to end before the scale is set, or it would go on and write over it.
    tween::Cancel(thumbnail->object());
    thumbnail->object().SetLocalScale(Vec3(1));
    thumbnail->color = {};
    outline->SetEnabled(true);
    popup->ScaleUp();
}

void GoalUIContainer::Show(engine::Ref<engine::Sprite> sprite, int amount) {
    thumbnail->SetSprite(sprite);
    if (amount > 0)
        SetAmountText(amount);
    else
        GoalCompleted();
}

void GoalUIContainer::SetAmountText(int amount) {
    if (amount == previousGoalAmount) return;
    // Show passes only amounts above 0, so 0 can mean that nothing was shown yet. The first amount
    // starts at 0 and waits for the popup; a later one pulses the picture and counts without
    // delay.
    const bool isFirst = previousGoalAmount == 0;
    if (isFirst)
        goalAmountText->SetNumber(0);
    else
        PulsateThumbnailOnce();
    count.Cancel();
    count = CountTo(this, *goalAmountText, amount, kScoreChangeDuration).Delay(isFirst ? popup->GetDelay() : 0);
    previousGoalAmount = amount;
}

void GoalUIContainer::GoalCompleted() {
    // Further calls with 0 or less come to nothing, so the particles appear once for each
    // PrepareForLevel.
    if (goalCompleted) return;
    goalCompleted = true;
    count.Cancel();
    goalAmountText->object().SetActive(false);
    checkmark->SetActive(true);
    PulsateThumbnailOnce().OnComplete([this] { tween::Fade(*thumbnail, kMetAlpha, kAnimDuration); });
    particles->Instantiate(&object());
    DisableOutline();
}

engine::Tween GoalUIContainer::PulsateThumbnailOnce() {
    engine::GameObject& picture = thumbnail->object();
    tween::Cancel(picture);
    // A pulse that was cut short may have left the picture enlarged, and the new one would start
    // from there.
    picture.SetLocalScale(Vec3(1));
    return tween::Scale(picture, kGoalScale, kGoalTime).PingPong(2);
}

void GoalUIContainer::DisableOutline() {
    outline->SetEnabled(false);
}

engine::Ref<engine::Sprite> GoalUIContainer::GetGoalSprite() const {
    return thumbnail->GetSprite();
}

// Fills the places from the front and leaves no gaps: amounts of 3, 0 and 5 put 3 in the first
// place and 5 in the second, and a third is hidden. Things beyond the last place are not shown.
void ShowMissing(const std::vector<WantedThing>& things, const std::vector<Ref<GoalUIContainer>>& places) {
    auto place = places.begin();
    for (const WantedThing& thing : things) {
        if (thing.amount <= 0 || place == places.end()) continue;
        (*place)->PrepareForLevel();
        (*place++)->Show(thing.sprite, thing.amount);
    }
    for (; place != places.end(); ++place) (*place)->object().SetActive(false);
}

void GoalUIContainer::Fields(engine::FieldList& f) {
    f("thumbnail", thumbnail);
    f("checkmark", checkmark);
    f("goalAmountText", goalAmountText);
    f("particles", particles);
}

}  // namespace game
