/*
 * Checks the animations, place and timing of the host, and the typing of text in the dialog box
 * beside it. The host is a single shared instance that each test drives through SlideIn and
 * SlideOut, while RecordAnimations advances the world and turns what the figure plays into a list
 * to compare.
 */
#include "hidden-object/presentation/UiTest.h"
#include "hidden-object/presentation/host/Armature.h"
#include "hidden-object/presentation/tutorial/TutorialStage.h"

using namespace Engine;
using namespace HiddenObject;
using namespace testing;
using enum AvatarControler::Pos;
using enum AvatarControler::Seq;

namespace {

struct Host : UiTest {
  // Returns the animations of the host (the character who explains the game), each with its start time in
  // tenths of a second.
  Notes RecordAnimations(double seconds) {
    Notes seen;
    std::string last;
    for (int tenth = 0; tenth < seconds * 10; ++tenth) {
      // Sampling in the middle of each tenth keeps a change that falls on a boundary from being
      // counted in the wrong tenth.
      Wait(0.05);
      const std::string now = host.arm().PlayingAnimation();
      // The exchange stores the new name and returns the previous one, so an animation is noted
      // once, when it starts, and not again while it goes on.
      if (std::exchange(last, now) != now) seen.push_back(fmt::format("{} {}", now, tenth));
      Wait(0.05);
    }
    return seen;
  }

  AvatarControler& host = AvatarControler::Instance();
};

}  // namespace

TEST_F(Host, TalksForTheRequestedTime) {
  host.SlideIn(BOTTOM_LEFT, TALKING, 2);
  // The 2 seconds count from SlideIn and include raising the finger, so talking ends at tenth 20.
  EXPECT_THAT(RecordAnimations(3),
              ElementsAre("Idle 0", "RaiseFinger 4", "Talking 10", "GoingBack 20", "Idle 27"));
  host.playShortClapThenTalk();
  EXPECT_THAT(RecordAnimations(2), ElementsAre("clapping 0", "RaiseFinger 16"));
}

TEST_F(Host, EachAppearanceOfTheHostStartsFresh) {
  host.SlideIn(BOTTOM_RIGHT, TALKING, 2);
  Wait(0.5);
  EXPECT_LT(host.arm().figure->Scale().x, 0);
  host.SlideOut();
  // This follows SlideOut without a wait. Anything left of the first appearance, such as its 2
  // seconds of talking, would show up as a further entry or a wrong position.
  host.SlideIn(BOTTOM_LEFT, SAD);
  EXPECT_THAT(RecordAnimations(3), ElementsAre("sad 0"));
  EXPECT_GT(host.arm().figure->Scale().x, 0);
  EXPECT_EQ(host.arm().figure->Position(), glm::round(host.targetPos));
  EXPECT_TRUE(host.arm().Self().Get<Canvas>()->IsShown());
}

TEST_F(Host, TypingInTheDialogBoxCanBeSkipped) {
  DialogBox& box =
      *Template::Load("hidden-object/lessons/stage")->Copy<TutorialStage>(stage.world.Root()).dialogBox;
  host.SlideIn(BOTTOM_RIGHT, TALKING);
  box.SetText(std::string(30, 'a'));
  box.onTextWritingFinished = RecordWhenCalled("first");
  box.SlideIn(0);
  Wait(2);
  EXPECT_LT(box.Self().ScreenRect().Right(), host.arm().figure->ScreenRect().x);

  box.SetNewText(std::string(100, 'b'), RecordWhenCalled("second"), false);
  Wait(0.5);
  // 25 letters in half a second make 50 per second.
  EXPECT_NEAR(box.txt->visibleCharacters, 25, 1);
  box.skipDialog();
  EXPECT_EQ(box.txt->visibleCharacters, -1);
  Wait(3);
  // Skipping calls back immediately, at 2 + 0.5 seconds. The wait of 3 seconds before this would
  // reveal a second call when the typing would have ended.
  EXPECT_THAT(notes, ElementsAre(StartsWith("first 1.0"), "second 2.50"));
}
