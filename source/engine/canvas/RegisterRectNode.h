#pragma once

namespace Engine {

// Registers RectNode, so that templates can create rectangles. Also registers the properties of rectangles
// and graphics that animation clips can change.
void RegisterRectNodeForJsonTemplates();

}  // namespace Engine
