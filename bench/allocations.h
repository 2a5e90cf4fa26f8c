#pragma once

#include <cstddef>

std::size_t Allocations();  // of the whole program so far: loops of the engine make none in steady state
