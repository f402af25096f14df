#pragma once

#include <vector>

#include "engine/canvas/Graphic.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/ProgressBar.h"
#include "engine/motion/Motion.h"

namespace Engine {

// Animations for user interfaces. They start from the current value. Some of them have the function From,
// which sets another start value. Each animation ends when the node or component that it changes is
// destroyed.
//
//   FadeTo(panel, 1, 0.3).From(0).OnEnd([=] { ... });
//   co_await MoveTo(card, {0, 40}, 0.5).Eased(Ease::BackEaseOut);

MotionTo<Vec2> MoveTo(RectNode& node, Vec2 position, double seconds);
// Moves the node by a distance from the position that it has when the motion starts.
Motion MoveBy(RectNode& node, Vec2 distance, double seconds);
// Moves the node to a position on the screen in pixels, regardless of its canvas.
MotionTo<Vec2> ScreenMoveTo(RectNode& node, Vec2 positionInScreenPixels, double seconds);
MotionTo<Vec2> ScaleTo(RectNode& node, Vec2 scale, double seconds);
MotionTo<float> ScaleTo(RectNode& node, float scale, double seconds);
// Rotates the node to an angle in degrees. For example, a motion from 0 to 720 makes two full turns.
MotionTo<float> TurnTo(RectNode& node, float degrees, double seconds);
MotionTo<Vec2> SizeTo(RectNode& node, Vec2 size, double seconds);
MotionTo<float> ExtraScaleTo(RectNode& node, float factorOnTopOfScale, double seconds);

// FadeTo and TintTo change a node with everything below it; AlphaTo and ColorTo change a single graphic.
MotionTo<float> FadeTo(RectNode& node, float opacity, double seconds);
MotionTo<Color> TintTo(RectNode& node, const Color& tint, double seconds);
MotionTo<float> AlphaTo(Graphic& graphic, float alpha, double seconds);
MotionTo<Color> ColorTo(Graphic& graphic, const Color& color, double seconds);
MotionTo<float> FillTo(Image& image, float amount, double seconds);
MotionTo<float> FillTo(ProgressBar& bar, float value, double seconds);

// Enlarges the node by the fraction `strength` of its size and lets it swing back to its normal size, with
// smaller and smaller swings. With elasticity 0 it doesn't get smaller than its normal size, with 1 it swings
// equally far in both directions.
Motion PunchScale(RectNode& node, float strength, double seconds, int vibrations = 10, float elasticity = 1);

struct Shake {
  Vec2 strength{10, 10};  // maximum distance from the original position, in x and y
  float vibrations = 10;  // changes of direction per second
  // The irregularity of the swings. Each swing goes in the opposite direction of the previous one, plus a
  // random deviation. This field is the range of the deviation in degrees: 90 allows 45 degrees to either
  // side.
  float randomness = 90;
  bool fades = true;  // the swings become smaller towards the end
};
Motion ShakePosition(RectNode& node, double seconds, const Shake& shake = {});

// Moves the node from its current position along a smooth curve through all points. PointOnPath in
// motion/Motion.h computes this curve.
Motion AlongPath(RectNode& node, std::vector<Vec2> points, double seconds);

}  // namespace Engine
