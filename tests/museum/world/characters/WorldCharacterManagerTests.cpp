/*
 * Checks what the character manager leaves behind when characters are removed, hidden, saved,
 * loaded or turned towards each other. The tests call the manager or raise changes in the save
 * sections, then look at the spawned characters. Fades and turns need game time, so several checks
 * come only after the game has run for a while.
 */
#include "museum/world/characters/CharacterTest.h"
#include "museum/world/furnishing/ObjectPlacement.h"

namespace Vantorel::Museum {
namespace {

using WorldCharacterManagerTest = CharacterTest;

TEST_F(WorldCharacterManagerTest, NothingOutlivesARemovedCharacter) {
  for (const bool fadeOut : {true, false}) {
    // The previous pass removed both characters, so each pass has to spawn them again.
    voru = characters->EnsureCharacterSpawned(kVoru, Vec3(0), false, false, false);
    const Engine::Ref guard(*characters->EnsureCharacterSpawned(kGuard, {0, 0, 3}, false, false, false));
    const std::array running{Walk(kVoru, {9, 0, 0}), PlayAnimation("Clap"),
                             Start(characters->TweenToCoroutine(kGuard, {1, 0, 3}, 0.3f))};
    for (const CharacterId id : {kVoru, kGuard}) characters->RemoveCharacter(id, fadeOut);
    // Routines that were under way when their character was removed must end soon instead of
    // waiting for a goal that can't be reached.
    for (const auto& routine : running) EXPECT_LT(WaitAndMeasureSeconds(routine), 1);
    EXPECT_FALSE(voru || guard);
    EXPECT_FALSE(SavedPositions().contains(kVoru) || SavedPositions().contains(kGuard));
  }
}

TEST_F(WorldCharacterManagerTest, CharactersWithoutAModelAreTintedPlaceholdersAndStayHidden) {
  const CharacterInstance& guard = *characters->SpawnCharacter(kGuard, true);
  EXPECT_TRUE(guard.CharacterData.IsPlaceholder());
  EXPECT_THAT(Vec3(guard.TintColor().r, guard.TintColor().g, guard.TintColor().b),
              IsAt(Vec3(0.69f, 0.15f, 0.75f)));
  EXPECT_EQ(BodyPart("Head").tint, Color());

  characters->ToggleHideCharacters({kVoru});
  // Showing all characters must not undo the hiding of a single one, so the head is still disabled
  // after a second. Only the toggle below brings it back.
  characters->ShowAllCharacters();
  RunGameFor(1);
  EXPECT_FALSE(BodyPart("Head").IsEnabled());
  characters->ToggleShowAllCharacters();
  characters->HideAllCharacters("best-friend");
  RunGameFor(1);
  EXPECT_EQ(BodyPart("Head").opacity, 1);
  EXPECT_EQ(guard.Opacity(), 0);
}

TEST_F(WorldCharacterManagerTest, SnapshotsAndTheSaveRestoreACharacter) {
  characters->SpawnCharacter(kGuard, true);
  voru->MoveTo({1, 0, 2}, false);
  // The guard is spawned too but isn't in this list, so the snapshot has one entry and loading it
  // later brings back one character.
  characters->SaveCharacterStates("last", {kVoru});
  EXPECT_EQ(
      *Progression::TryGetPersistedString("char_state_last"),
      R"({"Characters":[{"CharacterId":57,"Position":{"x":1.0,"y":0.0,"z":2.0},"Rotation":{"x":0.0,"y":0.0,"z":0.0,"w":1.0}}]})");
  characters->Clear();
  // The skin changes while no character is spawned, so it has to be applied when the snapshot
  // spawns the character.
  SaveSections::Current().CharacterSkin.Raise(kVoru, "guide");
  // Loading a name that was never saved must do no harm; the check of the spawned characters below
  // would reveal extra ones.
  characters->LoadCharacterStates("never");
  characters->LoadCharacterStates("last");
  EXPECT_THAT(characters->GetSpawnedCharacterIds(), ElementsAre(kVoru));
  EXPECT_EQ(PositionOf(kVoru), Vec3(1, 0, 2));
  EXPECT_EQ(characters->GetCharacterVisuals(kVoru)->CurrentSkinIndex(), 1);

  SaveSections::Current().CharacterPosition.Raise(kGuard, {0, 0, 10}, true);
  EXPECT_GT(glm::distance(characters->GetPosition(kGuard), Vec3(0, 0, 10)), 1)
      << "the character must be moved away from the table";
  RunGameFor(1);
  // The view axis points away from the camera, so a negative product means that the character
  // looks towards it.
  EXPECT_LT(glm::dot(characters->GetCharacterVisuals(kGuard)->Self().Forward(), kViewAxis), 0)
      << "the character must face the camera";
}

TEST_F(WorldCharacterManagerTest, ACharacterLooksAtAnotherUnlessJustDistracted) {
  characters->EnsureCharacterSpawned(kGuard, {-3, 0, 0}, true, false, false);
  characters->LookAt(kVoru, nullptr);
  // After the look was just cleared, a call with `false` as its last argument ends at once, while
  // the same call with `true` goes ahead.
  EXPECT_FALSE(Start(characters->LookAtOtherCharacter(kVoru, kGuard, 2, 1, false)).Running());
  WaitAndMeasureSeconds(Start(characters->LookAtOtherCharacter(kVoru, kGuard, 2, 1, true)));
  EXPECT_THAT(voru->Self().Forward(), IsAt(-kRight));
  EXPECT_TRUE(voru->Animation->LookAt);
  // The look outlasts the coroutine that started it, but must be gone 1.1 seconds later.
  RunGameFor(1.1);
  EXPECT_FALSE(voru->Animation->LookAt);
}

TEST_F(WorldCharacterManagerTest, OnlyFurnitureDirectlyInFrontHidesACharacter) {
  auto& table = stage->world.Scene().AddChild<SpaceNode>("Table");
  table.layer = ObjectPlacement::kLayer;
  table.SetWorldPosition({0, 0.5f, 10});
  table.Add<BoxCollider>().size = {2, 1, 2};
  // The table covers x from -1 to 1 and z from 9 to 11. This point is 0.4 past the far corner and
  // hidden; the next is 2 past it and visible; the last is 0.4 past the near corner, on the
  // camera's side.
  EXPECT_TRUE(voru->IsHiddenByFurnitureAt({1.4f, 0, 11.4f}));
  EXPECT_FALSE(voru->IsHiddenByFurnitureAt({3, 0, 13}));
  EXPECT_FALSE(voru->IsHiddenByFurnitureAt({-1.4f, 0, 8.6f}));
}

}  // namespace
}  // namespace Vantorel::Museum
