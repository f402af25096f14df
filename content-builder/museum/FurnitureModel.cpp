#include "museum/FurnitureModel.h"

#include "museum/Trimming.h"
#include "museum/Vectors.h"

namespace ContentBuilder {

namespace {

constexpr float aboveFloor = 0.02f, boxMargin = 0.02f;
constexpr int furnitureQueue = 3050;

Json Points(const std::vector<vec3>& points) {
  Json list = Json::array();
  for (const vec3 point : points) list.push_back(ToJson(point));
  return list;
}

Json NoSmoothing(size_t count) {
  return Json(count, Json::object());
}

Json Loft(const Quad& quad) {
  return {{"Path", Points({quad.corner, quad.corner + quad.along})},
          {"Smoothing", NoSmoothing(2)},
          {"Offset", ToJson(quad.up)}};
}

// Returns the floor around the box, which shows the object's shadow. The area behind the box is left out,
// because the picture would be drawn twice there.
Json FloorAround(vec3 low, vec3 high, float reach) {
  constexpr float y = aboveFloor;
  const std::vector<vec3> corners{{low.x - reach, y, high.z + reach},
                                  {low.x - reach, y, low.z - reach},
                                  {high.x + reach, y, low.z - reach},
                                  {high.x + reach, y, low.z + reach},
                                  {high.x, y, low.z},
                                  {low.x, y, low.z},
                                  {low.x, y, high.z},
                                  {low.x + reach, y, high.z + reach}};
  return {{"Boundary", Points(corners)}, {"SmoothingY", NoSmoothing(corners.size())}};
}

// Returns the inside of an open box, as far as the camera sees it above the rim: the two far sides and the
// floor. The far sides meet a little in front of the far corner of the box. Otherwise the toes of a character
// right behind the box would be drawn in front of them.
Json InsideOfBox(vec3 low, vec3 high, float rim) {
  const vec3 back(1, -1, 1), up(0, high.y - rim, 0), east(high.x, rim, low.z), north(low.x, rim, high.z),
      top = high - 0.24f * std::min(high.x - low.x, high.z - low.z) * back;
  const float width = std::min(top.x - low.x, top.z - low.z), hidden = std::min(rim - aboveFloor, width),
              bottom = rim - hidden;
  const vec3 corner(top.x, bottom, top.z), near(low.x + hidden, bottom, low.z + hidden),
      right(top.x, bottom, near.z), left(near.x, bottom, top.z);
  std::vector<std::vector<vec3>> outlines{{east, east + up, top, corner, right},
                                          {north, north + up, top, corner, left}};
  if (hidden < width) outlines.push_back({near, right, corner, left});
  Json polygons = Json::array();
  for (auto& outline : outlines) {
    // The game triangulates polygons as seen from above, so a vertical side would have no area.
    for (vec3& point : outline) point += back * (0.05f * (point.y - bottom));
    polygons.push_back({{"Boundary", Points(outline)}, {"SmoothingY", NoSmoothing(outline.size())}});
  }
  return polygons;
}

Json ToArray(vec3 value) {
  return {value.x, value.y, value.z};
}

// Returns the point of the floor that appears at the given position on the screen. The game expects the
// middle of a sprite in this form.
vec2 FloorBehind(vec2 onScreen) {
  const vec3 point = viewRight * onScreen.x + viewUp * onScreen.y;
  return vec2(point.x, point.z) + point.y;
}

}  // namespace

float FloorReach(const PaintedModel& painted) {
  const ModelBounds& bounds = painted.measures.bounds;
  if (bounds.IsHanging()) return 0;
  const vec2 low = vec2(bounds.low.x, bounds.low.z) - boxMargin,
             high = vec2(bounds.high.x, bounds.high.z) + boxMargin;
  const Size size = painted.picture.GetSize();
  float reach = 0;
  for (int y = 0; y < size.height; ++y) {
    for (int x = 0; x < size.width; ++x) {
      if (painted.picture.At(x, y).alpha == 0) continue;
      const vec2 place = FloorBehind(painted.PlaceOf(x, y)) - aboveFloor, inFront = low - place,
                 behind = place - high;
      const bool isHidden = inFront.x <= std::min(0.f, -behind.y) && inFront.y <= std::min(0.f, -behind.x);
      if (!isHidden) reach = std::max({reach, inFront.x, inFront.y, behind.x, behind.y});
    }
  }
  return reach;
}

Json MakeFurnitureModel(const Look& look, const PaintedModel& painted, float floorReach) {
  const auto& [bounds, centre, size] = painted.measures;
  vec3 low = bounds.low - boxMargin, high = bounds.high + boxMargin;
  high.y = std::max(high.y, look.rim + boxMargin);
  if (!bounds.IsHanging()) low.y = std::min(aboveFloor, high.y - boxMargin / 2);
  const vec3 east(high.x - low.x, 0, 0), up(0, high.y - low.y, 0), north(0, 0, high.z - low.z);
  Json lofts = Json::array(), polygons = Json::array();
  for (auto [quad, toOppositeSide] : {std::pair(Quad{low + north, -north, up}, east),
                                      {Quad{low, east, up}, north},
                                      {Quad{low + up, east, north}, -up}}) {
    if (look.isWalkedOn) quad.corner += toOppositeSide;
    if (look.rim > 0) {
      const bool isTop = quad.up.y == 0;
      if (isTop) continue;
      quad.up.y = look.rim - low.y;
    }
    for (const Quad& piece : Trim(quad, painted)) lofts.push_back(Loft(piece));
  }
  if (look.rim > 0) polygons = InsideOfBox(low, high, look.rim);
  if (floorReach > 0) polygons.push_back(FloorAround(low, high, floorReach));
  const Json sprite{{"Size", ToJson(size)}, {"Offset", ToJson(FloorBehind(centre))}};
  return {{"RoundVerts", false},
          {"ModelInfo", {{"Type", "underpaint"}, {"Name", look.name}, {"UnderpaintSprite", sprite}}},
          {"Operations", {{"Lofts", lofts}, {"Polygons", polygons}}}};
}

Json MakeEffectsTemplate(const std::vector<Effect>& effects) {
  Json children = Json::array();
  for (const Effect& effect : effects)
    children.push_back(
        {{"use", "museum/effects/" + effect.name}, {"place", {{"position", ToArray(effect.place)}}}});
  return {{"name", "Effects"}, {"place", Json::object()}, {"children", children}};
}

Json MakeBillboardTemplate(const std::string& pictureFile, const PaintedModel::Measures& measures) {
  // Moves the picture towards the camera until its lower edge is above the floor. That doesn't change its
  // position on the screen.
  const float lowerEdge = (measures.centre.y - measures.size.y / 2) * viewUp.y;
  const vec3 middle = viewRight * measures.centre.x + viewUp * measures.centre.y +
                      viewForward * (aboveFloor - lowerEdge) / viewForward.y;
  const Json material{{"texture", pictureFile},
                      {"blend", "Alpha"},
                      {"depth", "Test"},
                      {"queue", furnitureQueue},
                      {"twoSided", true}};
  const Json square{
      {"name", "Picture"},
      {"place",
       {{"position", ToArray(middle)},
        {"forward", ToArray(viewForward)},
        {"scale", ToArray(vec3(measures.size, 1))}}},
      {"components",
       Json::array(
           {{{"type", "MeshRenderer"}, {"mesh", "square"}, {"materials", Json::array({material})}}})}};
  return {{"name", "Prop"}, {"place", Json::object()}, {"children", Json::array({square})}};
}

vec2 BlockedFraction(const PaintedModel& painted, float floorReach) {
  const ModelBounds& bounds = painted.measures.bounds;
  const vec2 box = vec2(bounds.high.x - bounds.low.x, bounds.high.z - bounds.low.z) + 2 * boxMargin;
  return box / (box + 2 * floorReach);
}

}  // namespace ContentBuilder
