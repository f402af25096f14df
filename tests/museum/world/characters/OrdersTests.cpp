/*
 * Gives characters orders that overlap, break off or follow each other quickly, and checks that
 * they end up visible, at the right place and with the right saved position. The tests start a
 * movement, let it run for part of its time, and then skip it, stop it or give a new order. The
 * saved position is checked separately from the visible one, since it must name the destination
 * before the character gets there.
 */
#include "museum/world/characters/CharacterTest.h"

namespace Vantorel::Museum {
namespace {

using OrdersTest = CharacterTest;

TEST_F(OrdersTest, AnInterruptedWalkLeavesTheCharacterVisible) {
  const auto skipped = Walk(kVoru, {15, 0, 0});
  RunGameFor(1);
  voru->Locomotion->SkipWalk();
  // Skipping must shorten the walk a lot: in SteeringTests.cpp, a walk of 8 units alone takes
  // about 5 s.
  EXPECT_LT(WaitAndMeasureSeconds(skipped), 1.2);
  RunGameFor(1);
  EXPECT_THAT(PositionOf(kVoru), IsAt(Vec3(15, 0, 0)));

  const auto stopped = Walk(kVoru, {-15, 0, 0}, 3);
  RunGameFor(0.9);
  // Stopping the coroutine from outside cuts off whatever it would still have done at its end. The
  // next order must therefore restore the full opacity itself.
  stopped.Stop();
  characters->EnsureCharacterSpawned(kVoru, Vec3(0), false, true, false);
  RunGameFor(2);
  EXPECT_EQ(voru->Opacity(), 1);
  EXPECT_EQ(PositionOf(kVoru), Vec3(0));
  EXPECT_EQ(SavedPositions().at(kVoru), Vec3(0));

  // The test ends during a walk, because the game can also end then.
  Walk(kVoru, {-15, 0, 0}, 3);
  RunGameFor(0.9);
}

TEST_F(OrdersTest, ANewMoveReplacesTheOldOne) {
  // The two goals lie far apart on different sides of the start, so IsAt() can't take one for the
  // other.
  const Vec3 older{-15, 0, 0}, newer{2, 0, 2};
  const std::map<std::string, std::function<void()>> olderMoves{
      {"walk", [&] { Walk(kVoru, older); }},
      {"shortened walk", [&] { Walk(kVoru, older, 3); }},
      {"tween", [&] { Start(characters->TweenToCoroutine(kVoru, older, 2)); }},
      {"teleport", [&] { Start(voru->TeleportTo(older, false)); }}};
  const std::map<std::string, std::function<void()>> newerMoves{
      {"placing", [&] { characters->EnsureCharacterSpawned(kVoru, newer, false, true, false); }},
      {"tween", [&] { Start(characters->TweenToCoroutine(kVoru, newer, 0.1f)); }},
      {"walk", [&] { Walk(kVoru, newer); }}};
  // Tries all 12 pairs of moves. Each pair starts from the origin, and the newer move begins 0.2 s
  // after the older one.
  for (const auto& [first, beginOlder] : olderMoves) {
    for (const auto& [second, beginNewer] : newerMoves) {
      SCOPED_TRACE(first + ", then " + second);
      characters->EnsureCharacterSpawned(kVoru, Vec3(0), false, true, false);
      beginOlder();
      RunGameFor(0.2);
      beginNewer();
      EXPECT_THAT(SavedPositions().at(kVoru), IsAt(newer))
          << "the destination is saved although the character is still walking";
      // Ten seconds give a forgotten older move enough time to carry the character away, which the
      // next lines would notice.
      RunGameFor(10);
      EXPECT_THAT(PositionOf(kVoru), IsAt(newer));
      EXPECT_THAT(SavedPositions().at(kVoru), IsAt(newer));
      EXPECT_EQ(voru->Opacity(), 1);
    }
  }
}

TEST_F(OrdersTest, UnneededCharactersReturnHome) {
  auto& camera = stage->world.Scene().AddChild<SpaceNode>("Camera").Add<Camera>();
  camera.size = 2;
  camera.Self().SetWorldPosition({-20, 20, -20});
  camera.Self().SetWorldRotation(LookAlong({1, -1, 1}));
  // In the first round, the next scene begins after just 0.5 s and halts whatever the character is
  // doing. The second round leaves 8 s, and after both of them the character must stand at its
  // original place.
  for (const double secondsUntilNextScene : {0.5, 8.0}) {
    characters->ToggleHideCharacters({kVoru});
    RunGameFor(4);
    EXPECT_EQ(voru->Opacity(), 0);
    characters->ToggleShowAllCharacters();
    RunGameFor(secondsUntilNextScene);
    voru->Halt();
  }
  EXPECT_THAT(PositionOf(kVoru), IsAt(Vec3(0)));
}

TEST_F(OrdersTest, ACharactersFaceStaysVisibleWhileTurningAndWorking) {
  // The face counts as seen if the character looks at least about 107 degrees away from the view
  // axis, because the cosine of that angle is -0.3.
  const auto isSeen = [&] { return glm::dot(voru->Self().Forward(), DirectionOf(kViewAxis)) < -0.3f; };
  for (const Vec3 thing : {Vec3(0, 0, 1.5f), Vec3(1.5f, 0, 0), Vec3(1, 0, 1)}) {
    WaitAndMeasureSeconds(Start(characters->LookTowards(kVoru, thing, 0.6f, true)));
    EXPECT_TRUE(isSeen());
    // Turns the character straight to the thing, without regard to the camera. The sweeping itself
    // must then bring the face back into view.
    voru->SetRotation(LookAlong(thing));
    WaitAndMeasureSeconds(PlayAnimation("Sweep"));
    EXPECT_TRUE(isSeen());
  }
}

}  // namespace
}  // namespace Vantorel::Museum
