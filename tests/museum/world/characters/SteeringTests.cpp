/*
 * Sends characters across the floor, around furniture, past each other and through narrow places,
 * and checks the time they need, the distance they keep and the place they reach. Most tests start
 * walks as coroutines and inspect positions after every simulated frame. Walls with a gap are
 * built from two navigation obstacles on top of the fixture's floor. The limits are measured
 * values with some tolerance, so a change of the walking speed or of the avoidance affects many of
 * them together.
 */
#include "engine/base/Random.h"
#include "museum/world/characters/CharacterTest.h"

namespace Vantorel::Museum {
namespace {

using SteeringTest = CharacterTest;

TEST(PathTest, FindsPointsByTheirFractionOfTheLength) {
  const Path corner({{0, 0, 0}, {3, 0, 0}, {3, 0, 0}, {3, 0, 1}}), point({Vec3(1), Vec3(1)});
  // The path is 3 + 0 + 1 = 4 units long, so the fraction 0.875 is 3.5 units from its start,
  // halfway along the last part. The repeated point checks that a part without length does no
  // harm, and a fraction above 1 gives the end.
  EXPECT_EQ(corner.GetPointAtFraction(0.875f), Vec3(3, 0, 0.5f));
  EXPECT_EQ(corner.GetPointAtFraction(2), Vec3(3, 0, 1));
  float fraction = 0;
  const Vec3 closest = corner.FindClosestPoint({2, 0, 1}, fraction);
  EXPECT_EQ(closest, Vec3(3, 0, 1)) << "of two equally near points, the later one";
  EXPECT_EQ(fraction, 1);
  // A path without any length has no meaningful fraction. It must give its single point, and 1 as
  // the fraction.
  EXPECT_EQ(point.GetPointAtFraction(0.5f), Vec3(1));
  EXPECT_EQ(point.FindClosestPoint(Vec3(5), fraction), Vec3(1));
  EXPECT_EQ(fraction, 1);
}

TEST_F(SteeringTest, EachKindOfWalkEndsVisiblyAtItsDestination) {
  struct Case {
    const char* name;
    Vec3 goal;
    float maxDuration, speed;
    double seconds;
    bool fades;
  };
  // Speeds are kept within limits: 4 units at a speed of 0.1 still take less than 5 s, and 18
  // units at a speed of 5 take longer than the factor suggests. A short maximum duration brings
  // the character over 19 units in 1.4 s. The last goal is far off the floor, so the character
  // fades out and appears there.
  for (const Case& walk : {Case{"walking", {8, 0, 0}, -1, 1, 5.1, false},
                           {"too slow", {4, 0, 0}, -1, 0.1f, 4.9, false},
                           {"too fast", {0, 0, -18}, -1, 5, 4.7, false},
                           {"unseen", {19, 0, 0}, 3, 1, 1.4, false},
                           {"there already", {0.05f, 0, 0}, -1, 1, 0, false},
                           {"off the floor", {0, 0, -90}, -1, 1, 1, true}}) {
    SCOPED_TRACE(walk.name);
    voru->MoveTo(Vec3(0), false);
    // Turning to the goal beforehand keeps the time for the turn out of the measured seconds.
    voru->LookTowards(walk.goal, true);
    float faintest = 1;
    const double seconds = WaitAndMeasureSeconds(Walk(kVoru, walk.goal, walk.maxDuration, walk.speed),
                                                 [&] { faintest = std::min(faintest, voru->Opacity()); });
    RunGameFor(0.1);
    EXPECT_NEAR(seconds, walk.seconds, 0.25);
    EXPECT_EQ(faintest < 0.01f, walk.fades);
    EXPECT_EQ(voru->Opacity(), 1);
    EXPECT_THAT(PositionOf(kVoru), IsAt(walk.goal));
    EXPECT_THAT(SavedPositions().at(kVoru), IsAt(walk.goal));
  }
}

TEST_F(SteeringTest, ACharacterWalksAroundFurniture) {
  voru->MoveTo({0, 0, 6}, false);
  WaitAndMeasureSeconds(Walk(kVoru, {0, 0, 14}),
                        [&] { EXPECT_FALSE(Box::Around({0, 0, 10}, Vec3(2)).Contains(PositionOf(kVoru))); });
}

TEST_F(SteeringTest, ACharacterWalksAroundStandingCharacters) {
  constexpr float kShoulders = 0.8f;
  const CharacterId other(101);
  AddCharacter(other, Vec3(0));
  for (const float yaw : {0.f, 45.f, 90.f, 135.f}) {
    const Vec3 start = FromYaw(yaw) * Vec3(0.1f, 0, 4);
    voru->MoveTo(start, false);
    // The line from the start to its mirror image passes exactly through the standing character.
    // The walker has to go around at a distance of more than 0.8, and the other one must not step
    // aside.
    WaitAndMeasureSeconds(Walk(kVoru, -start),
                          [&] { EXPECT_GT(glm::length(PositionOf(kVoru)), kShoulders) << yaw; });
    EXPECT_EQ(characters->GetPosition(other), Vec3(0));
  }
}

TEST_F(SteeringTest, CharactersNearAPathBlockIt) {
  const CharacterId other(101);
  const Vec3 away = DirectionOf(Horizontal(kViewAxis));
  AddCharacter(other, Vec3(0));
  voru->MoveTo(-3.f * kViewRight, false);
  const Vec3 goal = 3.f * kViewRight;
  const auto isClear = [&] { return voru->Locomotion->HasClearPathTo(goal); };
  // The path is 6 units long and centred on the origin. A character 1.5 units beside its middle
  // blocks it, but one at a distance of 3 units doesn't, nor does one that stands a unit behind
  // the start.
  for (const auto& [place, expected] : {std::pair(1.5f * away, false),
                                        {-1.5f * away, false},
                                        {3.f * away, true},
                                        {-4.f * kViewRight, true}}) {
    characters->EnsureCharacterSpawned(other, place, false, true, false);
    EXPECT_EQ(isClear(), expected) << place.x << " " << place.z;
  }
  // The other character still stands behind the start, where it doesn't block the path. The place
  // in this list is therefore what makes the result false.
  const std::vector placesThatOthersWillTake{1.5f * away};
  const bool isClearLater = voru->Locomotion->HasClearPathTo(goal, placesThatOthersWillTake);
  EXPECT_FALSE(isClearLater) << "another character will stand on the path";
  characters->EnsureCharacterSpawned(other, 4.f * away, false, true, false);
  Walk(other, -4.f * away);
  RunGameFor(1);
  EXPECT_FALSE(isClear()) << "the other character crosses the path";
}

// Some characters stand where the paths of the others cross. Several characters often have the same
// destination.
TEST_F(SteeringTest, InACrowdPeopleHardlyTouchAndAllArriveInTime) {
  constexpr int kTalkers = 3, kPeople = 12, kGoals = 8;
  constexpr float kAcross = 10, kBody = 0.5f;
  constexpr double kLongestWalk = 11, kSecondsOfTouching = 1;
  // Gives 8 points on a circle with a radius of 5, 45 degrees apart. Indices from 8 on repeat the
  // first directions.
  const auto goal = [](int i) { return FromYaw(360.f * i / kGoals) * Vec3(0, 0, kAcross / 2); };
  std::vector<CharacterInstance*> people;
  for (int i = 0; i < kPeople; ++i) {
    // The talkers stand in a row near the centre, 0.9 units apart. The others start at 0.7 of the
    // radius. The last term separates those with the same direction: numbers 3 and 11 are 0.3 * 8
    // = 2.4 units apart.
    const Vec3 place = i < kTalkers ? Vec3(0.9f * i, 0, 0) : 0.7f * goal(i) + Vec3(0, 0, 0.3f * i);
    people.push_back(&AddCharacter(CharacterId(100 + i), place));
  }
  voru->SetHidden();

  // The fixed seed gives the same sequence of goals in each run.
  Random random(7);
  double touching = 0;
  std::map<int, std::pair<RunningCoroutine, double>> walks;
  for (double now = 0; now < 120; now += kFrame) {
    for (int i = kTalkers; i < kPeople; ++i) {
      // The first access creates an entry whose coroutine isn't running, so each walker gets its
      // first goal in the first frame. Later, a new walk begins as soon as the previous one has
      // ended.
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
      // Looks at each pair once. The time is summed over the pairs, so two pairs that touch during
      // the same frame count twice.
      for (int j = 0; j < i; ++j) {
        if (glm::distance(people[i]->Self().WorldPosition(), people[j]->Self().WorldPosition()) < kBody)
          touching += kFrame;
      }
    }
  }
  EXPECT_LT(touching, kSecondsOfTouching);
}

// Two characters walk through the only opening in a wall, from opposite sides. A third one may stand in the
// opening.
TEST_F(SteeringTest, CharactersWhoMeetInADoorMakeWayForEachOther) {
  constexpr float kBodyWidth = 0.5f;
  // Both characters must arrive within kTimeLimitSeconds. If the opening is free, they need up to six
  // seconds.
  constexpr double kTimeLimitSeconds = 8.5, kLongestTouchSeconds = 0.1;
  // The walls reach from -21 to -1 and from 1 to 21, which leaves an opening of 2 units around x =
  // 0.
  for (const float x : {-11.f, 11.f})
    GetNavigation().AddObstacle({.centre = {x, 1, -5}, .size = {20, 2, 0.3f}});
  const std::array people{kVoru, CharacterId(101), CharacterId(102)};
  for (const CharacterId id : people) AddCharacter(id, Vec3(9));
  for (const float startX : {-4.f, 0.f, 4.f}) {
    for (const float endX : {-4.f, 0.f, 4.f}) {
      // The first three values put the third character into the opening. With 9 it stands beside
      // it, at the wall, and the opening is free.
      for (const float standingX : {-0.5f, 0.f, 0.5f, 9.f}) {
        SCOPED_TRACE(fmt::format("from {} to {} past {}", startX, endX, standingX));
        const Vec3 startPoint{startX, 0, -2}, endPoint{endX, 0, -8};
        characters->EnsureCharacterSpawned(people[0], startPoint, false, true, false);
        characters->EnsureCharacterSpawned(people[1], endPoint, false, true, false);
        characters->EnsureCharacterSpawned(people[2], {standingX, 0, -5}, false, true, false);
        const auto walkOfSecond = Walk(people[1], startPoint);
        double touchSeconds = 0;
        // Adds a sixtieth of a second for each pair that is closer than a body's width, so the
        // limit of 0.1 s is used up after about six such frames.
        const auto countTouches = [&] {
          for (const auto& [one, two] : {std::pair(0, 1), {0, 2}, {1, 2}}) {
            if (glm::distance(characters->GetPosition(people[one]), characters->GetPosition(people[two])) <
                kBodyWidth)
              touchSeconds += kFrame;
          }
        };
        const double seconds = WaitAndMeasureSeconds(Walk(people[0], endPoint), countTouches) +
                               WaitAndMeasureSeconds(walkOfSecond, countTouches);
        EXPECT_LT(seconds, kTimeLimitSeconds);
        EXPECT_LT(touchSeconds, kLongestTouchSeconds);
      }
    }
  }
}

// The bridge is only as wide as one character, another character sits on it, and the frame times vary.
TEST_F(SteeringTest, ThreeWhoMeetOnANarrowBridgeAllCrossIt) {
  constexpr double kLongestWalk = 10;
  // The obstacles end at x = -0.5 and x = 0.5, so the passage is 1 unit wide. It is 4 units long,
  // from z = -7 to z = -3.
  for (const float x : {-10.5f, 10.5f})
    GetNavigation().AddObstacle({.centre = {x, 1, -5}, .size = {20, 2, 4}});
  const auto id = [](int i) { return CharacterId(100 + i); };
  // The three walkers use neighbouring lanes at x = -1, 0 and 1. The one in the middle starts at
  // the far end and meets the other two on the bridge.
  const auto end = [](int i, bool isFar) { return Vec3(i - 1, 0, isFar ? -9 : -1); };
  for (const int i : {0, 1, 2, 3}) {
    const Vec3 place = i < 3 ? end(i, i == 1) : Vec3(0, 0, -5);
    AddCharacter(id(i), place);
  }
  WaitAndMeasureSeconds(Start(characters->PlayAnimation(id(3), "SitDown", false)));
  for (const int i : {0, 1, 2}) Walk(id(i), end(i, i != 1));

  const double latest = GameClock().now + kLongestWalk;
  for (int frame = 0; GameClock().IsInFuture(latest); ++frame) {
    // Every seventh frame, beginning with the first, lasts 0.2 s instead of a sixtieth of a
    // second. The loop is therefore limited by the game's clock and not by a number of frames.
    stage->Step(frame % 7 ? kFrame : 0.2);
    // A character that faded out to get past the others would lose opacity. This excludes such a
    // shortcut in every frame.
    for (const int i : {0, 1, 2})
      ASSERT_EQ(characters->GetCharacterVisuals(id(i))->Opacity(), 1) << "on foot";
  }
  for (const int i : {0, 1, 2}) EXPECT_THAT(characters->GetPosition(id(i)), IsAt(end(i, i != 1)));
}

TEST_F(SteeringTest, ACharacterWhoMadeWayGivesUpABlockedDestination) {
  for (const float x : {-11.f, 11.f})
    GetNavigation().AddObstacle({.centre = {x, 1, -5}, .size = {20, 2, 0.3f}});
  const CharacterId other(101);
  AddCharacter(other, {0, 0, -5});
  voru->MoveTo({0, 0, -2}, false);
  // Voru stops just behind the opening, one unit from where the other character stood. That one
  // must settle down within 8 s and not keep trying to return.
  WaitAndMeasureSeconds(Walk(kVoru, {0, 0, -6}));
  RunGameFor(8);
  EXPECT_TRUE(characters->IsCharacterIdle(other));
}

TEST_F(SteeringTest, ACharacterWhoMakesWayStillReachesALaterDestination) {
  for (const float x : {-11.f, 11.f})
    GetNavigation().AddObstacle({.centre = {x, 1, -5}, .size = {20, 2, 0.3f}});
  const CharacterId other(101);
  const Vec3 nearby{0.5f, 0, -3}, offTheFloor{30, 0, 0};
  for (const Vec3 goal : {nearby, offTheFloor}) {
    AddCharacter(other, {0, 0, -5});
    characters->EnsureCharacterSpawned(kVoru, {0, 0, -2.5f}, false, true, false);
    Walk(kVoru, {0, 0, -8});
    RunGameFor(0.1);
    // The order arrives 0.1 s after Voru has set out towards the other character. It is either a
    // short tween to a place nearby or a walk to x = 30, beyond the edge of the floor at 20.
    // Making way must not override either of them.
    Start(goal == nearby ? characters->TweenToCoroutine(other, goal, 0.5f)
                         : characters->WalkToCoroutine(other, goal, -1, 1, 1, 1));
    RunGameFor(8);
    EXPECT_THAT(characters->GetPosition(other), IsAt(goal));
  }
}

TEST_F(SteeringTest, ACharacterWhoWalksBackTurnsAroundFirst) {
  voru->SetRotation(FromYaw(0));
  WaitAndMeasureSeconds(Walk(kVoru, {0, 0, -4}), [&] {
    // While the character still faces away from the goal, it may be no more than 0.02 units from
    // its start. Walking backwards or in an arc would fail here.
    if (voru->Self().Forward().z > 0) EXPECT_LT(glm::length(PositionOf(kVoru)), 0.02f);
  });
}

}  // namespace
}  // namespace Vantorel::Museum
