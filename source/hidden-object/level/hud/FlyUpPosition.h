#pragma once

#include "engine/canvas/RectNode.h"

namespace HiddenObject {

// Moves a text to a position on the screen. If a part of the text would be outside the left or right edge of
// the screen, the middle of the text gets the distance `distanceFromEdge` from this edge.
inline void PlaceBetweenSideEdges(Engine::RectNode& text, Engine::Vec2 screenPosition, float halfTextWidth,
                                  float distanceFromEdge) {
  const Engine::RectNode& layer = *text.ParentRect();
  const Engine::Rect screen = layer.LocalRect();
  Engine::Vec2 middle = layer.FromScreen(screenPosition);
  if (middle.x - halfTextWidth < screen.x) middle.x = screen.x + distanceFromEdge;
  if (middle.x + halfTextWidth > screen.Right()) middle.x = screen.Right() - distanceFromEdge;
  text.SetScreenPosition(layer.ToScreen().Apply(middle));
}

}  // namespace HiddenObject
