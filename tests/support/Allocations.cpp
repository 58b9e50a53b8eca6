/*
 * Counts allocations for each thread separately, so that the difference of two readings is what
 * the code between them allocated. Sanitized builds count through a hook on malloc, others in
 * operator new, which does not see direct calls of malloc.
 */
#include "tests/support/Allocations.h"

#include <cstdlib>
#include <new>

static thread_local size_t allocations;

size_t halvard::allocationCount() {
    return allocations;
}

#ifdef HALVARD_SANITIZED  // the sanitizers need the operators for themselves

extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*)(const volatile void*, size_t),
                                                         void (*)(const volatile void*));
static const int installed = __sanitizer_install_malloc_and_free_hooks(
    [](const volatile void*, size_t) { ++allocations; }, [](const volatile void*) {});

#else

// The standard array form calls this one, so arrays count too.
void* operator new(size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept {
    std::free(memory);
}
void operator delete(void* memory, size_t) noexcept {
    std::free(memory);
}

#endif
