/*
 * Builds meshes from FigureShape descriptions and checks their geometry by numbers: where a shape
 * ends up on a face, whether its normals fit its surface and whether rounding keeps its size.
 * BuildMesh takes the shapes, the face they are worn on and options such as the number of
 * segments. The tests then compare the positions, corners and normals that it returns.
 */
#include "museum/world/characters/look/FigureShape.h"

#include "support/TestWorld.h"

using namespace Engine;
using namespace Vantorel::Museum;

namespace {

using Kind = FigureShape::Kind;

TEST(FigureShapeTest, GlassesFollowTheFaceTheyAreWornOn) {
  const FigureFace slim{.at = {0, 0.3f, 0.1f},
                        .size = {0.4f, 0.6f, 0.5f},
                        .build = {{-0.5f, 0.5f, 0.9f, 0.1f}, {0.5f, 1, 1, 0}},
                        .profile = {{-0.5f, 0.2f, 0.3f, 0}, {0.5f, 0, 0.3f, 0}}};
  const auto centre = [&](const FigureShape& shape) {
    const Box box = Box::Around(BuildMesh({shape}, slim, {.segments = 16}).positions);
    return (box.min + box.max) / 2.f;
  };
  // Both shapes are centred on the same place, given in degrees: for {40, 15} the patch spans 39
  // to 41 and 14 to 16, and the wire runs from 39 to 41 at 15. On this uneven face, their centres
  // only agree if both follow the same surface.
  for (const Vec2 place : {Vec2(0, 0), {40, 15}, {-40, -20}, {90, 10}}) {
    const Vec3 onFace = centre({.kind = Kind::Patch, .degrees = Vec4(place - 1.f, place + 1.f)});
    const Vec3 wire =
        centre({.kind = Kind::Wire,
                .path = {Vec4(place - Vec2(1, 0), 0, 0.001f), Vec4(place + Vec2(1, 0), 0, 0.001f)}});
    EXPECT_LT(glm::distance(wire, onFace), 0.002f) << place.x << ", " << place.y;
  }
}

// If the normals didn't turn with the surface, a bent shape would be lit as if it was still straight.
TEST(FigureShapeTest, BendingAShapeAlsoTurnsItsNormals) {
  FigureShape dome{.kind = Kind::Turned};
  for (int i = 0; i < 40; ++i) {
    const float angle = glm::radians(90.f * static_cast<float>(i) / 40);
    dome.profile.emplace_back(std::cos(angle) / 2, std::sin(angle) / 2);
  }
  // The top point is set by hand because the cosine of 90 degrees is not exactly 0 in floating
  // point.
  dome.profile.emplace_back(0, 0.5f);
  FigureShape folded = dome, waved = dome, built = dome;
  folded.folds = {5, 0.1f};
  waved.waves = {{2, 0.1f}, {5, 0.03f}};
  built.build = {{0, 1, 0.6f, 0.1f}, {0.2f, 1.2f, 1, 0}, {0.5f, 1, 1, 0}};
  for (const FigureShape& shape : {dome, folded, waved, built}) {
    const MeshShape mesh = BuildMesh({shape}, {}, {.segments = 96});
    const auto& corners = mesh.submeshes[0];
    float worst = 1;
    for (size_t i = 0; i < corners.size(); i += 3) {
      const auto at = [&](size_t k) { return mesh.positions[corners[i + k]]; };
      const Vec3 flat = DirectionOf(glm::cross(at(1) - at(0), at(2) - at(0))),
                 stated = DirectionOf(mesh.normals[corners[i]] + mesh.normals[corners[i + 1]] +
                                      mesh.normals[corners[i + 2]]);
      // The sign is dropped, so the order of a triangle's corners doesn't matter. The limit of
      // 0.96 allows about 16 degrees between the flat triangle and its averaged normals.
      worst = std::min(worst, std::abs(glm::dot(flat, stated)));
    }
    EXPECT_GT(worst, 0.96f);
  }
}

// In close-ups, the outlines of shapes are rounded. This must hardly change the size of a shape, even if it
// has a thick edge and an uneven lower end, like the hair in this test.
TEST(FigureShapeTest, RoundingASolidKeepsItsEdges) {
  const FigureShape hair{.kind = Kind::Turned,
                         .profile = {{0.2f, 0}, {0.3f, 0}, {0.32f, 0.2f}, {0.2f, 0.5f}, {0, 0.6f}},
                         .hem = {0, 0.1f, 0.4f, 0.1f}};
  const MeshShape plain = BuildMesh({hair}, {}, {.segments = 24}),
                  round = BuildMesh({hair}, {}, {.segments = 24, .isRounded = true});
  // Without extra points, nothing was rounded and the comparison of sizes would prove nothing.
  EXPECT_GT(round.positions.size(), plain.positions.size());
  const Box before = Box::Around(plain.positions), after = Box::Around(round.positions);
  EXPECT_LT(glm::distance(before.min, after.min) + glm::distance(before.max, after.max), 0.05f);
  for (const Vec3 at : round.positions) EXPECT_TRUE(std::isfinite(at.x + at.y + at.z));
}

}  // namespace
