/*
 * Checks that tweens report the right values over time and that the easing equations and generated
 * curves pass through known points. The tween fixture collects the reported values in a list and
 * counts completions, so a test can see both missing and surplus calls. The easing tests need no
 * world, as they only evaluate functions.
 */
#include "support/TestWorld.h"
#include "utils/CoroutineDirector.h"
#include "utils/Tween.h"
#include "utils/spare/AnimationCurveFactory.h"
#include "utils/spare/EaseFactory.h"
#include "utils/spare/PennerEasingEquations.h"

using namespace Engine;
using namespace Zelbrook::Utils;
using testing::ElementsAre;
using testing::FloatNear;

namespace {

struct TweenTest : testing::Test {
  TestWorld stage;
  std::vector<float> values;
  int completed = 0;

  std::function<void(float)> keep = [this](float value) { values.push_back(value); };
  std::function<void()> complete = [this] { ++completed; };
};

}  // namespace

TEST_F(TweenTest, ReportsTheExactStartAndEndValues) {
  // This curve ends at 0.8, which would give 2 + 0.8 * 2 = 3.6. The last report must be the exact
  // end value 4 all the same.
  const Curve endsLow(KeyCurve::Straight(0, 0, 1, 0.8f));
  CoroutineDirector::StartCoroutine(Tween::Start(0.5, 2.f, 4.f, keep, complete, endsLow));
  EXPECT_THAT(values, ElementsAre(2));
  stage.world.clock.scale = 0;
  stage.Step(0.25);
  stage.world.clock.scale = 1;
  stage.Step(0.25);
  // The step with a stopped clock reports 2 again. Then half of the duration has passed, the curve
  // gives 0.4, and the value is 2 + 0.4 * 2 = 2.8.
  EXPECT_THAT(values, ElementsAre(2, 2, FloatNear(2.8f, 1e-5f)));
  stage.Step(9);
  EXPECT_EQ(values.back(), 4);
  EXPECT_EQ(completed, 1);
}

TEST_F(TweenTest, WithoutDurationOnlyTheEndIsReported) {
  // Throws when it is called, which proves that zero, negative and NaN durations skip the easing
  // and report the end value at once.
  const Curve unused([](float) -> float { throw std::logic_error("not eased"); });
  for (const double duration : {0., -1., double(NAN)}) {
    CoroutineDirector::StartCoroutine(Tween::Start(duration, 2.f, 4.f, keep, complete, unused));
  }
  EXPECT_THAT(values, ElementsAre(4, 4, 4));
  EXPECT_EQ(completed, 3);
}

TEST_F(TweenTest, SeveralValuesMoveTogetherAndMayOvershoot) {
  Vec3 place;
  double exact = 0;
  Color color;
  Quat turn;
  const Quat quarter = glm::angleAxis(glm::radians(90.f), Vec3(0, 0, 1));
  CoroutineDirector::StartCoroutine(Tween::Start(
      1, std::tuple(Vec3(0), 1., Color{0, 0, 0, 1}, Quat(1, 0, 0, 0)),
      std::tuple(Vec3(2, 4, 6), 3., Color{1, 0.5f, 0, 1}, quarter),
      [&](Vec3 p, double d, Color c, Quat q) { place = p, exact = d, color = c, turn = q; }, complete,
      Ease::BackEaseOut));
  stage.Step(0.58);
  // At 0.58 this easing gives about 1.1, so the value is 1 + 1.1 * 2 = 3.2 and z is 6.6. Colours
  // aren't clamped, and the rotation turns too far but keeps its unit length.
  EXPECT_NEAR(exact, 3.2, 0.01);
  EXPECT_NEAR(place.z, 6.6, 0.01);
  EXPECT_GT(color.r, 1);
  EXPECT_GT(glm::angle(turn), glm::angle(quarter));
  EXPECT_NEAR(glm::length(turn), 1, 1e-6);
  stage.Step(0.58);
  EXPECT_EQ(place, Vec3(2, 4, 6));
  EXPECT_EQ(exact, 3);
}

TEST_F(TweenTest, AStoppedTweenAndAnUnknownCurveReportNoValues) {
  const auto stopped = CoroutineDirector::StartCoroutine(Tween::Start(1, keep, complete));
  stage.Step(0.5);
  stopped.Stop();
  stage.Step(1);
  // Without start and end values a tween runs from 0 to 1. Stopping it reports neither the end
  // value nor the completion.
  EXPECT_THAT(values, ElementsAre(0, 0.5f));
  CoroutineDirector::StartCoroutine(Tween::Start(1, keep, complete, static_cast<Ease>(77)));
  // The unknown value isn't thrown at the caller. The routine fails as it starts, before it
  // reports a value.
  EXPECT_THAT(stage.reports, ElementsAre("A routine failed: There is no easing curve 77"));
  EXPECT_EQ(values.size(), 2u);
  EXPECT_EQ(completed, 0);
}

TEST(EasingTest, CurvesPassThroughTheirPoints) {
  const struct {
    Ease ease;
    float x, expected;
  } cases[] = {
      {Ease::Linear, 0.3f, 0.3f},
      {Ease::QuadEaseInOut, 0.25f, 0.125f},
      {Ease::QuadEaseInOut, 0.75f, 0.875f},
      {Ease::ExpoEaseOut, 1, 1},
      {Ease::ExpoEaseOut, 0, 0},
      {Ease::ExpoEaseIn, 0, 0},
      {Ease::ExpoEaseInOut, 0, 0},
      {Ease::ExpoEaseInOut, 0.5f, 0.5f},
      {Ease::ExpoEaseInOut, 1, 1},
      {Ease::BounceEaseOut, 0.5f, 0.765625f},
      {Ease::BounceEaseOut, 1, 1},
      {Ease::BackEaseOut, 0.58f, 1.1f},
      {Ease::BackEaseIn, 0.42f, -0.1f},
      {Ease::ElasticEaseIn, 0, -0.000488f},
      {Ease::ElasticEaseIn, 1, 1},
      {Ease::ElasticEaseOut, 0, 0},
      {Ease::QuadEaseOutIn, 0.5f, 0.5f},
      {Ease::ElasticEaseOutIn, 0.5f, 0.49976f},
      {Ease::SineEaseInOut, 0.25f, 0.3536f},
      {Ease::SineEaseOutIn, 0.25f, 0.3536f},
      {Ease::CircEaseOut, 0.5f, 0.8660f},
      {Ease::QuartEaseInOut, 0.75f, 0.96875f},
      {Ease::QuintEaseOut, 0.5f, 0.96875f},
      {Ease::BackEaseInOut, 0.5f, 0.5f},
  };
  for (const auto& [ease, x, expected] : cases) {
    // The tolerance is wider from BackEaseOut on, so this depends on the order of the enumeration.
    EXPECT_NEAR(EaseFactory::GetEquation(ease)(x), expected, ease >= Ease::BackEaseOut ? 2e-3f : 1e-4f)
        << EnumText(ease) << " at " << x;
  }
  EXPECT_EQ(EaseFactory::GetEquation(Ease::Linear), EaseFactory::GetEquation(Ease::Linear));
  for (const int none : {-1, 41}) {
    EXPECT_THROW(EaseFactory::GetEquation(static_cast<Ease>(none)), std::out_of_range);
  }
  // The arguments are time, start, change and duration: 100 + 40 * (5 / 10)² = 110.
  EXPECT_FLOAT_EQ(PennerEasingEquations::QuadEaseIn(5, 100, 40, 10), 110);
}

TEST(EasingTest, ARampIsEasedOnlyIfBothEndsHaveRoom) {
  EXPECT_EQ(AnimationCurveFactory::EasedLinear(0, 0, 0.2f, 1, 10, 0.5f, 1).keys.size(), 2u);
  const KeyCurve eased = AnimationCurveFactory::EasedLinear(0, 0, 0.2f, 1, 10, 0.8f, 2);
  ASSERT_EQ(eased.keys.size(), 4u);
  EXPECT_FLOAT_EQ(eased.keys[1].value, 1);
  // The straight middle part rises from 1 to 9 between 0.2 and 0.8, so its slope is 8 / 0.6.
  // Halfway, at 0.5, it passes through 5.
  EXPECT_FLOAT_EQ(eased.keys[2].value, 9);
  EXPECT_FLOAT_EQ(eased.keys[1].inTangent, 8 / 0.6f);
  EXPECT_FLOAT_EQ(eased.Evaluate(0.5f), 5);
}
