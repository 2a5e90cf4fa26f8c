#pragma once

namespace engine {

void AddSkeletonTypes();  // the components that scene files may name, and the loader of rigs

}  // namespace engine
