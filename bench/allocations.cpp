#include "bench/allocations.h"

#include <atomic>
#include <cstdlib>
#include <new>

static std::atomic<std::size_t> allocations;

std::size_t Allocations() {
    return allocations;
}

void* operator new(std::size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size ? size : 1)) return memory;
    throw std::bad_alloc();
}
// Inlined they would make the compiler warn that free does not belong to new.
[[gnu::noinline]] void operator delete(void* memory) noexcept {
    std::free(memory);
}
[[gnu::noinline]] void operator delete(void* memory, std::size_t) noexcept {
    std::free(memory);
}
