#pragma once
// A row of cards with coins, one for every day. The next one can be taken 24 hours after the last; who stays away for
// longer loses nothing. The panel opens by itself where there is something to take.

#include <vector>

#include "game/shell/monosingleton.h"

namespace engine {
class AudioSource;
}

namespace game {

class DailyBonusCard;

class DailyBonusController : public MonoSingleton<DailyBonusController> {
public:
    void SetupDailyBonusPanel();
    void CollectDailyBonus();
    void SetEligibleForDailyBonus();              // a card's waiting time is over
    static std::size_t GetDailyRewardsClaimed();  // also the index of the next card

    void Started() override;
    void Fields(engine::FieldList& f) override;
    static void Operations(engine::OperationList& o);

private:
    void CorrectLastDate();
    float SecondsUntilNextBonus() const;
    engine::Routine OpenPopup();  // not under the start screen

    engine::Ref<engine::GameObject> popup;
    engine::Ref<engine::GameObject> openButton;  // gone with the last card; may be missing
    std::vector<engine::Ref<DailyBonusCard>> dailyBonusCards;
    engine::Ref<engine::GameObject> collectButtonCanvas;  // there while a bonus can be taken
    engine::Ref<engine::AudioSource> dailyBonusAudioSource;
};

}  // namespace game
