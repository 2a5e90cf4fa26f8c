#pragma once
// A red notice in the lower part of the screen. Only testers see it; a tap takes it away.

#include <string>

namespace services {

class DebugErrorText {
public:
    static void Show(const std::string& text);  // while the console is open
    static void Close();
};

}  // namespace services
