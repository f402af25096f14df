#pragma once

#include "engine/canvas/RectNode.h"

namespace HiddenObject {

// Moves a text to a position on the screen. If a part of the text would be outside the left or right edge of
// the screen, the text is placed inside, with a margin between the text and this edge. The margin is given as
// a fraction of the text's width.
inline void PlaceBetweenSideEdges(Engine::RectNode& text, Engine::Vec2 screenPosition, float textWidth,
                                  double marginPerWidth) {
  const float halfWidth = textWidth / 2;
  const float middleToEdge = static_cast<float>(0.5 + marginPerWidth) * textWidth;
  const Engine::RectNode& layer = *text.ParentRect();
  const Engine::Rect screen = layer.LocalRect();
  Engine::Vec2 middle = layer.FromScreen(screenPosition);
  if (middle.x - halfWidth < screen.x) middle.x = screen.x + middleToEdge;
  if (middle.x + halfWidth > screen.Right()) middle.x = screen.Right() - middleToEdge;
  text.SetScreenPosition(layer.ToScreen().Apply(middle));
}

}  // namespace HiddenObject
