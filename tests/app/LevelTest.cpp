#include "app/LevelTest.h"

#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/level/scene/SceneView.h"
#include "hidden-object/presentation/transition/Loader.h"

using namespace Engine;
using namespace HiddenObject;

void LevelTest::Open(PlayMode mode, int level) {
  settings.level = level;
  settings.mode = mode;
  Start();
  AwaitStartPanel();
}

void LevelTest::AwaitStartPanel() {
  AwaitPhase(Phase::StartPanel, 30);
  driver->WaitUntil("the curtain to open", [] { return !Loader::Instance()->anim; });
}

void LevelTest::Begin() {
  driver->Tap("Play");
  driver->WaitUntil("the tray", [] { return Level().CurrentPhase() > Phase::TrayIntro; });
  if (Level().CurrentPhase() == Phase::Lesson) {
    driver->Wait(0.5);
    driver->Tap("Go");
  }
  AwaitPhase(Phase::Playing);
  driver->WaitUntil("the scene to be free", [] { return !Shared<GameSO>().IsHeldStill(); });
}

void LevelTest::FindOne() {
  driver->WaitUntil("something to find", [] { return !Level().ItemsToFind().empty(); });
  const int before = Found();
  driver->TapAt(Level().ItemsToFind().front()->HitRect().Centre());
  driver->WaitUntil(
      "the find to count", [&] { return Found() > before; }, 1);
}

void LevelTest::FindAll() {
  while (Found() < Shared<TotalAndFoundSO>().total) FindOne();
}

Vec2 LevelTest::EmptyPlace(int number) const {
  const Rect view = Level().scene->Self().ScreenRect();
  for (int step = 0; step < 60; ++step) {
    const Vec2 place =
        Vec2(view.x, view.y) + view.Size() * Vec2(0.15f + 0.075f * (step % 10), 0.2f + 0.12f * (step / 10));
    const auto isNear = [&](const auto& item) { return item->HitRect().Grown(12).Contains(place); };
    if (std::ranges::none_of(Level().ItemsToFind(), isNear) && number-- == 0) return place;
  }
  throw std::runtime_error("The scene is full");
}

int LevelTest::Found() {
  return Shared<TotalAndFoundSO>().found;
}

void LevelTest::AwaitPhase(Phase phase, double seconds) {
  const auto isReached = [=] { return HOGGame::Instance() && Level().CurrentPhase() == phase; };
  driver->WaitUntil(fmt::format("phase {} of the level", static_cast<int>(phase)), isReached, seconds);
}
