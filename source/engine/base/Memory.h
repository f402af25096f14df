#pragma once

#include <cstddef>
#include <cstdint>
#include <span>

namespace Engine {

// From now on large blocks are used again, by any thread, rather than given back: fresh pages cost a frame
// its time.
void KeepFreedMemory();
// The next block of so many bytes will consist of large pages, which the system hands out far quicker.
void ExpectLargeBlock(size_t bytes);
// Gives freed blocks back all the same, after much has been let go that will not be needed soon.
void ReturnFreedMemory();
// Gives back the pages of this block alone, which must be freed next, for its content is lost. It takes no
// frame the memory that it needs again.
void ReturnPagesOf(std::span<uint8_t> block);

}  // namespace Engine
