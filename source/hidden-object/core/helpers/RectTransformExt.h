#pragma once

#include "engine/canvas/PassThrough.h"
#include "engine/canvas/RectNode.h"

namespace HiddenObject {

using GraphicIgnoreRaycast = Engine::PassThrough;

namespace RectTransformExt {

// Each moves one edge to that distance inwards from its anchor, and leaves the other three.
void SetLeft(Engine::RectNode& rt, float left);
void SetRight(Engine::RectNode& rt, float right);
void SetTop(Engine::RectNode& rt, float top);
void SetBottom(Engine::RectNode& rt, float bottom);
void Zero(Engine::RectNode& rt);

enum class PivotPos { MIDDLE, LEFT, RIGHT };
// For a rectangle that is placed by its top left corner, which stays where it is for MIDDLE.
Engine::RectNode& resetPivotPoint(Engine::RectNode& item, PivotPos pivotPos);

}  // namespace RectTransformExt
}  // namespace HiddenObject
