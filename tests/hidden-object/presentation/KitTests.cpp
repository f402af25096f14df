/*
 * Checks small display helpers: the number counter, items that appear in sequence, the jumping
 * icon, confetti, the loading squares and the fitting of rectangles. Most tests start an
 * animation, advance the world to just before or after a decisive moment and look at the nodes, so
 * their waits are tied to the timing of the helpers. The last test only calculates and needs no
 * world.
 */
#include "hidden-object/presentation/UiTest.h"
#include "hidden-object/presentation/kit/DisplayUtils.h"
#include "hidden-object/presentation/kit/SequenceAnimator.h"
#include "hidden-object/presentation/kit/TxtNumAnimator.h"
#include "hidden-object/presentation/panels/ConfettiExplosionsClone.h"
#include "hidden-object/presentation/panels/IconJumper.h"
#include "hidden-object/presentation/sound/AudioManager.h"
#include "hidden-object/presentation/transition/LoadingIcons.h"

namespace HiddenObject {
namespace {

using namespace Engine;

class KitTest : public UiTest {
 protected:
  RectNode& AddRect() { return stage.Canvas().AddChild<RectNode>("Item"); }
};

TEST_F(KitTest, ACounterReachesItsNumberInTime) {
  const struct {
    int from, to;
    std::string suffix;
    double seconds;
    int pulses;
    std::string shown;
  } cases[] = {{10, 15, "", 0.5, 2, "15"},
               {0, 20, "", 0.8, 5, "20"},
               {5, 5, "", 0.1, 13, "5"},
               {0, 1234, "", 1, 7, "1,234"},
               {0, 1234, "%", 1, 7, "1234%"},
               {27, 0, "%", 1, 7, "0"},
               {0, 123456789, "", 1, 7, "123,456,789"}};
  // The text has thousands separators without a suffix ("1,234") and none with one ("1234%"), and
  // a final 0 drops the suffix. Equal numbers still take 0.1 seconds before the callback.
  for (const auto& [from, to, suffix, seconds, pulses, shown] : cases) {
    auto& text = AddRect().Add<Text>();
    int ends = 0;
    // The animator is a temporary that is gone after this statement, so the counting must go on
    // without it.
    TxtNumAnimator(text, from, to, 0.2, [&] { ++ends; }, suffix);
    // The delay is 0.2 seconds, so this stops one step of 0.01 before the end, and the next step
    // must bring exactly one callback.
    Wait(0.19 + seconds);
    EXPECT_EQ(ends, 0) << shown;
    Wait(0.01);
    EXPECT_EQ(ends, 1) << shown;
    EXPECT_EQ(text.text, shown);
    EXPECT_EQ(TxtNumAnimator::TimingFor(from, to).pulses, pulses) << shown;
  }
}

TEST_F(KitTest, TheSoundOfACounterEndsWithItsText) {
  const auto& rattle =
      stage.world.Root().AddChild("Audio").Add<AudioManager>().SourceOf(AudioManager::Group::ScoreLoop);
  auto& text = AddRect().Add<Text>();
  TxtNumAnimator(text, 0, 100, 0, RecordWhenCalled("end"), "", nullptr, true);
  Wait(0.5);
  EXPECT_TRUE(rattle.IsPlaying());
  // The text is destroyed before the count has ended. The loop must then stop, and the callback
  // must never come.
  text.Self().Destroy();
  Wait(1);
  EXPECT_FALSE(rattle.IsPlaying());
  EXPECT_EQ(notes, Notes{});
}

TEST_F(KitTest, ItemsAppearInOrderAndDisappearInReverse) {
  // The null entry must be skipped, both by the animator and by the count in `shown`.
  const SequenceAnimator::Items items{AddRect(), AddRect(), nullptr, AddRect(), AddRect(), AddRect()};
  const auto shown = [&] {
    return std::ranges::count_if(items, [](auto& item) { return item && item->IsActive(); });
  };
  SequenceAnimator sequence(items, 0.2, RecordWhenCalled("in"));
  Wait(0.19);
  EXPECT_EQ(shown(), 0);
  Wait(0.14);
  EXPECT_EQ(shown(), 3);
  // Brings the clock to 2.00, after "in" at 1.94. Reversing therefore starts with all items shown,
  // and 0.4 seconds later only the first one is left.
  Wait(1.67);
  sequence.Reverse(0, RecordWhenCalled("out"));
  Wait(0.4);
  EXPECT_TRUE(shown() == 1 && items[0]->IsActive());
  Wait(1);
  EXPECT_EQ(notes, (Notes{"in 1.94", "out 2.44"}));
}

TEST_F(KitTest, AnIconJumpsAndLandsAtItsOldPosition) {
  auto& jumper = AddRect().Add<IconJumper>();
  jumper.Jump(0);
  Wait(0.1);
  // Starts while the first jump is in the air. The icon must still land at 0 and not at the height
  // it had at this moment.
  jumper.Jump(2);
  int peaks = 0;
  // This counts frames above 9.99, not jumps, so the result depends on the step of 0.01 seconds.
  for (int frame = 0; frame < 400; ++frame, Wait(0.01)) peaks += jumper.Self().Position().y > 9.99f;
  EXPECT_EQ(peaks, 3);
  EXPECT_NEAR(jumper.Self().Position().y, 0, 0.001);
}

TEST_F(KitTest, ConfettiDisappearsWhenStopped) {
  auto& confetti = MakeFromTemplate<ConfettiExplosionsClone>("panels/confetti");
  confetti.StartConfettiSFX();
  Wait(1.7);
  EXPECT_GE(confetti.Self().Children().size(), 3);
  confetti.StopConfettiSFX();
  Wait(2.6);
  EXPECT_TRUE(confetti.Self().Children().empty());
}

TEST_F(KitTest, SquaresLightUpInTurnUntilStopped) {
  auto& row = MakeFromTemplate<SquareLoadingAnim>("transition/squares");
  const auto lit = [&] {
    std::string marks;
    for (const auto& square : row.squares) marks += square->Self().IsActive() ? 'x' : '.';
    return marks;
  };
  row.startAnim();
  Wait(2.4);
  EXPECT_EQ(lit(), ".xxx");
  row.stopAnim();
  Wait(1);
  EXPECT_EQ(lit(), "....");
}

TEST(DisplayUtilsTest, FitsARectangleInWholePixels) {
  EXPECT_EQ(DisplayUtils::resizeToFitRect({0, 0, 100, 50}, {0, 0, 300, 300}, false),
            (Rect{0, -75, 300, 150}));
  // The height limits the scale: 100.5 / 90 gives 33.5 by 100.5, cut to 33 by 100. The spare width
  // is shared between both sides, so x is 10 + (101 - 33) / 2 = 44. With the last argument true,
  // the position is 0, 0 instead.
  EXPECT_EQ(DisplayUtils::resizeToFitRect({0, 0, 30, 90}, {10, 20, 101, 100.5f}, false),
            (Rect{44, 20, 33, 100}));
  EXPECT_EQ(DisplayUtils::resizeToFitRect({0, 0, 30, 90}, {10, 20, 101, 100.5f}, true),
            (Rect{0, 0, 33, 100}));
}

}  // namespace
}  // namespace HiddenObject
