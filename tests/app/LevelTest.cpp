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

Vec2 LevelTest::NthPointWithoutItem(int pointIndex) const {
  constexpr int kColumns = 10, kRows = 6;
  const SceneView& scene = *Level().scene;
  int emptyPoints = 0;
  for (int cell = 0; cell < kColumns * kRows; ++cell) {
    const int column = cell % kColumns, row = cell / kColumns;
    const Vec2 fractionOfPicture(0.15f + 0.075f * column, 0.8f - 0.12f * row);
    const Vec2 point = scene.ToScreen(scene.SceneSize() * fractionOfPicture);
    const auto isNear = [&](const auto& item) { return item->HitRect().Grown(12).Contains(point); };
    const bool isEmpty =
        scene.Self().ContainsScreenPoint(point) && std::ranges::none_of(Level().ItemsToFind(), isNear);
    if (!isEmpty) continue;
    if (emptyPoints == pointIndex) return point;
    ++emptyPoints;
  }
  throw std::runtime_error("The scene is full");
}
