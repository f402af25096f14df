/*
 * Moves single edges of a rectangle by changing its size and position together, and changes its
 * pivot.
 */
#include "hidden-object/core/helpers/RectTransformExt.h"

namespace HiddenObject::RectTransformExt {

using namespace Engine;

namespace {

enum Axis { kX, kY };
constexpr float kLeftOrBottom = 0, kRightOrTop = 1;

void SetEdge(RectNode& rt, Axis axis, float edge, float offset) {
  const auto* parent = dynamic_cast<const RectNode*>(rt.Parent());
  const float anchoredSize = parent ? parent->Size()[axis] * (rt.AnchorMax() - rt.AnchorMin())[axis] : 0;
  Vec2 size = rt.Size(), position = rt.Position();
  const float pivot = rt.Pivot()[axis];
  // The bracket is the edge's present distance from its anchor. With position 0, pivot 0.5, size
  // 100 and anchored size 80, the right edge is at 10. Moving it to 0 gives a move of -10, so the
  // size becomes 90 and the position -5, and the left edge stays at -10.
  const float move = offset - (position[axis] + (edge - pivot) * (size[axis] - anchoredSize));
  size[axis] += edge == kRightOrTop ? move : -move;
  position[axis] += move * (edge == kRightOrTop ? pivot : 1 - pivot);
  rt.SetSize(size);
  rt.SetPosition(position);
}

}  // namespace

void SetLeft(RectNode& node, float distanceFromAnchor) {
  SetEdge(node, kX, kLeftOrBottom, distanceFromAnchor);
}
void SetRight(RectNode& node, float distanceFromAnchor) {
  // Inwards means towards smaller coordinates here, hence the minus sign.
  SetEdge(node, kX, kRightOrTop, -distanceFromAnchor);
}
void SetTop(RectNode& node, float distanceFromAnchor) {
  SetEdge(node, kY, kRightOrTop, -distanceFromAnchor);
}
void SetBottom(RectNode& node, float distanceFromAnchor) {
  SetEdge(node, kY, kLeftOrBottom, distanceFromAnchor);
}

void Zero(RectNode& nodeToFitToAnchors) {
  for (const auto set : {SetLeft, SetRight, SetTop, SetBottom}) set(nodeToFitToAnchors, 0);
}

RectNode& resetPivotPoint(RectNode& item, PivotPos newPivot) {
  item.SetPivot({newPivot == PivotPos::LEFT ? 0 : newPivot == PivotPos::RIGHT ? 1 : 0.5f, 0.5f});
  // Goes from the top left corner to the centre, by half of the scaled size.
  item.SetPosition(item.Position() + item.Scale() * item.Size() * Vec2(0.5f, -0.5f));
  return item;
}

}  // namespace HiddenObject::RectTransformExt
