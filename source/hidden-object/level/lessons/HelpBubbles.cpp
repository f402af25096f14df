/*
 * Builds short help lessons from a help type and one or two items on the screen, and hands them to
 * the stage. StepsOf() chooses the steps, and ShowHelp() plays them, darkens the rest and reports
 * the start and the finish. Whatever a step changes on an item is undone by an action registered
 * with Finally(). Step names matter, because OnMaxBoostSelected() and WatchAdMaxBonus() use them
 * to recognise the current step.
 */
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/level/lessons/Teaching.h"
#include "hidden-object/level/lessons/Tutorial.h"
#include "hidden-object/presentation/kit/DisplayUtils.h"
#include "hidden-object/presentation/tutorial/TutorialHelper.h"

namespace HiddenObject {

using namespace Engine;
using namespace Teaching;
using enum Tutorial::HelpType;

namespace {

// Size and position of an enlarged object, as fractions of the screen.
constexpr Vec2 kZoomBox{0.8f, 0.4f}, kZoomPlace{0.5f, 0.7f};
constexpr double kUnzoomDelay = 0.5, kUnzoomSeconds = 1;

// Enlarges its node and moves it to the middle of the screen, so that the player notices it. Return() moves
// it back.
class Enlarged : public Widget {
 public:
  // Lowers share_ from 1, fully enlarged, to 0, back at home. Then the component destroys itself,
  // which is the sign for ZoomStep() that the step is done.
  void Return() {
    Animate(*this, 1.f, 0.f, kUnzoomSeconds, [this](float now) { share_ = now; })
        .Delay(kUnzoomDelay)
        .OnEnd([this] { Destroy(); });
  }

 private:
  // The node must be at its normal place when this component is added, because this position is
  // restored later.
  void OnCreate() override { home_ = Self().Position(); }
  // Puts the node back even if the lesson ends before Return() has finished.
  void OnDestroy() override { Show(0); }
  void OnLateFrame() override { Show(share_); }

  void Show(float share) {
    // Position and scale are reset before anything is measured. Otherwise the enlargement of the
    // previous frame would be included in the sizes below and add up.
    Self().SetPosition(home_);
    Self().SetScale(1);
    if (share == 0) return;
    // On a screen of 1000 x 2000, the box is 800 x 800 and the target is (500, 1400). A node of
    // 200 x 100 gets a ratio of 4, so at a share of 0.5 its scale is 2.5.
    const Vec2 screen = Stage().Self().ScreenRect().Size(), box = screen * kZoomBox;
    const float ratio = DisplayUtils::getResizeToFitRatioFromRect(Self().ScreenRect(), {0, 0, box.x, box.y});
    Self().SetScreenPosition(Mix(Self().ScreenPosition(), screen * kZoomPlace, share));
    Self().SetScale(Mix(1.f, ratio, share));
  }

  Vec2 home_{0, 0};
  float share_ = 1;
};

// This step needs no tap: the node shrinks once the text is written, and the step ends when the
// Enlarged component is gone.
TutStep ZoomStep(Place item, std::string txt) {
  return {.name = "enlarge",
          .txt = std::move(txt),
          .enter =
              [item] {
                // Add() runs while the lambda is being created, so the enlargement begins on
                // entering the step, and only the removal waits. The Ref is checked because
                // Return() normally removes the component earlier.
                Stage().Finally([enlarged = Ref(item->Add<Enlarged>())] {
                  if (enlarged) enlarged->Destroy();
                });
              },
          .whenWritten = [item] { item->Get<Enlarged>()->Return(); },
          .isDone = [item] { return !item->Get<Enlarged>(); }};
}

TutStep TapStep(std::string txt, Action whenWritten = {}) {
  return {.name = "read",
          .txt = std::move(txt),
          .showTapInstruction = true,
          .anyClickEnabled = true,
          .whenWritten = std::move(whenWritten)};
}

// Follows a ZoomStep(), which ends by itself, so that the player can still read the text and tap
// to go on.
TutStep TapHintStep() {
  return TapStep("", [] { Stage().dialogBox->showTapInstructions(); });
}

TutStep CombineStep(Action whenWritten) {
  return TapStep(Localisation::translate(
                     "Nicely done! TIP: You can also COMBINE Feed the cat and Max Bonus for massive scores!"),
                 std::move(whenWritten));
}

// The item can't be pressed until the text is written. This step accepts no tap elsewhere; it is
// completed through OnMaxBoostSelected().
TutStep MaxBonusStep(Place item) {
  return {.name = EnumText(MAX_BONUS),
          .txt = Localisation::translate("Use Max Bonus to keep your bonus meter at maximum!"),
          .enter =
              [item] {
                item->SetInteractable(false);
                // Unlocks the item again if the lesson ends before the text is written.
                Stage().Finally([item] {
                  if (item) item->SetInteractable(true);
                });
              },
          .whenWritten =
              [item] {
                item->SetInteractable(true);
                Stage().animatedArrow->PointAt(*item, Side::Left);
              }};
}

// Returns at least one step for every type, because ShowHelp() calls back() on the result. Only
// WATCH_AD_MAX_BONUS uses the second item.
std::vector<TutStep> StepsOf(Tutorial::HelpType type, Place item, Place item2) {
  switch (type) {
    case TIME_DISPLAY:
      return {
          ZoomStep(item,
                   Localisation::translate(
                       "This level is a little more difficult. Find the objects before the timer runs out!")),
          TapHintStep(),
          TapStep(Localisation::translate(
              "You can always remove timer by tapping 'Remove ads / Timer' button in Settings"))};
    case BONUS_BAR:
      return {
          ZoomStep(item,
                   Localisation::translate(
                       "Find 2 or more objects quickly to fill your bonus meter and multiply your points!")),
          TapHintStep()};
    case MAX_BONUS:
      return {MaxBonusStep(item)};
    case WATCH_AD:
      return {{.name = EnumText(WATCH_AD),
               .txt = Localisation::translate(
                   "Tap here to feed the cat and double your rewards. The first time is on us!"),
               .whenWritten = PointAt(item, Side::Left)}};
    case ENERGY_HUD:
      return {TapStep(Localisation::translate("If you don't have enough energy to start the game, you can "
                                              "always get some in the Energy Store."),
                      PointAt(item, Side::Below))};
    case WATCH_AD_MAX_BONUS:
      return {CombineStep(PointAt(item2, Side::Left))};
    default:
      // BUY_BOOSTER and MAX_BOONUS_ZOOM don't get here, because ShowHelp() handles them itself.
      // Any other unlisted type is reported and gets a blank step.
      ReportError("BAD TYPE");
      return {TapStep(" ")};
  }
}

void Lighten(RectNode& item) {
  // The helper is optional. Where there is one, its tutorial colour stays on until the stage
  // cleans up.
  const Ref<TutorialHelper> helper = item.GetInChildren<TutorialHelper>();
  if (!helper) return;
  helper->ToggleTutorialColor(true);
  Stage().Finally([helper] {
    if (helper) helper->ToggleTutorialColor(false);
  });
}

}  // namespace

void Tutorial::ShowHelp(HelpType helpType, Place helpItem, Action onTutHelpClosed, Place helpItem2) {
  // This type and the next one return early, so they are neither dimmed nor reported here.
  if (helpType == BUY_BOOSTER) return ShowBoosterStoreTutorial(*helpItem, std::move(onTutHelpClosed));
  if (helpType == MAX_BOONUS_ZOOM) {
    return Stage().Play({.subject = helpItem,
                         .kind = Lesson::Kind::Prompt,
                         .steps = {ZoomStep(helpItem, "")},
                         .onTutHelpClosed = std::move(onTutHelpClosed)});
  }
  const std::string name = EnumText(helpType);
  const bool isInLevel = helpType == TIME_DISPLAY || helpType == BONUS_BAR;
  std::vector<TutStep> steps = StepsOf(helpType, helpItem, helpItem2);
  // The finish is attached to the last step, whichever that is. The name is copied into the
  // lambda, which runs long after this function has returned.
  steps.back().leave = [name] { ReportFinished(name); };
  Stage().Play({.subject = helpItem,
                .kind = Lesson::Kind::PopUp,
                .avatarPos = isInLevel ? Pos::GUESS_PANEL_LEFT : Pos::BOTTOM_LEFT,
                .dialogOffset = isInLevel ? 0 : 0.16f,
                .steps = std::move(steps),
                .onTutHelpClosed = std::move(onTutHelpClosed)});
  // Dimming, borrowing and lightening come after Play(), because they apply to the lesson that has
  // just begun.
  Stage().Dim(kDark);
  Stage().Borrow(*helpItem);
  if (helpItem2) Stage().Borrow(*helpItem2);
  Lighten(*helpItem);
  ReportStarted(name);
}

void Tutorial::OnMaxBoostSelected() {
  // The name must be the same as the one given in MaxBonusStep().
  Obeyed(EnumText(MAX_BONUS));
}

void Tutorial::WatchAdMaxBonus(RectNode& helpItem, RectNode& helpItem2) {
  // Does nothing unless the WATCH_AD lesson is waiting at its step, so the call is harmless at
  // other times.
  if (!IsAtStep(EnumText(WATCH_AD))) return;
  TutStep step = CombineStep({});
  step.claps = true;
  step.leave = [] { ReportFinished(EnumText(WATCH_AD)); };
  // Extends the running lesson instead of starting a new one, and then borrows both items for the
  // added step.
  Stage().GoOnWith({step});
  Stage().Borrow(helpItem);
  Stage().Borrow(helpItem2);
}

}  // namespace HiddenObject
