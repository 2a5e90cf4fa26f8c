#pragma once
// Watches the play and tracks what the analytics service wants to know of every app: openings, sessions, play time.

#include <memory>
#include <vector>

#include "engine/core/component.h"

namespace services {

class IEventTracker {
public:
    virtual ~IEventTracker() = default;
    virtual void Init() {}
    virtual void Update() {}  // every frame
    virtual void AppPaused(bool) {}
    virtual void OnConfigLoaded() {}  // the analytics client is ready

protected:
    void Remove() { done = true; }  // after the pass that runs now

private:
    friend class DefaultEventsTracker;
    bool done = false;
};

class DefaultEventsTracker : public engine::Component {
public:
    void Started() override;
    void Update() override;
    void AppPaused(bool paused) override;
    void AppQuit() override;

private:
    void OnConfigLoaded();
    template <class... Parameters, class... Arguments>
    void ForAllEvents(void (IEventTracker::*step)(Parameters...), Arguments... arguments);

    std::vector<std::unique_ptr<IEventTracker>> trackers;
    bool isPaused = false;
};

}  // namespace services
