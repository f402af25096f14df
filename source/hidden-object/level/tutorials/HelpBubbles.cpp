/*
 * Explains single controls, such as the timer or the bonus bar, with short tutorials. ShowHelp()
 * sends BUY_BOOSTER to the store tutorial and MAX_BOONUS_ZOOM to a lone enlargement step; for the
 * rest, HelpSteps() builds the steps and ShowHelpWithText() plays them. Changes to the explained
 * nodes are paired with a callback that undoes them when the tutorial ends, even if that happens
 * early. OnMaxBoostSelected() and WatchAdMaxBonus() come later and act on a running tutorial,
 * which they recognise by its step name, the EnumText() of the help type.
 */
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/level/tutorials/Tutorial.h"
#include "hidden-object/level/tutorials/TutorialActions.h"
#include "hidden-object/presentation/kit/DisplayUtils.h"
#include "hidden-object/presentation/tutorial/TutorialHelper.h"

namespace HiddenObject {

using namespace Engine;
using namespace TutorialActions;
using enum Tutorial::HelpType;

namespace {

// Size and position of an enlarged object, as fractions of the screen.
constexpr Vec2 kEnlargedSize{0.8f, 0.4f}, kEnlargedPosition{0.5f, 0.7f};
constexpr double kMoveBackDelay = 0.5, kMoveBackSeconds = 1;

// Enlarges its node and moves it to the upper half of the screen, so that the player notices it.
// ShrinkAndThenRemoveItself() moves it back.
class TemporaryEnlargement : public Widget {
 public:
  void ShrinkAndThenRemoveItself() {
    // Only changes the fraction from 1 to 0; OnLateFrame() applies it to the node. With the delay,
    // the widget is gone after about 1.5 seconds.
    Animate(*this, 1.f, 0.f, kMoveBackSeconds, [this](float fraction) { enlargedFraction_ = fraction; })
        .Delay(kMoveBackDelay)
        .OnEnd([this] { Destroy(); });
  }

 private:
  void OnCreate() override { normalPosition_ = Self().Position(); }
  // Also puts the node back if the tutorial ends while it is still enlarged.
  void OnDestroy() override { EnlargeBy(0); }
  void OnLateFrame() override { EnlargeBy(enlargedFraction_); }

  // Starts from the normal position and scale each time, because the rectangle and position read
  // below must be those of the node at normal size. Otherwise every frame would build on the
  // enlargement of the last one. Only the position is remembered, so the node's normal scale has
  // to be 1.
  void EnlargeBy(float fraction) {
    Self().SetPosition(normalPosition_);
    Self().SetScale(1);
    if (fraction == 0) return;
    // On a screen of 1000 by 2000, the node may grow to 800 by 800, and its target position is
    // (500, 1400).
    const Vec2 screen = TheTutorialStage().Self().ScreenRect().Size(), largestSize = screen * kEnlargedSize;
    const float largestScale =
        DisplayUtils::getResizeToFitRatioFromRect(Self().ScreenRect(), {0, 0, largestSize.x, largestSize.y});
    Self().SetScreenPosition(Mix(Self().ScreenPosition(), screen * kEnlargedPosition, fraction));
    // If the largest scale is 3, a fraction of 0.5 gives a scale of 2.
    Self().SetScale(Mix(1.f, largestScale, fraction));
  }

  Vec2 normalPosition_{0, 0};
  float enlargedFraction_ = 1;
};

// The widget itself marks the progress of this step. It is added on entry, starts to shrink when
// the text is complete, and removes itself at the end, which makes `isDone` true. No tap is
// needed.
TutStep EnlargeStep(NodeRef item, std::string text) {
  return {.name = "enlarge",
          .txt = std::move(text),
          .onEnter =
              [item] {
                const Ref enlargement = item->Add<TemporaryEnlargement>();
                TheTutorialStage().CallWhenTutorialEnds([enlargement] {
                  // If the step has run to its end, the widget is already gone and the reference
                  // is empty.
                  if (enlargement) enlargement->Destroy();
                });
              },
          .onTextComplete = [item] { item->Get<TemporaryEnlargement>()->ShrinkAndThenRemoveItself(); },
          .isDone =
              [item] {
                const bool hasNormalSizeAgain = !item->Get<TemporaryEnlargement>();
                return hasNormalSizeAgain;
              }};
}

TutStep ReadTextStep(std::string text, Action onTextComplete = {}) {
  return {.name = "read",
          .txt = std::move(text),
          .showTapInstruction = true,
          .anyClickEnabled = true,
          .onTextComplete = std::move(onTextComplete)};
}

// EnlargeStep() ends by itself as soon as the item has its normal size. This step then holds the
// tutorial until the player taps.
TutStep TapToContinueStep() {
  return ReadTextStep("", [] { TheTutorialStage().dialogBox->showTapInstructions(); });
}

TutStep CombineBoostersStep(Action onTextComplete) {
  return ReadTextStep(
      Localisation::translate(
          "Nicely done! TIP: You can also COMBINE Feed the cat and Max Bonus for massive scores!"),
      std::move(onTextComplete));
}

// The callback matters when the tutorial ends before the text is complete; without it, the button
// would stay disabled.
void PreventTapBeforeTextIsComplete(NodeRef button) {
  button->SetInteractable(false);
  TheTutorialStage().CallWhenTutorialEnds([button] {
    if (button) button->SetInteractable(true);
  });
}

// Has no tap instruction. The step is left when the player selects the bonus and
// OnMaxBoostSelected() finds this step name.
TutStep MaxBonusStep(NodeRef maxBonusButton) {
  return {.name = EnumText(MAX_BONUS),
          .txt = Localisation::translate("Use Max Bonus to keep your bonus meter at maximum!"),
          .onEnter = [maxBonusButton] { PreventTapBeforeTextIsComplete(maxBonusButton); },
          .onTextComplete =
              [maxBonusButton] {
                maxBonusButton->SetInteractable(true);
                TheTutorialStage().animatedArrow->PointAt(*maxBonusButton, Side::Left);
              }};
}

std::vector<TutStep> HelpSteps(Tutorial::HelpType type, NodeRef item, NodeRef secondItem) {
  switch (type) {
    case TIME_DISPLAY:
      return {EnlargeStep(
                  item,
                  Localisation::translate(
                      "This level is a little more difficult. Find the objects before the timer runs out!")),
              TapToContinueStep(),
              ReadTextStep(Localisation::translate(
                  "You can always remove timer by tapping 'Remove ads / Timer' button in Settings"))};
    case BONUS_BAR:
      return {
          EnlargeStep(
              item, Localisation::translate(
                        "Find 2 or more objects quickly to fill your bonus meter and multiply your points!")),
          TapToContinueStep()};
    case MAX_BONUS:
      return {MaxBonusStep(item)};
    case WATCH_AD:
      return {{.name = EnumText(WATCH_AD),
               .txt = Localisation::translate(
                   "Tap here to feed the cat and double your rewards. The first time is on us!"),
               .onTextComplete = MakeArrowPointingAction(item, Side::Left)}};
    case ENERGY_HUD:
      return {
          ReadTextStep(Localisation::translate("If you don't have enough energy to start the game, you can "
                                               "always get some in the Energy Store."),
                       MakeArrowPointingAction(item, Side::Below))};
    case WATCH_AD_MAX_BONUS:
      // The only type whose steps use the second item, which must not be null here.
      return {CombineBoostersStep(MakeArrowPointingAction(secondItem, Side::Left))};
    default:
      ReportError("BAD TYPE");
      // Even an unknown type needs a step, because ShowHelpWithText() changes the last element of
      // the list.
      return {ReadTextStep(" ")};
  }
}

void LightenTextDuringTutorial(RectNode& item) {
  const Ref<TutorialHelper> helper = item.GetInChildren<TutorialHelper>();
  // Not every item has a helper; those without one keep their colour.
  if (!helper) return;
  helper->ToggleTutorialColor(true);
  TheTutorialStage().CallWhenTutorialEnds([helper] {
    if (helper) helper->ToggleTutorialColor(false);
  });
}

// Unlike ShowHelpWithText(), this reports neither start nor finish and raises nothing above the
// backdrop.
void EnlargeWithoutText(NodeRef item, Action onClosed) {
  constexpr char kNoText[] = "";
  TheTutorialStage().Play({.subject = item,
                           .kind = TutorialPlan::Kind::Prompt,
                           .steps = {EnlargeStep(item, kNoText)},
                           .onTutHelpClosed = std::move(onClosed)});
}

void ShowHelpWithText(Tutorial::HelpType helpType, NodeRef helpItem, Action onTutHelpClosed,
                      NodeRef secondHelpItem) {
  const std::string name = EnumText(helpType);
  const bool isInLevel = helpType == TIME_DISPLAY || helpType == BONUS_BAR;
  std::vector<TutStep> steps = HelpSteps(helpType, helpItem, secondHelpItem);
  // Every branch of HelpSteps() returns at least one step, so back() is valid.
  steps.back().onLeave = [name] { ReportTutorialFinished(name); };
  TheTutorialStage().Play({.subject = helpItem,
                           .kind = TutorialPlan::Kind::PopUp,
                           .avatarPos = isInLevel ? kLeftOfItemTray : Pos::BOTTOM_LEFT,
                           .dialogOffset = isInLevel ? 0 : 0.16f,
                           .steps = std::move(steps),
                           .onTutHelpClosed = std::move(onTutHelpClosed)});
  TheTutorialStage().FadeBackdropTo(kDarkBackdrop);
  TheTutorialStage().RaiseAboveBackdrop(*helpItem);
  if (secondHelpItem) TheTutorialStage().RaiseAboveBackdrop(*secondHelpItem);
  LightenTextDuringTutorial(*helpItem);
  ReportTutorialStarted(name);
}

}  // namespace

// Exactly one of the three paths receives `onTutHelpClosed`, so moving it in each of them is fine.
void Tutorial::ShowHelp(HelpType helpType, NodeRef helpItem, Action onTutHelpClosed, NodeRef secondHelpItem) {
  if (helpType == BUY_BOOSTER) return ShowBoosterStoreTutorial(*helpItem, std::move(onTutHelpClosed));
  const bool needsNoText = helpType == MAX_BOONUS_ZOOM;
  if (needsNoText) return EnlargeWithoutText(helpItem, std::move(onTutHelpClosed));
  ShowHelpWithText(helpType, helpItem, std::move(onTutHelpClosed), secondHelpItem);
}

void Tutorial::OnMaxBoostSelected() {
  ContinueIfAtTutorialStep(EnumText(MAX_BONUS));
}

void Tutorial::WatchAdMaxBonus(RectNode& helpItem, RectNode& secondHelpItem) {
  // The player may get here without the WATCH_AD tutorial on the screen; then nothing may be
  // replaced.
  if (!IsAtTutorialStep(EnumText(WATCH_AD))) return;
  TutStep step = CombineBoostersStep({});
  step.speakerClapsHandsFirst = true;
  // The replaced step carried the report that the tutorial is finished, so the new one needs it
  // again, under the same name.
  step.onLeave = [] { ReportTutorialFinished(EnumText(WATCH_AD)); };
  TheTutorialStage().ReplaceSteps({step});
  TheTutorialStage().RaiseAboveBackdrop(helpItem);
  TheTutorialStage().RaiseAboveBackdrop(secondHelpItem);
}

}  // namespace HiddenObject
