#pragma once
// Where an interface that asks for the player's consent plugs in. Without one there is nothing to show.

#include <functional>
#include <memory>

#include "engine/core/event.h"

namespace services {

class IConsentPackageImplementation {
public:
    virtual ~IConsentPackageImplementation() = default;
    virtual bool CanShowSettingsPopup() const = 0;
    virtual void ShowConsentPopup() = 0;
    virtual void ShowSettingsPopup() = 0;
    engine::Event<bool> OnCanShowSettingsValueChanged;
};

class ConsentPackage {
public:
    static void SetConsentPackageImplementation(std::unique_ptr<IConsentPackageImplementation> implementation);
    static bool CanShowSettingsPopup();
    static void ShowConsentPopup();
    static void ShowSettingsPopup();

    // Nobody is told anything without an implementation, also if one comes later.
    static void AddCanShowSettingsListener(engine::Object& owner, std::function<void(bool)> listener);
    static void RemoveCanShowSettingsListener(engine::Object& owner);
};

}  // namespace services
