#pragma once

namespace Engine {

// Registers SpaceNode, so that templates can create nodes in 3D space. Also registers the properties that
// animation clips can change: position, rotation and scale of a node, and tint, opacity and darkness of a
// MeshRenderer.
void Register3dNodesAndAnimatableProperties();

}  // namespace Engine
