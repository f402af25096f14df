/*
 * Shows short one-step tutorials on the panels before and after a level: a text in the host's
 * speech bubble, in some cases with an arrow at a button. The functions build a TutStep and hand
 * it to StartOneStepTutorial(), which plays it on the shared TutorialStage. The help for the home
 * button can also take over a tutorial that is already running, by replacing its steps.
 * ShowLevelCompleteHelp() stores the home button and a callback in the Tutorial object, and
 * ShowLevelCompleteHelp2() uses them, so it does nothing until the first one has been called.
 */
#include "hidden-object/level/tutorials/Tutorial.h"

#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/state/TutorialSO.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/level/tutorials/TutorialActions.h"
#include "hidden-object/presentation/tutorial/BubblePlace.h"

namespace HiddenObject {

using namespace Engine;
using namespace TutorialActions;

namespace {

constexpr float kDialogOffset = 0.15f;

// Shows a text in the speech bubble of the host, the character who explains the game. It stays until the
// panel with the button closes, or until another text replaces it.
void StartOneStepTutorial(RectNode& button, TutStep step,
                          TutorialPlan::Kind kind = TutorialPlan::Kind::Prompt) {
  // Looks for a BubblePlace among the button's parents. If there is none, the plan gets an empty
  // NodeRef as its bubble place, and nothing is hidden.
  const auto* reservedForBubble = button.GetInParents<BubblePlace>();
  TheTutorialStage().Play({.subject = button,
                           .kind = kind,
                           .avatarPos = Pos::LEVEL_COMPLETE,
                           .dialogOffset = kDialogOffset,
                           .nodeToKeepVisible = button,
                           .bubblePlace = reservedForBubble ? reservedForBubble->place : NodeRef(),
                           .steps = {std::move(step)}});
  // Comes after Play(), so that the callback that makes the node visible again is registered for
  // the tutorial that has just started.
  if (reservedForBubble) HideUntilTutorialEnds(reservedForBubble->covered);
}

// Points at the home button from below, because the speech bubble, the character who speaks and another
// button are around it.
Action ActionToPointAtHomeButton(RectNode& btn) {
  return MakeArrowPointingAction(btn, Side::Below);
}

// Points at the button from above. The arrow is left of the button's middle, because there is enough room for
// it between the speech bubble and the numbers of earned coins and stars.
Action ActionToPointAtDoubleStarsButton(RectNode& btn) {
  return MakeArrowPointingAction(btn, Side::Above, 0.415f);
}

std::string DoubleStarsText() {
  return Localisation::translate("Nice! You won a star! Tap here to double it");
}

}  // namespace

void Tutorial::ShowLevelIntroText(RectNode& playButton) {
  const std::string& intro = AssetsManager::Instance().currentLevelConfigVo.intro;
  // An intro must not replace a tutorial that is already playing, so it is dropped in that case,
  // not postponed.
  if (intro.empty() || TheTutorialStage().IsPlayingTutorial()) return;
  StartOneStepTutorial(playButton,
                       {.name = "intro", .txt = Localisation::translate(intro), .showsWholeTextAtOnce = true},
                       TutorialPlan::Kind::Remark);
}

void Tutorial::TogglePlayBtnArrow(bool show, RectNode& playButton) {
  ReportInformation("TogglePlayBtnArrow | show: {}", show);
  // This also skips the call that hides the arrow: while a tutorial is on, the shared arrow may be
  // pointing at something for that tutorial.
  if (Shared<TutorialSO>().tutorialOn) return;
  show ? TheTutorialStage().animatedArrow->PointAt(playButton, Side::Right)
       : TheTutorialStage().animatedArrow->Hide();
}

void Tutorial::ShowDoubleStarsButtonHelp(RectNode& doubleStarsBtn) {
  StartOneStepTutorial(doubleStarsBtn, {.name = "double stars",
                                        .txt = DoubleStarsText(),
                                        .onEnter = ActionToPointAtDoubleStarsButton(doubleStarsBtn)});
}

void Tutorial::ShowHomeButtonHelp(RectNode& homeButton, Action onTextShown) {
  // The step outlives this function, so its lambda gets copies of this action and of the callback,
  // not references to the parameters.
  const Action pointArrowAtHomeButton = ActionToPointAtHomeButton(homeButton);
  const TutStep step{.name = "go home",
                     .txt = Localisation::translate(
                         "Now tap on the home button to go back to the museum and use your star."),
                     .onTextComplete = [pointArrowAtHomeButton, onTextShown] {
                       // Runs when the text is complete, so the arrow does not appear before the
                       // player can read what it means. `onTextShown` may be empty.
                       ReportInformation("onShowHomeButtonTutorialFinished");
                       pointArrowAtHomeButton();
                       CallIfSet(onTextShown);
                     }};
  const bool isTutorialRunning = TheTutorialStage().step() != nullptr;
  if (!isTutorialRunning) return StartOneStepTutorial(homeButton, step);
  // This exchanges the steps alone. The speech bubble was placed for the earlier button, for
  // example the one that doubles the stars, so it has to be moved separately.
  TheTutorialStage().ReplaceSteps({step});
  MoveSpeechBubbleTo(homeButton);
}

void Tutorial::ShowLevelCompleteHelp(NodeRef homeButton, bool areAllLevelsComplete, NodeRef doubleStarsBtn,
                                     Action onLevelCompleteTutorialFinished) {
  // The callback is not called in this function. It is kept together with the button for
  // ShowLevelCompleteHelp2().
  homeBtn_ = homeButton;
  onLevelCompleteTutorialFinished_ = std::move(onLevelCompleteTutorialFinished);
  // `doubleStarsBtn` is dereferenced below only if this is false, which implies that it is not
  // null. If this is true, `homeButton` must not be null.
  const bool leadsHome = areAllLevelsComplete || !doubleStarsBtn;
  RectNode& button = leadsHome ? *homeButton : *doubleStarsBtn;
  StartOneStepTutorial(
      button, {.name = "level complete",
               .txt = areAllLevelsComplete
                          ? Localisation::translate("There are no more levels to play currently. "
                                                    "Please return to the museum and enjoy decorating.")
                          : DoubleStarsText(),
               .showTapInstruction = !areAllLevelsComplete,
               .onEnter = leadsHome ? ActionToPointAtHomeButton(*homeButton)
                                    : ActionToPointAtDoubleStarsButton(button)});
  // The tutorial counts as seen as soon as it is shown, even if the player never taps the button.
  PlayerRecord::Instance().Change([](UserDataVO& record) { record.LevelCompleteTutorialSeen = true; });
}

void Tutorial::ShowThatNoLevelIsLeft(RectNode& homeButton) {
  constexpr bool kAreAllLevelsComplete = true;
  const NodeRef noDoubleStarsButton;
  const Action noCallback;
  // The empty callback also overwrites the stored one, so a later ShowLevelCompleteHelp2() has
  // nothing to call.
  ShowLevelCompleteHelp(homeButton, kAreAllLevelsComplete, noDoubleStarsButton, noCallback);
}

void Tutorial::ShowLevelCompleteHelp2() {
  // Passes a copy of the callback, so the stored one remains and this function can be called
  // again.
  if (homeBtn_) ShowHomeButtonHelp(*homeBtn_, onLevelCompleteTutorialFinished_);
}

void Tutorial::ShowLevelCompleteHomePrompt(int numStars, RectNode& homeButton) {
  std::string message =
      Localisation::translate("Nice! You've now earned X stars, let's go back to museum and spend it.");
  // Replaces the first capital X of the translated text. With 3 stars, the English text becomes
  // "You've now earned 3 stars". A translation needs its placeholder before any other capital X;
  // without an X, it is shown unchanged.
  if (const size_t at = message.find('X'); at != std::string::npos)
    message.replace(at, 1, std::to_string(numStars));
  StartOneStepTutorial(homeButton, {.name = "home prompt", .txt = message, .showsWholeTextAtOnce = true});
}

void Tutorial::HideLevelCompleteHelp() {
  // Acts on the stage and not on a particular text, which is why DismissLevelIntroText() can use
  // this function, too.
  TheTutorialStage().AnimateOut();
}

}  // namespace HiddenObject
