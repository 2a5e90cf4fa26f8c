#pragma once
// The way into the testers' console: seven taps at the middle of the upper edge bring up a field for the pass phrase.
// Only the phrase's SHA-512 digest is known, from the build settings; a build without one has no console at all.
//
// The same field takes the commands while the console is open. An open console opens again at the next start.

#include <string>

#include "engine/core/component.h"

namespace engine {
class TextField;
}

namespace services {

class Console;

class ConsoleLock final : public engine::Component {
public:
    static constexpr float kFieldWidth = 420;

    static bool HasPassPhrase();
    static std::string ComputeHash(const std::string& text);  // 128 small hexadecimal digits

    void Init(Console& pages);
    void Started() override;
    void Update() override;

private:
    void CountTaps();
    void TryShow();
    void Show();
    void Close();
    void ShowUnlockField(bool show);
    void OnInputFieldChange(std::string line);
    void ListAllCommands();

    engine::Ref<Console> console;
    engine::Ref<engine::GameObject> input;
    engine::Ref<engine::TextField> inputField;
    int actionCounted = 0;  // taps in a row
    bool inputActive = false;
    float inputTimeout = 0;
};

}  // namespace services
