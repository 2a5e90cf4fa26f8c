#pragma once
// Names of saved stats that several files use: a misspelt one would read 0 in silence. Saved games know them, so they
// stay as they are.

#include <string>

namespace game::saved {

inline constexpr const char* kTutorialProgress = "tutorial_progress";
inline constexpr const char* kTutorialFinished = "finished_tutorial_event_sent";
inline constexpr const char* kGardenProgress = "sanctuary_tutorial_progress";
inline constexpr const char* kLastScene = "last_scene";
inline constexpr const char* kTrashAfterQuit = "trash_spawned_after_quit_in_";  // and the scene

// Buttons that were introduced.
inline constexpr const char* kDecorShown = "decor_panel_shown";
inline constexpr const char* kGardenShown = "sanctuary_panel_shown";

// How often a place was entered.
inline constexpr const char* kDogRoomEntered = "dogs_room_enter_times";
inline constexpr const char* kMapEntered = "map_enter_times";
inline constexpr const char* kGardenEntered = "sanctuary_enter_times";
inline constexpr const char* kDecorEntered = "decor_enter_times";
inline constexpr const char* kWardrobeEntered = "dressUp_enter_times";

// Set by testers.
inline constexpr const char* kNoInterstitials = "hide_interstitials";
inline constexpr const char* kNoRewardedFilms = "hide_rewarded";
inline constexpr const char* kAllUnlocked = "unlock_all";

// Of one pet: OfPet(ToString(breed), kHatchConfirmed).
inline constexpr const char* kHatchConfirmed = "hatch_confirmed";
inline constexpr const char* kPreviouslyHatched = "previously_hatched";
inline constexpr const char* kGrownUp = "adult_transition_confirmed";
inline std::string OfPet(const std::string& breed, const char* name) {
    return breed + "_" + name;
}

}  // namespace game::saved
