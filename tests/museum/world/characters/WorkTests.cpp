/*
 * Plays work animations on a character in front of a crate and measures where its body and right
 * hand end up. The fixture puts the crate's front face at z = 1, and each test first places the
 * character relative to that face. Animations run as coroutines while the test advances the game
 * in small steps, so it can measure during the work and again after waiting for the end.
 */
#include "museum/world/characters/CharacterTest.h"
#include "museum/world/characters/work/AtWork.h"
#include "museum/world/furnishing/Handhold.h"

namespace Vantorel::Museum {
namespace {

struct WorkTest : CharacterTest {
  WorkTest() {
    crate.SetWorldPosition({0, 0, 2});
    // Larger than the crate, because the collider of furniture includes its shadow.
    crate.Add<BoxCollider>().size = Vec3(3);
    // The obstacle spans z = 2 ± 1, so its front face is at z = 1, from which the tests measure
    // distances.
    crate.Add<NavObstacle>().size = Vec3(2);
  }

  void StandInFrontOfCrate(float distance) {
    voru->PlaceAt({0, 0, 1 - distance}, false);
    voru->LookTowards(crate.WorldPosition(), true);
  }
  // Returns while the animation is still running. The limit of 90 frames keeps a character that
  // never begins to work from hanging the test.
  RunningCoroutine StartWork(const char* animation) {
    auto working = PlayAnimation(animation);
    for (int i = 0; i < 90 && !work.IsAtWork(); ++i) RunGameFor(kFrame);
    return working;
  }
  Vec3 HandPosition() { return BodyPart("RightForearm").Self().ToWorld() * Vec4(0, -0.24f, 0, 1); }

  // These members are initialized in this order before the constructor's body runs, so `crate`
  // must stay above `design`.
  SpaceNode& crate = stage->world.Scene().AddChild<SpaceNode>("Crate");
  ObjectPlacement& design = crate.Add<ObjectPlacement>();
  const AtWork& work = *voru->Self().Get<AtWork>();
};

TEST_F(WorkTest, ACharacterStepsUpToFurnitureToWorkAndThenBack) {
  const auto bodyZ = [&] { return BodyPart("Hips").Self().WorldPosition().z; };
  // From 0.8 away (z = 0.2) the body steps up to about 0.85, from 0.1 away it is already close
  // enough, and from 2 away (z = -1) it stays where it is.
  for (const auto& [distance, expectedBodyZ] : {std::pair(0.8f, 0.85f), {0.1f, 0.9f}, {2.f, -1.f}}) {
    StandInFrontOfCrate(distance);
    const auto wiping = PlayAnimation("Wipe");
    RunGameFor(1.5);
    EXPECT_NEAR(bodyZ(), expectedBodyZ, 0.15f) << distance;
    // Only the body moves towards the crate; the character's own position must not change.
    EXPECT_THAT(PositionOf(kVoru), IsAt(Vec3(0, 0, 1 - distance)));
    WaitAndMeasureSeconds(wiping);
    RunGameFor(1.5);
    EXPECT_NEAR(bodyZ(), 1 - distance, 0.2f) << "only small movements are allowed";
  }
}

TEST_F(WorkTest, TheHandsStayOnTheFurnitureDuringTheWork) {
  for (const char* act : {"Push", "Heave"}) {  // pushing and heaving don't move the furniture in this test
    Work& workSettings = *voru->Self().Get<Acts>()->acts.at(act).work;
    workSettings.thing = workSettings.inVain = std::nullopt;
  }
  for (const float height : {0.3f, 0.9f, 1.4f}) {
    // The relief has 20 × 20 equal cells, each a character counted from '0' in steps of 0.05: 0.3
    // gives '6' and 0.9 gives 'B' (18 steps). Rounding keeps an inexact quotient from losing a
    // step.
    design.Model.Relief = {
        {-1, -1}, 20, std::string(400, static_cast<char>('0' + std::lround(height / 0.05f)))};
    StandInFrontOfCrate(0.7f);
    const auto pushing = StartWork("Push");
    RunGameFor(0.5);
    for (int i = 0; i < 4; ++i) {
      // Taking x from the hand itself leaves sideways movement out of the comparison. On the crate
      // of height 1.4 the hand is expected at 0.97, not at the top edge.
      const Vec3 pointOnCrate(HandPosition().x, std::min(height, 0.97f), 1);
      EXPECT_LT(glm::length(ScreenOffset(HandPosition() - pointOnCrate)), 0.12f) << height;
      RunGameFor(0.2);
    }
    RunGameFor(1.2);
    EXPECT_LT(BodyPart("Hips").Self().WorldPosition().z, 0.55f);
    WaitAndMeasureSeconds(pushing);
    RunGameFor(1);
  }
  // Starting a different animation must also end the work, not only the end of the push.
  StartWork("Push");
  EXPECT_FALSE(work.HasFinishedWork());
  WaitAndMeasureSeconds(PlayAnimation("Clap"));
  EXPECT_TRUE(work.HasFinishedWork());
}

TEST_F(WorkTest, CharactersDoNotStepBackBehindAColumn) {
  StandInFrontOfCrate(0.7f);
  const auto polishing = StartWork("Rub");
  const Vec3 workplace = PositionOf(kVoru) + work.OffsetFromCharacterNodeToBody();
  auto& column = stage->world.Scene().AddChild<SpaceNode>("Column");
  column.layer = ObjectPlacement::kLayer;
  // The column stands nearer to the camera and to the side, so it leaves the workplace visible,
  // which the assertion below confirms before the step back is tested.
  column.SetWorldPosition(workplace + 0.6f * kViewRight - Horizontal(kViewAxis));
  column.Add<BoxCollider>().size = {0.2f, 6, 0.2f};
  ASSERT_FALSE(voru->IsHiddenByFurnitureAt(workplace));
  while (!work.HasFinishedWork()) RunGameFor(kFrame);
  EXPECT_FALSE(voru->IsHiddenByFurnitureAt(PositionOf(kVoru) + work.OffsetFromCharacterNodeToBody()));
  WaitAndMeasureSeconds(polishing);
}

TEST_F(WorkTest, AMovingPartStaysInTheHandUntilItIsReleased) {
  auto& part = crate.AddChild<SpaceNode>("Part");
  part.Add<Handhold>();
  StandInFrontOfCrate(0.2f);
  const auto working = StartWork("Rummage");
  RunGameFor(0.5);
  const auto distanceFromHandToPart = [&] {
    return glm::length(ScreenOffset(HandPosition() - part.WorldPosition()));
  };
  const Vec3 shoulder = BodyPart("RightArm").Self().WorldPosition();
  // Both offsets are 0.3 long, so the part stays equally far from the shoulder while it moves. The
  // hand has a single frame to follow it.
  for (const Vec3 place : {Vec3(0, 0, 0.3f), Vec3(0.1f, 0.2f, 0.2f)}) {
    part.SetWorldPosition(shoulder + place);
    RunGameFor(kFrame);
    EXPECT_LT(distanceFromHandToPart(), 0.03f);
  }
  part.SetActive(false);
  RunGameFor(0.5);
  EXPECT_GT(distanceFromHandToPart(), 0.1f);
  WaitAndMeasureSeconds(working);
}

}  // namespace
}  // namespace Vantorel::Museum
