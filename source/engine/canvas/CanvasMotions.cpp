/*
 * Builds the animations of user interface nodes and graphics from a few patterns. Motions to a
 * fixed target pass a getter, a setter and the target to AnimateTo. Motions relative to the
 * starting position use a MoveTrack, which stores the origin and asks a function for the position
 * at each progress. Punches and shakes run linearly, because their curves already contain the
 * swings. The motions hold references to the node or component, which is also passed on as their
 * target.
 */
#include "engine/canvas/CanvasMotions.h"

#include <numbers>

namespace Engine {
namespace {

// Turns a pair of member functions into an animation. The lambdas capture the target by reference
// and the member pointers by value, since the pointers are parameters that are gone when the
// motion runs.
template <class Target, class T>
MotionTo<T> AnimateProperty(Target& target, T (Target::*get)() const, void (Target::*set)(T), T to,
                            double seconds) {
  return AnimateTo(
      target, [&target, get] { return (target.*get)(); }, to, seconds,
      [&target, set](T value) { (target.*set)(value); });
}

// Moves a node. The function `getPosition` returns its position, given the position at the start and the
// progress of the motion.
template <class GetPosition>
class MoveTrack : public MotionTrack {
 public:
  MoveTrack(RectNode& node, GetPosition getPosition) : node_(node), getPosition_(std::move(getPosition)) {}
  // The origin is read here and not in the constructor, so that a motion that begins later starts
  // from where the node is by then.
  void Begin() override { origin_ = node_.Position(); }
  void Apply(float progress) override { node_.SetPosition(getPosition_(origin_, progress)); }

 private:
  RectNode& node_;
  GetPosition getPosition_;
  Vec2 origin_{0, 0};
};

// Lets the compiler deduce the type of the lambda, which MoveTrack needs as its template argument.
template <class GetPosition>
Motion AnimatePosition(RectNode& node, double seconds, GetPosition getPosition) {
  return AddMotion(node, seconds, std::make_unique<MoveTrack<GetPosition>>(node, std::move(getPosition)));
}

// Returns the offsets between which a shaken node moves: from the centre to alternating sides, and back to
// the centre at the end.
std::vector<Vec2> RandomShakeOffsets(const Shake& shake, double seconds) {
  // Shared by all shakes and seeded with the default value, so each run of the program produces
  // the same sequence.
  static std::minstd_rand random;
  const float spread = glm::radians(shake.randomness);
  std::uniform_real_distribution<float> deviation(-spread / 2, spread / 2);
  // Even a very short shake gets one swing. With 0.5 seconds and 10 vibrations per second there
  // are 5 swings, and 7 offsets with the centre at both ends.
  const int swings = std::max(1, static_cast<int>(std::lround(seconds * shake.vibrations)));
  constexpr float kToOppositeSide = std::numbers::pi_v<float>;
  float angle = 0;
  std::vector<Vec2> offsets{{0, 0}};
  for (int i = 0; i < swings; ++i) {
    // Half a turn leads to the opposite side. With a randomness of 90, the deviation adds between
    // -45 and 45 degrees, and because the angle accumulates, the axis of the shaking wanders.
    angle += kToOppositeSide + deviation(random);
    // With 5 swings, the strength falls from 1 through 0.8, 0.6 and 0.4 to 0.2. The final offset
    // then brings the node back to the centre.
    const float remainingStrength = shake.fades ? 1 - static_cast<float>(i) / static_cast<float>(swings) : 1;
    offsets.push_back(Vec2(std::cos(angle), std::sin(angle)) * shake.strength * remainingStrength);
  }
  offsets.push_back({0, 0});
  return offsets;
}

}  // namespace

MotionTo<Vec2> MoveTo(RectNode& node, Vec2 position, double seconds) {
  return AnimateProperty(node, &RectNode::Position, &RectNode::SetPosition, position, seconds);
}

Motion MoveBy(RectNode& node, Vec2 distance, double seconds) {
  // From (10, 0) with a distance of (40, 0), a progress of 0.5 gives (30, 0).
  return AnimatePosition(node, seconds,
                         [distance](Vec2 origin, float progress) { return origin + distance * progress; });
}

MotionTo<Vec2> ScreenMoveTo(RectNode& node, Vec2 positionInScreenPixels, double seconds) {
  return AnimateProperty(node, &RectNode::ScreenPosition, &RectNode::SetScreenPosition,
                         positionInScreenPixels, seconds);
}

MotionTo<Vec2> ScaleTo(RectNode& node, Vec2 scale, double seconds) {
  return AnimateProperty<RectNode, Vec2>(node, &RectNode::Scale, &RectNode::SetScale, scale, seconds);
}

MotionTo<float> ScaleTo(RectNode& node, float scale, double seconds) {
  // The animation has a single number, so it starts from the x scale and ignores a y scale that
  // differs.
  return AnimateTo(
      node, [&node] { return node.Scale().x; }, scale, seconds, [&node](float to) { node.SetScale(to); });
}

MotionTo<float> TurnTo(RectNode& node, float degrees, double seconds) {
  return AnimateProperty(node, &RectNode::Turn, &RectNode::SetTurn, degrees, seconds);
}

MotionTo<Vec2> SizeTo(RectNode& node, Vec2 size, double seconds) {
  return AnimateProperty(node, &RectNode::Size, &RectNode::SetSize, size, seconds);
}

MotionTo<float> ExtraScaleTo(RectNode& node, float factorOnTopOfScale, double seconds) {
  return AnimateProperty(node, &RectNode::ExtraScale, &RectNode::SetExtraScale, factorOnTopOfScale, seconds);
}

MotionTo<float> FadeTo(RectNode& node, float opacity, double seconds) {
  return AnimateProperty(node, &RectNode::Opacity, &RectNode::SetOpacity, opacity, seconds);
}

MotionTo<Color> TintTo(RectNode& node, const Color& tint, double seconds) {
  return AnimateTo(
      node, [&node] { return node.Tint(); }, tint, seconds, [&node](const Color& to) { node.SetTint(to); });
}

MotionTo<float> AlphaTo(Graphic& graphic, float alpha, double seconds) {
  // The colour is a field without a getter function, so AnimateProperty can't be used here.
  return AnimateTo(
      graphic, [&graphic] { return graphic.color.a; }, alpha, seconds,
      [&graphic](float to) { graphic.SetAlpha(to); });
}

MotionTo<Color> ColorTo(Graphic& graphic, const Color& color, double seconds) {
  return AnimateTo(
      graphic, [&graphic] { return graphic.color; }, color, seconds,
      [&graphic](const Color& to) { graphic.SetColor(to); });
}

MotionTo<float> FillTo(Image& image, float amount, double seconds) {
  return AnimateTo(
      image, [&image] { return image.fillAmount; }, amount, seconds,
      [&image](float to) { image.SetFillAmount(to); });
}

MotionTo<float> FillTo(ProgressBar& bar, float value, double seconds) {
  return AnimateTo(bar, [&bar] { return bar.value; }, value, seconds, [&bar](float to) { bar.SetValue(to); });
}

Motion PunchScale(RectNode& node, float strength, double seconds, int vibrations, float elasticity) {
  return Animate(node, 0.f, 1.f, seconds,
                 [=, &node](float progress) {
                   // Sets the extra scale, which lies on top of the normal one, so the punch
                   // needn't know the node's scale. A strength of 0.2 and an offset of 0.5 give a
                   // factor of 1.1.
                   node.SetExtraScale(1 + strength * PunchOffset(progress, vibrations, elasticity));
                 })
      .Eased(Ease::Linear);
}

Motion ShakePosition(RectNode& node, double seconds, const Shake& shake) {
  return AnimatePosition(node, seconds,
                         [offsets = RandomShakeOffsets(shake, seconds)](Vec2 origin, float progress) {
                           return origin + PointOnPath(offsets, progress);
                         })
      .Eased(Ease::Linear);
}

Motion AlongPath(RectNode& node, std::vector<Vec2> points, double seconds) {
  // Reserves the first place for the origin, which isn't known until the motion begins. The lambda
  // fills it in before it evaluates the path, and is mutable for this reason.
  points.insert(points.begin(), Vec2(0));
  return AnimatePosition(node, seconds, [points = std::move(points)](Vec2 origin, float progress) mutable {
    points.front() = origin;
    return PointOnPath(points, progress);
  });
}

}  // namespace Engine
