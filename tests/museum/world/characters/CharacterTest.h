#pragma once

#include "engine/navigation/NavObstacle.h"
#include "engine/navigation/Navigation.h"
#include "engine/space/Camera.h"
#include "engine/space/Colliders.h"
#include "museum/data/MuseumDataTest.h"
#include "museum/data/save/SaveSections.h"
#include "museum/world/Axes.h"
#include "museum/world/characters/WorldCharacterManager.h"

namespace Vantorel::Museum {

// Voru is created before each test. Tests that need the guard, another character of the story, create it.
constexpr CharacterId kVoru = 57, kGuard = 2;
constexpr double kFrame = 1. / 60;

MATCHER_P(IsAt, place, "") {
  return glm::distance(Vec3(arg), place) < 0.11f;
}

// Tests characters on a floor of 40 by 40 units, with a table of 2 by 2 units at (0, 10).
struct CharacterTest : MuseumDataTest {
  CharacterTest();
  ~CharacterTest() override { EXPECT_EQ(stage->reports, Notes{}); }

  Navigation& GetNavigation() { return stage->world.Get<Navigation>(); }
  void RunGameFor(double seconds) { stage->Step(kFrame, static_cast<int>(seconds / kFrame)); }
  static RunningCoroutine Start(Routine routine) {
    return CoroutineDirector::StartCoroutine(std::move(routine));
  }
  void CreateFloorWithTable();
  // Waits for the end of a movement and returns the seconds that it took.
  double WaitAndMeasureSeconds(
      const RunningCoroutine& movement, const std::function<void()>& calledEachFrame = [] {});
  RunningCoroutine Walk(CharacterId id, Vec3 goal, float maxDuration = -1, float speed = 1) {
    return Start(characters->WalkToCoroutine(id, goal, maxDuration, speed, 1, 1));
  }
  RunningCoroutine PlayAnimation(const char* animationName, bool skipIfNotIdle = false) {
    return Start(characters->PlayAnimation(kVoru, animationName, skipIfNotIdle));
  }
  Vec3 PositionOf(CharacterId id) const { return characters->GetPosition(id); }
  // Returns the characters' positions that the game would write if it was saved now.
  static const std::map<CharacterId, Xyz>& SavedPositions();
  // Adds a character that isn't part of the story, or moves it if it already exists.
  CharacterInstance& AddCharacter(CharacterId id, Vec3 place);
  MeshRenderer& BodyPart(const char* name) { return *voru->Self().FindDeep(name)->Get<MeshRenderer>(); }
  std::vector<std::string> TakeWarningsAndErrors() { return std::exchange(stage->reports, {}); }

  Engine::Ref<WorldCharacterManager> characters;
  Engine::Ref<CharacterInstance> voru;
};

}  // namespace Vantorel::Museum
