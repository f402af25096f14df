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
  const auto clap = Play("Clap");
  RunFor(0.3);
  EXPECT_NEAR(Finish(Play("TalkLow")), 3.9, 0.15);
  EXPECT_FALSE(clap.Running());

  EXPECT_LT(Finish(Play("SitDown")), 0.1);
  EXPECT_EQ(cast->GetAnimationState(kVoru), "sitting");
  EXPECT_FALSE(Play("Wave", /*skip=*/true).Running());
  Finish(Play("StandUp"));
  EXPECT_EQ(cast->GetAnimationState(kVoru), "standing");
  EXPECT_THAT(states, ElementsAre("Clap", "Move", "TalkLow", "Move", "SitDown", "Seated", "StandUp", "Move"));

  Finish(Play("SitDown"));
  const auto isAtSeat = [&] { return glm::length(Place()) < Seats::kFeetToSeatDistance + 0.01f; };
  Finish(Walk(kVoru, {2, 0, 0}), [&] { EXPECT_TRUE(voru->Animation->Idle() || isAtSeat()); });
  const auto wave = Play("Wave");
  EXPECT_FALSE(Play("TalkLow", /*skip=*/true).Running()) << "a skippable gesture must not replace the wave";
  EXPECT_NEAR(Finish(wave), 2.6, 0.15) << "an old interrupt must not shorten the wave";
}

TEST_F(ActingTest, AnIdleCharacterPlaysPastimesUntilItIsNeeded) {
  voru->Self().Get<RandomAnimationSwitch>()->noTransitionChance = 0;
  auto& bank = stage->world.Scene().AddChild("Sounds").Add<SoundEffectBank>();
  const auto clap = Play("Clap");
  RunFor(0.5);
  EXPECT_TRUE(bank.Self().GetInChildren<AudioSource>()->IsPlaying());
  Finish(clap);

  const auto act = [&] { return voru->Animation->CurrentAnimation()->AnimationId; };
  for (int frames = 0; act() == "default" && frames < 15 / kFrame; ++frames) stage->Step(kFrame);
  EXPECT_THAT(act(), AnyOf("LookRound", "Rock", "Yawn", "Lace"));
  EXPECT_NEAR(Finish(Walk(kVoru, {2, 0, 0})), 2.1, 0.3);
}

TEST_F(ActingTest, CharactersInterruptedTogetherDontMoveInSyncAfterwards) {
  const Engine::Ref guard(*cast->EnsureCharacterSpawned(kGuard, {3, 0, 0}, false, true, false));
  // The random movements depend on the name, and added characters have the same name.
  guard->Self().name = "Guard";
  for (const auto& person : {guard, voru}) person->Animation->ResetAnimator();
  RunFor(0.5);
  const auto leaning = [](const auto& person) {
    return dynamic_cast<const SpaceNode&>(*person->Self().Find("Hips/Chest")).LocalRotation();
  };
  EXPECT_GT(DegreesBetween(leaning(guard), leaning(voru)), 0.2f);
}

TEST_F(ActingTest, AllAnimationsForDialogueExist) {
  for (int i = 1; i <= 5; ++i) EXPECT_GT(Finish(Play(fmt::format("Talk{}", i).c_str(), true)), 1) << i;
  Finish(Play("SitDown"));
  RunFor(2);
  EXPECT_NEAR(Finish(Play("SitTalk")), 2.2, 0.2);
  Finish(Play("TalkUp"));
  Finish(Play("TalkHeart"));
  EXPECT_EQ(cast->GetAnimationState(kVoru), "sitting")
      << "gestures that are possible while seated keep the character seated";
  RunFor(1);
  EXPECT_EQ(cast->GetAnimationState(kVoru), "sitting");
}

TEST_F(ActingTest, OneArmedGesturesUseTheHandThatIsMoreVisible) {
  auto& camera = stage->world.Scene().AddChild<SpaceNode>("Camera").Add<Camera>();
  camera.Self().SetWorldPosition({-20, 20, -20});
  camera.Self().SetWorldRotation(LookAlong({1, -1, 1}));
  const SpaceNode &left = Part("LeftForearm").Self(), &right = Part("RightForearm").Self();
  const auto raisesTheRight = [&](const char* gesture, Vec3 facing) {
    voru->LookTowards(voru->Self().WorldPosition() + facing, true);
    const auto playing = Play(gesture);
    RunFor(1);
    const bool isRight = right.WorldPosition().y > left.WorldPosition().y;
    Finish(Play("Clap"));
    return isRight;
  };
  const Vec3 toTheRight{1, 0, -1}, toTheLeft{-1, 0, 1};
  EXPECT_TRUE(raisesTheRight("TalkEar", toTheRight)) << "the hand that is nearer to the camera";
  EXPECT_FALSE(raisesTheRight("TalkEar", toTheLeft));
  EXPECT_FALSE(raisesTheRight("TalkUp", toTheRight)) << "the hand that is farther from the camera";
  EXPECT_TRUE(raisesTheRight("TalkUp", toTheLeft));
  voru->PropManager->SpawnProp("Flashlight");
  RunFor(1);
  EXPECT_FALSE(raisesTheRight("TalkEar", toTheRight)) << "the right hand holds a torch";
}

TEST_F(ActingTest, WaitingForAnAnimationEndsAfterATimeout) {
  EXPECT_LT(Finish(Play("StandUp")), 0.2);
  EXPECT_FALSE(Play("juggle").Running());
  EXPECT_THAT(TakeReports(), ElementsAre(HasSubstr("juggle")));

  const auto forgotten = Play("Clap");
  voru->Animation->ResetAnimator();
  EXPECT_LT(Finish(forgotten), 0.1);

  voru->Animation->Animator->SetEnabled(false);
  Finish(Play("Clap"));
}

TEST_F(ActingTest, ACharacterReactsToALineOnlyWhileIdle) {
  const auto answers = [&] { return voru->Animation->Animator->Flag("answering"); };
  voru->Animation->PlayReaction("LookDown");
  RunFor(0.5);
  EXPECT_TRUE(answers());
  const auto walk = Walk(kVoru, {3, 0, 0});
  RunFor(1);
  EXPECT_FALSE(answers()) << "a walking character would glide";
  Finish(walk);
  const auto clap = Play("Clap");
  RunFor(0.1);
  voru->Animation->PlayReaction("Nod");
  RunFor(0.3);
  EXPECT_FALSE(answers());
  Finish(clap);
  Finish(Play("SitDown"));
  RunFor(2.5);
  voru->Animation->PlayReaction("Nod");
  RunFor(0.3);
  EXPECT_TRUE(answers()) << "also while seated";
}

TEST_F(ActingTest, RandomSwitchesGoByTheirWeights) {
  auto& chooser = voru->Self().Add<RandomAnimationSwitch>();
  chooser.idParameter = "fidget";
  chooser.transitionChances = {1, 0, 2};
  std::map<int, double> shares;
  for (int i = 0; i < 10000; ++i) {
    chooser.OnStateEnter(*voru->Animation->Animator);
    shares[static_cast<int>(voru->Animation->Animator->Number("fidget"))] += 1e-4;
  }
  EXPECT_THAT(shares, ElementsAre(Pair(-1, DoubleNear(0.7, 0.03)), Pair(0, DoubleNear(0.1, 0.03)),
                                  Pair(2, DoubleNear(0.2, 0.03))));
}

}  // namespace
}  // namespace Vantorel::Museum
