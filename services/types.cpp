#include "services/types.h"

#include "engine/core/componenttype.h"
#include "services/base/appconfig.h"
#include "services/base/deeplinkingmanager.h"
#include "services/base/pexoverse.h"

namespace services {

void AddServiceTypes() {
    engine::Add<DeepLinkingManager>("DeepLinkingManager");
    engine::Add<Pexoverse>("Pexoverse");
    engine::AddData<AppConfigObject>("AppConfigObject");
    engine::AddData<DeepLinkConfigObject>("DeepLinkConfigObject");
}

}  // namespace services
