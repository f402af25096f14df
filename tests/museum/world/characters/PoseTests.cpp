/*
 * Measures single body parts, frame by frame or after a fixed time, to check that poses are
 * continuous and plausible. Positions and directions are mostly compared relative to the body, so
 * that the movement of the whole character doesn't count. Meshes of the forearms show whether a
 * hand is open, closed or clasped. Checks that must hold throughout a movement run in the callback
 * of WaitAndMeasureSeconds().
 */
#include "museum/world/characters/CharacterTest.h"
#include "museum/world/characters/pose/JiggleJoint.h"

namespace Vantorel::Museum {
namespace {

using PoseTest = CharacterTest;

TEST_F(PoseTest, HandsMoveSmoothlyWhenAWalkStartsOrIsInterrupted) {
  constexpr float kFastest = 12;  // units a second
  CharacterInstance& guard = *characters->EnsureCharacterSpawned(kGuard, {3, 0, 0}, true, true, false);
  const auto& chest = dynamic_cast<SpaceNode&>(*guard.Self().Find("Hips/Chest"));
  const auto& hand = dynamic_cast<SpaceNode&>(*chest.Find("RightArm/RightForearm"));
  std::optional<Vec3> before;
  // Checks that the hand moves less than 12 / 60 = 0.2 units from frame to frame. The matrix
  // product gives a point near the hand in the space of the chest, so walking and turning don't
  // add to the distance. The previous place is kept between calls, which means that the first
  // frame after each new order is compared too.
  const auto runAndCheckHand = [&](double seconds) {
    for (double left = seconds; left > 0; left -= kFrame) {
      stage->Step(kFrame);
      const Vec3 place(glm::inverse(chest.ToWorld()) * hand.ToWorld() * Vec4(0, -0.24f, 0, 1));
      if (before) EXPECT_LT(glm::distance(*before, place), kFastest * kFrame) << GameClock().now;
      before = place;
    }
  };
  runAndCheckHand(1);
  Walk(kGuard, {6, 0, 0});
  runAndCheckHand(4);
  Start(characters->PlayAnimation(kGuard, "Wave", false));
  runAndCheckHand(0.6);
  // Resets the animator 0.6 s into the wave, while the arm is still in use. The hand must return
  // without a jump.
  guard.Animation->ResetAnimator();
  runAndCheckHand(1);
}

TEST_F(PoseTest, HandsAreClaspedWhileTheyMeetAndOnlyOnePoints) {
  const auto forearmMeshes = [&] {
    return std::pair(BodyPart("LeftForearm").mesh, BodyPart("RightForearm").mesh);
  };
  const auto atRest = forearmMeshes();
  const auto bow = PlayAnimation("TalkBow");
  RunGameFor(1);
  EXPECT_NE(forearmMeshes().first, atRest.first);
  EXPECT_NE(forearmMeshes().second, atRest.second);
  WaitAndMeasureSeconds(bow);
  RunGameFor(0.5);
  EXPECT_EQ(forearmMeshes(), atRest);

  WaitAndMeasureSeconds(PlayAnimation("SitDown"));
  RunGameFor(2);
  const auto talk = PlayAnimation("TalkUp");
  RunGameFor(0.9);
  // The two comparisons differ if exactly one forearm has changed its mesh. If both or neither had
  // changed, they would be equal and the check would fail.
  EXPECT_NE(forearmMeshes().first == atRest.first, forearmMeshes().second == atRest.second)
      << "only one hand may gesture, the other one stays on the lap";
}

TEST_F(PoseTest, OnlyTheHandThatHoldsSomethingIsClosed) {
  const auto hand = [&](const char* arm) { return voru->Self().FindDeep(arm)->Get<MeshRenderer>()->mesh; };
  const MeshRef left = hand("LeftForearm"), right = hand("RightForearm");
  voru->PropManager->SpawnProp("Flashlight");
  RunGameFor(0.1);
  EXPECT_NE(hand("RightForearm"), right);
  EXPECT_EQ(hand("LeftForearm"), left);
  voru->PropManager->DespawnCurrentProp();
  RunGameFor(0.1);
  EXPECT_EQ(hand("RightForearm"), right);
}

TEST_F(PoseTest, ACharacterTurnsTheHeadBeforeTheBody) {
  // This is the sine of the angle by which the head is turned to the side, relative to the body,
  // as long as the head is level. The limit of 0.25 is about 14 degrees. Multiplying by the side
  // makes the same check work for left turns.
  const auto headTurned = [&] { return glm::dot(BodyPart("Head").Self().Forward(), voru->Self().Right()); };
  for (const float side : {1.f, -1.f}) {
    voru->SetRotation(FromYaw(0));
    RunGameFor(1);
    const auto turning = Start(voru->TweenRotation(side * 120, false));
    RunGameFor(0.25);
    EXPECT_GT(headTurned() * side, 0.25f);
    WaitAndMeasureSeconds(turning);
  }
}

TEST_F(PoseTest, AHalfTurnedCharacterTurnsTheFaceToTheCamera) {
  const Vec3 viewer = -Horizontal(kViewAxis);
  for (const float side : {50.f, -50.f}) {
    voru->SetRotation(FromYaw(side) * LookAlong(viewer));
    RunGameFor(1);
    // The body is turned 50 degrees away from the viewer. A head that simply followed the body
    // would also be 50 degrees off, so a smaller angle shows that it turns back.
    EXPECT_LT(DegreesBetween(Horizontal(BodyPart("Head").Self().Forward()), viewer), 50) << side;
  }
}

TEST_F(PoseTest, ACharacterTurnsByMovingTheFeet) {
  // Applies the shin's offset from its parent once more in the shin's own space, which gives the
  // lower end of a shin that is as long as the thigh.
  const auto ankle = [&](const char* shin) {
    const SpaceNode& node = BodyPart(shin).Self();
    return TransformPoint(node.ToWorld(), node.LocalPosition());
  };
  for (const float yaw : {120.f, 0.f}) {
    std::array last{ankle("LeftShin"), ankle("RightShin")};
    Start(voru->TweenRotation(60, false));  // replaced by the next turn immediately
    WaitAndMeasureSeconds(Start(voru->TweenRotation(yaw, false)), [&] {
      const std::array now{ankle("LeftShin"), ankle("RightShin")};
      // Sorts the distances of both feet in this frame. If they moved by 0.002 and 0.03 units, the
      // first one is the standing foot and the second one the stepping foot. One foot has to stay
      // in place in each frame.
      const auto [standing, stepping] =
          std::minmax({glm::distance(now[0], last[0]), glm::distance(now[1], last[1])});
      EXPECT_LT(standing, 0.01f);
      EXPECT_LT(stepping, 0.04f) << "the foot jumps";
      last = now;
    });
  }
}

TEST_F(PoseTest, ATalkingCharacterStandsOnOneStraightLeg) {
  WaitAndMeasureSeconds(Start(voru->PlayAnimation("TalkPlate", false)), [&] {
    float leastBend = 180;
    for (const char* side : {"LeftFoot", "RightFoot"}) {
      const SpaceNode &foot = BodyPart(side).Self(), &shin = *foot.ParentSpaceNode();
      EXPECT_LT(DegreesBetween(foot.Up(), kUp), 8);
      // Keeps the smaller bend of the two knees. One leg may be bent freely, as long as the other
      // one stays below 25 degrees.
      leastBend = std::min(leastBend, DegreesBetween(shin.Up(), shin.ParentSpaceNode()->Up()));
    }
    EXPECT_LT(leastBend, 25);
  });
}

TEST_F(PoseTest, TheCloakStaysOnTheWhistlersShoulders) {
  auto& whistler =
      Template::Load("museum/characters/inspector")->Copy<CharacterInstance>(stage->world.Scene());
  whistler.SetSkin("outline");
  const auto& cloak = dynamic_cast<const SpaceNode&>(*whistler.Self().FindDeep("Cloak"));
  WaitAndMeasureSeconds(Start(whistler.WalkTo({0, 0, 4}, 1, -1, 1, 1)),
                        [&] { EXPECT_LT(DegreesBetween(cloak.Up(), cloak.ParentSpaceNode()->Up()), 20); });
}

TEST_F(PoseTest, ALoosePartLagsBehindAndSwingsBack) {
  SpaceNode& tassel = voru->Self().AddChild("Tassel");
  tassel.SetLocalPosition(kUp);
  tassel.Add<JiggleJoint>();
  RunGameFor(0.1);
  voru->MoveTo({9, 0, 0}, false);
  stage->Step(kFrame);
  // The character jumps 9 units in one frame. The part stays behind, but it may be no more than 2
  // units from the character's origin, which is twice its distance at rest.
  EXPECT_NEAR(glm::length(tassel.LocalPosition()), 2, 0.01);
  RunGameFor(2);
  EXPECT_THAT(tassel.LocalPosition(), IsAt(kUp));
}

}  // namespace
}  // namespace Vantorel::Museum
