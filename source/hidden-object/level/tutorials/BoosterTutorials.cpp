/*
 * Teaches the boosters and the booster picker with lists of steps that TheTutorialStage() plays.
 * ShowPowerUpHelp() looks up the button, texts and praise delay for one booster, turns them into
 * steps and lends the booster for free until the tutorial ends. ShowBoosterPickerTutorial() and
 * ShowBoosterPickerTutorial2() are two halves of one tutorial: the second half acts only while the
 * step of the first is on the screen. Praise runs on its own delay in PopOversOverlay, separately
 * from the steps, so hide() has to cancel both.
 */
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/level/hud/PowerupPanel.h"
#include "hidden-object/level/rules/BoosterDuration.h"
#include "hidden-object/level/tutorials/Tutorial.h"
#include "hidden-object/level/tutorials/TutorialActions.h"
#include "hidden-object/presentation/popups/PopOversOverlay.h"

namespace HiddenObject {

using namespace Engine;
using namespace TutorialActions;

namespace {

// Links the two halves of the picker tutorial: ShowBoosterPickerTutorial() gives its step this
// name, and ShowBoosterPickerTutorial2() checks for it.
constexpr char kHoldBoosterButtonStep[] = "hold a booster";

struct BoosterTutorial {
  Ref<PowerUpButton> boosterButton;
  // Must hold at least one text, because PressBoosterStep() takes the last one without a check.
  std::vector<std::string> texts;  // the last text is shown until the player presses the button
  // Counted from the moment the press step is left. Empty means that this step gives no praise.
  // That is the case for the hint, which is praised through ShowGreatJobAfterHintUse() instead.
  std::optional<double> secondsBeforePraise;
};

BoosterTutorial BoosterTutorialOf(PowerUpType type, const PowerupPanel& panel) {
  switch (type) {
    case PowerUpType::KEYS:
      return {.boosterButton = panel.powerUpButtonA,
              .texts = {Localisation::translate("Use the key to collect 3 objects quickly!")},
              .secondsBeforePraise = 5};
    case PowerUpType::FLASHLIGHT:
      // Two texts give two steps: the first text becomes an introduction, and the second one asks
      // for the press.
      return {
          .boosterButton = panel.powerUpButtonB,
          .texts = {Localisation::translate("Use the flashlight to highlight objects in the dark"),
                    Localisation::translate("Use your finger to point the flashlight and find the objects!")},
          .secondsBeforePraise = FLASHLIHT_TUTORIAL_DURATION + 1};
    case PowerUpType::SCANNER:
      return {.boosterButton = panel.powerUpButtonC,
              .texts = {Localisation::translate(
                  "Use the scanner to reveal hidden objects. Tap them as they sparkle!")},
              .secondsBeforePraise = 9};
    // PowerUpType::HINT arrives here, as does every other type without a case of its own.
    default:
      return {.boosterButton = panel.hint,
              .texts = {Localisation::translate("Use a hint to highlight one object. Try it out!")},
              .secondsBeforePraise = {}};
  }
}

void PraiseAfter(double delay) {
  PopOversOverlay::Instance()->greatJob->Show(delay, TheTutorialStage().dialogBox,
                                              Localisation::translate("Very good, now find the rest!"));
}

// Resumes the level, which is paused while the tutorial is visible. Otherwise the booster that the player has
// just started would be paused, too, until the tutorial has faded out.
void ResumeLevelPausedByPopUp() {
  Shared<GameSO>().showingPopUp.ClearFor(TheTutorialStage());
}

// The callbacks hold copies of the button, the delay and the type, because they can run after
// ShowPowerUpHelp() has returned and its local BoosterTutorial is gone.
TutStep PressBoosterStep(PowerUpType type, const BoosterTutorial& tutorial) {
  return {.name = "press the booster",
          .txt = tutorial.texts.back(),
          .backdropAlpha = kDarkBackdrop,
          .onTextComplete =
              [button = tutorial.boosterButton] {
                // The button is enabled in the same callback that begins to wait for its event, so
                // a press can't come while the text is still appearing.
                button->actionEnabled = true;
                TheTutorialStage().animatedArrow->PointAt(button->Self(), Side::Above);
                TheTutorialStage().ContinueOn(button->powerUpPressedEvent);
              },
          .onLeave =
              [type, delay = tutorial.secondsBeforePraise] {
                ResumeLevelPausedByPopUp();
                // Tests whether a delay is present, not whether it is above zero: a delay of 0
                // would still lead to praise.
                if (delay) PraiseAfter(*delay);
                ReportTutorialFinished(EnumText(type));
              }};
}

TutStep IntroduceBoosterStep(const std::string& text) {
  return {.name = "meet the booster",
          .txt = text,
          .showTapInstruction = true,
          .anyClickEnabled = true,
          .backdropAlpha = kDarkBackdrop};
}

std::vector<TutStep> StepsOf(const BoosterTutorial& tutorial, PowerUpType type) {
  std::vector<TutStep> steps;
  // With a single text, front() and back() are the same, and an introduction would show that text
  // twice. So the key gets one step and the flashlight two.
  const bool hasIntroduction = tutorial.texts.size() > 1;
  if (hasIntroduction) steps.push_back(IntroduceBoosterStep(tutorial.texts.front()));
  steps.push_back(PressBoosterStep(type, tutorial));
  return steps;
}

TutStep IntroduceBoosterPickerStep() {
  return {.name = "meet the picker",
          .txt = Localisation::translate("Nicely Done! After unlocking you will be able to pick any of the "
                                         "new boosters and use it anytime in the game."),
          .showTapInstruction = true,
          .anyClickEnabled = true,
          .speakerClapsHandsFirst = true,
          .backdropAlpha = 0};
}

// Offers the booster for free. The player can't use its button until the tutorial asks for it, in
// PressBoosterStep(). If the tutorial is cancelled earlier, the callback below enables the button.
void OfferFreeBoosterDuringTutorial(const Ref<PowerUpButton>& button) {
  button->Unlock();
  button->actionEnabled = false;
  button->toggleFreeLabel(true);
  TheTutorialStage().RaiseAboveBackdrop(button->Self());
  TheTutorialStage().CallWhenTutorialEnds([button] {
    // The button may already be destroyed when the tutorial ends.
    if (!button) return;
    button->actionEnabled = true;
    button->toggleFreeLabel(false);
  });
}

void LetPlayerPressBoosterButtons(const PowerupPanel& panel) {
  for (const auto& button : {panel.powerUpButtonA, panel.powerUpButtonB, panel.powerUpButtonC})
    TheTutorialStage().RaiseAboveBackdrop(button->Self());
}

}  // namespace

void Tutorial::ShowPowerUpHelp(PowerUpType booster) {
  const BoosterTutorial tutorial = BoosterTutorialOf(booster, *levelParts_.boosters);
  TheTutorialStage().Play(
      {.subject = tutorial.boosterButton,
       // The level is paused like behind a pop-up, so that the player loses no time while reading.
       .kind = TutorialPlan::Kind::PopUp,
       .avatarPos = kLeftOfItemTray,
       .steps = StepsOf(tutorial, booster)});
  // The end callback registered here covers both outcomes: it removes the free label after a
  // normal end and also enables the button if the press step was never reached.
  OfferFreeBoosterDuringTutorial(tutorial.boosterButton);
  ReportTutorialStarted("POWERUP");
}

void Tutorial::ShowGreatJobAfterHintUse() {
  // std::exchange() sets the flag and returns its old value. The first call gets false and praises
  // after 2 seconds; later calls get true and do nothing.
  if (!std::exchange(hintGreatJobSeen_, true)) PraiseAfter(2);
}

// The step sets no condition of its own for going on. It waits until the picker opens and
// ShowBoosterPickerTutorial2() replaces it.
void Tutorial::ShowBoosterPickerTutorial(Action onFinished) {
  const PowerupPanel& panel = *levelParts_.boosters;
  RectNode& buttonBelowArrow = panel.powerUpButtonC->Self();
  TheTutorialStage().Play(
      {.subject = levelParts_.boosters,
       .avatarPos = Pos::BOTTOM_RIGHT,
       .nodeToKeepVisible = buttonBelowArrow,
       .steps = {{.name = kHoldBoosterButtonStep,
                  .txt = Localisation::translate(
                      "Press and hold any Booster button for 2 seconds to be able to access new boosters!"),
                  .backdropAlpha = 0.5f,
                  .onEnter = MakeArrowPointingAction(buttonBelowArrow, Side::Above)}},
       .onTutHelpClosed = std::move(onFinished)});
  // The arrow points at one button only, but the text allows any booster, so all three are raised.
  LetPlayerPressBoosterButtons(panel);
}

void Tutorial::ShowBoosterPickerTutorial2(RectNode& openedPicker) {
  // Does nothing if the picker opens while the tutorial isn't waiting for it.
  if (!IsAtTutorialStep(kHoldBoosterButtonStep)) return;
  TheTutorialStage().ResumeBackKeyHandling();
  TheTutorialStage().PutNodesBackBehindBackdrop();
  // Swaps the steps within the running tutorial instead of calling Play() a second time.
  TheTutorialStage().ReplaceSteps({IntroduceBoosterPickerStep()});
  MoveSpeechBubbleTo(openedPicker);
}

void Tutorial::hide() {
  // Praise may still be waiting for its delay after the last step has closed. Both objects are
  // checked because this is also called while the level is being destroyed.
  if (auto* popOvers = PopOversOverlay::Instance()) popOvers->greatJob->Cancel();
  if (auto* stage = TutorialStage::Instance()) stage->hide();
}

}  // namespace HiddenObject
