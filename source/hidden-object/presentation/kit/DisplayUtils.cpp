/*
 * Resizes rectangles without changing their proportions, either from one new side or so that they
 * fit into a parent. FittingScale finds the factor, and FitIntoParent turns it into a rounded size
 * and an offset. A child to be fitted needs a width and height other than zero, because both are
 * divisors.
 */
#include "hidden-object/presentation/kit/DisplayUtils.h"

namespace HiddenObject {

using namespace Engine;

namespace {

struct FittedRect {
  Vec2 size, offset;
};

float FittingScale(Vec2 child, Vec2 available) {
  return std::min(available.x / child.x, available.y / child.y);
}

Vec2 RoundSize(Vec2 size) {
  return {RoundToInt(size.x), RoundToInt(size.y)};
}

FittedRect FitIntoParent(Vec2 child, Vec2 parent) {
  const Vec2 available = RoundSize(parent);
  const Vec2 size = RoundSize(child * FittingScale(child, available));
  // A child of 100 x 50 in a parent of 300 x 201 is scaled by 3 to 300 x 150. Half of the free
  // height of 51 is cut to 25, and the offset becomes (0, -25), because a negative y moves the
  // child down.
  return {size, glm::trunc((available - size) / 2.f) * Vec2(1, -1)};
}

}  // namespace

Vec2 DisplayUtils::uniformResizeDeltaWidth(RectNode& node, float newWidth) {
  const Vec2 size{newWidth, node.Size().y / node.Size().x * newWidth};
  node.SetSize(size);
  return size;
}

Vec2 DisplayUtils::uniformResizeDeltaHeight(RectNode& node, float newHeight) {
  const Vec2 size{node.Size().x / node.Size().y * newHeight, newHeight};
  node.SetSize(size);
  return size;
}

Rect DisplayUtils::resizeToFitRect(const Rect& child, const Rect& parent, bool scaleOnly) {
  const FittedRect fit = FitIntoParent(child.Size(), parent.Size());
  const Vec2 place = scaleOnly ? Vec2(0) : Vec2(parent.x, parent.y) + fit.offset;
  return {place.x, place.y, fit.size.x, fit.size.y};
}

void DisplayUtils::resizeToFit(RectNode& child, const RectNode& parent, bool scaleOnly) {
  const FittedRect fit = FitIntoParent(child.Size(), parent.Size());
  child.SetSize(fit.size);
  if (!scaleOnly) child.SetPosition(fit.offset);
}

float DisplayUtils::getResizeToFitRatio(const RectNode& child, const RectNode& parent) {
  return FittingScale(child.Size(), RoundSize(parent.Size()));
}

float DisplayUtils::getResizeToFitRatioFromRect(const Rect& child, const Rect& parent) {
  // Cuts the parent's sides to whole units and does not round them: 99.7 counts as 99.
  return FittingScale(child.Size(), glm::trunc(parent.Size()));
}

}  // namespace HiddenObject
