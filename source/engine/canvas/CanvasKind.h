#pragma once

namespace Engine {

// Lets templates make rectangles, and clips move them and what they show.
void RegisterCanvasKind();

}  // namespace Engine
