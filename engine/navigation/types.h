#pragma once

namespace engine {

void AddNavigationTypes();  // the components that scene files may name

}  // namespace engine
