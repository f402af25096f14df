/*
 * Plays animations on Voru and checks how long they last, what interrupts them and what state the
 * character is in afterwards. The tests start coroutines with PlayAnimation() or Walk() and then
 * advance the simulated clock, either for a fixed time or until a coroutine ends. A plain request
 * replaces a running gesture, while a request with the skip flag ends at once if the character is
 * busy. The wait for "SitDown" ends almost immediately, so some tests let extra time pass before
 * they rely on the seated pose.
 */
#include "museum/assets/sound/SoundEffectBank.h"
#include "museum/world/characters/CharacterTest.h"
#include "museum/world/characters/acting/StateBehaviours.h"
#include "museum/world/characters/orders/Seats.h"

namespace Vantorel::Museum {
namespace {

using ActingTest = CharacterTest;

TEST_F(ActingTest, AnimationsWaitInterruptOrAreDropped) {
  Notes states;
  voru->Animation->Animator->onEnter.Subscribe(*voru,
                                               [&](const std::string& state) { states.push_back(state); });
  const auto clap = PlayAnimation("Clap");
  RunGameFor(0.3);
  // The talk gesture is requested 0.3 s into the clap. It must end the clap's coroutine and still
  // last its own full 3.9 s.
  EXPECT_NEAR(WaitAndMeasureSeconds(PlayAnimation("TalkLow")), 3.9, 0.15);
  EXPECT_FALSE(clap.Running());

  EXPECT_LT(WaitAndMeasureSeconds(PlayAnimation("SitDown")), 0.1);
  EXPECT_EQ(characters->GetAnimationState(kVoru), "sitting");
  // A seated character doesn't count as idle here: the coroutine ends at once, and "Wave" is
  // missing from the list of states below.
  EXPECT_FALSE(PlayAnimation("Wave", /*skip=*/true).Running());
  WaitAndMeasureSeconds(PlayAnimation("StandUp"));
  EXPECT_EQ(characters->GetAnimationState(kVoru), "standing");
  EXPECT_THAT(states, ElementsAre("Clap", "Move", "TalkLow", "Move", "SitDown", "Seated", "StandUp", "Move"));

  WaitAndMeasureSeconds(PlayAnimation("SitDown"));
  const auto isAtSeat = [&] { return glm::length(PositionOf(kVoru)) < Seats::kFeetToSeatDistance + 0.01f; };
  // Voru sat down at the origin, so the length of the position is the distance from the seat's
  // place. In each frame the character must be idle or still at the seat, which fails if it slides
  // away before it has stood up.
  WaitAndMeasureSeconds(Walk(kVoru, {2, 0, 0}), [&] { EXPECT_TRUE(voru->Animation->Idle() || isAtSeat()); });
  const auto wave = PlayAnimation("Wave");
  EXPECT_FALSE(PlayAnimation("TalkLow", /*skip=*/true).Running())
      << "a skippable gesture must not replace the wave";
  EXPECT_NEAR(WaitAndMeasureSeconds(wave), 2.6, 0.15) << "an old interrupt must not shorten the wave";
}

TEST_F(ActingTest, AnIdleCharacterPlaysPastimesUntilItIsNeeded) {
  voru->Self().Get<RandomAnimationSwitch>()->noTransitionChance = 0;
  auto& bank = stage->world.Scene().AddChild("Sounds").Add<SoundEffectBank>();
  const auto clap = PlayAnimation("Clap");
  RunGameFor(0.5);
  EXPECT_TRUE(bank.Self().GetInChildren<AudioSource>()->IsPlaying());
  WaitAndMeasureSeconds(clap);

  const auto act = [&] { return voru->Animation->CurrentAnimation()->AnimationId; };
  // Waits at most 15 s, which is 900 frames, but stops at the first frame with another animation,
  // so that the walk below interrupts a pastime near its beginning.
  for (int frames = 0; act() == "default" && frames < 15 / kFrame; ++frames) stage->Step(kFrame);
  EXPECT_THAT(act(), AnyOf("LookRound", "Rock", "Yawn", "Lace"));
  EXPECT_NEAR(WaitAndMeasureSeconds(Walk(kVoru, {2, 0, 0})), 2.1, 0.3);
}

TEST_F(ActingTest, CharactersInterruptedTogetherDontMoveInSyncAfterwards) {
  const Engine::Ref guard(*characters->EnsureCharacterSpawned(kGuard, {3, 0, 0}, false, true, false));
  // The random movements depend on the name of the node, which is the same for all characters of this test.
  guard->Self().name = "Guard";
  // Both animators restart in the same frame. Without a difference between the characters, they
  // would show the same pose from here on.
  for (const auto& person : {guard, voru}) person->Animation->ResetAnimator();
  RunGameFor(0.5);
  const auto leaning = [](const auto& person) {
    return dynamic_cast<const SpaceNode&>(*person->Self().Find("Hips/Chest")).LocalRotation();
  };
  EXPECT_GT(DegreesBetween(leaning(guard), leaning(voru)), 0.2f);
}

TEST_F(ActingTest, AllAnimationsForDialogueExist) {
  // A skippable animation ends at once if the character is busy. A duration above 1 s therefore
  // also shows that the previous gesture has returned to idle.
  for (int i = 1; i <= 5; ++i)
    EXPECT_GT(WaitAndMeasureSeconds(PlayAnimation(fmt::format("Talk{}", i).c_str(), true)), 1) << i;
  WaitAndMeasureSeconds(PlayAnimation("SitDown"));
  RunGameFor(2);
  EXPECT_NEAR(WaitAndMeasureSeconds(PlayAnimation("SitTalk")), 2.2, 0.2);
  WaitAndMeasureSeconds(PlayAnimation("TalkUp"));
  WaitAndMeasureSeconds(PlayAnimation("TalkHeart"));
  const std::string stateAfterGestures = characters->GetAnimationState(kVoru);
  EXPECT_EQ(stateAfterGestures, "sitting") << "these gestures don't make the character stand up";
  RunGameFor(1);
  EXPECT_EQ(characters->GetAnimationState(kVoru), "sitting");
}

TEST_F(ActingTest, OneArmedGesturesUseTheHandThatIsMoreVisible) {
  auto& camera = stage->world.Scene().AddChild<SpaceNode>("Camera").Add<Camera>();
  camera.Self().SetWorldPosition({-20, 20, -20});
  camera.Self().SetWorldRotation(LookAlong({1, -1, 1}));
  const SpaceNode &left = BodyPart("LeftForearm").Self(), &right = BodyPart("RightForearm").Self();
  // Turns the character, lets the gesture run for a second and compares the heights of the
  // forearms while it is still playing. The clap then replaces the gesture and is awaited, so that
  // the next call doesn't start with a raised arm.
  const auto raisesTheRight = [&](const char* gesture, Vec3 facing) {
    voru->LookTowards(voru->Self().WorldPosition() + facing, true);
    const auto playing = PlayAnimation(gesture);
    RunGameFor(1);
    const bool isRight = right.WorldPosition().y > left.WorldPosition().y;
    WaitAndMeasureSeconds(PlayAnimation("Clap"));
    return isRight;
  };
  const Vec3 toTheRight{1, 0, -1}, toTheLeft{-1, 0, 1};
  EXPECT_TRUE(raisesTheRight("TalkEar", toTheRight)) << "the hand that is nearer to the camera";
  EXPECT_FALSE(raisesTheRight("TalkEar", toTheLeft));
  EXPECT_FALSE(raisesTheRight("TalkUp", toTheRight)) << "the hand that is farther from the camera";
  EXPECT_TRUE(raisesTheRight("TalkUp", toTheLeft));
  // The last check repeats the gesture and direction of the first one, so the torch alone accounts
  // for the other hand.
  voru->PropManager->SpawnProp("Flashlight");
  RunGameFor(1);
  EXPECT_FALSE(raisesTheRight("TalkEar", toTheRight)) << "the right hand holds a torch";
}

TEST_F(ActingTest, WaitingForAnAnimationEndsAfterATimeout) {
  EXPECT_LT(WaitAndMeasureSeconds(PlayAnimation("StandUp")), 0.2);
  EXPECT_FALSE(PlayAnimation("juggle").Running());
  // Taking the reports also empties them. Otherwise the destructor of CharacterTest would fail
  // because of this expected message.
  EXPECT_THAT(TakeWarningsAndErrors(), ElementsAre(HasSubstr("juggle")));

  const auto forgotten = PlayAnimation("Clap");
  voru->Animation->ResetAnimator();
  EXPECT_LT(WaitAndMeasureSeconds(forgotten), 0.1);

  // A disabled animator can't report the end of the clap. The coroutine must give up by itself
  // within the 40 s that WaitAndMeasureSeconds() allows.
  voru->Animation->Animator->SetEnabled(false);
  WaitAndMeasureSeconds(PlayAnimation("Clap"));
}

TEST_F(ActingTest, ACharacterReactsToALineOnlyWhileIdle) {
  const auto answers = [&] { return voru->Animation->Animator->Flag("answering"); };
  voru->Animation->PlayReaction("LookDown");
  RunGameFor(0.5);
  EXPECT_TRUE(answers());
  const auto walk = Walk(kVoru, {3, 0, 0});
  RunGameFor(1);
  EXPECT_FALSE(answers()) << "a walking character would glide";
  WaitAndMeasureSeconds(walk);
  const auto clap = PlayAnimation("Clap");
  RunGameFor(0.1);
  voru->Animation->PlayReaction("Nod");
  RunGameFor(0.3);
  EXPECT_FALSE(answers());
  WaitAndMeasureSeconds(clap);
  WaitAndMeasureSeconds(PlayAnimation("SitDown"));
  RunGameFor(2.5);
  voru->Animation->PlayReaction("Nod");
  RunGameFor(0.3);
  EXPECT_TRUE(answers()) << "also while seated";
}

TEST_F(ActingTest, RandomAnimationsAreChosenByTheirWeights) {
  auto& chooser = voru->Self().Add<RandomAnimationSwitch>();
  chooser.idParameter = "fidget";
  chooser.transitionChances = {1, 0, 2};
  std::map<int, double> shares;
  for (int i = 0; i < 10000; ++i) {
    chooser.OnStateEnter(*voru->Animation->Animator);
    shares[static_cast<int>(voru->Animation->Animator->Number("fidget"))] += 1e-4;
  }
  // The weights 1, 0 and 2 share the 0.3 that -1 leaves over: 0.3 * 1/3 = 0.1 for index 0 and 0.3
  // * 2/3 = 0.2 for index 2. Index 1 has no weight and must not occur at all, because
  // ElementsAre() accepts no further key.
  EXPECT_THAT(shares, ElementsAre(Pair(-1, DoubleNear(0.7, 0.03)), Pair(0, DoubleNear(0.1, 0.03)),
                                  Pair(2, DoubleNear(0.2, 0.03))));
}

}  // namespace
}  // namespace Vantorel::Museum
