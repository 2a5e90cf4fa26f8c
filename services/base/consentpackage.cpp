/*
 * Forwards the consent calls to one app-wide implementation; while none is set, the popups do
 * nothing and CanShowSettingsPopup answers false.
 */
#include "services/base/consentpackage.h"

#include "engine/core/appstatic.h"

namespace services {

static engine::AppStatic<std::unique_ptr<IConsentPackageImplementation>> impl;

// Takes ownership. An implementation set earlier is destroyed and its listeners go with it, as the
// event is its member.
void ConsentPackage::SetConsentPackageImplementation(std::unique_ptr<IConsentPackageImplementation> implementation) {
    *impl = std::move(implementation);
}

bool ConsentPackage::CanShowSettingsPopup() {
    return *impl && (*impl)->CanShowSettingsPopup();
}
void ConsentPackage::ShowConsentPopup() {
    if (*impl) (*impl)->ShowConsentPopup();
}
void ConsentPackage::ShowSettingsPopup() {
    if (*impl) (*impl)->ShowSettingsPopup();
}

void ConsentPackage::AddCanShowSettingsListener(engine::Object& owner, std::function<void(bool)> listener) {
    if (*impl) (*impl)->OnCanShowSettingsValueChanged.Add(&owner, std::move(listener));
}
void ConsentPackage::RemoveCanShowSettingsListener(engine::Object& owner) {
    if (*impl) (*impl)->OnCanShowSettingsValueChanged.Remove(&owner);
}

}  // namespace services
