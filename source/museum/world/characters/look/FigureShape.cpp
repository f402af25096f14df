#include "museum/world/characters/look/FigureShape.h"

#include "engine/base/Rotation.h"
#include "engine/render/Lathe.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

using Kind = FigureShape::Kind;

constexpr int kFewestSegments = 6, kSegmentsOfWire = 4, kSwatchesInRow = 4;
// A tube with a smaller radius than this, such as a finger, a strap or the frame of glasses, needs fewer
// segments.
constexpr float kRadiusOfWire = 0.022f;
// Width of a swatch as a fraction of the width of the character's texture. The upper left quarter of the
// texture contains 4 x 4 swatches, which are small coloured squares.
constexpr float kSwatchWidth = 1 / 8.f;
// Width of an unused margin in each area of the skin's texture, as a fraction of the area. When the character
// is small on the screen, the colours of neighbouring areas are mixed there.
constexpr float kEdge = 0.02f;
constexpr float kHeadWidth = 0.6f;
// Factors for the number of segments. Shapes on the face need more segments than others, because the head
// would cover parts of a coarse shape.
constexpr float kFinerForPatch = 1.5f, kFinerForFace = 1.25f;
constexpr float kMoreRowsForNoseAndLips = 1.5f;
constexpr float kFullCircle = 360;

// Returns the largest radius of the shape's outline or path, or 0 if it has neither.
float MaxRadius(const FigureShape& shape) {
  float maxRadius = 0;
  for (const Vec2 radiusAndHeight : shape.profile) maxRadius = std::max(maxRadius, radiusAndHeight.x);
  for (const Vec4 positionAndRadius : shape.path) maxRadius = std::max(maxRadius, positionAndRadius.w);
  return maxRadius;
}

// Returns the number of segments round a solid of this size. It is even, and grows with the square root of
// the solid's width. A solid that is as wide as a head gets `segmentsOfHead` segments.
int SegmentsForSize(const FigureShape& shape, int segmentsOfHead) {
  const float maxRadius = MaxRadius(shape);
  const float widthBeforeScaling = maxRadius > 0 ? 2 * maxRadius : 1;
  const float width = widthBeforeScaling * std::max(shape.size.x, shape.size.z);
  return 2 * RoundToInt(static_cast<float>(segmentsOfHead) / 2 * std::sqrt(width / kHeadWidth));
}

// Returns the number of segments round a solid. `segmentsOfHead` is the number for a solid that is as wide as
// a head.
int SegmentsFor(const FigureShape& shape, int segmentsOfHead) {
  const bool isThinTube = !shape.path.empty() && MaxRadius(shape) < kRadiusOfWire;
  const int minSegments = std::min(isThinTube ? kSegmentsOfWire : kFewestSegments, segmentsOfHead / 2);
  const int segments = std::clamp(SegmentsForSize(shape, segmentsOfHead), minSegments, segmentsOfHead);
  const int maxSegmentsOfFineShape = segmentsOfHead * 3 / 2;
  return shape.isFine ? std::min(2 * segments, maxSegmentsOfFineShape) : segments;
}

// Returns the height of a garment's lower edge at one point round the body. `fractionOfCircle` is the
// position of this point, from 0 to 1. `hem` contains the heights at evenly spaced points, and the heights
// between them are interpolated.
float HemHeightAt(const std::vector<float>& hem, float fractionOfCircle) {
  const size_t count = hem.size();
  const float index = fractionOfCircle * static_cast<float>(count);
  const auto before = static_cast<size_t>(index);
  return glm::mix(hem[before % count], hem[(before + 1) % count],
                  glm::smoothstep(0.f, 1.f, index - static_cast<float>(before)));
}

OutlinePoint PointOf(const std::vector<Vec2>& profile, size_t row) {
  // The last point is the top of the outline. If its radius is 0, the top is closed and round, so the normal
  // points upwards.
  if (row + 1 == profile.size() && profile[row].x == 0) return {profile[row], {0, 1}};
  const Vec2 tangent = profile[std::min(row + 1, profile.size() - 1)] - profile[row > 0 ? row - 1 : 0];
  return {profile[row], Vec2(DirectionOf({tangent.y, -tangent.x, 0}))};
}

// Returns the point at the given height of an outline. Searches only the points from the index `firstRow` on.
OutlinePoint PointAtHeight(const std::vector<Vec2>& profile, size_t firstRow, float height) {
  size_t above = firstRow + 1;
  while (above + 1 < profile.size() && profile[above].y < height) ++above;
  const OutlinePoint lower = PointOf(profile, above - 1), upper = PointOf(profile, above);
  const float fraction =
      std::clamp((height - lower.position.y) / (upper.position.y - lower.position.y), 0.f, 1.f);
  const float radius = glm::mix(lower.position.x, upper.position.x, fraction);
  return {{radius, height}, glm::mix(lower.normal, upper.normal, fraction)};
}

// Returns the index of the point at which the outside of a garment's outline begins. This is usually point 0.
// But a garment with a thick lower edge has two points at the bottom: point 0 is on its inside, and point 1
// is on its outside at the same height.
size_t FirstRowOutside(const std::vector<Vec2>& profile) {
  const bool hasThickEdge = profile[1].y == profile[0].y;
  return hasThickEdge ? 1 : 0;
}

// Returns a point of a garment's outline after the lower edge has been moved up or down to `hemHeight`. The
// garment keeps its width at each height, so a shorter skirt looks cut off and not squeezed.
OutlinePoint PointOfGarmentWithHemAt(float hemHeight, const std::vector<Vec2>& profile, size_t row) {
  const float bottom = profile.front().y, top = profile.back().y;
  const float fractionOfHeight = (profile[row].y - bottom) / (top - bottom);
  const size_t firstRowOutside = FirstRowOutside(profile);
  OutlinePoint point = PointAtHeight(profile, firstRowOutside, glm::mix(hemHeight, top, fractionOfHeight));
  const bool isInside = row < firstRowOutside;
  if (isInside) point.position.x = point.position.x * profile[0].x / profile[1].x;
  return point;
}

// Builds the surface that the outline forms when it is turned round the y axis, as on a lathe. The lower edge
// of a garment can have different heights round the body.
MeshShape RotateOutlineAboutAxis(const FigureShape& shape, int segments) {
  const auto& profile = shape.profile;
  const bool isGarmentWithUnevenHem = !shape.hem.empty();
  const auto pointOfOutline = [&](size_t row, float fractionOfCircle) {
    if (!isGarmentWithUnevenHem) return PointOf(profile, row);
    return PointOfGarmentWithHemAt(HemHeightAt(shape.hem, fractionOfCircle), profile, row);
  };
  return Engine::Turned(profile.size(), segments, pointOfOutline);
}

MeshShape ShapeTurnedOnLathe(const FigureShape& shape, int segments) {
  MeshShape mesh = RotateOutlineAboutAxis(shape, segments);
  for (const float opacity : shape.opacities)
    mesh.colors.insert(mesh.colors.end(), segments + 1, Color().WithAlpha(opacity));
  if (!mesh.colors.empty()) mesh.colors.resize(mesh.positions.size());
  return mesh;
}

// The normal of a tube's surface, as two components: away from the middle line of the tube, and along this
// line.
struct TubeSurfaceNormal {
  float outwards, alongTube;
};

// Returns the direction that the surface of a tube faces. If the tube gets wider, the surface faces a little
// towards the start of the tube.
TubeSurfaceNormal SurfaceNormalOfTube(float sectionLength, float radiusGrowth) {
  const Vec3 normal = DirectionOf({sectionLength, -radiusGrowth, 0});
  return {.outwards = normal.x, .alongTube = normal.y};
}

// A ring of vertices round the path of a tube.
struct TubeRing {
  Vec3 center;
  float radius;
  Quat rotation;  // from the y axis to the direction of the path
  TubeSurfaceNormal normal;
  float fractionOfPath;
};

void AddRingOfTube(MeshShape& mesh, const TubeRing& ring, int segments) {
  for (int segment = 0; segment <= segments; ++segment) {
    const float fractionOfCircle = static_cast<float>(segment) / static_cast<float>(segments);
    const Vec3 outwards = FromYaw(-kFullCircle * fractionOfCircle) * -kForward;
    mesh.positions.push_back(ring.center + ring.rotation * outwards * ring.radius);
    mesh.normals.push_back(ring.rotation * (outwards * ring.normal.outwards + kUp * ring.normal.alongTube));
    mesh.uvs.emplace_back(fractionOfCircle, ring.fractionOfPath);
  }
}

// Builds a tube with a ring of vertices round each point of its path.
MeshShape Tube(const FigureShape& shape, int segments) {
  MeshShape mesh;
  const size_t ringCount = shape.path.size();
  const auto centerOf = [&](size_t ring) { return Vec3(shape.path[ring]); };
  const auto radiusOf = [&](size_t ring) { return shape.path[ring].w; };
  Vec3 previousDirection = kUp;
  Quat rotation = kNoRotation;
  for (size_t ring = 0; ring < ringCount; ++ring) {
    const size_t previous = ring > 0 ? ring - 1 : 0, next = std::min(ring + 1, ringCount - 1);
    const Vec3 fromPreviousToNext = centerOf(next) - centerOf(previous);
    const float radiusGrowth = radiusOf(next) - radiusOf(previous);
    const Vec3 alongTube = DirectionOf(fromPreviousToNext);
    // Each ring gets the rotation of the previous ring, plus the bend of the tube between them. If the
    // rotation were computed from the direction alone, a tube that bends downwards would be twisted.
    rotation = Quat(previousDirection, alongTube) * rotation;
    previousDirection = alongTube;
    const TubeSurfaceNormal normal = SurfaceNormalOfTube(glm::length(fromPreviousToNext), radiusGrowth);
    const float fractionOfPath = static_cast<float>(ring) / static_cast<float>(ringCount - 1);
    AddRingOfTube(mesh, {centerOf(ring), radiusOf(ring), rotation, normal, fractionOfPath}, segments);
  }
  const auto verticesPerRing = static_cast<uint32_t>(segments) + 1;
  AddTrianglesBetweenVertexRows(mesh, verticesPerRing);
  return mesh;
}

// Returns a point on the sphere that forms a character's face, with a radius of 0.5. `degrees` contains two
// angles from the middle of the face: x to the right, as seen from the front, and y upwards.
Vec3 PointOnFaceSphere(Vec2 degrees) {
  return FromEuler({-degrees.y, -degrees.x, 0}) * kForward / 2.f;
}

// Returns the point of an area (left, bottom, right, top) at the given fractions of its width and height.
Vec2 PointInArea(Vec4 area, Vec2 fractions) {
  return glm::mix(Vec2(area), Vec2(area.z, area.w), fractions);
}

// Returns into how many columns and rows a part of the face is divided. The face is a sphere, and the angles
// `shape.degrees` tell which part of it is meant.
std::pair<int, int> ColumnsAndRowsOnFace(const FigureShape& shape, int segmentsOfHead) {
  const Vec2 lowerLeft(shape.degrees), upperRight(shape.degrees.z, shape.degrees.w);
  const Vec2 fractionsOfCircle = (upperRight - lowerLeft) / kFullCircle;
  const float detailFactor = shape.kind == Kind::Face ? kFinerForFace : kFinerForPatch;
  const auto segmentsOfCircle = static_cast<float>(segmentsOfHead);
  const int columnsOnEachSide = RoundToInt(fractionsOfCircle.x / 2 * detailFactor * segmentsOfCircle);
  const int rows =
      RoundToInt(fractionsOfCircle.y * detailFactor * kMoreRowsForNoseAndLips * segmentsOfCircle);
  // The number of columns is even, so that an edge runs down the middle of the face.
  return {2 * std::max(columnsOnEachSide, 1), std::max(rows, 2)};
}

// Adds a vertex of a patch, which is a piece of the sphere that forms the face. `fractions` is the vertex's
// position in the patch: x goes from 0 (left edge) to 1 (right edge), and y from 0 (bottom) to 1 (top).
void AddVertexOfPatch(MeshShape& mesh, const FigureShape& shape, Vec2 fractions) {
  constexpr float kSphereRadius = 0.5f;
  const Vec2 angles = PointInArea(shape.degrees, fractions);
  const Vec3 position = PointOnFaceSphere(angles);
  mesh.positions.push_back(position);
  mesh.normals.push_back(position / kSphereRadius);
  const bool usesTextureOfHead = shape.kind == Kind::Face;  // the eyes, for example, have their own
  const Vec2 uvOnWholeHead(0.5f + angles.x / kFullCircle, 0.5f + position.y);
  mesh.uvs.push_back(usesTextureOfHead ? uvOnWholeHead : PointInArea(shape.picture, fractions));
}

// Builds a part of a character's face. The whole face is a sphere, and `shape.degrees` tells which part of it
// is built: the angles of the part's left, bottom, right and top edge.
MeshShape PatchOfCharactersFace(const FigureShape& shape, int segmentsOfHead) {
  const auto [columns, rows] = ColumnsAndRowsOnFace(shape, segmentsOfHead);
  MeshShape mesh;
  for (int row = 0; row <= rows; ++row) {
    for (int column = 0; column <= columns; ++column)
      AddVertexOfPatch(mesh, shape, Vec2(column, row) / Vec2(columns, rows));
  }
  AddTrianglesBetweenVertexRows(mesh, static_cast<uint32_t>(columns) + 1);
  return mesh;
}

// Moves a vertex of a skirt away from the body or towards it. `waveAngle` tells where the vertex is in its
// fold: 0 is outside and pi is inside.
void MoveIntoFold(Vec3& position, Vec3& normal, float waveAngle, float foldCount, float depth) {
  const float radiusFactor = 1 + depth * std::cos(waveAngle);
  const float slope = -depth * foldCount * std::sin(waveAngle) / radiusFactor;
  const Vec3 tangent = DirectionOf({-position.z, 0, position.x});  // the direction in which `waveAngle` grows
  normal = DirectionOf(normal - slope * tangent);
  position *= Vec3(radiusFactor, 1, radiusFactor);
}

// Adds folds that get deeper towards the lower edge. Inside the folds, the mesh is darker.
void AddFoldsOfSkirt(MeshShape& skirt, Vec2 countAndDepth) {
  constexpr float kShadow = 0.45f;
  const float foldCount = countAndDepth.x, depthAtHem = countAndDepth.y;
  if (foldCount <= 0) return;
  const Box bounds = Box::Around(skirt.positions);
  skirt.colors.resize(skirt.positions.size(), Color());
  for (size_t i = 0; i < skirt.positions.size(); ++i) {
    Vec3& position = skirt.positions[i];
    const float depth = depthAtHem * (bounds.max.y - position.y) / bounds.Size().y;
    const float waveAngle = foldCount * std::atan2(position.x, -position.z);
    MoveIntoFold(position, skirt.normals[i], waveAngle, foldCount, depth);
    const float brightness = 1 - kShadow * depth / depthAtHem * (1 - std::cos(waveAngle)) / 2;
    skirt.colors[i] = Color(brightness, brightness, brightness);
  }
}

// Waves of equal height and width round the brim of a hat.
struct BrimWaves {
  float count, heightAtEdge;
};

// Moves a vertex of a hat's brim up or down, to form waves. Their height grows with the third power of the
// distance from the hat's axis. So the slope, the derivative of this power, contains the factor 3.
void AddWavesAt(Vec3& position, Vec3& normal, BrimWaves waves, float radius, float radiusOfEdge) {
  const Vec3 outwards = Vec3(position.x, 0, position.z) / radius, tangent(outwards.z, 0, -outwards.x);
  const float fraction = radius / radiusOfEdge;
  const float height = waves.heightAtEdge * fraction * fraction * fraction;
  const float waveAngle = waves.count * std::atan2(position.x, position.z);
  const Vec3 slopeOutwards = outwards * (3 * height * std::cos(waveAngle)),
             slopeAround = tangent * (height * waves.count * std::sin(waveAngle));
  normal -= normal.y * (slopeOutwards - slopeAround) / radius;
  position.y += height * std::cos(waveAngle);
}

// Bends the mesh up and down in waves around its axis, as in the brim of a hat. The waves get higher towards
// the outer edge.
void AddWavesOfHatBrim(MeshShape& brim, const std::vector<Vec2>& countsAndHeights) {
  if (countsAndHeights.empty()) return;
  const float radiusOfEdge = Box::Around(brim.positions).max.x;
  for (size_t i = 0; i < brim.positions.size(); ++i) {
    Vec3 &position = brim.positions[i], &normal = brim.normals[i];
    const float radius = std::hypot(position.x, position.z);
    if (radius <= 0) continue;
    for (const Vec2 waves : countsAndHeights)
      AddWavesAt(position, normal, {.count = waves.x, .heightAtEdge = waves.y}, radius, radiusOfEdge);
    normal = DirectionOf(normal);
  }
}

Vec3 CubicHermite(Vec3 start, Vec3 end, Vec3 startSlope, Vec3 endSlope, float t) {
  const float s = 1 - t;
  return start * (s * s * (1 + 2 * t)) + end * (t * t * (1 + 2 * s)) +
         (startSlope * s - endSlope * t) * (t * s);
}

// A table in which x is a height, and y, z and w are the values at this height.
using ValuesByHeight = std::vector<Vec4>;

// Returns the values at the given height, on a smooth line through the rows of the table.
Vec3 InterpolateByHeight(const ValuesByHeight& table, float height) {
  const auto heightOf = [&](size_t row) { return table[row].x; };
  const auto valuesOf = [&](size_t row) { return Vec3(table[row].y, table[row].z, table[row].w); };
  const size_t last = table.size() - 1;
  size_t above = 1;
  while (above < last && heightOf(above) < height) ++above;
  const size_t below = above - 1;
  const float sectionHeight = heightOf(above) - heightOf(below);
  const auto slopeAt = [&](size_t row) {
    const size_t previous = row > 0 ? row - 1 : 0, next = std::min(row + 1, last);
    return (valuesOf(next) - valuesOf(previous)) / (heightOf(next) - heightOf(previous)) * sectionHeight;
  };
  const float fraction = std::clamp((height - heightOf(below)) / sectionHeight, 0.f, 1.f);
  return CubicHermite(valuesOf(below), valuesOf(above), slopeAt(below), slopeAt(above), fraction);
}

// Returns by how much the values of InterpolateByHeight change per unit of height.
Vec3 ChangeWithHeight(const ValuesByHeight& table, float height) {
  constexpr float kStep = 1e-3f;
  return (InterpolateByHeight(table, height + kStep) - InterpolateByHeight(table, height - kStep)) /
         (2 * kStep);
}

// Factors for the width and the depth of a body at one height, and the distance by which the body is moved
// forwards there. Variables with the name `changeWithHeight` contain how much these values change per unit of
// height.
struct BodyMeasures {
  float widthFactor, depthFactor, offsetForwards;
};

BodyMeasures ToMeasures(Vec3 values) {
  return {.widthFactor = values.x, .depthFactor = values.y, .offsetForwards = values.z};
}

// Returns the normal of a body's surface after the body's width and depth have changed. `position` is the
// position on the surface before the change.
Vec3 AdaptNormal(Vec3 normal, Vec3 position, const BodyMeasures& body, const BodyMeasures& changeWithHeight) {
  normal.x /= body.widthFactor;
  normal.z /= body.depthFactor;
  const float downwardTiltWhereBodyWidens =
      normal.x * position.x * changeWithHeight.widthFactor +
      normal.z * (position.z * changeWithHeight.depthFactor + changeWithHeight.offsetForwards);
  normal.y -= downwardTiltWhereBodyWidens;
  return DirectionOf(normal);
}

// Makes the mesh wider or narrower and deeper or flatter, depending on the height. Each row of
// `measuresByHeight` contains a height, a factor for the width, a factor for the depth, and an offset
// forwards.
void ApplyWidthAndDepth(MeshShape& mesh, const ValuesByHeight& measuresByHeight) {
  if (measuresByHeight.size() < 2) return;
  for (size_t i = 0; i < mesh.positions.size(); ++i) {
    Vec3& position = mesh.positions[i];
    const BodyMeasures body = ToMeasures(InterpolateByHeight(measuresByHeight, position.y));
    const BodyMeasures changeWithHeight = ToMeasures(ChangeWithHeight(measuresByHeight, position.y));
    mesh.normals[i] = AdaptNormal(mesh.normals[i], position, body, changeWithHeight);
    position.x = position.x * body.widthFactor;
    position.z = position.z * body.depthFactor + body.offsetForwards;
  }
}

// Returns how far the face protrudes at a point of its front. Lips and chin protrude less and less towards
// the sides.
float ProtrusionOfFaceAt(float x, float y, const ValuesByHeight& profile) {
  const Vec3 values = InterpolateByHeight(profile, y);
  const float protrusionInMiddle = values.x, distanceToSide = values.y;
  const float side = std::min(std::abs(x) / distanceToSide, 1.f);
  return protrusionInMiddle * (1 - side * side) * (1 - side * side);
}

// Applies the outline of a face as seen from the side.
void ApplyFaceProfile(MeshShape& mesh, const ValuesByHeight& profile) {
  if (profile.size() < 2) return;
  constexpr float kStep = 1e-3f;
  const auto protrusionAt = [&](float x, float y) { return ProtrusionOfFaceAt(x, y, profile); };
  for (size_t i = 0; i < mesh.positions.size(); ++i) {
    Vec3 &position = mesh.positions[i], &normal = mesh.normals[i];
    const bool isAtBackOfHead = position.z < 0;
    if (isAtBackOfHead) continue;
    const float protrusion = protrusionAt(position.x, position.y);
    const float protrusionBeside = protrusionAt(position.x + kStep, position.y),
                protrusionAbove = protrusionAt(position.x, position.y + kStep);
    normal.x -= normal.z * (protrusionBeside - protrusion) / kStep;
    normal.y -= normal.z * (protrusionAbove - protrusion) / kStep;
    normal = DirectionOf(normal);
    position.z += protrusion;
  }
}

// Removes the points of an outline that change its shape by less than `minDistanceAfterScaling`.
template <class Point>
void RemoveNearlyStraightPoints(std::vector<Point>& outline, const Point& scale,
                                float minDistanceAfterScaling) {
  const auto distanceFromLineBetweenNeighbours = [&](size_t i) {
    const Point offset = (outline[i] - outline[i - 1]) * scale,
                line = (outline[i + 1] - outline[i - 1]) * scale;
    return glm::length(offset - line * (glm::dot(offset, line) / glm::dot(line, line)));
  };
  for (size_t i = 1; i + 1 < outline.size();) {
    const bool isNearlyStraight = distanceFromLineBetweenNeighbours(i) < minDistanceAfterScaling;
    if (isNearlyStraight)
      outline.erase(outline.begin() + static_cast<ptrdiff_t>(i));
    else
      ++i;
  }
}

// To smooth an outline, every two neighbouring points are joined by a curve. This function returns the
// tangent of one of these curves at its start or end. `point` is the index of this start or end, which must
// not be the first or the last point of the outline. `section` is the offset from the curve's start to its
// end, and the tangent gets the same length. At a corner, the function returns `section` itself, so that the
// corner stays sharp.
template <class Point>
Point TangentAtInnerPoint(const std::vector<Point>& outline, size_t point, const Point& section) {
  // Cosine of the largest angle by which a curve turns at a point; a larger angle is a corner.
  constexpr float kMinCosineOfCurve = 0.6f;
  const auto normalized = [](const Point& offset) { return offset / std::max(glm::length(offset), 1e-6f); };
  const Point before = normalized(outline[point] - outline[point - 1]);
  const Point after = normalized(outline[point + 1] - outline[point]);
  const bool isCorner = glm::dot(before, after) < kMinCosineOfCurve;
  return isCorner ? section : normalized(before + after) * glm::length(section);
}

// To smooth an outline, every two neighbouring points are joined by a curve. This function returns the
// tangent of one of these curves at its start or end. `point` is the index of this start or end in the
// outline. `section` is the offset from the curve's start to its end.
// The first and the last point of the outline have only one neighbour. There, the tangent is chosen so that
// the average of the tangents at the curve's start and end is `section`.
template <class Point>
Point TangentAt(const std::vector<Point>& outline, size_t point, const Point& section) {
  const bool isFirst = point == 0, isLast = point + 1 == outline.size();
  if (!isFirst && !isLast) return TangentAtInnerPoint(outline, point, section);
  const size_t neighbour = isFirst ? point + 1 : point - 1;
  return 2.f * section - TangentAtInnerPoint(outline, neighbour, section);
}

template <class Point>
Point MiddleOfHermiteCurve(const Point& start, const Point& end, const Point& startTangent,
                           const Point& endTangent) {
  return (start + end) / 2.f + (startTangent - endTangent) / 8.f;
}

// Returns the middle of the curve that leads from a point of the outline to the next one, or nullopt if the
// two are joined by a straight line.
template <class Point>
std::optional<Point> MiddleOfCurveFrom(size_t start, const std::vector<Point>& outline) {
  const size_t end = start + 1;
  const Point section = outline[end] - outline[start];
  const Point startTangent = TangentAt(outline, start, section),
              endTangent = TangentAt(outline, end, section);
  const bool isStraight = startTangent == endTangent;
  if (isStraight) return std::nullopt;
  return MiddleOfHermiteCurve(outline[start], outline[end], startTangent, endTangent);
}

// Makes an outline smoother by adding a point between every two. Corners and straight lines stay as they are.
template <class Point>
void SmoothOutline(std::vector<Point>& outline) {
  if (outline.size() < 3) return;
  std::vector<Point> smoothOutline;
  for (size_t i = 0; i + 1 < outline.size(); ++i) {
    smoothOutline.push_back(outline[i]);
    if (const auto middle = MiddleOfCurveFrom(i, outline)) smoothOutline.push_back(*middle);
  }
  smoothOutline.push_back(outline.back());
  outline = std::move(smoothOutline);
}

FigureShape Simplified(FigureShape shape, float minDistance) {
  if (shape.opacities.empty()) RemoveNearlyStraightPoints(shape.profile, Vec2(shape.size), minDistance);
  if (shape.kind == Kind::Tube) RemoveNearlyStraightPoints(shape.path, Vec4(shape.size, 1), minDistance);
  // Wires are simplified less than other shapes. Otherwise, round spectacles would get visible corners.
  if (shape.kind == Kind::Wire) RemoveNearlyStraightPoints(shape.path, Vec4(shape.size, 1), minDistance / 3);
  shape.isFine &= minDistance == 0;
  return shape;
}

// Moves the mesh's texture coordinates from the whole texture (0 to 1) into `area`, the rectangle of the
// texture that contains the picture for this mesh.
void MoveUvsToArea(MeshShape& mesh, Vec4 area) {
  for (Vec2& uv : mesh.uvs) uv = PointInArea(area, glm::mix(Vec2(kEdge), Vec2(1 - kEdge), uv));
}

// Returns the texture coordinate of a point in one of the swatches, the small coloured squares in the skin's
// texture. `pointInSwatch` is a fraction of the swatch's width and height, from its upper left corner.
Vec2 UvInSwatch(int swatch, Vec2 pointInSwatch) {
  constexpr float kMargin = 0.1f;  // left out at each edge, as a fraction of the swatch
  const Vec2 columnAndRow(swatch % kSwatchesInRow, swatch / kSwatchesInRow);
  const Vec2 pointWithinMargins = pointInSwatch * (1 - 2 * kMargin);
  const Vec2 pointInTexture = (columnAndRow + kMargin + pointWithinMargins) * kSwatchWidth;
  return {pointInTexture.x, 1 - pointInTexture.y};
}

// Colours the mesh by placing its texture coordinates in one of the swatches (coloured squares) of the skin's
// texture. Each swatch is a gradient that gets darker from top to bottom.
void ColorWithGradientOfSwatch(MeshShape& mesh, const FigureShape& shape) {
  const float darknessAtBottom = shape.shade.x, darknessAtTop = shape.shade.y;
  const Box bounds = Box::Around(mesh.positions);
  mesh.uvs.clear();
  for (const Vec3 position : mesh.positions) {
    const Vec3 fractions = (position - bounds.min) / glm::max(bounds.max - bounds.min, 1e-3f);
    const float nearBottom = 1 - fractions.y, nearTop = fractions.y;
    const float darkness = darknessAtBottom * nearBottom * nearBottom + darknessAtTop * nearTop * nearTop;
    mesh.uvs.push_back(UvInSwatch(shape.swatch, {fractions.x, darkness}));
  }
}

void SetTextureCoordinates(MeshShape& mesh, const FigureShape& shape) {
  const bool hasOwnTexture = shape.kind == Kind::Patch, hasPicture = shape.picture != Vec4(0);
  if (hasOwnTexture) return;  // PatchOfCharactersFace has already set them
  if (hasPicture)
    MoveUvsToArea(mesh, shape.picture);
  else
    ColorWithGradientOfSwatch(mesh, shape);
}

MeshShape BuildFace(const FigureShape& shape, int segmentsOfHead) {
  const bool coversWholeHead = shape.degrees == Vec4(0);
  return coversWholeHead ? MeshShape::Ball(SegmentsFor(shape, segmentsOfHead))
                         : PatchOfCharactersFace(shape, segmentsOfHead);
}

MeshShape BuildBodyPart(const FigureShape& shape, int segments) {
  switch (shape.kind) {
    case Kind::Cube:
      return MeshShape::Cube();
    case Kind::Cylinder:
      return MeshShape::Cylinder(segments);
    case Kind::Turned:
      return ShapeTurnedOnLathe(shape, segments);
    case Kind::Tube:
    case Kind::Wire:
      return Tube(shape, segments);
    default:
      return MeshShape::Ball(segments);
  }
}

MeshShape BuildSolid(const FigureShape& shape, int segmentsOfHead) {
  if (shape.kind == Kind::Patch) return PatchOfCharactersFace(shape, segmentsOfHead);
  if (shape.kind == Kind::Face) return BuildFace(shape, segmentsOfHead);
  return BuildBodyPart(shape, SegmentsFor(shape, segmentsOfHead));
}

// Converts the position and size of a shape on the face, such as glasses. In `shape`, they are relative to
// `face`, the sphere that forms the face. In the result, they are relative to the head.
FigureShape PlacedOnFace(FigureShape shape, const FigureFace& face) {
  shape.at += face.at;
  shape.size *= face.size;
  shape.build = face.build;
  for (Vec4& point : shape.path) point = Vec4(PointOnFaceSphere(Vec2(point)) * (1 + point.z), point.w);
  return shape;
}

}  // namespace

bool IsPartOfFace(const FigureShape& shape) {
  return shape.kind == Kind::Face || shape.kind == Kind::Patch || shape.kind == Kind::Wire;
}

MeshShape BuildMesh(const std::vector<FigureShape>& shapes, const FigureFace& face,
                    const FigureDetail& detail) {
  const Mat4 mirror = MakeTransform(Vec3(0), kNoRotation, {-1, 1, 1});
  MeshShape joined;
  for (FigureShape shape : shapes) {
    if (IsPartOfFace(shape)) shape = PlacedOnFace(std::move(shape), face);
    const float maxSimplification = detail.smallest / 2.5f;
    shape = Simplified(std::move(shape), maxSimplification);
    if (detail.isRounded && shape.opacities.empty()) SmoothOutline(shape.profile);
    if (detail.isRounded) SmoothOutline(shape.path);
    MeshShape mesh = BuildSolid(shape, detail.segments);
    SetTextureCoordinates(mesh, shape);
    AddFoldsOfSkirt(mesh, shape.folds);
    AddWavesOfHatBrim(mesh, shape.waves);
    ApplyWidthAndDepth(mesh, shape.build);
    if (IsPartOfFace(shape)) ApplyFaceProfile(mesh, face.profile);
    const Vec3 size = Box::Around(mesh.positions).Size() * shape.size;
    const bool isTooSmallToSee = std::max({size.x, size.y, size.z}) < detail.smallest;
    if (isTooSmallToSee) continue;
    const Mat4 place = MakeTransform(shape.at, FromEuler(shape.turn), shape.size);
    joined.Append(mesh, place, shape.color);
    if (shape.mirrored) joined.Append(mesh, mirror * place, shape.color);
  }
  return MeshShape(joined);  // a copy saves memory: its vectors have no unused capacity
}

}  // namespace Vantorel::Museum
