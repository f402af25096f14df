#pragma once

#include "engine/Components.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/navigation/Navigation.h"
#include "engine/space/Camera.h"
#include "engine/space/Colliders.h"
#include "museum/data/DataTest.h"
#include "museum/data/save/SaveSections.h"
#include "museum/world/Axes.h"
#include "museum/world/Components.h"
#include "museum/world/characters/WorldCharacterManager.h"

namespace Vantorel::Museum {

using Zelbrook::Utils::CoroutinePlus;

constexpr CharacterId kVoru = 57, kGuard = 2;  // kVoru is the only character of the story here
constexpr double kFrame = 1. / 60;

MATCHER_P(IsAt, place, "") {
  return glm::distance(Vec3(arg), place) < 0.11f;
}

// Tests characters on a floor of 40 by 40 units, with a table of 2 by 2 units at (0, 10).
struct CharacterTest : DataTest {
  CharacterTest() {
    RegisterEngineComponents();
    RegisterWorldComponents();
    GroundPlan plan;
    plan.AddFloor(MeshShape::Square(), MakeTransform(Vec3(0), FromEuler({90, 0, 0}), Vec3(40)));
    GetNavigation().SetGround(Ground(plan));
    GetNavigation().AddObstacle({.centre = {0, 0.5f, 10}, .size = {2, 1, 2}});
    cast = Template::Load("museum/world/characters")->Copy<WorldCharacterManager>(stage->world.Scene());
    std::ranges::find(cast->CharacterDataDefinitions, "best-friend", &CharacterDataDefinition::EngineId)
        ->CharacterTemplate = "museum/characters/placeholder";
    voru = cast->EnsureCharacterSpawned(kVoru, Vec3(0), false, false, false);
    RunFor(0.1);
  }
  ~CharacterTest() override { EXPECT_EQ(stage->reports, Notes{}); }

  Navigation& GetNavigation() { return stage->world.Get<Navigation>(); }
  void RunFor(double seconds) { stage->Step(kFrame, static_cast<int>(seconds / kFrame)); }
  static CoroutinePlus Start(Routine routine) {
    return CoroutineDirector::StartCoroutine(std::move(routine));
  }
  // Waits for the end of a movement and returns the seconds that it took.
  double Finish(const CoroutinePlus& running, const std::function<void()>& eachFrame = [] {}) {
    int frames = 0;
    for (; running.Running() && frames < 40 / kFrame; ++frames) {
      stage->Step(kFrame);
      eachFrame();
    }
    EXPECT_FALSE(running.Running());
    return frames * kFrame;
  }
  CoroutinePlus Walk(CharacterId id, Vec3 goal, float maxDuration = -1, float speed = 1) {
    return Start(cast->WalkToCoroutine(id, goal, maxDuration, speed, 1, 1));
  }
  CoroutinePlus Play(const char* name, bool skip = false) {
    return Start(cast->PlayAnimation(kVoru, name, skip));
  }
  Vec3 Place() const { return cast->GetPosition(kVoru); }
  static auto& Saved() {
    SaveFile save;
    SaveSections::Current().Writing.Raise(save);
    return Progression::Current().CurrentlySpawnedCharacterLocations;
  }
  // Adds a character that isn't part of the story, or moves it if it already exists.
  CharacterInstance& AddCharacter(CharacterId id, Vec3 place) {
    CharacterInstance& stranger = *cast->EnsureCharacterSpawned(id, place, false, true, false);
    stranger.FadeIn(0);
    TakeReports();
    return stranger;
  }
  MeshRenderer& Part(const char* name) { return *voru->Self().FindDeep(name)->Get<MeshRenderer>(); }
  Notes TakeReports() { return std::exchange(stage->reports, {}); }

  Engine::Ref<WorldCharacterManager> cast;
  Engine::Ref<CharacterInstance> voru;
};

}  // namespace Vantorel::Museum
