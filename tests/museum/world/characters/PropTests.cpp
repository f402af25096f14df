/*
 * Lets Voru take out and put away props and tools, and checks when they become visible and how
 * they affect the animation. Props go through the PropManager, whereas the spade appears as part
 * of the digging animation. The flags "holding" and "stowing" of the animator tell the phases
 * apart.
 */
#include "museum/world/characters/CharacterTest.h"

namespace Vantorel::Museum {
namespace {

using PropTest = CharacterTest;

TEST_F(PropTest, APropSetsThePoseAndLaterTheLookTarget) {
  auto& torch = *voru->Self().FindDeep("Flashlight")->Get<PropDefinition>();
  torch.LookTarget = torch.Self();
  // The look target is set with a delay: after 0.5 s it must still be missing, after 1.5 s it must
  // be there. The short round also checks that putting the torch away early cancels the pending
  // target.
  for (const double seconds : {0.5, 1.5}) {
    voru->PropManager->SpawnProp("Flashlight");
    RunGameFor(seconds);
    EXPECT_TRUE(torch.Self().IsActive() && voru->Animation->Animator->Flag("holding"));
    EXPECT_EQ(voru->Animation->LookAt == torch.LookTarget, seconds > 1);
    voru->PropManager->DespawnCurrentProp();
    RunGameFor(1);
    EXPECT_FALSE(torch.Self().IsActive() || voru->Animation->Animator->Flag("holding") ||
                 voru->Animation->LookAt);
  }
}

TEST_F(PropTest, PropsAreTakenOutOrPutAwayBeforeAWalkBegins) {
  RunGameFor(1);
  for (const bool takes : {true, false}) {
    const Vec3 here = voru->Self().WorldPosition();
    takes ? voru->PropManager->SpawnProp("Wipe") : voru->PropManager->DespawnCurrentProp();
    const auto walk = Start(voru->WalkTo(here + kForward * 2.f, 1, -1, 1, 1));
    RunGameFor(0.5);
    // Half a second after the order, the character must not have moved at all, because handling
    // the prop comes first.
    EXPECT_EQ(voru->Self().WorldPosition(), here) << takes;
    EXPECT_TRUE(voru->Self().FindDeep("Cloth")->IsActive())
        << "the prop must be visible while it is taken out or put away";
    EXPECT_EQ(voru->Animation->Animator->Flag("stowing"), !takes);
    WaitAndMeasureSeconds(walk);
    EXPECT_GT(glm::distance(voru->Self().WorldPosition(), here), 1) << takes;
    EXPECT_EQ(voru->Self().FindDeep("Cloth")->IsActive(), takes);
  }
}

TEST_F(PropTest, TheTorchFollowsTheEyesButNeverShinesBackwards) {
  voru->PropManager->SpawnProp("Flashlight");
  const SpaceNode& torch = voru->Self().FindDeep("Flashlight")->Get<PropDefinition>()->Self();
  for (const float ahead : {3.f, -3.f}) {
    voru->Animation->GlanceAt(voru->Self(), voru->Self().Forward() * ahead + kUp, 9);
    RunGameFor(4);
    // Looking ahead, the beam stays within about 37 degrees of the character's direction. With a
    // target behind the back, it may turn away by up to 120 degrees.
    EXPECT_GT(glm::dot(-torch.Up(), voru->Self().Forward()), ahead > 0 ? 0.8f : -0.5f);
  }
}

TEST_F(PropTest, AnInterruptedCharacterPutsTheToolAway) {
  const Node& spade = *voru->Self().FindDeep("Spade");
  const auto digging = PlayAnimation("Dig");
  RunGameFor(1);
  EXPECT_TRUE(spade.IsActive());
  // The clap replaces the digging before its regular end, so the spade must also disappear on this
  // path.
  WaitAndMeasureSeconds(PlayAnimation("Clap"));
  EXPECT_FALSE(spade.IsActive());
}

}  // namespace
}  // namespace Vantorel::Museum
