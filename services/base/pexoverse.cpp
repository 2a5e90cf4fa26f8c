#include "services/base/pexoverse.h"

#include "services/ads/adservices.h"
#include "services/base/abtesting.h"
#include "services/base/saveddata.h"

namespace services {

void Pexoverse::Created() {
    if (instance) return object().Destroy();
    instance = this;
    object().Persist();
    SavedData::Init();
    ABTesting::Init();
}

void Pexoverse::Update() {
    if (instance.Get() != this) return;
    SavedData::Update();
    AdServices::Update();
}

void Pexoverse::AppPaused(bool paused) {
    if (paused) SavedData::Save();
}

void Pexoverse::AppQuit() {
    SavedData::Save();
}

}  // namespace services
