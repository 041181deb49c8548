/*
 * Counts the allocations of each thread by replacing the global operator new and delete with
 * versions built on malloc and free.
 */
#include "support/Allocations.h"

#include <cstdlib>
#include <new>

namespace {
thread_local std::size_t count = 0;
}

std::size_t allocations() {
  return count;
}

// The thread sanitizer brings an operator new that can't be replaced, so under it nothing is counted.
#if !__has_feature(thread_sanitizer)
void* operator new(std::size_t size) {
  // malloc may return null for 0 bytes, but new must not, so at least one byte is requested.
  ++count;
  if (void* memory = std::malloc(size ? size : 1)) return memory;
  throw std::bad_alloc();
}
void* operator new(std::size_t size, std::align_val_t alignment) {
  ++count;
  const auto step = static_cast<std::size_t>(alignment);
  // aligned_alloc wants a multiple of the alignment: 20 bytes at 16 become 32.
  if (void* memory = std::aligned_alloc(step, (size + step - 1) / step * step)) return memory;
  throw std::bad_alloc();
}
void* operator new(std::size_t size, const std::nothrow_t&) noexcept {
  ++count;
  return std::malloc(size ? size : 1);
}
void operator delete(void* memory) noexcept {
  std::free(memory);
}
void operator delete(void* memory, std::size_t) noexcept {
  std::free(memory);
}
void operator delete(void* memory, std::align_val_t) noexcept {
  std::free(memory);
}
void operator delete(void* memory, std::size_t, std::align_val_t) noexcept {
  std::free(memory);
}
#endif
