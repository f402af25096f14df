#include "museum/FurnitureModel.h"

#include "museum/Trimming.h"
#include "museum/Vectors.h"

namespace ContentBuilder {

namespace {

constexpr float aboveFloor = 0.02f, boxMargin = 0.02f;  // metres
constexpr int furnitureQueue = 3050;
// The direction in which the camera looks. A point that moves along it stays at the same place on the screen.
constexpr vec3 viewDirection(1, -1, 1);

Json Points(const std::vector<vec3>& points) {
  Json list = Json::array();
  for (const vec3 point : points) list.push_back(ToJson(point));
  return list;
}

Json NoSmoothing(size_t count) {
  return Json(count, Json::object());
}

Json Polygon(const std::vector<vec3>& outline) {
  return {{"Boundary", Points(outline)}, {"SmoothingY", NoSmoothing(outline.size())}};
}

Json Loft(const Quad& quad) {
  return {{"Path", Points({quad.corner, quad.corner + quad.along})},
          {"Smoothing", NoSmoothing(2)},
          {"Offset", ToJson(quad.up)}};
}

// Returns the L-shaped part of the floor in front of the box, which shows the object's shadow. The floor
// behind the box is left out: the box covers it on the screen and already shows this part of the picture.
Json FloorInFrontOfBox(vec3 low, vec3 high, float shadowMargin) {
  const vec3 nearCorner(low.x, aboveFloor, low.z), leftCorner(low.x, aboveFloor, high.z),
      rightCorner(high.x, aboveFloor, low.z);
  const vec3 toRight(shadowMargin, 0, -shadowMargin), awayFromCamera(shadowMargin, 0, shadowMargin);
  return Polygon({leftCorner - toRight, nearCorner - awayFromCamera, rightCorner + toRight,
                  rightCorner + awayFromCamera, rightCorner, nearCorner, leftCorner,
                  leftCorner + awayFromCamera});
}

// Leans a vertical polygon slightly away from the camera, without changing where it appears on the screen.
// The game triangulates polygons as seen from above, where a vertical one would have no area.
Json LeaningPolygon(std::vector<vec3> outline, float bottomHeight) {
  constexpr float leaningPerMetre = 0.05f;
  for (vec3& point : outline) point += viewDirection * (leaningPerMetre * (point.y - bottomHeight));
  return Polygon(outline);
}

// Returns what the camera sees of the inside of an open box, over the rim of its near sides: parts of the two
// far sides, and sometimes a part of the floor.
Json VisibleInsideOfOpenBox(vec3 low, vec3 high, float rimHeight) {
  // The far sides meet a little in front of the far corner of the box. Otherwise the toes of a character
  // right behind the box would be drawn in front of them.
  const float roomForToes = 0.24f * std::min(high.x - low.x, high.z - low.z);
  const vec3 farTop = high - roomForToes * viewDirection;
  const float insideWidth = std::min(farTop.x - low.x, farTop.z - low.z);
  const float visibleDepthBelowRim = std::min(rimHeight - aboveFloor, insideWidth);
  const float bottom = rimHeight - visibleDepthBelowRim;

  const vec3 rightRim(high.x, rimHeight, low.z), leftRim(low.x, rimHeight, high.z);
  const vec3 rimToTop(0, high.y - rimHeight, 0);
  const vec3 farBottom(farTop.x, bottom, farTop.z),
      nearBottom(low.x + visibleDepthBelowRim, bottom, low.z + visibleDepthBelowRim),
      rightBottom(farTop.x, bottom, nearBottom.z), leftBottom(nearBottom.x, bottom, farTop.z);
  Json polygons = Json::array();
  polygons.push_back(LeaningPolygon({rightRim, rightRim + rimToTop, farTop, farBottom, rightBottom}, bottom));
  polygons.push_back(LeaningPolygon({leftRim, leftRim + rimToTop, farTop, farBottom, leftBottom}, bottom));
  const bool isFloorVisible = visibleDepthBelowRim < insideWidth;
  if (isFloorVisible) polygons.push_back(Polygon({nearBottom, rightBottom, farBottom, leftBottom}));
  return polygons;
}

Json ToArray(vec3 value) {
  return {value.x, value.y, value.z};
}

// Returns the point at a height that appears at a position on the screen, as its distances to the east and to
// the north.
vec2 PointAtHeight(float height, vec2 onScreen) {
  const vec3 point = viewRight * onScreen.x + viewUp * onScreen.y;
  return vec2(point.x, point.z) + point.y - height;
}

// Returns whether a point of the floor is below the box, or behind it as the camera sees it. The vectors
// contain the distances to the east and to the north, and the camera looks to the north-east.
bool IsCoveredByBox(vec2 floorPoint, vec2 boxLow, vec2 boxHigh) {
  const bool isInFrontOfBox = floorPoint.x < boxLow.x || floorPoint.y < boxLow.y;
  const bool isLeftOfBox = boxLow.x - floorPoint.x > boxHigh.y - floorPoint.y;
  const bool isRightOfBox = boxLow.y - floorPoint.y > boxHigh.x - floorPoint.x;
  return !isInFrontOfBox && !isLeftOfBox && !isRightOfBox;
}

// Returns the sides of the object's box that show the painted picture.
Json SidesWithPicture(const Appearance& look, const PaintedModel& painted, vec3 low, vec3 high) {
  struct Side {
    Quad quad;
    vec3 toOppositeSide;
  };
  const bool isOpenBox = look.rimHeight > 0, mustBeBehindCharacters = look.isWalkedOn;
  const float sideHeight = (isOpenBox ? look.rimHeight : high.y) - low.y;
  const vec3 east(high.x - low.x, 0, 0), up(0, sideHeight, 0), north(0, 0, high.z - low.z);
  const Side westSide{{low + north, -north, up}, east}, southSide{{low, east, up}, north},
      top{{low + up, east, north}, -up};
  std::vector<Side> sides{westSide, southSide};
  if (!isOpenBox) sides.push_back(top);

  Json lofts = Json::array();
  for (auto& [quad, toOppositeSide] : sides) {
    if (mustBeBehindCharacters) quad.corner += toOppositeSide;
    for (const Quad& piece : CutAwayTransparentAreas(quad, painted)) lofts.push_back(Loft(piece));
  }
  return lofts;
}

}  // namespace

float ShadowMarginInMetres(const PaintedModel& painted) {
  const ModelBounds& bounds = painted.measures.bounds;
  if (bounds.IsAboveFloor()) return 0;
  const vec2 boxLow = vec2(bounds.low.x, bounds.low.z) - boxMargin,
             boxHigh = vec2(bounds.high.x, bounds.high.z) + boxMargin;
  const Size size = painted.picture.GetSize();
  float margin = 0;
  for (int y = 0; y < size.height; ++y) {
    for (int x = 0; x < size.width; ++x) {
      const bool isTransparent = painted.picture.At(x, y).alpha == 0;
      if (isTransparent) continue;
      const vec2 floorPoint = PointAtHeight(aboveFloor, painted.PixelCentreInMetres(x, y));
      if (IsCoveredByBox(floorPoint, boxLow, boxHigh)) continue;
      const vec2 distanceBeforeBox = boxLow - floorPoint, distanceBeyondBox = floorPoint - boxHigh;
      margin = std::max(
          {margin, distanceBeforeBox.x, distanceBeforeBox.y, distanceBeyondBox.x, distanceBeyondBox.y});
    }
  }
  return margin;
}

Json MakeFurnitureModel(const Appearance& look, const PaintedModel& painted, float shadowMarginMetres) {
  const auto& [bounds, pictureCentre, pictureSize] = painted.measures;
  vec3 low = bounds.low - boxMargin, high = bounds.high + boxMargin;
  high.y = std::max(high.y, look.rimHeight + boxMargin);
  if (!bounds.IsAboveFloor()) low.y = std::min(aboveFloor, high.y - boxMargin / 2);

  const bool isOpenBox = look.rimHeight > 0, hasShadowOnFloor = shadowMarginMetres > 0;
  Json polygons = isOpenBox ? VisibleInsideOfOpenBox(low, high, look.rimHeight) : Json::array();
  if (hasShadowOnFloor) polygons.push_back(FloorInFrontOfBox(low, high, shadowMarginMetres));
  const Json projectedPicture{{"Size", ToJson(pictureSize)},
                              {"Offset", ToJson(PointAtHeight(0, pictureCentre))}};
  return {
      {"RoundVerts", false},
      {"ModelInfo", {{"Type", "underpaint"}, {"Name", look.name}, {"UnderpaintSprite", projectedPicture}}},
      {"Operations", {{"Lofts", SidesWithPicture(look, painted, low, high)}, {"Polygons", polygons}}}};
}

Json MakeEffectNodes(const std::vector<Effect>& effects) {
  Json children = Json::array();
  for (const Effect& effect : effects)
    children.push_back(
        {{"use", "museum/effects/" + effect.name}, {"place", {{"position", ToArray(effect.position)}}}});
  return {{"name", "Effects"}, {"place", Json::object()}, {"children", children}};
}

Json MakeBillboardNodes(const std::string& pictureFile, const PaintedModelMeasures& measures) {
  const vec3 centreInCameraPlane = viewRight * measures.centre.x + viewUp * measures.centre.y;
  const float lowerEdgeHeight = (measures.centre.y - measures.size.y / 2) * viewUp.y;
  // A movement along the view doesn't change where the picture appears on the screen.
  const vec3 alongViewUntilAboveFloor = viewForward * (aboveFloor - lowerEdgeHeight) / viewForward.y;
  const Json material{{"texture", pictureFile},
                      {"blend", "Alpha"},
                      {"depth", "Test"},
                      {"queue", furnitureQueue},
                      {"twoSided", true}};
  const Json square{
      {"name", "Picture"},
      {"place",
       {{"position", ToArray(centreInCameraPlane + alongViewUntilAboveFloor)},
        {"forward", ToArray(viewForward)},
        {"scale", ToArray(vec3(measures.size, 1))}}},
      {"components",
       Json::array(
           {{{"type", "MeshRenderer"}, {"mesh", "square"}, {"materials", Json::array({material})}}})}};
  return {{"name", "Prop"}, {"place", Json::object()}, {"children", Json::array({square})}};
}

vec2 ObstacleShareOfWidthAndDepth(const PaintedModel& painted, float shadowMarginMetres) {
  const ModelBounds& bounds = painted.measures.bounds;
  const vec2 box = vec2(bounds.high.x - bounds.low.x, bounds.high.z - bounds.low.z) + 2 * boxMargin;
  return box / (box + 2 * shadowMarginMetres);
}

}  // namespace ContentBuilder
