#pragma once
// How often this test program has asked for memory.

#include <cstddef>

std::size_t Allocations();
