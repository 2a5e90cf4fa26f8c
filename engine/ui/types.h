#pragma once

namespace engine {

void AddUiTypes();  // the components that scene files may name

}  // namespace engine
