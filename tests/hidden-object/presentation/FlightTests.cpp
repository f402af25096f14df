/*
 * Checks the callbacks of items that fly between two nodes, the shape of their path and the end of
 * a frame animation. A flight made with Fly can leave two notes, its name and its name with
 * "impact", so the order and times in `notes` show which flights reported and when. Flights run at
 * the same time within one animator, and the tests start them at staggered moments to see how they
 * affect each other.
 */
#include "hidden-object/presentation/UiTest.h"
#include "hidden-object/presentation/flights/FlightPath.h"
#include "hidden-object/presentation/flights/PathItemAnimator.h"
#include "hidden-object/presentation/kit/FrameBasedAnimSprite.h"

namespace HiddenObject {
namespace {

using namespace Engine;
using enum PathItemAnimator::Type3D;

class FlightTest : public UiTest {
 protected:
  FlightTest() {
    low->SetPosition({-200, -180});
    high->SetPosition({200, 200});
  }

  void Fly(const std::string& name, PathItemAnimator::Type3D type, Ref<RectNode> from, Ref<RectNode> to) {
    flights.AnimateOnPath(type, from, to, RecordWhenCalled(name), RecordWhenCalled(name + " impact"));
  }

  PathItemAnimator& flights = MakeFromTemplate<PathItemAnimator>("flights/animator");
  Ref<RectNode> low = stage.Canvas().AddChild<RectNode>("Low"),
                high = stage.Canvas().AddChild<RectNode>("High");
};

TEST_F(FlightTest, OverlappingFlightsCallTheirOwnCallbacksOnce) {
  Fly("stars", STAR, low, high);
  Fly("bolt up", BOLT, low, high);
  Fly("bolt down", BOLT, high, low);
  Wait(0.1);
  Fly("coins", COIN, low, high);
  Wait(0.1);
  Fly("more coins", COIN, high, low);
  Wait(4);
  // The impact of a star or bolt follows 0.70 seconds after its first note, as in 0.25 and 0.95
  // for "bolt down". Both coin flights report 0.25 seconds after their own start (0.10 and 0.20)
  // and have no impact.
  EXPECT_EQ(notes,
            (Notes{"bolt down 0.25", "coins 0.35", "more coins 0.45", "bolt up 0.70", "bolt down impact 0.95",
                   "stars 1.20", "bolt up impact 1.40", "stars impact 1.90"}));
  EXPECT_TRUE(flights.Self().Children().empty());
  EXPECT_EQ(high->ExtraScale(), 1);
}

TEST_F(FlightTest, StoppedAndReplacedFlightsDoNotCallBack) {
  Fly("replaced", STAR, low, high);
  Fly("bolt", BOLT, low, high);
  Fly("coins", COIN, low, high);
  Wait(0.1);
  flights.StopBoltAnim();
  flights.StopCoinAnim();
  // A new star flight replaces the running one, whose callbacks are dropped. Its times count from
  // its own start at 0.10, hence 1.30 and 2.00.
  Fly("stars", STAR, low, high);
  EXPECT_TRUE(flights.animatingStar());
  Wait(2);
  EXPECT_FALSE(flights.animatingStar());
  // Left alone, this bolt would report 0.70 seconds after its start, so the wait below is long
  // enough to show that it stays silent.
  Fly("detached", BOLT, low, high);
  flights.RemoveCallbacksOfRunningFlights();
  Wait(2);
  // Without a target there is no flight: the impact is reported at once, at 4.10, and the first
  // callback is not called.
  Fly("nowhere", BOLT, low, nullptr);
  EXPECT_EQ(notes, (Notes{"stars 1.30", "stars impact 2.00", "nowhere impact 4.10"}));
}

TEST(FlightPathTest, StartsNearTheSourceAndEndsAtTheTarget) {
  const Rect top{0, 900, 100, 100}, bottom{400, 0, 100, 100};
  // The centre of `top` is (50, 950). The downward path starts 200 above it, or 100 with the flag
  // set, whereas the upward path below starts exactly at the centre of its source.
  EXPECT_EQ(FlightPath(top, bottom, false).PointAt(0), Vec2(50, 1150));
  EXPECT_EQ(FlightPath(top, bottom, true).PointAt(0), Vec2(50, 1050));
  EXPECT_EQ(FlightPath(bottom, top, false).PointAt(0), Vec2(450, 50));
  EXPECT_LT(glm::distance(FlightPath(bottom, top, false).PointAt(0.999f), top.Centre()), 2);
  EXPECT_EQ(FlightPath(top, top, false).PointAt(0.5f), top.Centre());
}

TEST_F(FlightTest, AFrameAnimationStopsOnItsLastFrame) {
  auto& coin = MakeFromTemplate<FrameBasedAnimSprite>("flights/coin");
  coin.frames = {LoadSprite("flights/coin-1"), LoadSprite("flights/coin-2"), LoadSprite("flights/coin-3")};
  coin.revolutions = 2;
  coin.Start3D(0);
  stage.Step(0.07);
  EXPECT_EQ(coin.img->sprite, coin.frames[0]);
  stage.Step(0.07, 5);
  // Two revolutions of three frames end on frames[2], and the sprite must rest there instead of
  // returning to frames[0].
  EXPECT_EQ(coin.img->sprite, coin.frames[2]);
}

}  // namespace
}  // namespace HiddenObject
