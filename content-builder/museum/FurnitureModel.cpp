#include "museum/FurnitureModel.h"

#include "museum/Trimming.h"
#include "museum/Vectors.h"

namespace ContentBuilder {

namespace {

constexpr float heightJustAboveFloor = 0.02f, boxMargin = 0.02f;  // metres
constexpr float containerBottomHeight = heightJustAboveFloor;  // the bottom of a container lies on the floor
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

// Returns the record of a parallelogram. In the game's model files, it is a loft: the surface that a line
// covers when it is moved.
Json ParallelogramRecord(const Quad& quad) {
  return {{"Path", Points({quad.corner, quad.corner + quad.widthEdge})},
          {"Smoothing", NoSmoothing(2)},
          {"Offset", ToJson(quad.heightEdge)}};
}

// Returns the L-shaped part of the floor in front of an object's box, on which the object's shadow lies. The
// floor behind the box is left out, because the box hides it.
Json FloorInFrontOfBox(vec3 low, vec3 high, float shadowMargin) {
  const vec3 nearCorner(low.x, heightJustAboveFloor, low.z), leftCorner(low.x, heightJustAboveFloor, high.z),
      rightCorner(high.x, heightJustAboveFloor, low.z);
  const vec3 toRight(shadowMargin, 0, -shadowMargin), awayFromCamera(shadowMargin, 0, shadowMargin);
  return Polygon({leftCorner - toRight, nearCorner - awayFromCamera, rightCorner + toRight,
                  rightCorner + awayFromCamera, rightCorner, nearCorner, leftCorner,
                  leftCorner + awayFromCamera});
}

// Returns a vertical polygon that is tilted slightly away from the camera, without changing where it appears
// on the screen. The game triangulates polygons as seen from above, where a vertical one would have no area.
Json WallPolygon(std::vector<vec3> outline, float bottomHeight) {
  constexpr float tiltPerMetre = 0.05f;
  for (vec3& point : outline) point += viewDirection * (tiltPerMetre * (point.y - bottomHeight));
  return Polygon(outline);
}

// Returns the top of the corner in which the two back walls of an open container meet. This is the corner
// `high` of the container's bounding box, moved towards the camera. Without this shift, the toes of a
// character who stands right behind the container could be visible inside it.
vec3 TopOfCornerBetweenBackWalls(vec3 low, vec3 high) {
  const float roomForToes = 0.24f * std::min(high.x - low.x, high.z - low.z);
  return high - roomForToes * viewDirection;
}

// Returns a polygon for the visible part of a back wall inside an open container. The container stands with
// one corner towards the camera, so it has two front walls and two back walls. `rimCorner` is the place where
// the top of a front wall meets this back wall. There, the back wall is `heightAboveRim` metres higher than
// the front wall. The lower edge of the visible part leads from the back corner to `visibleBottomCorner`.
Json VisiblePartOfBackWall(vec3 rimCorner, float heightAboveRim, vec3 topOfBackCorner,
                           vec3 visibleBottomCorner) {
  const float bottom = visibleBottomCorner.y;
  const vec3 topAboveRimCorner = rimCorner + vec3(0, heightAboveRim, 0);
  const vec3 bottomOfBackCorner(topOfBackCorner.x, bottom, topOfBackCorner.z);
  return WallPolygon({rimCorner, topAboveRimCorner, topOfBackCorner, bottomOfBackCorner, visibleBottomCorner},
                     bottom);
}

// The corners of a horizontal rectangle as the camera sees them. The camera looks across the rectangle from
// one corner to the opposite one.
struct CornersSeenByCamera {
  vec3 nearest, right, farthest, left;
};

// Returns the corners of the area that the camera sees on a horizontal plane inside an open container. The
// plane is `metresBelowRim` below the top of the front walls. These walls hide the rest of the plane.
CornersSeenByCamera VisibleCornersBelowRim(vec3 nearestRimCorner, vec3 topOfBackCorner,
                                           float metresBelowRim) {
  const vec3 lineOfSightIntoContainer = metresBelowRim * viewDirection;
  const vec3 nearest = nearestRimCorner + lineOfSightIntoContainer;
  return {.nearest = nearest,
          .right = {topOfBackCorner.x, nearest.y, nearest.z},
          .farthest = {topOfBackCorner.x, nearest.y, topOfBackCorner.z},
          .left = {nearest.x, nearest.y, topOfBackCorner.z}};
}

// Returns how deep the camera can look into an open container, in metres below the upper edge of its front.
// The front hides everything deeper, because the camera looks down at an angle. The container's bottom is
// ignored, so the result can be greater than the depth of the container.
float MetresBelowRimVisibleOverFront(vec3 nearestCorner, vec3 backCorner) {
  const float distanceToBackWalls = std::min(backCorner.x - nearestCorner.x, backCorner.z - nearestCorner.z);
  constexpr float descentOfSightPerMetre = 1;
  return distanceToBackWalls * descentOfSightPerMetre;
}

// Returns polygons for the visible parts of the two back walls. An open container has two, because it stands
// with one corner towards the camera.
Json VisiblePartsOfBackWalls(const ModelBounds& container, float rimHeight, vec3 topOfBackCorner,
                             const CornersSeenByCamera& lowestVisibleCorners) {
  const vec3 rightRimCorner(container.high.x, rimHeight, container.low.z),
      leftRimCorner(container.low.x, rimHeight, container.high.z);
  const float heightAboveRim = container.high.y - rimHeight;
  return Json::array(
      {VisiblePartOfBackWall(rightRimCorner, heightAboveRim, topOfBackCorner, lowestVisibleCorners.right),
       VisiblePartOfBackWall(leftRimCorner, heightAboveRim, topOfBackCorner, lowestVisibleCorners.left)});
}

// Returns polygons for the visible part of the inside of an open container, such as a crate. The camera looks
// over the two front walls. It sees the upper part of the two back walls, and the bottom if the container is
// shallow.
Json VisibleInsideOfContainer(const ModelBounds& container, float rimHeight) {
  const vec3 topOfBackCorner = TopOfCornerBetweenBackWalls(container.low, container.high);
  const float metresFromRimToBottom = rimHeight - containerBottomHeight;
  const float metresBelowRimVisibleOverFront = MetresBelowRimVisibleOverFront(container.low, topOfBackCorner);
  const bool isBottomVisible = metresFromRimToBottom < metresBelowRimVisibleOverFront;
  const vec3 nearestRimCorner(container.low.x, rimHeight, container.low.z);
  const CornersSeenByCamera lowestVisibleCorners = VisibleCornersBelowRim(
      nearestRimCorner, topOfBackCorner, std::min(metresFromRimToBottom, metresBelowRimVisibleOverFront));
  Json polygons = VisiblePartsOfBackWalls(container, rimHeight, topOfBackCorner, lowestVisibleCorners);
  if (isBottomVisible) {
    const auto& [nearest, right, farthest, left] = lowestVisibleCorners;
    polygons.push_back(Polygon({nearest, right, farthest, left}));
  }
  return polygons;
}

Json ToArray(vec3 value) {
  return {value.x, value.y, value.z};
}

// Returns the point of the floor that the camera sees at a position in the painted picture of a piece of
// furniture, as if the furniture were transparent. The position is given in metres to the right of the
// furniture's origin and above it. The result is in metres to the east and north of this origin.
vec2 FloorPointAtScreenPosition(vec2 positionOnScreen, float floorHeight) {
  const vec3 point = viewRight * positionOnScreen.x + viewUp * positionOnScreen.y;
  return vec2(point.x, point.z) + point.y - floorHeight;
}

// Returns whether the model of a piece of furniture hides a point of the floor from the camera. The model is
// treated as a box that covers the floor from `boxLow` to `boxHigh`, and hides the floor behind this area. In
// all vectors, x points to the east and y to the north. The camera looks to the north-east.
bool IsFloorHiddenByModel(vec2 floorPoint, vec2 boxLow, vec2 boxHigh) {
  const bool isInFrontOfBox = floorPoint.x < boxLow.x || floorPoint.y < boxLow.y;
  const bool isLeftOfBox = boxLow.x - floorPoint.x > boxHigh.y - floorPoint.y;
  const bool isRightOfBox = boxLow.y - floorPoint.y > boxHigh.x - floorPoint.x;
  return !isInFrontOfBox && !isLeftOfBox && !isRightOfBox;
}

// A side of a box that the camera sees, and the way from there to the opposite side.
struct NearSide {
  Quad quad;
  vec3 toFarSide;
};

std::vector<NearSide> NearSidesOfBox(vec3 low, vec3 high, float rimHeight) {
  const bool isOpenBox = rimHeight > 0;
  const float sideHeight = (isOpenBox ? rimHeight : high.y) - low.y;
  const vec3 east(high.x - low.x, 0, 0), up(0, sideHeight, 0), north(0, 0, high.z - low.z);
  const NearSide westSide{.quad = {.corner = low + north, .widthEdge = -north, .heightEdge = up},
                          .toFarSide = east};
  const NearSide southSide{.quad = {.corner = low, .widthEdge = east, .heightEdge = up}, .toFarSide = north};
  const NearSide top{.quad = {.corner = low + up, .widthEdge = east, .heightEdge = north}, .toFarSide = -up};
  if (isOpenBox) return {westSide, southSide};
  return {westSide, southSide, top};
}

// Returns the parts of the object's box onto which the game projects the painted picture of the object.
Json SidesWithPicture(const ObjectDesign& design, const ModelSprite& sprite, vec3 low, vec3 high) {
  const bool mustBeDrawnBehindCharacters = design.isWalkedOn;
  Json parallelograms = Json::array();
  for (const auto& [nearSide, toFarSide] : NearSidesOfBox(low, high, design.rimHeight)) {
    Quad side = nearSide;
    if (mustBeDrawnBehindCharacters) side.corner += toFarSide;
    for (const Quad& visiblePart : CutAwayTransparentAreas(side, sprite))
      parallelograms.push_back(ParallelogramRecord(visiblePart));
  }
  return parallelograms;
}

// Returns how far a point of the floor is outside the box, to the east, west, north or south.
float DistanceOutsideBox(vec2 floorPoint, vec2 boxLow, vec2 boxHigh) {
  const vec2 beforeBox = boxLow - floorPoint, beyondBox = floorPoint - boxHigh;
  return std::max({beforeBox.x, beforeBox.y, beyondBox.x, beyondBox.y});
}

// Returns the box on which the game projects the painted picture of a piece of furniture. The box extends a
// little beyond the sides and the top of the furniture's 3D model.
ModelBounds BoxForPicture(const ModelBounds& model, float rimHeight) {
  ModelBounds box{model.low - boxMargin, model.high + boxMargin};
  box.high.y = std::max(box.high.y, rimHeight + boxMargin);
  const float justBelowTop = box.high.y - boxMargin / 2;
  if (!model.IsAboveFloor()) box.low.y = std::min(heightJustAboveFloor, justBelowTop);
  return box;
}

// Returns the position of the centre of a picture that faces the camera. The picture is moved along the view
// until it is above the floor, which doesn't change where it appears on the screen.
vec3 BillboardPosition(const ModelSpriteMeasures& measures) {
  const vec3 centreInCameraPlane = viewRight * measures.centre.x + viewUp * measures.centre.y;
  const float lowerEdgeHeight = (measures.centre.y - measures.size.y / 2) * viewUp.y;
  const vec3 alongViewUntilAboveFloor =
      viewForward * (heightJustAboveFloor - lowerEdgeHeight) / viewForward.y;
  return centreInCameraPlane + alongViewUntilAboveFloor;
}

// Returns the part of a model file that tells the game to project a picture onto the model.
Json InfoForProjectingPicture(const std::string& pictureName, vec2 pictureCentre, vec2 pictureSize) {
  const Json projectedPicture{
      {"Size", ToJson(pictureSize)},
      {"Offset", ToJson(FloorPointAtScreenPosition(pictureCentre, /*floorHeight=*/0))}};
  return {{"Type", "underpaint"}, {"Name", pictureName}, {"UnderpaintSprite", projectedPicture}};
}

}  // namespace

float ShadowWidthAroundModelInMetres(const ModelSprite& sprite) {
  const ModelBounds& bounds = sprite.measures.bounds;
  const bool hangsTooHighForShadowOnFloor = bounds.IsAboveFloor();
  if (hangsTooHighForShadowOnFloor) return 0;
  const vec2 boxLow = vec2(bounds.low.x, bounds.low.z) - boxMargin,
             boxHigh = vec2(bounds.high.x, bounds.high.z) + boxMargin;
  const Size size = sprite.picture.GetSize();
  float shadowWidth = 0;
  for (int y = 0; y < size.height; ++y) {
    for (int x = 0; x < size.width; ++x) {
      const bool showsModelOrShadow = sprite.picture.At(x, y).alpha > 0;
      if (!showsModelOrShadow) continue;
      const vec2 floorPoint =
          FloorPointAtScreenPosition(sprite.PixelCentreInMetres(x, y), /*floorHeight=*/heightJustAboveFloor);
      const bool showsShadow = !IsFloorHiddenByModel(floorPoint, boxLow, boxHigh);
      if (showsShadow) shadowWidth = std::max(shadowWidth, DistanceOutsideBox(floorPoint, boxLow, boxHigh));
    }
  }
  return shadowWidth;
}

Json MakeFurnitureModelForGame(const ObjectDesign& design, const ModelSprite& sprite,
                               float shadowWidthMetres) {
  const auto& [modelBounds, pictureCentre, pictureSize] = sprite.measures;
  const ModelBounds box = BoxForPicture(modelBounds, design.rimHeight);
  const bool isOpenContainer = design.rimHeight > 0, hasShadowOnFloor = shadowWidthMetres > 0;
  Json polygons = isOpenContainer ? VisibleInsideOfContainer(box, design.rimHeight) : Json::array();
  if (hasShadowOnFloor) polygons.push_back(FloorInFrontOfBox(box.low, box.high, shadowWidthMetres));
  const Json surfaces{{"Lofts", SidesWithPicture(design, sprite, box.low, box.high)}, {"Polygons", polygons}};
  return {{"RoundVerts", false},
          {"ModelInfo", InfoForProjectingPicture(design.name, pictureCentre, pictureSize)},
          {"Operations", surfaces}};
}

Json MakeVisualEffectSceneNodes(const std::vector<Effect>& effects) {
  Json children = Json::array();
  for (const Effect& effect : effects)
    children.push_back(
        {{"use", "museum/effects/" + effect.name}, {"place", {{"position", ToArray(effect.position)}}}});
  return {{"name", "Effects"}, {"place", Json::object()}, {"children", children}};
}

Json MakeBillboardSceneNodes(const std::string& pictureFile, const ModelSpriteMeasures& measures) {
  const Json material{{"texture", pictureFile},
                      {"blend", "Alpha"},
                      {"depth", "Test"},
                      {"queue", furnitureQueue},
                      {"twoSided", true}};
  const Json square{
      {"name", "Picture"},
      {"place",
       {{"position", ToArray(BillboardPosition(measures))},
        {"forward", ToArray(viewForward)},
        {"scale", ToArray(vec3(measures.size, 1))}}},
      {"components",
       Json::array(
           {{{"type", "MeshRenderer"}, {"mesh", "square"}, {"materials", Json::array({material})}}})}};
  return {{"name", "Prop"}, {"place", Json::object()}, {"children", Json::array({square})}};
}

vec2 ObstacleSizeRelativeToModel(const ModelSprite& sprite, float shadowWidthMetres) {
  const ModelBounds& bounds = sprite.measures.bounds;
  const vec2 box = vec2(bounds.high.x - bounds.low.x, bounds.high.z - bounds.low.z) + 2 * boxMargin;
  return box / (box + 2 * shadowWidthMetres);
}

}  // namespace ContentBuilder
