/*
 * Checks what a visitor sees of a character apart from its movements: darkness, tint and opacity,
 * the cells of the face texture, the glow, and the events of a trigger zone around it. The face
 * tests read the texture offsets of the materials after each step, since blinking and talking
 * change them over time. Random behaviour is switched off where it would disturb a check, or
 * sampled often enough to show both outcomes.
 */
#include "museum/modelling/Components.h"
#include "museum/world/characters/CharacterTest.h"
#include "museum/world/characters/acting/StateBehaviours.h"
#include "museum/world/characters/decorations/CharacterAnimationTrigger.h"
#include "museum/world/rooms/MuseumBuildingManager.h"

namespace Vantorel::Museum {
namespace {

using LookTest = CharacterTest;

TEST_F(LookTest, ACharacterIsAsDarkAsTheLastRoom) {
  Modelling::RegisterModellingComponents();
  Template::Load("museum/sample/building")->Copy(stage->world.Scene());
  RunGameFor(0.1);
  const auto& dust = *voru->Self().FindDeep("Dust")->Get<SpaceParticles>();
  RoomDefinition &first = *MuseumBuildingManager::Current()->AllRooms().front(),
                 &room = *MuseumBuildingManager::Current()->AllRooms().back();
  first.SetSceneDarkness(0.4f);
  // Sets the position directly, as walking does. MoveTo() would also update the character's darkness at once.
  voru->Self().SetWorldPosition(first.CalculateBounds().Centre() * Vec3(1, 0, 1));
  RunGameFor(0.6);
  EXPECT_EQ(BodyPart("Head").darkness, 0.4f);
  // The second place, {-90, 0, -90} after the multiplication, is far away. The character must
  // still take the 0.2 of the room it was in before.
  for (const auto& [place, darkness] :
       {std::pair(room.CalculateBounds().Centre(), 0.7f), {Vec3(-90), 0.2f}}) {
    room.SetSceneDarkness(darkness);
    voru->MoveTo(place * Vec3(1, 0, 1), false);
    EXPECT_EQ(BodyPart("Head").darkness, darkness);
    EXPECT_EQ(dust.darkness, darkness) << "the dust from the broom";
  }
  voru->SetTintColor({1, 0, 0, 1});
  voru->TweenOpacity(0, 0.5f);
  EXPECT_EQ(dust.color, Color().WithAlpha(0.5f)) << "dust fades with the character but keeps its own colour";
}

TEST_F(LookTest, TheFaceBlinksAndTalks) {
  // Turns a texture offset into whole cells of a tenth of the texture, for example 0.2 and -0.2
  // into (2, -2). Rounding makes the exact comparisons below possible.
  const auto cell = [&](const char* part) {
    return glm::ivec2(glm::round(BodyPart(part).GetMaterial()->tiling.offset * 10.f));
  };
  // Random eye movements would sometimes disturb the test.
  voru->FacialExpressions->EnableEyeWandering = false;
  voru->Self().Get<RandomAnimationSwitch>()->noTransitionChance = 1;  // no random yawning either
  voru->Animation->Animator->SetNumber("pastime", -1);
  const glm::ivec2 blink(2, -2);
  voru->SetEyes(EyeState::Wink);
  EXPECT_EQ(cell("Eyes"), glm::ivec2(4, -1));

  characters->FacialExpressionTalk(kVoru, 5);
  bool blinked = false, spoke = false;
  // The frames of the blink and of the open mouth aren't known in advance, so the loop collects
  // whether each was seen at least once. After it the mouth must be closed again.
  for (int frame = 0; frame < 82; ++frame) {
    stage->Step();
    blinked |= cell("Eyes") == blink;
    spoke |= cell("Mouth") != glm::ivec2(0);
  }
  EXPECT_TRUE(blinked && spoke);
  EXPECT_EQ(cell("Mouth"), glm::ivec2(0));

  const auto joy = PlayAnimation("JoyHug");
  RunGameFor(0.3);
  EXPECT_NE(cell("Eyes"), glm::ivec2(0));
  WaitAndMeasureSeconds(joy);
  // A blink may happen to fall into this very frame, so its cell is accepted besides the neutral
  // one.
  EXPECT_THAT(cell("Eyes"), AnyOf(glm::ivec2(0), blink));

  const auto sorrow = PlayAnimation("TalkSad");
  RunGameFor(0.3);
  EXPECT_NE(cell("Mouth"), glm::ivec2(0));
  voru->FacialExpressions->Listen("");
  EXPECT_EQ(cell("Mouth"), glm::ivec2(0)) << "the mouth closes although the gesture continues";
  WaitAndMeasureSeconds(sorrow);

  for (const char* feeling : {"sad", ""}) {
    voru->FacialExpressions->Feel(feeling);
    // The right side is true for the empty feeling alone. Being sad must change the mouth, and
    // clearing the feeling must restore the neutral cell.
    EXPECT_EQ(cell("Mouth") == glm::ivec2(0), feeling == std::string());
  }

  voru->FacialExpressions->Feel("moved");
  characters->FacialExpressionTalk(kVoru, 5);
  for (int frame = 0; frame < 82; ++frame) {
    stage->Step();
    EXPECT_THAT(cell("Mouth"), AnyOf(glm::ivec2(0), glm::ivec2(0, -1)))
        << "the mouth smiles and never opens wide";
  }

  voru->FacialExpressions->Listen("happy");
  const glm::ivec2 broadSmile = cell("Mouth");
  EXPECT_NE(broadSmile, glm::ivec2(0));
  int broad = 0, small = 0;
  // Takes 40 samples, 0.3 s apart, which covers 12 s of listening. The game runs in the loop's
  // last expression, so the first sample is taken before any time passes.
  for (int look = 0; look < 40; ++look, RunGameFor(0.3)) ++(cell("Mouth") == broadSmile ? broad : small);
  EXPECT_TRUE(broad > 0 && small > 0) << "the broad smile must alternate with a small one";
}

TEST_F(LookTest, TheGlowFadesFromItsCurrentStrength) {
  voru->Glow->pulseRange = {0, 1};
  voru->Glow->SetEnabled(true);
  RunGameFor(3);
  // The argument is 1, yet the fade takes about 0.5 s, because it begins at the strength that the
  // pulse has reached by then and not at full strength.
  EXPECT_NEAR(WaitAndMeasureSeconds(Start(voru->Glow->FadeOut(1))), 0.5, 0.05);
  EXPECT_FALSE(voru->Glow->IsEnabled());
}

TEST_F(LookTest, AZoneReportsTheFirstEntryAndTheLastExit) {
  auto& zone = stage->world.Scene().AddChild<SpaceNode>("Zone");
  zone.Add<BoxCollider>().isTrigger = true;
  auto& trigger = zone.Add<CharacterAnimationTrigger>();
  int entered = 0, left = 0;
  const auto entering = trigger.TriggerEnter.Subscribe([&] { ++entered; });
  const auto leaving = trigger.TriggerExit.Subscribe([&] { ++left; });
  characters->SpawnCharacter(kGuard, true);
  RunGameFor(0.1);
  // The guard is still in the zone when Voru leaves, so the exit isn't reported until the guard is
  // removed as well.
  voru->MoveTo({9, 0, 0}, false);
  RunGameFor(0.1);
  EXPECT_THAT(std::pair(entered, left), Pair(1, 0));
  characters->RemoveCharacter(kGuard, false);
  RunGameFor(0.1);
  EXPECT_THAT(std::pair(entered, left), Pair(1, 1));
}

}  // namespace
}  // namespace Vantorel::Museum
