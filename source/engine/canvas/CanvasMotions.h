#pragma once

#include <vector>

#include "engine/canvas/Graphic.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/ProgressBar.h"
#include "engine/motion/Motion.h"

namespace Engine {

// The motions that screens are made of. They start from what is there when they begin, or from a value given
// at once, and end with what they move:
//
//   FadeTo(panel, 1, 0.3).From(0).OnEnd([=] { ... });
//   co_await MoveTo(card, {0, 40}, 0.5).Eased(Ease::BackEaseOut);

MotionTo<Vec2> MoveTo(RectNode& node, Vec2 position, double seconds);
// By a distance from where it is when the motion begins.
Motion MoveBy(RectNode& node, Vec2 distance, double seconds);
// To a place on the screen, in pixels, whichever canvas the node is on.
MotionTo<Vec2> ScreenMoveTo(RectNode& node, Vec2 pixels, double seconds);
MotionTo<Vec2> ScaleTo(RectNode& node, Vec2 scale, double seconds);
MotionTo<float> ScaleTo(RectNode& node, float scale, double seconds);
// Degrees, the long way round when they are more than a turn.
MotionTo<float> TurnTo(RectNode& node, float degrees, double seconds);
MotionTo<Vec2> SizeTo(RectNode& node, Vec2 size, double seconds);
MotionTo<float> SwellTo(RectNode& node, float swell, double seconds);

// The node with all below it, or one graphic.
MotionTo<float> FadeTo(RectNode& node, float opacity, double seconds);
MotionTo<Color> TintTo(RectNode& node, const Color& tint, double seconds);
MotionTo<float> AlphaTo(Graphic& graphic, float alpha, double seconds);
MotionTo<Color> ColorTo(Graphic& graphic, const Color& color, double seconds);
MotionTo<float> FillTo(Image& image, float amount, double seconds);
MotionTo<float> FillTo(ProgressBar& bar, float value, double seconds);

// Strikes the node so that it swells by that share of its size, and swings back. Elasticity 0 never lets it
// shrink below its size, 1 as far as it had grown.
Motion PunchScale(RectNode& node, float strength, double seconds, int vibrations = 10, float elasticity = 1);

struct Shake {
  Vec2 strength{10, 10};  // the farthest it goes to each side
  float vibrations = 10;  // a second
  float randomness = 90;  // degrees by which a swing may miss the way back
  bool fades = true;      // grows weaker to the end
};
Motion ShakePosition(RectNode& node, double seconds, const Shake& shake = {});

// On a smooth line from where it is through all points; PointOnPath tells where that leads.
Motion AlongPath(RectNode& node, std::vector<Vec2> points, double seconds);

}  // namespace Engine
