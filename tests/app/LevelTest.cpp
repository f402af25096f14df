/*
 * Puts the game into a chosen level and mode, and picks screen points where a tap hits no item
 * that is left to find.
 */
#include "app/LevelTest.h"

#include "hidden-object/level/scene/SceneView.h"

using namespace Engine;
using namespace HiddenObject;

void LevelTest::OpenStartPanel(PlayMode mode, int level) {
  settings.level = level;
  settings.mode = mode;
  Start();
  player->WaitForStartPanel();
}

// Returns points of the screen that are spread evenly over the picture of the level.
static std::vector<Vec2> PointsAcrossPicture(const SceneView& picture) {
  constexpr int kColumns = 10, kRows = 6;
  std::vector<Vec2> points;
  for (int row = 0; row < kRows; ++row) {
    for (int column = 0; column < kColumns; ++column) {
      // The grid keeps away from the edges: x runs from 0.15 to 0.825 of the picture and y from
      // 0.8 down to 0.2.
      const Vec2 fractionOfPicture(0.15f + 0.075f * column, 0.8f - 0.12f * row);
      points.push_back(picture.ToScreen(picture.SceneSize() * fractionOfPicture));
    }
  }
  return points;
}

Vec2 LevelTest::NthPointWithoutItem(int pointIndex) const {
  const SceneView& picture = *Level().scene;
  std::vector<Vec2> points = PointsAcrossPicture(picture);
  // Erasing keeps the order, so pointIndex counts the points that remain, from 0. A margin of 12
  // around each item guards against near hits.
  std::erase_if(points, [&](Vec2 point) {
    const auto isNear = [&](const auto& item) { return item->HitRect().Grown(12).Contains(point); };
    return !picture.Self().ContainsScreenPoint(point) || std::ranges::any_of(Level().ItemsToFind(), isNear);
  });
  if (pointIndex >= std::ssize(points)) throw std::runtime_error("The scene is full");
  return points[pointIndex];
}
