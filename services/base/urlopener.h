#pragma once
// Opens a web page over the game, and tells the player if there is no connection. One page at a time; it goes with the
// scene.

#include <functional>
#include <string>

namespace services {

class UrlOpener {
public:
    static void Show(const std::string& url);
    static bool IsOpen();
};

// The maker's privacy policy and terms of use, as the configuration or else the build's settings name them.
class PrivacyPolicyController {
public:
    static std::string GetPrivacyPolicyURL();
    static void Show();
    static void SetCustomPrivacyPolicyHandler(std::function<void()> show);  // instead of the page
};
class TermsController {
public:
    static void OpenTermsOfServicePage();
};

}  // namespace services
