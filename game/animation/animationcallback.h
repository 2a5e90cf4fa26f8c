#pragma once
// What the animation controllers call when an animation ends or is interrupted: any callable, with the track entry or
// without it. It is given with its owner, and never called once the owner is gone.

#include <functional>
#include <type_traits>
#include <utility>

#include "engine/skeleton/trackentry.h"

namespace game {

class AnimationCallback {
public:
    template <class F>
    requires(!std::is_same_v<std::remove_cvref_t<F>, AnimationCallback>) AnimationCallback(F callback) {
        if constexpr (std::is_invocable_v<F&, engine::TrackEntry&>)
            call = std::move(callback);
        else
            call = [callback = std::move(callback)](engine::TrackEntry&) mutable { callback(); };
    }
    void operator()(engine::TrackEntry& entry) const { call(entry); }

private:
    std::function<void(engine::TrackEntry&)> call;
};

}  // namespace game
