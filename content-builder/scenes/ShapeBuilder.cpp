/*
 * Turns simple shapes into triangles and appends them to a shared list of faces. Boxes are made of
 * rectangles, curved surfaces of grids, and slabs of rectangles and triangles, but all of them end
 * in AddTriangle, the one place that applies transform_ and stores a face. Until then, positions
 * and normals are in the coordinates of the shape, whereas texture sizes are already in metres of
 * the room. Balls, rods and round ends create a second ShapeBuilder with an adjusted
 * transformation, which writes to the same list.
 */
#include "scenes/ShapeBuilder.h"

#include <glm/gtc/matrix_transform.hpp>
#include <numbers>

namespace ContentBuilder {

namespace {

constexpr float pi = std::numbers::pi_v<float>;

// The square root gives large shapes more sides, but not in proportion to their size: a radius of
// 0.04 gets 12 sides and 0.25 gets 32. Very small shapes keep 6 sides, and from a radius of about
// 0.4 the count stays at 40.
int SideCountFor(float radius) {
  return std::clamp(static_cast<int>(std::sqrt(radius) * 64), 6, 40);
}

// Returns into how many straight pieces an arc is divided. A full circle gets about 1.6 times as many pieces
// as SideCountFor returns.
int PieceCountOfArc(float radius, float arcRadians) {
  // For a radius of 0.25 this is 32 / 4 = 8 pieces per radian, so a quarter of a circle gets 12
  // pieces.
  const float piecesPerRadian = SideCountFor(radius) / 4.f;
  return std::max(4, static_cast<int>(piecesPerRadian * std::abs(arcRadians)));
}

enum class SegmentPoint { Start, End };

// Returns the normal at one end of a segment of an outline. It is the average of the segment's own normal and
// that of the neighbouring segment. If there is no neighbour, or if both segments form a sharp edge, it is
// only the segment's own normal.
vec2 SmoothNormal(std::span<const vec2> outline, int segment, SegmentPoint point) {
  // A cosine of 0.55 is an angle of about 57 degrees. Segments that meet at a larger angle keep
  // separate normals, so the edge between them looks sharp.
  constexpr float leastCosineOfSmoothEdge = 0.55f, avoidsDivisionByZero = 1e-9f;
  const auto normalOf = [&](int i) {
    const vec2 alongSegment = outline[i + 1] - outline[i];
    // This is the direction to the right of the segment. An outline that goes upwards, as (0, 1),
    // gets (1, 0), which points away from the axis. The tiny offset keeps the result valid if two
    // points of the outline are equal.
    return glm::normalize(vec2(alongSegment.y, -alongSegment.x) + avoidsDivisionByZero);
  };
  const vec2 normal = normalOf(segment);
  const int neighbour = point == SegmentPoint::Start ? segment - 1 : segment + 1;
  // Segment i needs the points i and i + 1, so the last valid segment is the one before the last
  // point.
  const bool hasNeighbour = neighbour >= 0 && neighbour + 1 < std::ssize(outline);
  if (!hasNeighbour) return normal;
  const vec2 neighbourNormal = normalOf(neighbour);
  const bool isSharpEdge = glm::dot(normal, neighbourNormal) <= leastCosineOfSmoothEdge;
  return isSharpEdge ? normal : glm::normalize(normal + neighbourNormal);
}

// Returns a corner of a shape that is made by rotating an outline. `uv.x` is the fraction of a full turn.
Corner CornerOfLathe(std::span<const vec2> outline, int segment, SegmentPoint segmentPoint, vec2 uv,
                     vec2 sizeMetres) {
  const vec2 point = segmentPoint == SegmentPoint::Start ? outline[segment] : outline[segment + 1];
  const vec2 normal = SmoothNormal(outline, segment, segmentPoint);
  const float angle = uv.x * 2 * pi;
  // The angle 0 points away from the viewer, so the seam where uv.x jumps from 1 to 0 is at the
  // back.
  const vec3 outwards(-std::sin(angle), 0, -std::cos(angle)), up(0, 1, 0);
  return {.position = outwards * point.x + up * point.y,
          .normal = outwards * normal.x + up * normal.y,
          .uv = uv,
          .uvInMetres = uv * sizeMetres};
}

// Returns a corner on the front or the back of a slab. Both sides can have the same normal, because
// Hit::Normal turns it to the side from which the surface is seen.
Corner CornerOfSlab(vec3 position, vec2 uv, vec2 uvInMetres) {
  constexpr vec3 perpendicularToSlab(0, 0, 1);
  return {.position = position, .normal = perpendicularToSlab, .uv = uv, .uvInMetres = uvInMetres};
}

// Returns a point on a smooth curve that passes through all the given points. For example, it returns
// points[1] if `segmentsFromStart` is 1, and a point between points[1] and points[2] if it is 1.5.
vec2 PointOnCurve(std::span<const vec2> points, float segmentsFromStart) {
  const int last = static_cast<int>(points.size()) - 1;
  // The last segment also handles the end of the curve: with 5 points and segmentsFromStart 4, i
  // is 3 and t is 1. DirectionOfCurve goes 0.01 beyond both ends, where the outer segments are
  // simply extended. At least two points are needed.
  const int i = std::clamp(static_cast<int>(segmentsFromStart), 0, last - 1);
  // At the ends of the curve, the outermost point stands in for the neighbour that doesn't exist.
  const vec2 before = points[std::max(i - 1, 0)], from = points[i], to = points[i + 1];
  const vec2 after = points[std::min(i + 2, last)];
  const float t = segmentsFromStart - i;
  // This is a Catmull-Rom spline. It gives `from` if t is 0 and `to` if t is 1, and at an inner
  // point the curve runs parallel to the line between the two neighbouring points.
  return from +
         t / 2 *
             (to - before +
              t * (2.f * before - 5.f * from + 4.f * to - after + t * (3.f * (from - to) + after - before)));
}

// Returns the direction of the curve at the same point as PointOnCurve. The length of the result is 1.
vec2 DirectionOfCurve(std::span<const vec2> points, float segmentsFromStart) {
  return glm::normalize(PointOnCurve(points, segmentsFromStart + 0.01f) -
                        PointOnCurve(points, segmentsFromStart - 0.01f));
}

// Returns a point of an arc, which begins at the origin and in the direction of the x axis, and bends towards
// the y axis.
vec2 PointOnArc(float arcLength, float arcRadians, float fraction) {
  // A smaller angle gives a larger circle, so the length of the arc stays the same however much it
  // bends. The angle must not be 0.
  const float circleRadius = arcLength / arcRadians;
  const float sineOfHalfAngle = std::sin(arcRadians * fraction / 2);
  // This equals circleRadius * (1 - cos(angle)), but stays exact for tiny angles, where the cosine
  // is so close to 1 that the subtraction would lose most digits.
  return {circleRadius * std::sin(arcRadians * fraction),
          2 * circleRadius * sineOfHalfAngle * sineOfHalfAngle};
}

// Returns the texture coordinates of a point, in metres along `right` and `up` from the origin of the room.
// All boxes and slabs use this origin, so a texture continues on neighbouring ones without a seam. `lengths`
// contains the lengths of the vectors `right` and `up`. It can be omitted if both are unit vectors.
vec2 SeamlessTextureOffset(vec3 pointInRoom, vec3 right, vec3 up, vec2 lengths = vec2(1)) {
  // Dividing by the lengths makes up for vectors that aren't unit vectors. For a point 3 m along a
  // `right` of length 2, the dot product is 6 and the result is 3.
  return vec2(glm::dot(pointInRoom, right), glm::dot(pointInRoom, up)) / lengths;
}

// Returns the lower left and the upper right corner of the rectangle around an outline.
std::pair<vec2, vec2> BoundsOf(std::span<const vec2> outline) {
  // Starting with the first point avoids artificial limits, but requires that the outline isn't
  // empty.
  vec2 low = outline[0], high = outline[0];
  for (const vec2 point : outline) {
    low = glm::min(low, point);
    high = glm::max(high, point);
  }
  return {low, high};
}

}  // namespace

// Normals need the transposed inverse to stay perpendicular to surfaces that are stretched
// unevenly, as in AddBall. The transformation must therefore be invertible. scale_ is measured
// along the x axis only, so it is exact for all directions only if the scaling is uniform. The
// list of faces is kept as a reference and must outlive the builder.
ShapeBuilder::ShapeBuilder(std::vector<Face>& faces, const glm::mat4& transform, int material,
                           float shapeSeed)
    : faces_(faces),
      transform_(transform),
      normalTransform_(glm::transpose(glm::inverse(glm::mat3(transform)))),
      scale_(glm::length(vec3(transform[0]))),
      material_(material),
      shapeSeed_(shapeSeed) {}

void ShapeBuilder::AddTriangle(std::array<Corner, 3> corners, vec2 sizeOfWholeSurface,
                               WornEdges edgesOfWholeSurface) {
  for (Corner& corner : corners) {
    corner.position = transform_ * vec4(corner.position, 1);
    // Normalizing here allows callers to pass normals of any length, such as the plain cross
    // products in AddRectangle and AddSheet.
    corner.normal = glm::normalize(normalTransform_ * corner.normal);
  }
  const vec3 firstEdge = corners[1].position - corners[0].position;
  const vec3 secondEdge = corners[2].position - corners[0].position;
  // Such triangles arise regularly, for example where the outline of a lathe touches the axis and
  // all corners of a row coincide.
  const bool hasNoArea = glm::length(glm::cross(firstEdge, secondEdge)) < 1e-9f;
  if (hasNoArea) return;
  faces_.push_back({.corners = corners,
                    .surfaceSize = sizeOfWholeSurface,
                    .material = material_,
                    .shapeSeed = shapeSeed_,
                    .hasWornEdges = edgesOfWholeSurface == WornEdges::Visible});
}

// Splits each cell of the grid along a diagonal. getCornerAt is called for columns from 0 to
// `columns` and rows from 0 to `rows`, both inclusive. Neighbouring cells ask for their common
// corners again, so it must return the same corner for the same arguments, or gaps appear.
void ShapeBuilder::AddTriangleGrid(int columns, int rows, vec2 sizeOfWholeSurface, auto getCornerAt) {
  for (int row = 0; row < rows; ++row) {
    for (int column = 0; column < columns; ++column) {
      const Corner first = getCornerAt(column, row), opposite = getCornerAt(column + 1, row + 1);
      AddTriangle({first, getCornerAt(column + 1, row), opposite}, sizeOfWholeSurface);
      AddTriangle({first, opposite, getCornerAt(column, row + 1)}, sizeOfWholeSurface);
    }
  }
}

void ShapeBuilder::AddRectangle(vec3 firstCorner, vec3 across, vec3 up) {
  // The fourth component 0 leaves out the translation, because these are directions and not
  // points.
  const vec3 acrossInRoom = transform_ * vec4(across, 0), upInRoom = transform_ * vec4(up, 0);
  const vec2 sizeMetres(glm::length(acrossInRoom), glm::length(upInRoom));
  const bool hasNoArea = sizeMetres.x * sizeMetres.y <= 0;
  // Returning here also prevents a division by a length of 0 in SeamlessTextureOffset.
  if (hasNoArea) return;
  const vec3 firstCornerInRoom = transform_ * vec4(firstCorner, 1);
  const vec2 textureOffset =
      SeamlessTextureOffset(firstCornerInRoom, acrossInRoom, upInRoom, /*lengths=*/sizeMetres);
  const auto corner = [&](float x, float y) {
    // The position stays in the coordinates of the shape, because AddTriangle transforms it, but
    // uvInMetres is final.
    return Corner{.position = firstCorner + across * x + up * y,
                  .normal = glm::cross(across, up),
                  .uv = {x, y},
                  .uvInMetres = textureOffset + sizeMetres * vec2(x, y)};
  };
  // A table top of 0.6 by 2 m gets worn edges, but a wall of 4 by 2.5 m doesn't.
  const bool isSmallEnoughForFurniture =
      std::min(sizeMetres.x, sizeMetres.y) < 0.95f && std::max(sizeMetres.x, sizeMetres.y) < 3.5f;
  const WornEdges wornEdges = isSmallEnoughForFurniture ? WornEdges::Visible : WornEdges::None;
  AddTriangle({corner(0, 0), corner(1, 0), corner(1, 1)}, sizeMetres, wornEdges);
  AddTriangle({corner(0, 0), corner(1, 1), corner(0, 1)}, sizeMetres, wornEdges);
}

void ShapeBuilder::AddBox(vec3 size) {
  if (std::min({size.x, size.y, size.z}) <= 0) return;
  const vec3 right(size.x, 0, 0), up(0, size.y, 0), towardsViewer(0, 0, size.z);
  // The origin is in the middle of the bottom, so the box extends by half its width and depth to
  // each side, and upwards by its full height.
  const vec3 frontLeft = (towardsViewer - right) / 2.f, backLeft = frontLeft - towardsViewer;
  // In each of these calls, the cross product of the second and third arguments points out of the
  // box, as AddRectangle uses it as the normal.
  AddRectangle(frontLeft, right, up);
  AddRectangle(frontLeft + right, -towardsViewer, up);
  AddRectangle(frontLeft + right - towardsViewer, -right, up);
  AddRectangle(backLeft, towardsViewer, up);
  AddRectangle(frontLeft + up, right, -towardsViewer);
  AddRectangle(backLeft, right, towardsViewer);
}

void ShapeBuilder::AddLathe(std::span<const vec2> outline, int sides) {
  float largestRadius = 0, outlineLength = 0;
  for (size_t i = 0; i < outline.size(); ++i) {
    largestRadius = std::max(largestRadius, outline[i].x);
    if (i > 0) outlineLength += glm::distance(outline[i - 1], outline[i]);
  }
  const bool mustChooseSideCount = sides == 0;
  if (mustChooseSideCount) sides = SideCountFor(largestRadius * scale_);
  // The width of the texture is measured at the largest radius. Narrower parts squeeze the same
  // width into a smaller circle.
  const vec2 sizeMetres = vec2(2 * pi * largestRadius, outlineLength) * scale_;
  float lengthOfPreviousSegments = 0;
  for (int segment = 0; segment + 1 < std::ssize(outline); ++segment) {
    const float segmentLength = glm::distance(outline[segment], outline[segment + 1]);
    constexpr int rowsPerSegment = 1;
    // Each segment gets a grid of its own, so that the end of one and the start of the next can
    // have different normals at a sharp edge.
    AddTriangleGrid(sides, rowsPerSegment, sizeMetres, [&](int side, int row) {
      const SegmentPoint segmentPoint = row == 0 ? SegmentPoint::Start : SegmentPoint::End;
      const float distanceAlongOutline = lengthOfPreviousSegments + segmentLength * row;
      // The last side reaches exactly 1 instead of returning to 0. Otherwise the whole texture
      // would run backwards within the last column.
      const vec2 uv(static_cast<float>(side) / sides, distanceAlongOutline / outlineLength);
      return CornerOfLathe(outline, segment, segmentPoint, uv, sizeMetres);
    });
    lengthOfPreviousSegments += segmentLength;
  }
}

void ShapeBuilder::AddBall(vec3 radii) {
  const float largest = std::max({radii.x, radii.y, radii.z});
  const int rows = std::max(5, SideCountFor(largest * scale_) / 2);
  std::vector<vec2> outline;
  for (int row = 0; row <= rows; ++row) {
    // The outline is a half circle from the lowest to the highest point of the ball, with both
    // ends on the axis.
    outline.push_back(vec2(std::sin(pi * row / rows), -std::cos(pi * row / rows)) * largest);
  }
  // The lathe makes a ball with the largest radius, and the scaling squeezes it: radii of (2, 1,
  // 2) scale the height by 0.5. The new builder also derives the matching transformation of the
  // normals.
  ShapeBuilder(faces_, glm::scale(transform_, radii / largest), material_, shapeSeed_).AddLathe(outline, 0);
}

void ShapeBuilder::AddRod(vec3 from, vec3 to, float radius, float endRadius) {
  const float length = glm::distance(from, to);
  if (length <= 0) return;
  const vec3 up = (to - from) / length;
  // The cross product below would be almost 0 if both vectors had nearly the same direction, so a
  // rod along the z axis uses the x axis instead.
  const vec3 notParallelToRod = std::abs(up.z) < 0.9f ? vec3(0, 0, 1) : vec3(1, 0, 0);
  const vec3 across = glm::normalize(glm::cross(up, notParallelToRod));
  const vec3 thirdAxis = glm::cross(across, up);
  // The columns are the axes of the rod. The y axis, around which AddLathe rotates, leads from
  // `from` to `to`.
  const glm::mat4 fromRodToShape(vec4(across, 0), vec4(up, 0), vec4(thirdAxis, 0), vec4(from, 1));
  // The outline starts and ends on the axis, which closes both ends with flat discs.
  const vec2 outline[] = {{0, 0}, {radius, 0}, {endRadius, length}, {0, length}};
  ShapeBuilder(faces_, transform_ * fromRodToShape, material_, shapeSeed_).AddLathe(outline, 0);
}

void ShapeBuilder::AddRing(float ringRadius, float tubeRadius, float fromDegrees, float toDegrees) {
  const float arcRadians = glm::radians(toDegrees - fromDegrees);
  const int columns = PieceCountOfArc(ringRadius * scale_, arcRadians);
  const int rows = SideCountFor(tubeRadius * scale_);
  // The absolute value keeps the size positive if the angles are given in decreasing order.
  const vec2 surfaceSize = vec2(ringRadius * std::abs(arcRadians), 2 * pi * tubeRadius) * scale_;
  AddTriangleGrid(columns, rows, surfaceSize, [&](int column, int row) {
    const vec2 fraction = vec2(column, row) / vec2(columns, rows);
    const float angleOnRing = glm::radians(fromDegrees) + arcRadians * fraction.x;
    const float angleAroundTube = fraction.y * 2 * pi;
    const vec3 fromCentreOfRing(std::cos(angleOnRing), std::sin(angleOnRing), 0);
    // This goes once around the tube, in the plane through the axis of the ring and the current
    // point.
    const vec3 normal = fromCentreOfRing * std::cos(angleAroundTube) + vec3(0, 0, std::sin(angleAroundTube));
    return Corner{.position = fromCentreOfRing * ringRadius + normal * tubeRadius,
                  .normal = normal,
                  .uv = fraction,
                  .uvInMetres = fraction * surfaceSize};
  });
}

void ShapeBuilder::AddTube(std::span<const vec2> curvePoints, float radius, float endRadius) {
  constexpr int columnsPerSegment = 6;
  const int segmentCount = static_cast<int>(curvePoints.size()) - 1;
  const int columns = segmentCount * columnsPerSegment;
  const int rows = SideCountFor(std::max(radius, endRadius) * scale_);
  const float lengthOfFirstSegment = glm::distance(curvePoints[0], curvePoints[1]);
  // This assumes that all segments are about as long as the first one. An error changes only the
  // scale of the texture, not the shape.
  const float estimatedLength = lengthOfFirstSegment * segmentCount;
  const vec2 sizeMetres = vec2(estimatedLength, 2 * pi * radius) * scale_;
  AddTriangleGrid(columns, rows, sizeMetres, [&](int column, int row) {
    const vec2 uv = vec2(column, row) / vec2(columns, rows);
    const float segmentsFromStart = uv.x * segmentCount, angleAroundTube = uv.y * 2 * pi;
    const vec2 alongTube = DirectionOfCurve(curvePoints, segmentsFromStart);
    const vec2 perpendicularToTube(alongTube.y, -alongTube.x);
    // The circle around the tube lies between the perpendicular in the plane of the curve and the
    // z axis, so it stays at right angles to the tube in bends.
    const vec3 outwards(perpendicularToTube * std::cos(angleAroundTube), std::sin(angleAroundTube));
    const vec3 middleOfTube(PointOnCurve(curvePoints, segmentsFromStart), 0);
    return Corner{.position = middleOfTube + outwards * glm::mix(radius, endRadius, uv.x),
                  .normal = outwards,
                  .uv = uv,
                  .uvInMetres = uv * sizeMetres};
  });
  // The grid leaves the tube open at both ends. A ball with the matching radius closes each of
  // them.
  AddRoundEnd(curvePoints.front(), radius);
  AddRoundEnd(curvePoints.back(), endRadius);
}

void ShapeBuilder::AddRoundEnd(vec2 endOfTube, float radius) {
  const glm::mat4 movedToEnd = glm::translate(transform_, vec3(endOfTube, 0));
  ShapeBuilder(faces_, movedToEnd, material_, shapeSeed_).AddBall(vec3(radius));
}

void ShapeBuilder::AddSheet(vec2 size, float folds, float foldDepth, float bendDegrees,
                            float narrowingAtBottom) {
  // Ten columns per fold are enough for its wave to look round. A sheet without folds gets a
  // single column.
  const int columns = std::max(1, static_cast<int>(folds * 10));
  const bool isCurved = bendDegrees != 0 || narrowingAtBottom != 0 || folds > 0;
  const int rows = isCurved ? 8 : 1;
  const auto positionAt = [&](vec2 fraction) {
    const float irregularity =
        4 * Noise(vec2(fraction.x * folds * 0.8f + shapeSeed_ * 50, fraction.y * 1.3f));
    const float foldZ = folds > 0 ? foldDepth * std::sin(fraction.x * folds * 2 * pi + irregularity) : 0;
    // The top keeps its full width and the lowest 30% are the narrowest: with a narrowing of 0.4,
    // they have 60% of the width. The left edge stays in place, so the sheet is gathered to the
    // left.
    const float width = size.x * (1 - narrowingAtBottom * glm::smoothstep(0.f, 0.7f, 1 - fraction.y));
    // Even a flat sheet is bent a tiny bit, because PointOnArc can't divide by an angle of 0.
    const float bendRadians = glm::radians(bendDegrees) + 1e-3f;
    const vec2 pointOnBend = PointOnArc(size.y, bendRadians, fraction.y);
    const float height = pointOnBend.x, bendZ = pointOnBend.y;
    return vec3(fraction.x * width - size.x / 2, height, foldZ + bendZ);
  };
  AddTriangleGrid(columns, rows, size * scale_, [&](int column, int row) {
    const vec2 fraction = vec2(column, row) / vec2(columns, rows);
    const vec3 position = positionAt(fraction);
    // The normal comes from two nearby points, because folds, bend and narrowing all influence it.
    // At the borders, these points are slightly outside the sheet, where positionAt works as well.
    const vec3 rightwards = positionAt(fraction + vec2(0.002f, 0)) - position;
    const vec3 upwards = positionAt(fraction + vec2(0, 0.01f)) - position;
    return Corner{.position = position,
                  .normal = glm::cross(rightwards, upwards),
                  .uv = fraction,
                  .uvInMetres = fraction * size * scale_};
  });
}

void ShapeBuilder::AddSlab(std::span<const vec2> outline, float thickness) {
  const auto [low, high] = BoundsOf(outline);
  const vec2 size = high - low, sizeOfWholeSurface = size * scale_;
  const vec3 originInRoom(transform_[3]), rightInRoom(transform_[0]), upInRoom(transform_[1]);
  const vec2 textureOffset = SeamlessTextureOffset(originInRoom, rightInRoom, upInRoom);
  const auto cornerAt = [&](vec2 position, float z) {
    const vec2 fractionOfSlab = (position - low) / size;
    const vec2 metresOnSeamlessTexture = position * scale_ + textureOffset;
    return CornerOfSlab(vec3(position, z), fractionOfSlab, metresOnSeamlessTexture);
  };
  const float backZ = -thickness / 2, frontZ = thickness / 2;
  const vec3 fromBackToFront(0, 0, thickness);
  for (size_t i = 0; i < outline.size(); ++i) {
    // The remainder leads from the last point back to the first, so the outline needn't repeat it.
    const vec2 point = outline[i], nextPoint = outline[(i + 1) % outline.size()];
    AddRectangle(vec3(point, backZ), vec3(nextPoint - point, 0), fromBackToFront);
    // The triangles form a fan around the first point. The first and the last one have two equal
    // corners and are dropped by AddTriangle, so 4 points give 2 triangles on each side.
    for (const float z : {backZ, frontZ})
      AddTriangle({cornerAt(outline[0], z), cornerAt(point, z), cornerAt(nextPoint, z)}, sizeOfWholeSurface);
  }
}

}  // namespace ContentBuilder
