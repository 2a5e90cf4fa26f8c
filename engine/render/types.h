#pragma once

namespace engine {

void AddRenderTypes();  // the components that scene files may name

}  // namespace engine
