#pragma once

namespace engine {

void AddAudioTypes();  // the components that scene files may name, and sounds as assets

}  // namespace engine
