/*
 * Keeps a ledger of coins that are promised but not yet in the player's record. Owe enters an
 * amount when room coins drop or a box pays, Settle takes it out once when the flight or the box's
 * delay ends, and the amount then goes to PlayerController. PlayerController::Save adds
 * GetAmountDue to what it writes, so an entry has to leave the ledger before its money is added,
 * or a save could count it twice. PayWhatIsDue empties the ledger when the scene is left.
 */
#include "game/wallet/coincontroller.h"

#include <algorithm>
#include <numeric>

#include "engine/audio/audiosource.h"
#include "engine/core/fields.h"
#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/data/prefab.h"
#include "engine/render/camera.h"
#include "game/records/savedstats.h"
#include "game/shell/datahandler.h"
#include "game/shell/hapticfeedbackcontroller.h"
#include "game/shell/scenesmanagement.h"
#include "game/shell/soundscontroller.h"
#include "game/shell/vanteleventsmanager.h"
#include "game/ui/pulse.h"
#include "game/wallet/coin.h"
#include "game/wallet/playercontroller.h"

namespace game {

using engine::Vec3;

namespace {

constexpr int kCoins = 1, kCoinsForNeed = 4;
constexpr float kRewardPause = 12;      // seconds between coins that answered no need
constexpr float kArrivalPause = 0.35f;  // seconds between the shows of coins that come by themselves
constexpr float kPulseTime = 0.275f;    // each way
constexpr float kBoxPaymentDelay = 0.4f, kBoxCoinPause = 0.04f;
constexpr Vec3 kInFront{0, 0.6f, -1};  // of an activity
constexpr float kNearest = 1.2f;       // z, far enough back that no button hides the coins
constexpr int kLastMilestone = 999;
const std::string kGoldGained = "gold_gained_in_room";

}  // namespace

void CoinController::Created() {
    MonoSingleton::Created();
    ScenesManagement::OnLeavingScene().Add(this, &CoinController::PayWhatIsDue);
}

// --- dropping --------------------------------------------------------------------------------------------------------

void CoinController::SpawnCoins(bool hadNeed, PetState state, Vec3 activity) {
    double now = engine::Time::Now();
    // The pause holds only for coins without a need, and only those restart it: after one at
    // second 100, the next can drop at second 112.
    if (!hadNeed && now - lastDefaultRewardGiven < kRewardPause) return;
    SoundsController::The().PlayOneShot("SN-coins-appear", audioSource.Get(), 1);
    const SpawnParams* place = FindSpawnParams(state);
    Vec3 position = activity + kInFront;
    // An activity at z 2 gives 1 after kInFront and is moved to 1.2; one at z 3 gives 2 and stays.
    // A spawn place, if found, replaces the whole position, this limit included.
    position.z = std::max(position.z, kNearest);
    if (place) position = place->spawnTransform->Position();
    for (int i = 0; i < (hadNeed ? kCoinsForNeed : kCoins); ++i) {
        Coin& coin = Existing(coinPrefab->Instantiate(position, Vec3(0), &object()).GetInChildren<Coin>(true));
        // Owed while it still lies on the floor, so a save or leaving the room counts it even if
        // it is never tapped.
        coin.due = Owe(coin.GetRewardAmount(), true);
        // Coin draws its force in Started, so the ranges have to be set here, straight after
        // Instantiate.
        if (place && place->overrideSpawnForce)
            coin.OverrideForceRanges(place->forceRangeX, place->forceRangeY, place->forceRangeZ, place->excludeZRange,
                                     place->exludeForceRangeZ);
    }
    if (hadNeed && coinSpawnParticles) coinSpawnParticles->Instantiate(position - Vec3(0, 0, 0.1f), Vec3(0), &object());
    if (!hadNeed) lastDefaultRewardGiven = now;
    Vibrate(hadNeed ? HapticDuration::Heavy : HapticDuration::Light);
}

void CoinController::SpawnCoinsFromBox(int count, int rewardAmount, Vec3 position, float delay) {
    // Owed in one entry, so the sum does not depend on the coins shown. With no delay and the
    // default animDuration it is paid after 0.7 + 0.4 = 1.1 seconds; if PayWhatIsDue took the
    // entry first, Settle gives 0 and nothing is added.
    int payment = Owe(rewardAmount, false);
    engine::tween::Call(this, delay + animDuration + kBoxPaymentDelay, [this, payment] {
        if (int amount = Settle(payment)) PlayerController::The().PerformMoneyAddition(amount);
    });
    engine::tween::Call(this, delay, [this, count, position] { SpawnShowCoins(count, position); });
}

void CoinController::SpawnShowCoins(int count, Vec3 position) {
    for (int i = 0; i < count; ++i) {
        float a = engine::Random::Range(0.f, 0.3f), b = engine::Random::Range(0.f, 0.3f);
        Coin& coin = *coinsFromBoxPrefab->Instantiate(position + Vec3(a, 0.3f, 0.5f + b), Vec3(0), &object())
                          .GetInChildren<Coin>(true);
        // The money is in the box's own entry, so these coins are worth 0. Each waits 0.04 seconds
        // longer than the one before, the eleventh 0.4 longer than the first.
        coin.SetRewardAmount(0);
        coin.IncreaseAutoCollectTimer(static_cast<float>(i) * kBoxCoinPause);
    }
}

void CoinController::TestEndPause() {
    lastDefaultRewardGiven = engine::Time::Now() - kRewardPause;
}

const CoinController::SpawnParams* CoinController::FindSpawnParams(PetState state) const {
    auto found = std::find_if(spawnParams.begin(), spawnParams.end(),
                              [state](const SpawnParams& p) { return p.actionState == state; });
    return found == spawnParams.end() ? nullptr : &*found;
}

// --- collecting ------------------------------------------------------------------------------------------------------

void CoinController::OnCoinClick(Coin& coin, bool isAutoCollected) {
    SoundsController& sounds = SoundsController::The();
    if (isAutoCollected) {
        sounds.PlayOnce("SN-coins-click", false, audioSource.Get());
    } else {
        sounds.PlayOneShot("SN-coins-click", audioSource.Get(), 1);
        Vibrate(HapticDuration::Light);
    }
    // Coins from SpawnCoins bring their id along; one without it, such as a show coin from a box,
    // is entered here, the show coin with 0. The id stays over repeated taps, so the amount is
    // owed once.
    if (!coin.due) coin.due = Owe(coin.GetRewardAmount(), true);
    Vec3 start = coin.object().Position();
    engine::Ref<Coin> flying = &coin;
    engine::tween::Value(coin, 0, 1, animDuration, [this, start, flying](float share) {
        // Worked out anew at each step, so the coin still ends at the right spot when the camera
        // moves. The curve only adds a swing along x.
        Vec3 end = cam->object().Position() + offset;
        flying->object().SetPosition(start + engine::Clamp01(share) * (end - start) + Vec3(curve.At(share), 0, 0));
    }).OnComplete([this, flying, isAutoCollected] {
        OnCoinGain(isAutoCollected, Settle(flying->due));
        engine::Existing(flying->object().Parent()).Destroy();
    });
}

void CoinController::OnCoinGain(bool isAutoCollected, int rewardAmount) {
    ScaleOnceUICoin();
    ShowArrival(isAutoCollected);
    if (rewardAmount) Pay(rewardAmount, true);
}

void CoinController::ShowArrival(bool isAutoCollected) {
    double now = engine::Time::Now();
    // Coins that collect themselves can arrive close together: one shown at second 10 silences the
    // others until 10.35. Only the show is skipped, OnCoinGain still pays. Tapped coins are not
    // held back.
    if (isAutoCollected && particlesSpawnedCooldown >= now) return;
    if (coinParticles && coinUI) coinParticles->Instantiate(coinUI.Get());
    SoundsController& sounds = SoundsController::The();
    if (isAutoCollected) {
        particlesSpawnedCooldown = now + kArrivalPause;
        sounds.PlayOnce("SN-coins-collected", false, audioSource.Get());
    } else {
        sounds.PlayOneShot("SN-coins-collected", audioSource.Get(), 0.65f);
    }
    Vibrate(HapticDuration::Medium);
}

void CoinController::ScaleOnceUICoin() {
    if (coinUI) Pulse(*coinUI, 1.3f, kPulseTime);
}

// --- paying ----------------------------------------------------------------------------------------------------------

void CoinController::Pay(int rewardAmount, bool updateUI) {
    PlayerController::The().IncreaseMoney(rewardAmount, updateUI);
    // Box money is handed to PlayerController directly, so it stays out of this room's count.
    SendGoldGainedEvent(SavedStats::Increase(kGoldGained, rewardAmount));
}

void CoinController::SendGoldGainedEvent(int goldGained) {
    if (goldGained > kLastMilestone) return;
    // Tries all tens up to the total, since one payment can pass several: at 34 these are 10, 20
    // and 30, and MarkFirst lets through those not sent before.
    for (int milestone = 10; milestone <= goldGained; milestone += 10) {
        std::string stat = std::to_string(milestone) + "_" + kGoldGained;
        if (SavedStats::MarkFirst(stat))
            VantelEventsManager::SendCustomEvent("Player Behavior", "Progress", "Gold Gained In Room",
                                                 std::to_string(milestone) + "_gold_gained", 1);
    }
}

int CoinController::Owe(int amount, bool isFromPets) {
    // Ids start at 1, which leaves 0 free to mean a coin that is not owed yet.
    due.push_back({++lastDue, amount, isFromPets});
    DataHandler::SaveSoon();
    return lastDue;
}

int CoinController::GetAmountDue() const {
    return std::accumulate(due.begin(), due.end(), 0, [](int sum, const Due& payment) { return sum + payment.amount; });
}

int CoinController::Settle(int id) {
    auto found = std::find_if(due.begin(), due.end(), [id](const Due& d) { return d.id == id; });
    // Settled already, by PayWhatIsDue or an earlier arrival.
    if (found == due.end()) return 0;
    int amount = found->amount;
    due.erase(found);
    return amount;
}

void CoinController::PayWhatIsDue() {
    for (const Due& payment : std::exchange(due, {}))
        if (payment.isFromPets)
            Pay(payment.amount, false);
        else
            PlayerController::The().IncreaseMoney(payment.amount, false);
}

// --- authored values -------------------------------------------------------------------------------------------------

void CoinController::SpawnParams::Fields(engine::FieldList& f) {
    f("spawnTransform", spawnTransform);
    f("actionState", actionState);
    f("overrideSpawnForce", overrideSpawnForce);
    f("forceRangeX", forceRangeX);
    f("forceRangeY", forceRangeY);
    f("forceRangeZ", forceRangeZ);
    f("excludeZRange", excludeZRange);
    f("exludeForceRangeZ", exludeForceRangeZ);
}

void CoinController::Fields(engine::FieldList& f) {
    f("offset", offset);
    f("cam", cam);
    f("coinPrefab", coinPrefab);
    f("coinsFromBoxPrefab", coinsFromBoxPrefab);
    f("animDuration", animDuration);
    f("curve", curve);
    f("coinUI", coinUI);
    f("coinParticles", coinParticles);
    f("coinSpawnParticles", coinSpawnParticles);
    f("spawnParams", spawnParams);
    f("audioSource", audioSource);
}

}  // namespace game
