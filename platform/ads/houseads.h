#pragma once
// The maker's own ad library, called by the names of its operations. On Linux it has no ads: every load is answered
// with "no fill". It remembers what testers set.

#include <functional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace platform {

class HouseAds {
public:
    using Arguments = std::vector<std::variant<bool, int, std::string>>;
    using Answer = std::vector<std::string>;  // of queries
    // "videoError" and its text; on any thread.
    using Listener = std::function<void(const std::string& callback, const std::string& text)>;

    static Answer Call(std::string_view operation, const Arguments& arguments = {});
    static void AddListener(std::string_view operation, Listener listener);  // "addVideoAdListener"

    // For tests: another library answers all calls, and speaks to the listeners.
    static void SetStandIn(std::function<Answer(std::string_view operation, const Arguments& arguments)> library);
    static void Tell(const std::string& callback, const std::string& text = {});
};

}  // namespace platform
