#pragma once

#include "engine/canvas/RectNode.h"

namespace HiddenObject {

// Moves a text to a position on the screen. If a part of the text would be outside the left or right edge of
// the screen, its middle is placed `halfWidthWithMargin` away from this edge.
inline void PlaceBetweenSideEdges(Engine::RectNode& text, Engine::Vec2 screenPosition, float halfWidth,
                                  float halfWidthWithMargin) {
  const Engine::RectNode& layer = *text.ParentRect();
  const Engine::Rect screen = layer.LocalRect();
  Engine::Vec2 middle = layer.FromScreen(screenPosition);
  if (middle.x - halfWidth < screen.x) middle.x = screen.x + halfWidthWithMargin;
  if (middle.x + halfWidth > screen.Right()) middle.x = screen.Right() - halfWidthWithMargin;
  text.SetScreenPosition(layer.ToScreen().Apply(middle));
}

}  // namespace HiddenObject
