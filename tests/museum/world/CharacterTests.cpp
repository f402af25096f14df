/*
 * Puts the cast on a simulated floor and checks how people walk, make way, act, speak and are
 * saved. The fixture lays the ground, loads the cast and spawns Voru. The tests start routines on
 * the cast or on a character, step the world frame by frame with Pass or Finish, and look at
 * places, opacity, poses and the save. Finish returns the time that a routine still needed, so
 * many expectations are durations. Reports gather in the stage and must be gone at the end, so a
 * test that provokes one takes it out first.
 */
#include "engine/Components.h"
#include "engine/base/Random.h"
#include "engine/canvas/Canvases.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/navigation/Navigation.h"
#include "engine/space/Camera.h"
#include "engine/space/Colliders.h"
#include "museum/assets/sound/SoundEffectBank.h"
#include "museum/data/DataTest.h"
#include "museum/data/save/SaveSections.h"
#include "museum/data/variables/GlobalVariables.h"
#include "museum/modelling/Components.h"
#include "museum/world/Axes.h"
#include "museum/world/Components.h"
#include "museum/world/characters/WorldCharacterManager.h"
#include "museum/world/characters/acting/StateBehaviours.h"
#include "museum/world/characters/decorations/CharacterAnimationTrigger.h"
#include "museum/world/characters/orders/Seats.h"
#include "museum/world/characters/pose/JiggleJoint.h"
#include "museum/world/characters/work/AtWork.h"
#include "museum/world/furnishing/Handhold.h"
#include "museum/world/rooms/MuseumBuildingManager.h"

namespace Vantorel::Museum {
namespace {

using Zelbrook::Utils::CoroutinePlus;

constexpr CharacterId kVoru = 57, kGuard = 2;  // the cast has only her
constexpr double kFrame = 1. / 60;

// Also used for directions and colours, which are compared as points in space.
MATCHER_P(IsAt, place, "") {
  return glm::distance(Vec3(arg), place) < 0.11f;
}

// A floor of 40 by 40 with a table of 2 by 2 at (0, 10).
struct CharacterTest : DataTest {
  // The order counts: types are registered before templates are loaded, and the ground and the
  // table are there before anybody is spawned on them.
  CharacterTest() {
    RegisterEngineComponents();
    RegisterWorldComponents();
    GroundPlan plan;
    plan.AddFloor(MeshShape::Square(), PlaceMatrix(Vec3(0), FromEuler({90, 0, 0}), Vec3(40)));
    Ways().SetGround(Ground(plan));
    Ways().AddObstacle({.centre = {0, 0.5f, 10}, .size = {2, 1, 2}});
    cast = Template::Load("museum/world/characters")->Copy<WorldCharacterManager>(stage->world.Scene());
    // This is Voru's own entry, which has to exist, since the result of the search is used
    // unchecked. It is changed before she is spawned, because that is when the template is needed.
    std::ranges::find(cast->CharacterDataDefinitions, "best-friend", &CharacterDataDefinition::EngineId)
        ->CharacterTemplate = "museum/characters/placeholder";
    voru = cast->EnsureCharacterSpawned(kVoru, Vec3(0), false, false, false);
    Pass(0.1);
  }
  ~CharacterTest() override { EXPECT_EQ(stage->reports, Notes{}); }

  Navigation& Ways() { return stage->world.Get<Navigation>(); }
  // Counts whole frames and drops the rest, so durations are exact only to a frame.
  void Pass(double seconds) { stage->Step(kFrame, static_cast<int>(seconds / kFrame)); }
  static CoroutinePlus Start(Routine routine) {
    return CoroutineDirector::StartCoroutine(std::move(routine));
  }
  // The seconds that it still took.
  double Finish(const CoroutinePlus& running, const std::function<void()>& eachFrame = [] {}) {
    int frames = 0;
    for (; running.Running() && frames < 40 / kFrame; ++frames) {
      stage->Step(kFrame);
      eachFrame();
    }
    EXPECT_FALSE(running.Running());
    return frames * kFrame;
  }
  // A negative maxDuration sets no limit. With a limit, a walk that would take longer is cut
  // short, as the "unseen" case below shows.
  CoroutinePlus Walk(CharacterId id, Vec3 goal, float maxDuration = -1, float speed = 1) {
    return Start(cast->WalkToCoroutine(id, goal, maxDuration, speed, 1, 1));
  }
  CoroutinePlus Play(const char* name, bool skip = false) {
    return Start(cast->PlayAnimation(kVoru, name, skip));
  }
  Vec3 Place() const { return cast->GetPosition(kVoru); }
  // Raising Writing makes the listeners bring Progression up to date, as before a real save. The
  // file itself is thrown away. The result refers to the live map, so it should be read before the
  // next change.
  static auto& Saved() {
    SaveFile save;
    SaveSections::Current().Writing.Raise(save);
    return Progression::Current().CurrentlySpawnedCharacterLocations;
  }
  MeshRenderer& Part(const char* name) { return *voru->Self().FindDeep(name)->Get<MeshRenderer>(); }
  // Empties the list as well, or the destructor would fail the test for reports that were
  // expected.
  Notes TakeReports() { return std::exchange(stage->reports, {}); }

  Engine::Ref<WorldCharacterManager> cast;
  // Turns false when the character is removed, which NothingOutlivesARemovedCharacter relies on.
  Engine::Ref<CharacterInstance> voru;
};

TEST(PathTest, IsMeasuredByLengthEvenWithoutAny) {
  // The corner is 4 long, with one stretch of no length in it. The fraction 0.875 is 3.5 along the
  // way: 3 to the corner and 0.5 beyond it. The second path has no length at all, where dividing
  // by it would give no number.
  const Path corner({{0, 0, 0}, {3, 0, 0}, {3, 0, 0}, {3, 0, 1}}), point({Vec3(1), Vec3(1)});
  EXPECT_EQ(corner.GetPointAtFraction(0.875f), Vec3(3, 0, 0.5f));
  EXPECT_EQ(corner.GetPointAtFraction(2), Vec3(3, 0, 1));
  float fraction = 0;
  // The point is 1 away both from (2, 0, 0) on the first stretch and from the end of the path.
  EXPECT_EQ(corner.FindClosestPoint({2, 0, 1}, fraction), Vec3(3, 0, 1)) << "the later of two as near";
  EXPECT_EQ(fraction, 1);
  EXPECT_EQ(point.GetPointAtFraction(0.5f), Vec3(1));
  EXPECT_EQ(point.FindClosestPoint(Vec3(5), fraction), Vec3(1));
  EXPECT_EQ(fraction, 1);
}

TEST_F(CharacterTest, EveryKindOfWalkEndsAtItsGoalInSight) {
  struct Case {
    const char* name;
    Vec3 goal;
    float maxDuration, speed;
    double seconds;
    bool fades;
  };
  // The seconds show that the speed has limits: 8 units take 5.1 at speed 1, but 4 units at a
  // tenth of it take 4.9 and not ten times as long as usual. Only a goal that can't be reached on
  // foot may make her fade.
  for (const Case& walk : {Case{"walking", {8, 0, 0}, -1, 1, 5.1, false},
                           {"too slow", {4, 0, 0}, -1, 0.1f, 4.9, false},
                           {"too fast", {0, 0, -18}, -1, 5, 4.7, false},
                           {"unseen", {19, 0, 0}, 3, 1, 1.4, false},
                           {"there already", {0.05f, 0, 0}, -1, 1, 0, false},
                           {"off the floor", {0, 0, -90}, -1, 1, 1, true}}) {
    SCOPED_TRACE(walk.name);
    voru->MoveTo(Vec3(0), false);
    // Turned beforehand, so that the time for turning round isn't measured too.
    voru->LookTowards(walk.goal, true);
    float faintest = 1;
    const double seconds = Finish(Walk(kVoru, walk.goal, walk.maxDuration, walk.speed),
                                  [&] { faintest = std::min(faintest, voru->Opacity()); });
    Pass(0.1);
    EXPECT_NEAR(seconds, walk.seconds, 0.25);
    EXPECT_EQ(faintest < 0.01f, walk.fades);
    EXPECT_EQ(voru->Opacity(), 1);
    EXPECT_THAT(Place(), IsAt(walk.goal));
    EXPECT_THAT(Saved().at(kVoru), IsAt(walk.goal));
  }
}

TEST_F(CharacterTest, SheWalksRoundFurniture) {
  voru->MoveTo({0, 0, 6}, false);
  // The table stands right on the straight line between start and goal, so a walk that ignored
  // obstacles would pass through the box.
  Finish(Walk(kVoru, {0, 0, 14}), [&] { EXPECT_FALSE(Box::Around({0, 0, 10}, Vec3(2)).Contains(Place())); });
}

TEST_F(CharacterTest, SheLeavesRoomForWhoeverStandsInHerWay) {
  constexpr float kShoulders = 0.8f;
  const CharacterId other(101);
  cast->EnsureCharacterSpawned(other, Vec3(0), false, true, false)->FadeIn(0);
  TakeReports();  // the story doesn't know her
  for (const float yaw : {0.f, 45.f, 90.f, 135.f}) {
    // The start is slightly off the axis, so the straight way passes close to the other one
    // without going exactly through her.
    const Vec3 start = FromYaw(yaw) * Vec3(0.1f, 0, 4);
    voru->MoveTo(start, false);
    Finish(Walk(kVoru, -start), [&] { EXPECT_GT(glm::length(Place()), kShoulders) << yaw; });
    EXPECT_EQ(cast->GetPosition(other), Vec3(0));
  }
}

TEST_F(CharacterTest, AWayIsClearIfNobodyOnItNearlyHidesHerOrIsHidden) {
  const CharacterId other(101);
  const Vec3 away = DirectionOf(Level(kViewAxis));
  cast->EnsureCharacterSpawned(other, Vec3(0), false, true, false)->FadeIn(0);
  TakeReports();  // the story doesn't know her
  voru->MoveTo(-3.f * kViewRight, false);
  const auto isClear = [&] { return voru->Locomotion->HasClearWayTo(3.f * kViewRight); };
  // The way is 6 units across the picture. Somebody 1.5 before or behind it overlaps her in the
  // picture, 3 behind it no longer does, and one who stands beyond its start isn't on it.
  for (const auto& [place, expected] : {std::pair(1.5f * away, false),
                                        {-1.5f * away, false},
                                        {3.f * away, true},
                                        {-4.f * kViewRight, true}}) {
    cast->EnsureCharacterSpawned(other, place, false, true, false);
    EXPECT_EQ(isClear(), expected) << place.x << " " << place.z;
  }
  // The other stands out of the way by now, so only the place that is passed in can block it.
  EXPECT_FALSE(voru->Locomotion->HasClearWayTo(3.f * kViewRight, {1.5f * away})) << "she will stand there";
  cast->EnsureCharacterSpawned(other, 4.f * away, false, true, false);
  Walk(other, -4.f * away);
  Pass(1);
  // She isn't on the line yet after one second, so her walk has to be taken into account and not
  // just where she is.
  EXPECT_FALSE(isClear()) << "she comes across it";
}

// Some stand and talk where the ways of the others cross, of whom several often have the same goal.
TEST_F(CharacterTest, InACrowdPeopleHardlyTouchAndAllArriveInTime) {
  constexpr int kTalkers = 3, kPeople = 12, kGoals = 8;
  constexpr float kAcross = 10, kBody = 0.5f;
  constexpr double kLongestWalk = 11, kSecondsOfTouching = 1;
  // Eight places on a circle of radius 5, so the ways to them lead through the middle, where the
  // talkers stand.
  const auto goal = [](int i) { return FromYaw(360.f * i / kGoals) * Vec3(0, 0, kAcross / 2); };
  std::vector<CharacterInstance*> people;
  for (int i = 0; i < kPeople; ++i) {
    // Those who walk begin nearer to the middle than the goals. The part that grows with the
    // number keeps apart the two whose directions coincide, such as 3 and 11.
    const Vec3 place = i < kTalkers ? Vec3(0.9f * i, 0, 0) : 0.7f * goal(i) + Vec3(0, 0, 0.3f * i);
    people.push_back(cast->EnsureCharacterSpawned(CharacterId(100 + i), place, false, true, false));
    people.back()->FadeIn(0);
  }
  TakeReports();  // the story doesn't know them
  voru->SetHidden();

  // A fixed seed, so that a failure comes back with the same walks.
  Random random(7);
  double touching = 0;
  std::map<int, std::pair<CoroutinePlus, double>> walks;
  for (double now = 0; now < 120; now += kFrame) {
    for (int i = kTalkers; i < kPeople; ++i) {
      // The first access inserts a walk that isn't running, so everybody sets out in the first
      // frame and again whenever a walk is over.
      auto& [walk, begun] = walks[i];
      if (walk.Running()) {
        ASSERT_LT(now - begun, kLongestWalk) << i << " after " << now;
        continue;
      }
      walk = Walk(CharacterId(100 + i), goal(random.Below(kGoals)));
      begun = now;
    }
    stage->Step(kFrame);
    for (int i = 0; i < kPeople; ++i) {
      // Takes each pair once. Several pairs that touch in the same frame each add to the sum.
      for (int j = 0; j < i; ++j) {
        if (glm::distance(people[i]->Self().WorldPosition(), people[j]->Self().WorldPosition()) < kBody)
          touching += kFrame;
      }
    }
  }
  EXPECT_LT(touching, kSecondsOfTouching);
}

// Two come from either side of a wall, and somebody may stand in its only opening.
TEST_F(CharacterTest, WhoMeetInADoorMakeWayAndAreSoonThrough) {
  constexpr float kBody = 0.5f;
  constexpr double kLongestWalk = 8.5, kSecondsOfTouching = 0.1;  // of which six are for the way itself
  // The two walls reach from 1 to 21 on either side, which leaves an opening 2 wide. The floor
  // ends at 20, so there is no way round them.
  for (const float x : {-11.f, 11.f}) Ways().AddObstacle({.centre = {x, 1, -5}, .size = {20, 2, 0.3f}});
  const std::array people{kVoru, CharacterId(101), CharacterId(102)};
  for (const CharacterId id : people)
    cast->EnsureCharacterSpawned(id, Vec3(9), false, true, false)->FadeIn(0);
  TakeReports();  // the story doesn't know them
  for (const float start : {-4.f, 0.f, 4.f}) {
    for (const float end : {-4.f, 0.f, 4.f}) {
      // At 9 the third person is beside the opening and leaves it free. The other values put her
      // in its middle or half a unit aside.
      for (const float standing : {-0.5f, 0.f, 0.5f, 9.f}) {
        SCOPED_TRACE(fmt::format("from {} to {} past {}", start, end, standing));
        const Vec3 here{start, 0, -2}, there{end, 0, -8};
        cast->EnsureCharacterSpawned(people[0], here, false, true, false);
        cast->EnsureCharacterSpawned(people[1], there, false, true, false);
        cast->EnsureCharacterSpawned(people[2], {standing, 0, -5}, false, true, false);
        const auto other = Walk(people[1], here);
        double touching = 0;
        const auto watch = [&] {
          for (const auto& [one, two] : {std::pair(0, 1), {0, 2}, {1, 2}}) {
            if (glm::distance(cast->GetPosition(people[one]), cast->GetPosition(people[two])) < kBody)
              touching += kFrame;
          }
        };
        EXPECT_LT(Finish(Walk(people[0], there), watch) + Finish(other, watch), kLongestWalk);
        EXPECT_LT(touching, kSecondsOfTouching);
      }
    }
  }
}

// It is as wide as one of them, somebody sits on it, and frames take now longer, now shorter.
TEST_F(CharacterTest, ThreeWhoMeetOnANarrowBridgeAllCrossIt) {
  constexpr double kLongestWalk = 10;
  // The blocks begin at 0.5 on either side and are 4 deep, so the passage is 1 wide and two can't
  // pass each other in it.
  for (const float x : {-10.5f, 10.5f}) Ways().AddObstacle({.centre = {x, 1, -5}, .size = {20, 2, 4}});
  const auto id = [](int i) { return CharacterId(100 + i); };
  // Everybody has her own place in a row at either end. The one in the middle starts at the far
  // end and so comes against the other two.
  const auto end = [](int i, bool isFar) { return Vec3(i - 1, 0, isFar ? -9 : -1); };
  for (const int i : {0, 1, 2, 3}) {
    const Vec3 place = i < 3 ? end(i, i == 1) : Vec3(0, 0, -5);
    cast->EnsureCharacterSpawned(id(i), place, false, true, false)->FadeIn(0);
  }
  TakeReports();  // the story doesn't know them
  Finish(Start(cast->PlayAnimation(id(3), "SitDown", false)));
  for (const int i : {0, 1, 2}) Walk(id(i), end(i, i != 1));

  // Goes by the game clock, because the frames differ in length and can't be counted as seconds.
  const double latest = GameClock().now + kLongestWalk;
  for (int frame = 0; GameClock().IsBefore(latest); ++frame) {
    // Each seventh frame is twelve times as long as the others, as if the game had stalled.
    // Steering that trusts short frames would overshoot in it.
    stage->Step(frame % 7 ? kFrame : 0.2);
    for (const int i : {0, 1, 2}) ASSERT_EQ(cast->GetCharacterVisuals(id(i))->Opacity(), 1) << "on foot";
  }
  for (const int i : {0, 1, 2}) EXPECT_THAT(cast->GetPosition(id(i)), IsAt(end(i, i != 1)));
}

TEST_F(CharacterTest, WhoMadeWayGivesUpHerPlaceIfSomebodyStandsBeforeIt) {
  for (const float x : {-11.f, 11.f}) Ways().AddObstacle({.centre = {x, 1, -5}, .size = {20, 2, 0.3f}});
  const CharacterId other(101);
  cast->EnsureCharacterSpawned(other, {0, 0, -5}, false, true, false)->FadeIn(0);
  TakeReports();  // the story doesn't know her
  voru->MoveTo({0, 0, -2}, false);
  // She stops 1 unit behind the opening and stays there, so the other may never get a free way
  // back. Rather than wait for it, she has to be idle again after 8 seconds.
  Finish(Walk(kVoru, {0, 0, -6}));
  Pass(8);
  EXPECT_TRUE(cast->IsCharacterIdle(other));
}

TEST_F(CharacterTest, WhoMakesWayBeforeSheStepsElsewhereStillGetsThere) {
  for (const float x : {-11.f, 11.f}) Ways().AddObstacle({.centre = {x, 1, -5}, .size = {20, 2, 0.3f}});
  const CharacterId other(101);
  const Vec3 nearby{0.5f, 0, -3}, offTheFloor{30, 0, 0};
  for (const Vec3 goal : {nearby, offTheFloor}) {
    cast->EnsureCharacterSpawned(other, {0, 0, -5}, false, true, false)->FadeIn(0);
    TakeReports();  // the story doesn't know her
    cast->EnsureCharacterSpawned(kVoru, {0, 0, -2.5f}, false, true, false);
    Walk(kVoru, {0, 0, -8});
    // Long enough for the other to begin making way, so that the new order comes while she is
    // doing so. The way back to her old place must not override it.
    Pass(0.1);
    Start(goal == nearby ? cast->TweenToCoroutine(other, goal, 0.5f)
                         : cast->WalkToCoroutine(other, goal, -1, 1, 1, 1));
    Pass(8);
    EXPECT_THAT(cast->GetPosition(other), IsAt(goal));
  }
}

TEST_F(CharacterTest, AWalkThatIsCutShortLeavesHerStandingInSight) {
  const auto skipped = Walk(kVoru, {15, 0, 0});
  Pass(1);
  voru->Locomotion->SkipWalk();
  // After a second nearly all of the 15 units are still ahead, so she can only be this quick if
  // the rest is skipped.
  EXPECT_LT(Finish(skipped), 1.2);
  Pass(1);
  EXPECT_THAT(Place(), IsAt(Vec3(15, 0, 0)));

  const auto stopped = Walk(kVoru, {-15, 0, 0}, 3);
  Pass(0.9);
  stopped.Stop();
  // Placed after the walk was stopped halfway. Whatever it had begun must not move or fade her in
  // the two seconds that follow.
  cast->EnsureCharacterSpawned(kVoru, Vec3(0), false, true, false);
  Pass(2);
  EXPECT_EQ(voru->Opacity(), 1);
  EXPECT_EQ(Place(), Vec3(0));
  EXPECT_EQ(Saved().at(kVoru), Vec3(0));

  // The game may end in the middle of one.
  Walk(kVoru, {-15, 0, 0}, 3);
  // Left running on purpose: the stage is torn down around it, and the destructor checks that this
  // causes no report.
  Pass(0.9);
}

TEST_F(CharacterTest, ANewerMoveEndsTheOlderOnTheFloorAndInTheSave) {
  const Vec3 older{-15, 0, 0}, newer{2, 0, 2};
  const std::map<std::string, std::function<void()>> olderMoves{
      {"walk", [&] { Walk(kVoru, older); }},
      {"shortened walk", [&] { Walk(kVoru, older, 3); }},
      {"tween", [&] { Start(cast->TweenToCoroutine(kVoru, older, 2)); }},
      {"teleport", [&] { Start(voru->TeleportTo(older, false)); }}};
  const std::map<std::string, std::function<void()>> newerMoves{
      {"placing", [&] { cast->EnsureCharacterSpawned(kVoru, newer, false, true, false); }},
      {"tween", [&] { Start(cast->TweenToCoroutine(kVoru, newer, 0.1f)); }},
      {"walk", [&] { Walk(kVoru, newer); }}};
  // All twelve pairs are tried, each from the origin. The older move leads far to the other side,
  // so a remainder of it would be noticed in the place or in the save.
  for (const auto& [first, beginOlder] : olderMoves) {
    for (const auto& [second, beginNewer] : newerMoves) {
      SCOPED_TRACE(first + ", then " + second);
      cast->EnsureCharacterSpawned(kVoru, Vec3(0), false, true, false);
      beginOlder();
      Pass(0.2);
      beginNewer();
      // The save holds the goal of a move and not the place she has reached, so a game that is
      // saved on her way loads with her at the goal.
      EXPECT_THAT(Saved().at(kVoru), IsAt(newer)) << "though she is still on her way";
      Pass(10);
      EXPECT_THAT(Place(), IsAt(newer));
      EXPECT_THAT(Saved().at(kVoru), IsAt(newer));
      EXPECT_EQ(voru->Opacity(), 1);
    }
  }
}

TEST_F(CharacterTest, NothingOutlivesARemovedCharacter) {
  for (const bool fadeOut : {true, false}) {
    // Spawned anew in each round, because the round before removed her.
    voru = cast->EnsureCharacterSpawned(kVoru, Vec3(0), false, false, false);
    const Engine::Ref guard(*cast->EnsureCharacterSpawned(kGuard, {0, 0, 3}, false, false, false));
    const std::array running{Walk(kVoru, {9, 0, 0}), Play("Clap"),
                             Start(cast->TweenToCoroutine(kGuard, {1, 0, 3}, 0.3f))};
    for (const CharacterId id : {kVoru, kGuard}) cast->RemoveCharacter(id, fadeOut);
    // Whoever waits for these routines would wait for ever if they hung on to a character that is
    // gone.
    for (const auto& routine : running) EXPECT_LT(Finish(routine), 1);
    EXPECT_FALSE(voru || guard);
    EXPECT_FALSE(Saved().contains(kVoru) || Saved().contains(kGuard));
  }
}

TEST_F(CharacterTest, AnimationsWaitInterruptOrAreDropped) {
  Notes states;
  // Logs the states as they are entered, so the order can be compared as a whole later on. A
  // dropped animation must leave no trace in it.
  voru->Animation->Animator->onEnter.Subscribe(*voru,
                                               [&](const std::string& state) { states.push_back(state); });
  const auto clap = Play("Clap");
  Pass(0.3);
  EXPECT_NEAR(Finish(Play("TalkLow")), 3.9, 0.15);
  EXPECT_FALSE(clap.Running());

  // Returns long before she is seated, while her state already counts as sitting.
  EXPECT_LT(Finish(Play("SitDown")), 0.1);
  EXPECT_EQ(cast->GetAnimationState(kVoru), "sitting");
  EXPECT_FALSE(Play("Wave", /*skip=*/true).Running());
  Finish(Play("StandUp"));
  EXPECT_EQ(cast->GetAnimationState(kVoru), "standing");
  EXPECT_THAT(states, ElementsAre("Clap", "Move", "TalkLow", "Move", "SitDown", "Seated", "StandUp", "Move"));

  Finish(Play("SitDown"));
  const auto isAtSeat = [&] { return glm::length(Place()) < Seats::kBeforeSeat + 0.01f; };
  // Checked in each frame: until she has got up and is idle, she may not be farther from the seat
  // than the place right before it.
  Finish(Walk(kVoru, {2, 0, 0}), [&] { EXPECT_TRUE(voru->Animation->Idle() || isAtSeat()); });
  const auto wave = Play("Wave");
  EXPECT_FALSE(Play("TalkLow", /*skip=*/true).Running()) << "she is about to wave";
  EXPECT_NEAR(Finish(wave), 2.6, 0.15) << "no interrupt is left over";
}

TEST_F(CharacterTest, SheKeepsHerselfBusyUntilSomethingIsAskedOfHer) {
  // Takes away the chance of doing nothing, so a pastime is sure to come within the time allowed
  // below.
  voru->Self().Get<RandomAnimationSwitch>()->noTransitionChance = 0;
  auto& bank = stage->world.Scene().AddChild("Sounds").Add<SoundEffectBank>();
  const auto clap = Play("Clap");
  Pass(0.5);
  EXPECT_TRUE(bank.Self().GetInChildren<AudioSource>()->IsPlaying());
  Finish(clap);

  const auto act = [&] { return voru->Animation->CurrentAnimation()->AnimationId; };
  for (int frames = 0; act() == "default" && frames < 15 / kFrame; ++frames) stage->Step(kFrame);
  EXPECT_THAT(act(), AnyOf("LookRound", "Rock", "Yawn", "Lace"));
  // About the time of the walk alone, so she must break off her pastime rather than finish it
  // first.
  EXPECT_NEAR(Finish(Walk(kVoru, {2, 0, 0})), 2.1, 0.3);
}

TEST_F(CharacterTest, HandsDontLeapWhenSheSetsOutOrIsCutShort) {
  constexpr float kFastest = 12;  // units a second
  CharacterInstance& guard = *cast->EnsureCharacterSpawned(kGuard, {3, 0, 0}, true, true, false);
  const auto& chest = dynamic_cast<SpaceNode&>(*guard.Self().Find("Hips/Chest"));
  const auto& hand = dynamic_cast<SpaceNode&>(*chest.Find("RightArm/RightForearm"));
  std::optional<Vec3> before;
  const auto pass = [&](double seconds) {
    for (double left = seconds; left > 0; left -= kFrame) {
      stage->Step(kFrame);
      // The tip of the hand lies 0.24 below the origin of the forearm. It is measured relative to
      // the chest, so that walking and turning don't count as movement of the hand.
      const Vec3 place(glm::inverse(chest.ToWorld()) * hand.ToWorld() * Vec4(0, -0.24f, 0, 1));
      if (before) EXPECT_LT(glm::distance(*before, place), kFastest * kFrame) << GameClock().now;
      // Kept from one call to the next, so the frames in which she sets out, waves and is cut
      // short are compared as well. At 12 units a second, a frame allows 0.2.
      before = place;
    }
  };
  pass(1);
  Walk(kGuard, {6, 0, 0});
  pass(4);
  Start(cast->PlayAnimation(kGuard, "Wave", false));
  pass(0.6);
  guard.Animation->ResetAnimator();
  pass(1);
}

TEST_F(CharacterTest, HandsAreClaspedWhileTheyMeetAndOnlyOnePoints) {
  // The shape of a hand is part of the forearm's mesh, so a changed mesh means another hand.
  const auto shown = [&] { return std::pair(Part("LeftForearm").mesh, Part("RightForearm").mesh); };
  const auto atRest = shown();
  const auto bow = Play("TalkBow");
  Pass(1);
  EXPECT_NE(shown().first, atRest.first);
  EXPECT_NE(shown().second, atRest.second);
  Finish(bow);
  Pass(0.5);
  EXPECT_EQ(shown(), atRest);

  Finish(Play("SitDown"));
  Pass(2);
  const auto talk = Play("TalkUp");
  Pass(0.9);
  // True if exactly one of the two is unchanged.
  EXPECT_NE(shown().first == atRest.first, shown().second == atRest.second) << "the other lies on her lap";
}

TEST_F(CharacterTest, ThoseWhoAreCutShortTogetherDontMoveTogetherAfterwards) {
  const Engine::Ref guard(*cast->EnsureCharacterSpawned(kGuard, {3, 0, 0}, false, true, false));
  guard->Self().name = "Guard";  // for all strangers have the same
  // Both begin again in the same frame. Without something that tells them apart they would sway
  // alike from then on.
  for (const auto& person : {guard, voru}) person->Animation->ResetAnimator();
  Pass(0.5);
  const auto leaning = [](const auto& person) {
    return dynamic_cast<const SpaceNode&>(*person->Self().Find("Hips/Chest")).LocalRotation();
  };
  EXPECT_GT(DegreesBetween(leaning(guard), leaning(voru)), 0.2f);
}

TEST_F(CharacterTest, SheHasAllThatDialogueAsksOfHer) {
  // With skip set, a dropped animation would take no time, so more than a second proves that it
  // was played. The formatted name lives until the end of the whole expression, and thus as long
  // as Finish needs it.
  for (int i = 1; i <= 5; ++i) EXPECT_GT(Finish(Play(fmt::format("Talk{}", i).c_str(), true)), 1) << i;
  Finish(Play("SitDown"));
  Pass(2);
  EXPECT_NEAR(Finish(Play("SitTalk")), 2.2, 0.2);
  Finish(Play("TalkUp"));
  Finish(Play("TalkHeart"));
  EXPECT_EQ(cast->GetAnimationState(kVoru), "sitting")
      << "gestures that can be made there don't make her stand up";
  Pass(1);
  EXPECT_EQ(cast->GetAnimationState(kVoru), "sitting");
}

TEST_F(CharacterTest, OneArmTellsItWithTheHandThatIsSeenBetter) {
  auto& camera = stage->world.Scene().AddChild<SpaceNode>("Camera").Add<Camera>();
  camera.Self().SetWorldPosition({-20, 20, -20});
  camera.Self().SetWorldRotation(LookAlong({1, -1, 1}));
  const SpaceNode &left = Part("LeftForearm").Self(), &right = Part("RightForearm").Self();
  const auto raisesTheRight = [&](const char* gesture, Vec3 facing) {
    voru->LookTowards(voru->Self().WorldPosition() + facing, true);
    const auto playing = Play(gesture);
    Pass(1);
    // One second in, the gesture has raised one hand, so the higher forearm is the one it uses.
    const bool isRight = right.WorldPosition().y > left.WorldPosition().y;
    // Replaces the gesture before the next one is tried.
    Finish(Play("Clap"));
    return isRight;
  };
  // When she looks to the right in the picture, her right hand is the one nearer to the camera.
  const Vec3 toTheRight{1, 0, -1}, toTheLeft{-1, 0, 1};
  EXPECT_TRUE(raisesTheRight("TalkEar", toTheRight)) << "the nearer one";
  EXPECT_FALSE(raisesTheRight("TalkEar", toTheLeft));
  EXPECT_FALSE(raisesTheRight("TalkUp", toTheRight)) << "the farther one";
  EXPECT_TRUE(raisesTheRight("TalkUp", toTheLeft));
  voru->PropManager->SpawnProp("Flashlight");
  Pass(1);
  EXPECT_FALSE(raisesTheRight("TalkEar", toTheRight)) << "it holds a torch";
}

TEST_F(CharacterTest, NoAnimationIsWaitedForForEver) {
  EXPECT_LT(Finish(Play("StandUp")), 0.2);
  EXPECT_FALSE(Play("juggle").Running());
  // An unknown name ends at once and leaves exactly one report.
  EXPECT_THAT(TakeReports(), ElementsAre(HasSubstr("juggle")));

  const auto forgotten = Play("Clap");
  voru->Animation->ResetAnimator();
  // The clap was wiped out by the reset, so whoever waits for it must notice that it will never
  // end by itself.
  EXPECT_LT(Finish(forgotten), 0.1);

  voru->Animation->Animator->SetEnabled(false);
  // A disabled animator never gets to the end of a clap. Finish fails after its limit if the
  // waiting doesn't give up before.
  Finish(Play("Clap"));
}

TEST_F(CharacterTest, StrangersAreTintedPlaceholdersAndHidingHolds) {
  const CharacterInstance& guard = *cast->SpawnCharacter(kGuard, true);
  EXPECT_TRUE(guard.CharacterData.IsPlaceholder());
  EXPECT_THAT(Vec3(guard.TintColor().r, guard.TintColor().g, guard.TintColor().b),
              IsAt(Vec3(0.69f, 0.15f, 0.75f)));
  EXPECT_EQ(Part("Head").tint, Color());

  cast->ToggleHideCharacters({kVoru});
  // Showing everybody doesn't bring back one who was hidden by name. Only ToggleShowAllCharacters
  // lifts that.
  cast->ShowAllCharacters();
  Pass(1);
  EXPECT_FALSE(Part("Head").IsEnabled());
  cast->ToggleShowAllCharacters();
  cast->HideAllCharacters("best-friend");
  Pass(1);
  EXPECT_EQ(Part("Head").opacity, 1);
  EXPECT_EQ(guard.Opacity(), 0);
}

TEST_F(CharacterTest, WhoIsNotNeededComesHomeThoughTheNextSceneStopsHerOnTheWay) {
  auto& camera = stage->world.Scene().AddChild<SpaceNode>("Camera").Add<Camera>();
  camera.size = 2;
  camera.Self().SetWorldPosition({-20, 20, -20});
  camera.Self().SetWorldRotation(LookAlong({1, -1, 1}));
  // The first round stops her soon after she may return, the second gives her time to arrive. The
  // place where she was halted must not be taken for her home.
  for (const double secondsUntilNextScene : {0.5, 8.0}) {
    cast->ToggleHideCharacters({kVoru});
    Pass(4);
    EXPECT_EQ(voru->Opacity(), 0);
    cast->ToggleShowAllCharacters();
    Pass(secondsUntilNextScene);
    voru->Halt();
  }
  EXPECT_THAT(Place(), IsAt(Vec3(0)));
}

TEST_F(CharacterTest, SheIsAsDarkAsTheLastRoomSheStoodIn) {
  Modelling::RegisterModellingComponents();
  Template::Load("museum/sample/building")->Copy(stage->world.Scene());
  Pass(0.1);
  RoomDefinition& room = *MuseumBuildingManager::Current()->AllRooms().back();
  // In the second round she is outside the room, yet the head must still take on its new darkness,
  // because it was the last one she stood in.
  for (const auto& [place, darkness] :
       {std::pair(room.CalculateBounds().Centre(), 0.7f), {Vec3(-90), 0.2f}}) {
    voru->MoveTo(place * Vec3(1, 0, 1), false);
    room.SetSceneDarkness(darkness);
    Pass(0.6);
    EXPECT_EQ(Part("Head").darkness, darkness);
  }
}

TEST_F(CharacterTest, ALoosePartLagsWithinItsStretchAndSwingsBack) {
  SpaceNode& tassel = voru->Self().AddChild("Tassel");
  tassel.SetLocalPosition(kUp);
  tassel.Add<JiggleJoint>();
  Pass(0.1);
  voru->MoveTo({9, 0, 0}, false);
  stage->Step(kFrame);
  // She leaps 9 units in one frame, and the part would be left that far behind if its distance
  // weren't held at 2.
  EXPECT_NEAR(glm::length(tassel.LocalPosition()), 2, 0.01);
  Pass(2);
  EXPECT_THAT(tassel.LocalPosition(), IsAt(kUp));
}

TEST_F(CharacterTest, SnapshotsAndTheSaveBringHerBack) {
  cast->SpawnCharacter(kGuard, true);
  voru->MoveTo({1, 0, 2}, false);
  // Only Voru is asked for, so the guard must not come back when it is loaded.
  cast->SaveCharacterStates("last", {kVoru});
  EXPECT_EQ(
      *Progression::TryGetPersistedString("char_state_last"),
      R"({"Characters":[{"CharacterId":57,"Position":{"x":1.0,"y":0.0,"z":2.0},"Rotation":{"x":0.0,"y":0.0,"z":0.0,"w":1.0}}]})");
  cast->Clear();
  // Raised while nobody is there to wear it, so it has to be remembered until she is spawned
  // again.
  SaveSections::Current().CharacterSkin.Raise(kVoru, "guide");
  // A name that was never saved changes nothing and isn't reported.
  cast->LoadCharacterStates("never");
  cast->LoadCharacterStates("last");
  EXPECT_THAT(cast->GetSpawnedCharacterIds(), ElementsAre(kVoru));
  EXPECT_EQ(Place(), Vec3(1, 0, 2));
  EXPECT_EQ(cast->GetCharacterVisuals(kVoru)->CurrentSkinIndex(), 1);

  // This is the middle of the table, so the guard has to be put next to it and not into it.
  SaveSections::Current().CharacterPosition.Raise(kGuard, {0, 0, 10}, true);
  EXPECT_GT(glm::distance(cast->GetPosition(kGuard), Vec3(0, 0, 10)), 1) << "beside the table";
  Pass(1);
  EXPECT_LT(glm::dot(cast->GetCharacterVisuals(kGuard)->Self().Forward(), kViewAxis), 0) << "facing us";
}

TEST_F(CharacterTest, HerFaceBlinksAndTalks) {
  const auto cell = [&](const char* part) {
    // The faces are cells of a texture, each a tenth of it wide, so an offset of 0.2 is cell 2.
    // Cell (0, 0) is the face at rest.
    return glm::ivec2(glm::round(Part(part).GetMaterial()->tiling.offset * 10.f));
  };
  voru->FacialExpressions->EnableEyeWandering = false;  // it would now and then meet the end of her surprise
  voru->Self().Get<RandomAnimationSwitch>()->noTransitionChance = 1;  // nor may she yawn
  // Keeps pastimes out as well, since their faces would mix with those that are checked here.
  voru->Animation->Animator->SetNumber("pastime", -1);
  const glm::ivec2 blink(2, -2);
  voru->SetEyes(EyeState::Wink);
  EXPECT_EQ(cell("Eyes"), glm::ivec2(4, -1));

  cast->FacialExpressionTalk(kVoru, 5);
  bool blinked = false, spoke = false;
  for (int frame = 0; frame < 82; ++frame) {
    stage->Step();
    // Either may show for only a few frames, so both are gathered over all of them.
    blinked |= cell("Eyes") == blink;
    spoke |= cell("Mouth") != glm::ivec2(0);
  }
  EXPECT_TRUE(blinked && spoke);
  EXPECT_EQ(cell("Mouth"), glm::ivec2(0));

  const auto joy = Play("JoyHug");
  Pass(0.3);
  EXPECT_NE(cell("Eyes"), glm::ivec2(0));
  Finish(joy);
  EXPECT_THAT(cell("Eyes"), AnyOf(glm::ivec2(0), blink));

  const auto sorrow = Play("TalkSad");
  Pass(0.3);
  EXPECT_NE(cell("Mouth"), glm::ivec2(0));
  voru->FacialExpressions->Listen("");
  EXPECT_EQ(cell("Mouth"), glm::ivec2(0)) << "though her gesture goes on";
  Finish(sorrow);

  for (const char* feeling : {"sad", ""}) {
    voru->FacialExpressions->Feel(feeling);
    EXPECT_EQ(cell("Mouth") == glm::ivec2(0), feeling == std::string());
  }

  voru->FacialExpressions->Feel("moved");
  cast->FacialExpressionTalk(kVoru, 5);
  for (int frame = 0; frame < 82; ++frame) {
    stage->Step();
    EXPECT_THAT(cell("Mouth"), AnyOf(glm::ivec2(0), glm::ivec2(0, -1))) << "she smiles, and never gapes";
  }

  voru->FacialExpressions->Listen("happy");
  const glm::ivec2 broadSmile = cell("Mouth");
  EXPECT_NE(broadSmile, glm::ivec2(0));
  int broad = 0, small = 0;
  // Looks once a second and counts into one of the two sums. Both must occur, or the smile would
  // be frozen or gone for good.
  for (int second = 0; second < 10; ++second, Pass(1)) ++(cell("Mouth") == broadSmile ? broad : small);
  EXPECT_TRUE(broad > 0 && small > 0) << "it relaxes now and then";
}

TEST_F(CharacterTest, SheAnswersOnlyWhileSheDoesNothingElse) {
  const auto answers = [&] { return voru->Animation->Animator->Flag("answering"); };
  voru->Animation->Answer("LookDown");
  Pass(0.5);
  EXPECT_TRUE(answers());
  const auto walk = Walk(kVoru, {3, 0, 0});
  Pass(1);
  EXPECT_FALSE(answers()) << "she would glide";
  Finish(walk);
  const auto clap = Play("Clap");
  Pass(0.1);
  // She is clapping by now, so the answer is dropped and the clap goes on.
  voru->Animation->Answer("Nod");
  Pass(0.3);
  EXPECT_FALSE(answers());
  Finish(clap);
  Finish(Play("SitDown"));
  Pass(2.5);
  voru->Animation->Answer("Nod");
  Pass(0.3);
  EXPECT_TRUE(answers()) << "in her seat as well";
}

TEST_F(CharacterTest, APropBringsItsPoseAndLaterHerLook) {
  auto& torch = *voru->Self().FindDeep("Flashlight")->Get<PropDefinition>();
  torch.LookTarget = torch.Self();
  // The look follows more than half a second after the pose. In the short round the prop goes
  // before that, and the look must not come afterwards.
  for (const double seconds : {0.5, 1.5}) {
    voru->PropManager->SpawnProp("Flashlight");
    Pass(seconds);
    EXPECT_TRUE(torch.Self().IsActive() && voru->Animation->Animator->Flag("holding"));
    EXPECT_EQ(voru->Animation->LookAt == torch.LookTarget, seconds > 1);
    voru->PropManager->DespawnCurrentProp();
    Pass(1);
    EXPECT_FALSE(torch.Self().IsActive() || voru->Animation->Animator->Flag("holding") ||
                 voru->Animation->LookAt);
  }
}

TEST_F(CharacterTest, SheTakesItOutOrPutsItAwayBeforeSheSetsOff) {
  Pass(1);
  for (const bool takes : {true, false}) {
    const Vec3 here = voru->Self().WorldPosition();
    takes ? voru->PropManager->SpawnProp("Wipe") : voru->PropManager->DespawnCurrentProp();
    const auto walk = Start(voru->WalkTo(here + kForward * 2.f, 1, -1, 1, 1));
    Pass(0.5);
    // Compared exactly: her feet stay where they are until the gesture with the cloth is over.
    EXPECT_EQ(voru->Self().WorldPosition(), here) << takes;
    EXPECT_TRUE(voru->Self().FindDeep("Cloth")->IsActive()) << "it is seen on its way";
    Finish(walk);
    EXPECT_GT(glm::distance(voru->Self().WorldPosition(), here), 1) << takes;
    EXPECT_EQ(voru->Self().FindDeep("Cloth")->IsActive(), takes);
  }
}

TEST_F(CharacterTest, OnlyTheHandThatHoldsSomethingIsClosed) {
  const auto hand = [&](const char* arm) { return voru->Self().FindDeep(arm)->Get<MeshRenderer>()->mesh; };
  const MeshRef left = hand("LeftForearm"), right = hand("RightForearm");
  voru->PropManager->SpawnProp("Flashlight");
  Pass(0.1);
  EXPECT_NE(hand("RightForearm"), right);
  EXPECT_EQ(hand("LeftForearm"), left);
  voru->PropManager->DespawnCurrentProp();
  Pass(0.1);
  EXPECT_EQ(hand("RightForearm"), right);
}

TEST_F(CharacterTest, HerTorchFollowsHerEyesButNeverShinesBehindHer) {
  voru->PropManager->SpawnProp("Flashlight");
  const SpaceNode& torch = voru->Self().FindDeep("Flashlight")->Get<PropDefinition>()->Self();
  for (const float ahead : {3.f, -3.f}) {
    voru->Animation->GlanceAt(voru->Self(), voru->Self().Forward() * ahead + kUp, 9);
    Pass(4);
    // The torch shines along its own downward axis. Ahead of her it stays within about 37 degrees
    // of her front. When she glances behind her it may turn aside, but by no more than 120
    // degrees.
    EXPECT_GT(glm::dot(-torch.Up(), voru->Self().Forward()), ahead > 0 ? 0.8f : -0.5f);
  }
}

TEST_F(CharacterTest, SheTurnsHerHeadBeforeTheRest) {
  // Measured against her own right side, so the turning of the body alone gives 0 and only a head
  // that is ahead of it counts.
  const auto headTurned = [&] { return glm::dot(Part("Head").Self().Forward(), voru->Self().Right()); };
  for (const float side : {1.f, -1.f}) {
    voru->SetRotation(FromYaw(0));
    Pass(1);
    const auto turning = Start(voru->TweenRotation(side * 120, false));
    Pass(0.25);
    EXPECT_GT(headTurned() * side, 0.25f);
    Finish(turning);
  }
}

TEST_F(CharacterTest, WhoStandsHalfAsideTurnsHerFaceToUs) {
  const Vec3 viewer = -Level(kViewAxis);
  for (const float side : {50.f, -50.f}) {
    voru->SetRotation(FromYaw(side) * LookAlong(viewer));
    Pass(1);
    // Her body is 50 degrees aside, so less than that means the head has turned towards us.
    EXPECT_LT(DegreesBetween(Level(Part("Head").Self().Forward()), viewer), 50) << side;
  }
}

TEST_F(CharacterTest, SheTurnsOnHerFeet) {
  const auto ankle = [&](const char* shin) {
    const SpaceNode& node = Part(shin).Self();
    // Uses the shin's offset from the hip joint once more from the knee, which gives the ankle as
    // long as thigh and shin are equally long.
    return TransformPoint(node.ToWorld(), node.LocalPosition());
  };
  for (const float yaw : {120.f, 0.f}) {
    std::array last{ankle("LeftShin"), ankle("RightShin")};
    Start(voru->TweenRotation(60, false));  // and thinks again at once
    Finish(Start(voru->TweenRotation(yaw, false)), [&] {
      const std::array now{ankle("LeftShin"), ankle("RightShin")};
      // Sorts the two feet by how far they moved in this frame. The slower one has to stand still,
      // so she never slides on both. The faster one may go 0.04 a frame, which is 2.4 units a
      // second.
      const auto [standing, stepping] =
          std::minmax({glm::distance(now[0], last[0]), glm::distance(now[1], last[1])});
      EXPECT_LT(standing, 0.01f);
      EXPECT_LT(stepping, 0.04f) << "it leaps";
      last = now;
    });
  }
}

TEST_F(CharacterTest, SheTalksOnOneStraightLegWithBothSolesOnTheFloor) {
  Finish(Start(voru->PlayAnimation("TalkPlate", false)), [&] {
    // Starts above any bend of a knee, and the smaller of the two remains. One leg has to be
    // nearly straight, while the other may be bent.
    float leastBend = 180;
    for (const char* side : {"LeftFoot", "RightFoot"}) {
      const SpaceNode &foot = Part(side).Self(), &shin = *foot.ParentInSpace();
      EXPECT_LT(DegreesBetween(foot.Up(), kUp), 8);
      leastBend = std::min(leastBend, DegreesBetween(shin.Up(), shin.ParentInSpace()->Up()));
    }
    EXPECT_LT(leastBend, 25);
  });
}

TEST_F(CharacterTest, TheCloakStaysOnTheWhistlersShoulders) {
  auto& whistler =
      Template::Load("museum/characters/inspector")->Copy<CharacterInstance>(stage->world.Scene());
  whistler.SetSkin("outline");
  const auto& cloak = dynamic_cast<const SpaceNode&>(*whistler.Self().FindDeep("Cloak"));
  Finish(Start(whistler.WalkTo({0, 0, 4}, 1, -1, 1, 1)),
         [&] { EXPECT_LT(DegreesBetween(cloak.Up(), cloak.ParentInSpace()->Up()), 20); });
}

TEST_F(CharacterTest, WhoGoesBackTurnsRoundFirst) {
  voru->SetRotation(FromYaw(0));
  Finish(Walk(kVoru, {0, 0, -4}), [&] {
    // As long as she still faces away from her goal she may hardly have moved, or she would walk
    // backwards.
    if (voru->Self().Forward().z > 0) EXPECT_LT(glm::length(Place()), 0.02f);
  });
}

TEST_F(CharacterTest, TheCatStalksTheMouseWhichIsHomeBeforeIt) {
  auto& cat = Template::Load("museum/characters/cat")->Copy<CharacterInstance>(stage->world.Scene());
  cat.CharacterData.EngineId = "cat";
  cat.MoveTo({4, 0, -4}, false);
  voru->MoveTo({9, 0, 9}, false);  // it would be afraid of her
  const auto* mouse = dynamic_cast<const SpaceNode*>(
      Template::Load("museum/effects/mouse")->Copy(stage->world.Scene()).Find("Body"));
  float nearest = 9;
  for (int frame = 0; frame < 17 / kFrame; ++frame) {
    stage->Step(kFrame);
    nearest = std::min(nearest, glm::distance(mouse->WorldPosition(), cat.Self().WorldPosition()));
  }
  // It began more than 5 units from the middle, so it must have gone after the mouse.
  EXPECT_LT(glm::length(cat.Self().WorldPosition()), 3);
  EXPECT_GT(nearest, 0.4f);
}

TEST_F(CharacterTest, SheLooksAtAnotherUnlessJustDistracted) {
  cast->EnsureCharacterSpawned(kGuard, {-3, 0, 0}, true, false, false);
  cast->LookAt(kVoru, nullptr);
  // With the last argument false and nothing that she looks at, she isn't turned and the routine
  // ends at once.
  EXPECT_FALSE(Start(cast->LookAtOtherCharacter(kVoru, kGuard, 2, 1, false)).Running());
  Finish(Start(cast->LookAtOtherCharacter(kVoru, kGuard, 2, 1, true)));
  EXPECT_THAT(voru->Self().Forward(), IsAt(-kRight));
  // The look outlasts the routine and ends by itself shortly afterwards.
  EXPECT_TRUE(voru->Animation->LookAt);
  Pass(1.1);
  EXPECT_FALSE(voru->Animation->LookAt);
}

TEST_F(CharacterTest, WhateverSheTurnsToOrWorksAtWeSeeHerFace) {
  // The view axis points away from us, so a negative product means that she faces us. At -0.3 she
  // is turned at least about 17 degrees past the profile.
  const auto isSeen = [&] { return glm::dot(voru->Self().Forward(), DirectionOf(kViewAxis)) < -0.3f; };
  for (const Vec3 thing : {Vec3(0, 0, 1.5f), Vec3(1.5f, 0, 0), Vec3(1, 0, 1)}) {
    Finish(Start(cast->LookTowards(kVoru, thing, 0.6f, true)));
    EXPECT_TRUE(isSeen());
    // Undoes what LookTowards did, so that the work itself has to turn her.
    voru->SetRotation(LookAlong(thing));
    Finish(Play("Sweep"));
    EXPECT_TRUE(isSeen());
  }
}

TEST_F(CharacterTest, WhoeverIsInterruptedPutsHerToolAway) {
  const Node& spade = *voru->Self().FindDeep("Spade");
  const auto digging = Play("Dig");
  Pass(1);
  EXPECT_TRUE(spade.IsActive());
  Finish(Play("Clap"));
  EXPECT_FALSE(spade.IsActive());
}

TEST_F(CharacterTest, SheStepsUpToWhatSheWorksOnAndBack) {
  SpaceNode& table = stage->world.Scene().AddChild<SpaceNode>("Table");
  table.layer = ObjectPlacement::kLayer;
  table.SetWorldPosition({0, 0, 2});
  table.Add<BoxCollider>().size = Vec3(3);  // with its shadow
  table.Add<NavObstacle>().size = Vec3(2);
  const auto bodyAt = [&] { return Part("Hips").Self().WorldPosition().z; };
  // The table's front is at 1, and she starts the given distance before it. From 0.8 she steps up
  // to about 0.85, from 0.1 she stays near it, and from 2 it is too far and she remains at -1.
  for (const auto& [distance, reached] : {std::pair(0.8f, 0.85f), {0.1f, 0.9f}, {2.f, -1.f}}) {
    voru->Put({0, 0, 1 - distance}, false);
    voru->LookTowards(table.WorldPosition(), true);
    const auto wiping = Play("Wipe");
    Pass(1.5);
    EXPECT_NEAR(bodyAt(), reached, 0.15f) << distance;
    // Only her body steps forward. Her place stays the same, and with it what walking and the save
    // go by.
    EXPECT_THAT(Place(), IsAt(Vec3(0, 0, 1 - distance)));
    Finish(wiping);
    Pass(1.5);
    EXPECT_NEAR(bodyAt(), 1 - distance, 0.2f) << "but for how she shifts her weight";
  }
}

TEST_F(CharacterTest, HerHandsStayOnWhatSheRestoresUntilSheStepsBack) {
  for (const char* work : {"Push", "Heave"}) {  // the crate stands fast
    Work& done = *voru->Self().Get<Acts>()->acts.at(work).work;
    done.thing = done.inVain = std::nullopt;
  }
  SpaceNode& crate = stage->world.Scene().AddChild<SpaceNode>("Crate");
  auto& look = crate.Add<ObjectPlacement>();
  crate.SetWorldPosition({0, 0, 2});
  crate.Add<BoxCollider>().size = crate.Add<NavObstacle>().size = Vec3(2);
  const SpaceNode& forearm = Part("RightForearm").Self();
  for (const float height : {0.3f, 0.9f, 1.4f}) {
    // A grid of 20 by 20 cells, one character each, that count steps of 0.05 from '0' on. A height
    // of 0.3 is 6 steps and gives '6', 0.9 is 18 steps and gives 'B'.
    look.Model.Relief = {
        {-1, -1}, 20, std::string(400, static_cast<char>('0' + std::lround(height / 0.05f)))};
    voru->Put({0, 0, 0.3f}, false);
    voru->LookTowards(crate.WorldPosition(), true);
    const auto pushing = Play("Push");
    // Waits at most one and a half seconds for her to step up, since the time depends on where she
    // stands.
    for (int i = 0; i < 90 && !voru->Self().Get<AtWork>()->IsAtWork(); ++i) Pass(kFrame);
    Pass(0.5);
    for (int i = 0; i < 4; ++i) {
      const Vec3 hand = forearm.ToWorld() * Vec4(0, -0.24f, 0, 1);
      // The front of the crate is at 1, and she reaches no higher than 0.97 even if the crate
      // does. The hand's own x is taken over, so where along the edge it lies doesn't matter.
      const Vec3 hold(hand.x, std::min(height, 0.97f), 1);
      EXPECT_LT(glm::length(InPicture(hand - hold)), 0.12f) << height;
      Pass(0.2);
    }
    Pass(1.2);
    EXPECT_LT(Part("Hips").Self().WorldPosition().z, 0.55f);
    Finish(pushing);
    Pass(1);
  }
  const auto& arms = *voru->Self().Get<AtWork>();
  const auto interrupted = Play("Push");
  for (int i = 0; i < 90 && !arms.IsAtWork(); ++i) Pass(kFrame);
  EXPECT_FALSE(arms.HasFinished());
  Finish(Play("Clap"));
  EXPECT_TRUE(arms.HasFinished());
}

TEST_F(CharacterTest, APartThatMovesIsInHerHandUntilSheLetsGo) {
  SpaceNode& crate = stage->world.Scene().AddChild<SpaceNode>("Crate");
  crate.Add<ObjectPlacement>();
  crate.SetWorldPosition({0, 0, 2});
  crate.Add<BoxCollider>().size = crate.Add<NavObstacle>().size = Vec3(2);
  auto& part = crate.AddChild<SpaceNode>("Part");
  part.Add<Handhold>();
  voru->Put({0, 0, 0.8f}, false);
  voru->LookTowards(crate.WorldPosition(), true);
  const auto working = Play("Rummage");
  for (int i = 0; i < 90 && !voru->Self().Get<AtWork>()->IsAtWork(); ++i) Pass(kFrame);
  Pass(0.5);
  const auto apart = [&] {
    const Vec3 hand = Part("RightForearm").Self().ToWorld() * Vec4(0, -0.24f, 0, 1);
    return glm::length(InPicture(hand - part.WorldPosition()));
  };
  // The places are given from the shoulder, so that both are within reach of the arm.
  const Vec3 shoulder = Part("RightArm").Self().WorldPosition();
  for (const Vec3 place : {Vec3(0, 0, 0.3f), Vec3(0.1f, 0.2f, 0.2f)}) {
    part.SetWorldPosition(shoulder + place);
    Pass(kFrame);
    EXPECT_LT(apart(), 0.03f);
  }
  // With nothing left to hold, the hand has to leave the spot although the work goes on.
  part.SetActive(false);
  Pass(0.5);
  EXPECT_GT(apart(), 0.1f);
  Finish(working);
}

TEST_F(CharacterTest, OnlyWhatStandsRightBeforeHerHidesHer) {
  auto& table = stage->world.Scene().AddChild<SpaceNode>("Table");
  table.layer = ObjectPlacement::kLayer;
  table.SetWorldPosition({0, 0.5f, 10});
  table.Add<BoxCollider>().size = {2, 1, 2};
  // We look from the side of smaller x and z. The first place is right behind the table, the
  // second so far behind it that she is seen over its top, and the third in front.
  EXPECT_TRUE(voru->IsHiddenAt({1.4f, 0, 11.4f}));
  EXPECT_FALSE(voru->IsHiddenAt({3, 0, 13}));
  EXPECT_FALSE(voru->IsHiddenAt({-1.4f, 0, 8.6f}));
}

TEST_F(CharacterTest, TheBubbleShowsOneLineAtATimeWhileSheIsSeen) {
  Template::Load("museum/world/camera")->Copy(stage->world.Scene());
  const IdleSpeechHandler& bubble = *cast->ChatterDialogueHandler;
  const auto shown = [&] {
    // The text counts only when the bubble has its full size, so one that is still opening or
    // closing counts as empty.
    return bubble.SpeechText->Self().IsActive() && bubble.SpeechBubbleScaler->Scale().x == 1
               ? bubble.SpeechText->text
               : "";
  };
  GlobalVariables::SetVariable("Player.Name", "Ada");
  cast->ChatterSay(kVoru, "Hello, {player.name}!", 4);
  // The guard isn't there, so her line is dropped and doesn't wait behind Voru's.
  cast->ChatterSay(kGuard, "I am not here.", 4);
  Pass(0.4);
  EXPECT_EQ(shown(), "Hello, Ada!");
  EXPECT_THAT(voru->Animation->Animator->CurrentState(), StartsWith("Talk"));
  EXPECT_THAT(stage->world.Get<Canvases>().GetDrawList().Quads(), Not(IsEmpty()));
  cast->ChatterSay(kVoru, "Again", 4);
  EXPECT_EQ(bubble.SpeechText->text, "Hello, Ada!");
  // At 90 she is out of the picture, so the bubble hides, but the line isn't lost and shows again
  // when she returns.
  for (const auto& [x, text] : {std::pair(0, "Again"), {90, ""}, {0, "Again"}}) {
    voru->MoveTo({x, 0, 0}, false);
    Pass(0.7);
    EXPECT_EQ(shown(), text);
  }
  voru->SetHidden();
  Pass(0.3);
  EXPECT_EQ(shown(), "");
  voru->FadeIn(0);
  Pass(0.3);
  EXPECT_EQ(shown(), "Again");
  cast->ChatterDialogueHandler->Hush();
  Pass(0.3);
  EXPECT_EQ(shown(), "");
  cast->ChatterSay(kVoru, "And again", 4);
  Pass(0.3);
  EXPECT_EQ(shown(), "And again");
  cast->Self().SetActive(false);
  // Switching the cast off and on clears the bubble, rather than letting the old line go on.
  cast->Self().SetActive(true);
  EXPECT_EQ(shown(), "");
}

TEST_F(CharacterTest, TheBubbleHidesNoFaceBehindHerAndThenStaysWhereItIs) {
  Template::Load("museum/world/camera")->Copy(stage->world.Scene());
  auto& guard = *cast->EnsureCharacterSpawned(kGuard, {0.8f, 0, 0.8f}, true, true, false);
  cast->ChatterSay(kVoru, "Look out!", 4);
  Pass(1);
  const SpeechBubbleCalloutPositioner& place = *cast->ChatterDialogueHandler->Positioner;
  const RectNode& bubble = *place.BubbleMove;
  const Vec3 eyes = guard.Self().WorldPosition() + guard.CharacterData.EyeHeight * kUp;
  // Turns the distance from the bubble's anchor to her eyes into canvas units, with 500 for half
  // the height of the view.
  const Vec2 face =
      InPicture(eyes - voru->SpeechBubbleConnector->WorldPosition()) * (500 / Camera::Main()->size);
  // How far the face lies beyond the edge on either axis. For a bubble of 200 by 80 and a face 50
  // aside and 60 above, that is -50 and 20. One positive number is enough to be outside.
  const Vec2 beyond = glm::abs(face - bubble.Position()) - bubble.Size() / 2.f;
  EXPECT_GT(std::max(beyond.x, beyond.y), 0);
  const float turn = place.Rotation;
  guard.MoveTo({8, 0, 8}, false);
  Pass(0.5);
  // The guard no longer needs the room, but a bubble that turned back in the middle of a line
  // would be harder to read.
  EXPECT_EQ(place.Rotation, turn);
}

TEST_F(CharacterTest, HerGlowFadesFromWhereItIs) {
  voru->Glow->pulseRange = {0, 1};
  voru->Glow->SetEnabled(true);
  Pass(3);
  // Half of the full second, because the glow isn't at its strongest when the fade begins.
  EXPECT_NEAR(Finish(Start(voru->Glow->FadeOut(1))), 0.5, 0.05);
  EXPECT_FALSE(voru->Glow->IsEnabled());
}

TEST_F(CharacterTest, AZoneTellsOfTheFirstAndTheLast) {
  auto& zone = stage->world.Scene().AddChild<SpaceNode>("Zone");
  zone.Add<BoxCollider>().isTrigger = true;
  auto& trigger = zone.Add<CharacterAnimationTrigger>();
  int entered = 0, left = 0;
  const auto entering = trigger.TriggerEnter.Subscribe([&] { ++entered; });
  const auto leaving = trigger.TriggerExit.Subscribe([&] { ++left; });
  cast->SpawnCharacter(kGuard, true);
  Pass(0.1);
  voru->MoveTo({9, 0, 0}, false);
  Pass(0.1);
  // Voru has left, but the guard is still inside, so nothing more is told.
  EXPECT_THAT(std::pair(entered, left), Pair(1, 0));
  // Being removed counts as leaving, although nobody walked out.
  cast->RemoveCharacter(kGuard, false);
  Pass(0.1);
  EXPECT_THAT(std::pair(entered, left), Pair(1, 1));
}

TEST_F(CharacterTest, RandomSwitchesGoByTheirWeights) {
  auto& chooser = voru->Self().Add<RandomAnimationSwitch>();
  chooser.idParameter = "fidget";
  chooser.transitionChances = {1, 0, 2};
  std::map<int, double> shares;
  for (int i = 0; i < 10000; ++i) {
    chooser.OnStateEnter(*voru->Animation->Animator);
    shares[static_cast<int>(voru->Animation->Animator->Number("fidget"))] += 1e-4;
  }
  // The 0.7 for -1 is the share of no transition. The other 0.3 are split by 1 to 2 into 0.1 and
  // 0.2. Index 1 has no weight and must not occur at all, since the map may hold only these three
  // keys.
  EXPECT_THAT(shares, ElementsAre(Pair(-1, DoubleNear(0.7, 0.03)), Pair(0, DoubleNear(0.1, 0.03)),
                                  Pair(2, DoubleNear(0.2, 0.03))));
}

}  // namespace
}  // namespace Vantorel::Museum
