#pragma once

namespace engine {

void AddPhysicsTypes();  // the components that scene files may name

}  // namespace engine
