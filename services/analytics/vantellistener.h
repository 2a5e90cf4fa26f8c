/*
 * Lets services report to analytics without knowing the client that does the work. Callers name an
 * operation of the interface and pass its arguments to the static Tell, which forwards them to the
 * one registered listener. The slot is shared by the whole program, so SetListener has to run
 * before the first report that matters.
 */
#pragma once
// Where the services report to analytics. Until the analytics client has filled the slot, reports are dropped.

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace services {

struct InstallTrackerData;

class IVantelBaseListener {
public:
    virtual ~IVantelBaseListener() = default;
    virtual void TrackConfigLoaded(const std::string& source, int milliseconds) = 0;
    virtual void TrackFPS(int secondsOfPlay, float totalAverage, float lastMinute) = 0;
    virtual void TrackLocationFPS(const std::string& location, float fps) = 0;
    virtual void TrackCustomEvent(const std::string& name, const std::string& category, const std::string& action,
                                  const std::string& label, std::optional<double> value,
                                  std::function<void(int)> sent) = 0;
    virtual void TrackPageView(const std::string& label, std::optional<int> seconds) = 0;
    virtual void TrackAdLoaded(int milliseconds, bool success, const std::string& reason, int attempt,
                               const std::string& network, const std::string& format) = 0;
    virtual void TrackInstall(const InstallTrackerData& data) = 0;
    virtual void TrackAdFinished(const std::string& network, const std::string& source, const std::string& format,
                                 const std::string& location) = 0;
    virtual void TrackAdClick(const std::string& network, const std::string& source, const std::string& format,
                              const std::string& location) = 0;
    virtual void TrackAdMisconfiguration(const std::string& keyword, const std::vector<std::string>& ads) = 0;
};

class VantelListener {
public:
    static void SetListener(IVantelBaseListener* listener);  // must outlive its registration; null: none

    // The same operation of the listener, if there is one.
    template <class... Parameters, class... Arguments>
    static void Tell(void (IVantelBaseListener::*operation)(Parameters...), Arguments&&... arguments) {
        // Parameters are deduced from the operation and Arguments from the call, so the two may
        // differ: a literal can be passed where the operation takes a const std::string&. Without
        // a listener the caller still evaluates the arguments, but a callback among them is not
        // called.
        if (listener) (listener->*operation)(std::forward<Arguments>(arguments)...);
    }

private:
    // Not owned, and inline so that all sources that include this header share one slot.
    static inline IVantelBaseListener* listener = nullptr;
};

inline void VantelListener::SetListener(IVantelBaseListener* newListener) {
    listener = newListener;
}

}  // namespace services
