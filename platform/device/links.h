#pragma once
// Links from outside that lead into the game: given as the program's argument, or by starting the program again while
// it runs. The second start hands its link over and ends.

#include <filesystem>
#include <functional>
#include <string>

namespace platform {

class OutsideLinks {
public:
    // At the start of the program. `folder` is the one of the player's data: one game runs on it at a time.
    // False: a running game has taken the link (which may be empty) and has come to the front; end this one.
    static bool Begin(const std::filesystem::path& folder, const std::string& link);
    // The game is about to end: who starts it from now on waits until this program is gone, and plays.
    static void End();

    static const std::string& LaunchLink();  // that the game was started with, or empty

    // Called once a frame on the main thread; `opened` gets each link that has arrived since, empty for a plain start.
    static void Deliver(const std::function<void(const std::string&)>& opened);

    // In its place while the window is hidden: shows it again when the program was started once more. The link waits
    // for the next frame.
    static void ComeForward();
};

}  // namespace platform
