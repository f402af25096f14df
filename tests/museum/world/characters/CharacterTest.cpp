/*
 * Builds the small world in which the character tests run and provides the helpers that advance
 * it. The constructor prepares the ground before it loads the characters, swaps Voru's figure
 * before spawning it, and then runs a few frames so that tests begin with a settled character.
 */
#include "museum/world/characters/CharacterTest.h"

#include "engine/Components.h"
#include "museum/world/Components.h"

namespace Vantorel::Museum {

// Replaces the character's own figure with a simple one.
static void UsePlaceholderFigure(WorldCharacterManager& characters, const char* engineIdOfCharacter) {
  const auto definition = std::ranges::find(characters.CharacterDataDefinitions, engineIdOfCharacter,
                                            &CharacterDataDefinition::EngineId);
  definition->CharacterTemplate = "museum/characters/placeholder";
}

CharacterTest::CharacterTest() {
  constexpr char kEngineIdOfVoru[] = "best-friend";
  RegisterEngineComponents();
  RegisterWorldComponents();
  CreateFloorWithTable();
  characters = Template::Load("museum/world/characters")->Copy<WorldCharacterManager>(stage->world.Scene());
  UsePlaceholderFigure(*characters, kEngineIdOfVoru);
  voru = characters->EnsureCharacterSpawned(kVoru, Vec3(0), /*fadeIn=*/false,
                                            /*movePositionIfSpawnedAlready=*/false, /*fixToNavmesh=*/false);
  RunGameFor(0.1);
}

void CharacterTest::CreateFloorWithTable() {
  GroundPlan plan;
  plan.AddFloor(MeshShape::Square(), MakeTransform(Vec3(0), FromEuler({90, 0, 0}), Vec3(40)));
  GetNavigation().SetGround(Ground(plan));
  // The box is 1 unit high with its centre at 0.5, so it stands on the floor and covers x from -1
  // to 1 and z from 9 to 11.
  GetNavigation().AddObstacle({.centre = {0, 0.5f, 10}, .size = {2, 1, 2}});
}

double CharacterTest::WaitAndMeasureSeconds(const RunningCoroutine& movement,
                                            const std::function<void()>& calledEachFrame) {
  constexpr double kTimeoutSeconds = 40;
  int frames = 0;
  // Stops after 2400 frames, so a coroutine that hangs fails the expectation below instead of
  // blocking the test run. A movement that has already ended takes 0 s and no frame. The callback
  // sees the state after each step.
  for (; movement.Running() && frames < kTimeoutSeconds / kFrame; ++frames) {
    stage->Step(kFrame);
    calledEachFrame();
  }
  EXPECT_FALSE(movement.Running());
  return frames * kFrame;
}

const std::map<CharacterId, Xyz>& CharacterTest::SavedPositions() {
  SaveFile save;
  // The event makes the game bring its saved data up to date. The positions are then read from
  // Progression, and the file object itself is dropped.
  SaveSections::Current().Writing.Raise(save);
  return Progression::Current().CurrentlySpawnedCharacterLocations;
}

CharacterInstance& CharacterTest::AddCharacter(CharacterId id, Vec3 place) {
  CharacterInstance& stranger = *characters->EnsureCharacterSpawned(id, place, false, true, false);
  stranger.FadeIn(0);
  // Discards what has been reported so far, because the destructor of the fixture accepts no
  // leftover reports.
  TakeWarningsAndErrors();
  return stranger;
}

}  // namespace Vantorel::Museum
