#pragma once

namespace Engine {

// From now on large blocks are used again, by any thread, rather than given back: fresh pages cost a frame
// its time.
void KeepFreedMemory();
// Gives them back all the same, after much has been let go that will not be needed soon.
void ReturnFreedMemory();

}  // namespace Engine
