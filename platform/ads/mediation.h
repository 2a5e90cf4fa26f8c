#pragma once
// The ad-mediation library: it asks many ad networks for ads and shows the best one.
//
// Linux has no such library. Here every ad is a short film of playing puppies and there is always one; whoever closes
// it before its end has not earned its reward. It covers the whole screen: it starts when the frame that asked for it
// is complete, and no frame of the game runs until it is over.

#include <functional>
#include <map>
#include <memory>
#include <string>

namespace platform {

// What an impression was worth, and to whom.
struct MediationImpression {
    std::string auctionId, placement, network, instanceId, instanceName, format;
    double revenue = 0;
};

class Mediation {
public:
    using Values = std::map<std::string, std::string>;

    static void SetMetaData(const std::string& key, const std::string& value);  // for the library and all its networks
    static void SetSegment(Values segment);
    static void Init(const std::string& appKey, std::function<void(const std::string& error)> done);  // empty: it works
    static void ValidateIntegration();  // for testers: tells the log which of its networks are built in
    static void LaunchTestSuite();      // the library's own screens for testers

    // --- the stand-in ---
    enum class Mood {
        Willing,
        NoFill,  // there are no ads, not even those that were loaded
        DisplayFails,
        Silent,  // answers nothing any more
    };
    static void SetMood(Mood mood);
    static void End(bool completed);  // the film, at once
    static const Values& MetaData();
    static const Values& Segment();
};

class Banner;

struct BannerFormat {
    enum class Size { Standard, Large, Adaptive };  // the last one is as wide as the screen
    Size size = Size::Standard;
    bool atTop = false;
};

// One place for ads of one kind. The listener is called on the main thread, by any of the operations or later.
class MediationAdUnit {
public:
    enum class Kind { Interstitial, Rewarded, Banner };
    enum class Event { Loaded, LoadFailed, Displayed, DisplayFailed, Rewarded, Closed, Clicked };

    struct Listener {
        std::function<void(Event event, const std::string& information)> onEvent;
        std::function<void(const MediationImpression& impression)> onImpression;  // on any thread
    };

    MediationAdUnit(Kind kind, std::string id, Listener listener, BannerFormat format = {});
    ~MediationAdUnit();
    void Load();
    bool IsReady() const;
    void Show(const std::string& placement);
    void Hide();  // banners

private:
    void ShowBanner(const std::string& placement);
    void Finish(bool completed);

    Kind kind;
    std::string id;
    Listener listener;
    BannerFormat format;
    std::unique_ptr<Banner> banner;
    bool ready = false;
};

}  // namespace platform
