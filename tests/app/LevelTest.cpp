#include "app/LevelTest.h"

#include "hidden-object/level/scene/SceneView.h"

using namespace Engine;
using namespace HiddenObject;

void LevelTest::Open(PlayMode mode, int level) {
  settings.level = level;
  settings.mode = mode;
  Start();
  driver->WaitForStartPanel();
}

Vec2 LevelTest::EmptyPlace(int number) const {
  const SceneView& scene = *Level().scene;
  for (int step = 0; step < 60; ++step) {
    const Vec2 share(0.15f + 0.075f * (step % 10), 0.8f - 0.12f * (step / 10));
    const Vec2 place = scene.ToScreen(scene.SceneSize() * share);
    const auto isNear = [&](const auto& item) { return item->HitRect().Grown(12).Contains(place); };
    const bool isEmpty =
        scene.Self().ContainsScreenPoint(place) && std::ranges::none_of(Level().ItemsToFind(), isNear);
    if (isEmpty && number-- == 0) return place;
  }
  throw std::runtime_error("The scene is full");
}
