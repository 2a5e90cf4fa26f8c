#pragma once
// A package of the services as the testers' console lists it: "Pexoverse Base: 2.1.173 October 19, 2026".

#include <optional>
#include <string>

#include "engine/core/time.h"

namespace services {

struct PackageVersion {
    std::string name, version;
    std::optional<engine::Date> date;

    std::string ToString() const;
    std::string GetFormattedDate() const;  // empty without a date
    std::string GetFormattedName() const;  // by words, with "Package" at the end
};

}  // namespace services
