#pragma once

#include "engine/canvas/RectNode.h"
#include "engine/canvas/TouchPassThrough.h"

namespace HiddenObject {

using GraphicIgnoreRaycast = Engine::TouchPassThrough;

namespace RectTransformExt {

// SetLeft, SetRight, SetTop and SetBottom move one edge of a rectangle to the given distance from its anchor,
// measured inwards. The other edges stay in place. The function Zero moves all four edges to their anchors.
void SetLeft(Engine::RectNode& node, float distanceFromAnchor);
void SetRight(Engine::RectNode& node, float distanceFromAnchor);
void SetTop(Engine::RectNode& node, float distanceFromAnchor);
void SetBottom(Engine::RectNode& node, float distanceFromAnchor);
void Zero(Engine::RectNode& nodeToFitToAnchors);

enum class PivotPos { MIDDLE, LEFT, RIGHT };
// Sets the pivot to the centre of the rectangle, or to the middle of its left or right edge. The old pivot
// must be the top left corner. LEFT and RIGHT also move the rectangle: its left or right edge is then where
// its centre was.
Engine::RectNode& resetPivotPoint(Engine::RectNode& item, PivotPos newPivot);

}  // namespace RectTransformExt
}  // namespace HiddenObject
