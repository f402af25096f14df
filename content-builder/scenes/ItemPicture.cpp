#include "scenes/ItemPicture.h"

#include <fmt/format.h>

#include <stdexcept>

namespace ContentBuilder {

namespace {

constexpr float opaqueAlpha = 0.3f;

vec2 MeanOf(const std::vector<vec2>& points) {
  vec2 sum{};
  for (const vec2 point : points) sum += point;
  return sum / static_cast<float>(points.size());
}

// Returns the direction in which a shape is longest. The returned vector has twice the angle of this
// direction, so that opposite directions are equal (see WithDoubledAngle). Its length tells how elongated the
// shape is: it is 1 for a thin line and 0 for a circle.
vec2 MainAxisOf(const std::vector<vec2>& points) {
  const vec2 centre = MeanOf(points);
  vec2 sumOfAxes{};
  float sumOfSquaredDistances = 0;
  for (const vec2 point : points) {
    sumOfAxes += WithDoubledAngle(point - centre);
    sumOfSquaredDistances += glm::dot(point - centre, point - centre);
  }
  return sumOfAxes / sumOfSquaredDistances;
}

}  // namespace

ItemPicture::ItemPicture(HideableItem shownItem, LinearColourPicture pictureOfItem)
    : item(std::move(shownItem)), picture(std::move(pictureOfItem)) {
  vec4 premultipliedColourSum{};
  vec2 topLeft(1e6f), bottomRight(0);
  picture.ForEach([&](int x, int y, vec4 colour) {
    premultipliedColourSum += colour;
    const bool isEveryOtherPixel = x % 2 == 0 && y % 2 == 0;
    if (!isEveryOtherPixel || colour.a < opaqueAlpha) return;
    const vec2 point = sampledOpaquePixels.emplace_back(x + 0.5f, y + 0.5f);
    topLeft = glm::min(topLeft, point);
    bottomRight = glm::max(bottomRight, point);
  });
  if (sampledOpaquePixels.size() < 2)
    throw std::runtime_error(fmt::format("the picture of \"{}\" is empty", item.name));
  length = std::max(bottomRight.x - topLeft.x, bottomRight.y - topLeft.y);
  area = premultipliedColourSum.a;
  const vec3 meanLinearColour = vec3(premultipliedColourSum) / premultipliedColourSum.a;
  meanScreenColour = glm::sqrt(meanLinearColour);
  mainAxis = MainAxisOf(sampledOpaquePixels);
}

}  // namespace ContentBuilder
