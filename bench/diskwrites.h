#pragma once

#include <cstddef>

// Of the whole program so far.
struct DiskWrites {
    std::size_t flushes, bytes;
};
DiskWrites CountDiskWrites();
