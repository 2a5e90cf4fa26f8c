#pragma once
// Something in a list that is marked as new until the player has looked at it: clothes that need not be bought any
// more, a companion that has hatched. Whether it was seen is a saved stat.

#include <string>

#include "engine/core/event.h"

namespace game {

class NewItem {
public:
    virtual ~NewItem() = default;
    virtual bool CanBeNew() const = 0;
    virtual std::string GetWasSeenStatKey() const = 0;

    bool IsNew() const;
    void SetSeen() const;
    static inline engine::AppEvent<> OnChanged;  // something is new, or has been seen
};

}  // namespace game
