#pragma once

namespace Engine {

// Lets templates make nodes in space, and clips move them: position, scale and rotation (three angles,
// between which it takes the short way), and the tint, opacity and darkness of a mesh renderer.
void RegisterSpaceKind();

}  // namespace Engine
