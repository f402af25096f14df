#include "engine/base/Memory.h"

#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

namespace Engine {

void KeepFreedMemory() {
#ifdef __GLIBC__
  mallopt(M_ARENA_MAX, 1);
  mallopt(M_MMAP_THRESHOLD, 32 << 20);
  mallopt(M_TRIM_THRESHOLD, 32 << 20);
#endif
}

void ExpectLargeBlock(size_t bytes) {
#ifdef __GLIBC__
  constexpr uintptr_t kLargePage = 2 << 20;
  void* const block = malloc(bytes);
  const auto address = reinterpret_cast<uintptr_t>(block);
  const uintptr_t first = (address + kLargePage - 1) / kLargePage, end = (address + bytes) / kLargePage;
  if (block && first < end)
    madvise(reinterpret_cast<void*>(first * kLargePage), (end - first) * kLargePage, MADV_HUGEPAGE);
  free(block);
#endif
}

void ReturnFreedMemory() {
#ifdef __GLIBC__
  malloc_trim(0);
#endif
}

void ReturnPagesOf(std::span<uint8_t> block) {
  const auto page = static_cast<uintptr_t>(sysconf(_SC_PAGESIZE));
  const auto address = reinterpret_cast<uintptr_t>(block.data());
  const uintptr_t first = (address + page - 1) / page, end = (address + block.size()) / page;
  if (first < end) madvise(reinterpret_cast<void*>(first * page), (end - first) * page, MADV_DONTNEED);
}

}  // namespace Engine
