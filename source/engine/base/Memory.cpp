#include "engine/base/Memory.h"

#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

namespace Engine {
namespace {

// Calls madvise for those pages that are completely within the block.
void AdviseAboutPages(void* block, size_t bytes, uintptr_t pageSize, int advice) {
  const auto address = reinterpret_cast<uintptr_t>(block);
  const uintptr_t firstPage = (address + pageSize - 1) / pageSize, endPage = (address + bytes) / pageSize;
  if (firstPage >= endPage) return;
  madvise(reinterpret_cast<void*>(firstPage * pageSize), (endPage - firstPage) * pageSize, advice);
}

}  // namespace

void LetAllocatorKeepFreedMemory() {
#ifdef __GLIBC__
  mallopt(M_ARENA_MAX, 1);
  mallopt(M_MMAP_THRESHOLD, 32 << 20);
  mallopt(M_TRIM_THRESHOLD, 32 << 20);
#endif
}

void UseLargePagesForNextBlock(size_t bytes) {
#ifdef __GLIBC__
  constexpr uintptr_t kLargePageSize = 2 << 20;
  // The allocator is expected to use the same memory again for the next block of this size.
  void* const futureBlock = malloc(bytes);
  if (futureBlock) AdviseAboutPages(futureBlock, bytes, kLargePageSize, MADV_HUGEPAGE);
  free(futureBlock);
#endif
}

void ReturnFreedMemoryToSystem() {
#ifdef __GLIBC__
  malloc_trim(0);
#endif
}

void ReturnBlockToSystem(std::span<uint8_t> block) {
  const auto pageSize = static_cast<uintptr_t>(sysconf(_SC_PAGESIZE));
  AdviseAboutPages(block.data(), block.size(), pageSize, MADV_DONTNEED);
}

}  // namespace Engine
