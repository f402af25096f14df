#include "museum/Underpaint.h"

#include "museum/Trimming.h"
#include "museum/Vectors.h"

namespace ContentBuilder {

namespace {

constexpr float aboveFloor = 0.02f, slack = 0.02f;
constexpr int furnitureQueue = 3050;

Json Points(const std::vector<vec3>& points) {
  Json list = Json::array();
  for (const vec3 point : points) list.push_back(ToJson(point));
  return list;
}

Json Unsmoothed(size_t count) {
  return Json(count, Json::object());
}

Json Loft(const Side& side) {
  return {{"Path", Points({side.corner, side.corner + side.along})},
          {"Smoothing", Unsmoothed(2)},
          {"Offset", ToJson(side.up)}};
}

// Returns the floor around the box, which shows the object's shadow. The area behind the box is left out,
// because the picture would be drawn twice there.
Json Apron(vec3 low, vec3 high, float out) {
  constexpr float y = aboveFloor;
  const std::vector<vec3> corners{{low.x - out, y, high.z + out},
                                  {low.x - out, y, low.z - out},
                                  {high.x + out, y, low.z - out},
                                  {high.x + out, y, low.z + out},
                                  {high.x, y, low.z},
                                  {low.x, y, low.z},
                                  {low.x, y, high.z},
                                  {low.x + out, y, high.z + out}};
  return {{"Boundary", Points(corners)}, {"SmoothingY", Unsmoothed(corners.size())}};
}

// Returns the inside of an open box, as far as the camera sees it above the rim: the two far sides and the
// floor. The far sides meet a little in front of the far corner of the box. Otherwise the toes of a character
// right behind the box would be drawn in front of them.
Json Inside(vec3 low, vec3 high, float rim) {
  const vec3 back(1, -1, 1), up(0, high.y - rim, 0), east(high.x, rim, low.z), north(low.x, rim, high.z),
      top = high - 0.24f * std::min(high.x - low.x, high.z - low.z) * back;
  const float width = std::min(top.x - low.x, top.z - low.z), hidden = std::min(rim - aboveFloor, width),
              foot = rim - hidden;
  const vec3 corner(top.x, foot, top.z), near(low.x + hidden, foot, low.z + hidden),
      right(top.x, foot, near.z), left(near.x, foot, top.z);
  std::vector<std::vector<vec3>> outlines{{east, east + up, top, corner, right},
                                          {north, north + up, top, corner, left}};
  if (hidden < width) outlines.push_back({near, right, corner, left});
  Json polygons = Json::array();
  for (auto& outline : outlines) {
    // The game triangulates polygons as seen from above, so a vertical side would have no area.
    for (vec3& point : outline) point += back * (0.05f * (point.y - foot));
    polygons.push_back({{"Boundary", Points(outline)}, {"SmoothingY", Unsmoothed(outline.size())}});
  }
  return polygons;
}

Json List(vec3 value) {
  return {value.x, value.y, value.z};
}

// Returns the point of the floor that appears at the given position on the screen. The game expects the
// middle of a sprite in this form.
vec2 FloorBehind(vec2 onScreen) {
  const vec3 point = viewRight * onScreen.x + viewUp * onScreen.y;
  return vec2(point.x, point.z) + point.y;
}

}  // namespace

float ApronReach(const Cutting& cutting) {
  const Extent& extent = cutting.measures.extent;
  if (extent.Hangs()) return 0;
  const vec2 low = vec2(extent.low.x, extent.low.z) - slack,
             high = vec2(extent.high.x, extent.high.z) + slack;
  const Size size = cutting.picture.GetSize();
  float reach = 0;
  for (int y = 0; y < size.height; ++y) {
    for (int x = 0; x < size.width; ++x) {
      if (cutting.picture.At(x, y).alpha == 0) continue;
      const vec2 place = FloorBehind(cutting.PlaceOf(x, y)) - aboveFloor, before = low - place,
                 behind = place - high;
      const bool isHidden = before.x <= std::min(0.f, -behind.y) && before.y <= std::min(0.f, -behind.x);
      if (!isHidden) reach = std::max({reach, before.x, before.y, behind.x, behind.y});
    }
  }
  return reach;
}

Json Underpaint(const Look& look, const Cutting& cutting, float apron) {
  const auto& [extent, centre, size] = cutting.measures;
  vec3 low = extent.low - slack, high = extent.high + slack;
  high.y = std::max(high.y, look.rim + slack);
  if (!extent.Hangs()) low.y = std::min(aboveFloor, high.y - slack / 2);
  const vec3 east(high.x - low.x, 0, 0), up(0, high.y - low.y, 0), north(0, 0, high.z - low.z);
  Json lofts = Json::array(), polygons = Json::array();
  for (auto [side, across] : {std::pair(Side{low + north, -north, up}, east),
                              {Side{low, east, up}, north},
                              {Side{low + up, east, north}, -up}}) {
    if (look.isWalkedOn) side.corner += across;
    if (look.rim > 0) {
      if (side.up.y == 0) continue;
      side.up.y = look.rim - low.y;
    }
    for (const Side& piece : Trim(side, cutting)) lofts.push_back(Loft(piece));
  }
  if (look.rim > 0) polygons = Inside(low, high, look.rim);
  if (apron > 0) polygons.push_back(Apron(low, high, apron));
  const Json sprite{{"Size", ToJson(size)}, {"Offset", ToJson(FloorBehind(centre))}};
  return {{"RoundVerts", false},
          {"ModelInfo", {{"Type", "underpaint"}, {"Name", look.name}, {"UnderpaintSprite", sprite}}},
          {"Operations", {{"Lofts", lofts}, {"Polygons", polygons}}}};
}

Json EffectsTemplate(const std::vector<Effect>& effects) {
  Json children = Json::array();
  for (const Effect& effect : effects)
    children.push_back(
        {{"use", "museum/effects/" + effect.name}, {"place", {{"position", List(effect.place)}}}});
  return {{"name", "Effects"}, {"place", Json::object()}, {"children", children}};
}

Json Billboard(const std::string& pictureFile, const Cutting::Measures& measures) {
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
       {{"position", List(middle)}, {"forward", List(viewForward)}, {"scale", List(vec3(measures.size, 1))}}},
      {"components",
       Json::array(
           {{{"type", "MeshRenderer"}, {"mesh", "square"}, {"materials", Json::array({material})}}})}};
  return {{"name", "Prop"}, {"place", Json::object()}, {"children", Json::array({square})}};
}

vec2 FootprintShare(const Cutting& cutting, float apron) {
  const Extent& extent = cutting.measures.extent;
  const vec2 box = vec2(extent.high.x - extent.low.x, extent.high.z - extent.low.z) + 2 * slack;
  return box / (box + 2 * apron);
}

}  // namespace ContentBuilder
