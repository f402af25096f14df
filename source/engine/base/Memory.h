#pragma once

#include <cstddef>
#include <cstdint>
#include <span>

namespace Engine {

// Tells the allocator to keep large freed blocks, so that all threads can use them again. By default they are
// returned to the system, and getting new pages from it can delay a frame.
void LetAllocatorKeepFreedMemory();
// Call this directly before allocating a large block of `bytes`. The block can then consist of large pages,
// which the system provides much faster.
void UseLargePagesForNextBlock(size_t bytes);
// Returns freed memory to the system in spite of LetAllocatorKeepFreedMemory. Call it after releasing much
// memory that won't be needed again soon.
void ReturnFreedMemoryToSystem();
// Returns the memory pages of this block to the system. The block stays allocated, but its content is lost,
// so free it afterwards. Unlike ReturnFreedMemoryToSystem, this keeps all other freed memory for the
// following frames.
void ReturnBlockToSystem(std::span<uint8_t> block);

}  // namespace Engine
