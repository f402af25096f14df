#include "museum/world/characters/look/FigureShape.h"

#include "support/Stage.h"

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
    const Box box = Box::Around(Joined({shape}, slim, {.segments = 16}).positions);
    return (box.min + box.max) / 2.f;
  };
  for (const Vec2 place : {Vec2(0, 0), {40, 15}, {-40, -20}, {90, 10}}) {
    const Vec3 onFace = centre({.kind = Kind::Patch, .degrees = Vec4(place - 1.f, place + 1.f)});
    const Vec3 wire =
        centre({.kind = Kind::Wire,
                .path = {Vec4(place - Vec2(1, 0), 0, 0.001f), Vec4(place + Vec2(1, 0), 0, 0.001f)}});
    EXPECT_LT(glm::distance(wire, onFace), 0.002f) << place.x << ", " << place.y;
  }
}

}  // namespace
