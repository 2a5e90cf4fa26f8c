#pragma once
// How often the whole program has asked for memory: loops of the engine don't in steady state.

#include <cstddef>

std::size_t Allocations();
