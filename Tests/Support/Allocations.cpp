/*
 * Counts allocations per thread by replacing the global operators `new` and `delete`, or through a
 * hook under ThreadSanitizer; the difference between two readings belongs to the code between
 * them.
 */
#include "Tests/Support/Allocations.h"

#include <cstdlib>
#include <new>

namespace {
thread_local size_t allocations = 0;
}

size_t Allocations() { return allocations; }

#if __has_feature(thread_sanitizer)
// ThreadSanitizer has its own operators, but calls this hook.
extern "C" void __sanitizer_malloc_hook(const volatile void*, size_t) { ++allocations; }
#else
void* operator new(size_t size, const std::nothrow_t&) noexcept {
    ++allocations;
    // `malloc(0)` may return null, which would look like a failure.
    return std::malloc(size ? size : 1);
}
void* operator new(size_t size) {
    // The nothrow form does the counting, so this adds one, not two.
    if (void* memory = operator new(size, std::nothrow)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }
#endif
