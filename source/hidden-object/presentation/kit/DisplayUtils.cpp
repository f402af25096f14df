#include "hidden-object/presentation/kit/DisplayUtils.h"

namespace HiddenObject {

using namespace Engine;

namespace {

struct Fit {
  Vec2 size, shift;
};

float Ratio(Vec2 child, Vec2 room) {
  return std::min(room.x / child.x, room.y / child.y);
}

Vec2 Nearest(Vec2 size) {
  return {RoundToInt(size.x), RoundToInt(size.y)};
}

Fit FitInto(Vec2 child, Vec2 parent) {
  const Vec2 room = Nearest(parent);
  const Vec2 size = Nearest(child * Ratio(child, room));
  return {size, glm::trunc((room - size) / 2.f) * Vec2(1, -1)};
}

}  // namespace

Vec2 DisplayUtils::uniformResizeDeltaWidth(RectNode& trans, float newWid) {
  const Vec2 size{newWid, trans.Size().y / trans.Size().x * newWid};
  trans.SetSize(size);
  return size;
}

Vec2 DisplayUtils::uniformResizeDeltaHeight(RectNode& trans, float newHei) {
  const Vec2 size{trans.Size().x / trans.Size().y * newHei, newHei};
  trans.SetSize(size);
  return size;
}

Rect DisplayUtils::resizeToFitRect(const Rect& child, const Rect& parent, bool scaleOnly) {
  const Fit fit = FitInto(child.Size(), parent.Size());
  const Vec2 place = scaleOnly ? Vec2(0) : Vec2(parent.x, parent.y) + fit.shift;
  return {place.x, place.y, fit.size.x, fit.size.y};
}

void DisplayUtils::resizeToFit(RectNode& child, const RectNode& parent, bool scaleOnly) {
  const Fit fit = FitInto(child.Size(), parent.Size());
  child.SetSize(fit.size);
  if (!scaleOnly) child.SetPosition(fit.shift);
}

float DisplayUtils::getResizeToFitRatio(const RectNode& child, const RectNode& parent) {
  return Ratio(child.Size(), Nearest(parent.Size()));
}

float DisplayUtils::getResizeToFitRatioFromRect(const Rect& child, const Rect& parent) {
  return Ratio(child.Size(), glm::trunc(parent.Size()));
}

}  // namespace HiddenObject
