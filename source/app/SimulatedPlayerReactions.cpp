/*
 * Keeps the game moving without a person: it looks for known screens, waits a moment and taps the
 * button that answers them. ReactToScreensUntil calls ReactToScreen repeatedly until its goal
 * holds; each call tries story screens, pop-ups, the level and finally the back key. The
 * KnownScreen tables say what to tap, and WaitBeforeReaction does the waiting and rechecking for
 * these taps. A successful wait resets secondsWithoutReaction_, which together with screenInFront_
 * reveals a screen that nothing answers. PlayNextLevel and DoNextTask press a button first and
 * leave the rest to this loop.
 */
#include "app/SimulatedPlayer.h"
#include "engine/canvas/Canvases.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/economy/hud/HUDManager.h"
#include "hidden-object/level/boosters/Boosters.h"
#include "hidden-object/level/scene/SceneZoomView.h"
#include "hidden-object/level/tray/GuessItemsPanel.h"
#include "hidden-object/presentation/tutorial/TutorialStage.h"
#include "hidden-object/start/HOGGameWrapper.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/data/tasks/TaskRunner.h"
#include "museum/launch/MetagameCore.h"
#include "museum/scripting/SequenceExecutor.h"
#include "ui/PlayerActivityStack.h"

namespace App {

using namespace Engine;
using namespace HiddenObject;
using namespace Vantorel::Museum;

// A screen to which the simulated player reacts with a tap on a button.
struct SimulatedPlayer::KnownScreen {
  const char* name;  // for callbackBeforeReaction
  const char* rootNode;
  const char* button = "";  // if this is empty, the player taps the screen itself

  static const KnownScreen kPopUps[], kLevelPanels[], kBuyEnergy, kCloseEnergyStore, kTask;
  static const KnownScreen kSkipScript, kSkipFilm, kPlayerName, kCatName, kFurnitureChoice, kDialogue,
      kMuseumTutorial;
};

// For each window, the button that the simulated player taps. This player declines all purchases except
// energy (see kBuyEnergy), because levels can't be played without energy.
const SimulatedPlayer::KnownScreen SimulatedPlayer::KnownScreen::kPopUps[]{
    {"consent", "GdprDialog", "Accept"},
    {"menu", "MainMenu", "Continue"},
    {"download", "AssetPackLoader", "Start"},
    {"picture", "FullscreenImage"},
    {"winding", "Winding"},
    {"newspaper", "Newspaper"},
    {"rewards", "RewardsPopup", "OK"},
    {"message", "MessageBox", "OK"},
    {"daily-reward", "DailyRewardsOverlay", "Claim"},
    {"daily-reward", "DailyRewardsOverlay", "Close"},
    {"donations", "DonationBoxOverlay", "Close"},
    {"room-finished", "RoomFinishedOverlay", "Close"},
    {"the-end", "GameComplete"},
    {"feedback-form", "FeedbackForm", "Close"},
    {"not-enough-stars", "NotEnoughStars", "Close"},
    {"level-offer", "LevelStartPopup", "PlayLevel"},
    {"tasks", "Hub", "Close"},
    {"alert", "AlertPanel", "Close"},
    {"rating", "RateUsPanel", "Close"},
    {"feedback", "FeedbackPanel", "Close"},
    {"unlocked", "FeatureUnlock", "Action"},
    {"new-feature", "FeatureUnlockInfoPanel", "Close"},
    {"wheel", "RewardWheel", "Close"},
    {"claim", "ClaimScreen", "Claim"},
    {"no-ads", "NoAdsSpecialOffer", "Continue"},
    {"no-ads", "NoAdsSpecialOffer", "No"},
    {"explainer", "Explainer", "Dismiss"},
    {"boosters", "BoosterPicker", "Close"},
};
// The panels around a level. ContinueLevelTutorial also tries them when a tutorial leaves the
// screen free.
const SimulatedPlayer::KnownScreen SimulatedPlayer::KnownScreen::kLevelPanels[]{
    {"reel", "Reel", "Result/Accept"},
    {"start-panel", "PlayModePanel", "Play"},
    {"mode", "PlayModeIntro", "Go"},
    {"result", "LevelCompletePanel", "Home"}};

const SimulatedPlayer::KnownScreen SimulatedPlayer::KnownScreen::kBuyEnergy{"energy", "EnergyStore", "S/Buy"};
const SimulatedPlayer::KnownScreen SimulatedPlayer::KnownScreen::kCloseEnergyStore{"energy", "EnergyStore",
                                                                                   "Close"};
// The pop-up list closes this same screen, so DoNextTask has to tap here before it lets
// ReactToScreen run.
const SimulatedPlayer::KnownScreen SimulatedPlayer::KnownScreen::kTask{"tasks", "Hub", "Task/Do"};

const SimulatedPlayer::KnownScreen SimulatedPlayer::KnownScreen::kSkipScript{"skip", "SkipOverlay", "Skip"};
const SimulatedPlayer::KnownScreen SimulatedPlayer::KnownScreen::kSkipFilm{"film", "Video", "Skip"};
const SimulatedPlayer::KnownScreen SimulatedPlayer::KnownScreen::kPlayerName{"name", "NameEntry", "OK"};
const SimulatedPlayer::KnownScreen SimulatedPlayer::KnownScreen::kCatName{"name", "CatName", "OK"};
const SimulatedPlayer::KnownScreen SimulatedPlayer::KnownScreen::kFurnitureChoice{"furniture", "Choice",
                                                                                  "Row/Option"};
const SimulatedPlayer::KnownScreen SimulatedPlayer::KnownScreen::kDialogue{"dialogue", "Dialogue", "Box"};
const SimulatedPlayer::KnownScreen SimulatedPlayer::KnownScreen::kMuseumTutorial{"first-lesson", "Lesson",
                                                                                 "Light"};

namespace {

// The game counts as idle when it has waited for the player for this long. Until then, another window could
// still open by itself.
constexpr double kSecondsUntilIdle = 1;
constexpr double kTutorialReadingSeconds = 1;
// A screen without an answer gets the back key after 8, 16, ... 56 seconds, so seven times, before
// the player gives up after 60.
constexpr double kSecondsBetweenBackKeys = 8, kSecondsUntilFailure = 60;
constexpr char kNameForPlayerAndCat[] = "Robin";

// The last executed task is checked separately, because a task that has left the queue can still
// be running.
bool IsStoryIdle() {
  return MetagameCore::Current()->Completed && SequenceExecutor::Current()->Idle() &&
         !TaskManager::HasQueuedTasks() && !TaskRunner::IsRunning(TaskRunner::LastExecutedTask().TaskId);
}

}  // namespace

// The order is a priority, and the first group that returns true ends the call. The back key comes
// last, so it is pressed only if nothing else has reacted.
bool SimulatedPlayer::ReactToScreen() {
  return ReactToStoryScreen() || ReactToPopUp() || (HOGGame::Instance() && ContinueLevel()) ||
         PressBackIfStuck();
}

// The reactions run inside the condition that WaitUntil checks. The goal is tested first, so that
// nothing more is tapped once it is reached.
void SimulatedPlayer::ReactToScreensUntil(const std::string& goal, const std::function<bool()>& isReached,
                                          double maxSeconds) {
  const auto isOver = [&] {
    if (isReached()) return true;
    ReactToScreen();
    return false;
  };
  WaitUntil(goal, isOver, maxSeconds);
}

// Each check that finds the game busy restarts the count. If the game rests from second 5, is busy
// again at 5.6 and rests from 7, this ends shortly after 8, not after 6.
void SimulatedPlayer::ReactToScreensUntilIdle() {
  double since = GameClock().realNow;
  ReactToScreensUntil("the game to rest", [&] {
    if (!IsIdle()) since = GameClock().realNow;
    return GameClock().realNow - since > kSecondsUntilIdle;
  });
}

// A running level is never idle. Otherwise the game rests on one of two screens: if there is a
// HOGGameWrapper, the one with "Launch", else the museum with "NextLevel". The level has to be
// checked first, since it rules out both.
bool SimulatedPlayer::IsIdle() const {
  if (HOGGame::Instance()) return false;
  if (const auto* standalone = HOGGameWrapper::Instance())
    return standalone->HasLaunchFinished() && !standalone->IsGoingToLevel() && CanBeTapped(Find("Launch"));
  return IsStoryIdle() && !Zelbrook::Vtui::PlayerActivityStack::Current().HasWaitingActivities() &&
         !Find("Lesson") && CanBeTapped(Find("NextLevel")) && !HUDManager::Instance()->disableInteractions;
}

// Since IsIdle is false during a level, this returns only after the level has been played and the
// windows that follow it are closed.
void SimulatedPlayer::PlayNextLevel() {
  Press(HOGGameWrapper::Instance() ? "Launch" : "NextLevel");
  ReactToScreensUntilIdle();
}

// Returns true if the number of completed tasks has grown. Tapping a task isn't enough, because it
// may open a screen or a level that has to be finished first.
bool SimulatedPlayer::DoNextTask() {
  const int done = TaskManager::CompletedTaskCount();
  Press("TaskListButton/Tasks");
  // The button opens the screen with the list of tasks. If this screen showed another page when it was last
  // closed, that page first has to fade out.
  Wait(0.5);
  // If no task can be done, the list stays open, and the reaction to the "tasks" pop-up closes it
  // in the next step.
  if (TaskManager::GetAvailableTaskCount() > 0 && ReactTo(KnownScreen::kTask)) Wait(0.5);
  ReactToScreensUntilIdle();
  return TaskManager::CompletedTaskCount() > done;
}

// Options count from 0, in the order of the row's children. The confirmation is tapped only if it
// can be, so choices without this button work too.
void SimulatedPlayer::ChooseFurniture(int option) {
  TapAt(static_cast<RectNode*>(WaitFor("Choice/Row").Children().at(option))->ScreenRect().Centre());
  Wait(0.3);
  TapIfPossible("Choice/Confirm");
}

void SimulatedPlayer::TapIfPossible(const std::string& nodeName) {
  if (CanBeTapped(Find(nodeName))) Tap(nodeName);
}

// Looks for the button again, because time has passed since the check and the screen may have
// closed. In that case nothing is tapped.
void SimulatedPlayer::TapButtonOf(const KnownScreen& screen) {
  if (const RectNode* button = FindButtonToTap(screen)) TapAt(button->ScreenRect().Centre());
}

// Checks the condition up to three times: at once, so that absent screens cost no time; after the
// wait, so that the callback sees only screens that are still there; and after the callback, which
// may itself take time. Only if the last check succeeds may the caller tap.
bool SimulatedPlayer::WaitBeforeReaction(const std::string& screen, const std::function<bool()>& isThere,
                                         double secondsToWait) {
  if (!isThere()) return false;
  Wait(secondsToWait);
  if (callbackBeforeReaction && isThere()) callbackBeforeReaction(screen);
  if (!isThere()) return false;
  // The player has found an answer, so PressBackIfStuck starts counting from zero.
  secondsWithoutReaction_ = 0;
  return true;
}

// Returns null if the screen isn't there, and the screen's own node if no button is named. Only
// the first part of the button's path is mandatory: for "Result/Accept", a reel without "Result"
// is a failure, but a missing "Accept" just gives null, which means that there is nothing to tap
// yet.
RectNode* SimulatedPlayer::FindButtonToTap(const KnownScreen& screen) {
  RectNode* rootNode = Find(screen.rootNode);
  if (!rootNode || !*screen.button) return rootNode;
  const std::string button = screen.button;
  if (!rootNode->FindDeep(button.substr(0, button.find('/')))) {
    Fail(fmt::format("\"{}\" has no \"{}\"", rootNode->Path(), button));
  }
  return Find(button, *rootNode);
}

// Stops at the first screen that reacts, so the order of the table matters. DailyRewardsOverlay is
// listed with "Claim" before "Close": the player closes it only when there is nothing to claim.
bool SimulatedPlayer::TapButtonOfFirstVisible(std::span<const KnownScreen> screens) {
  return std::ranges::any_of(screens, [this](const KnownScreen& screen) { return ReactTo(screen); });
}

// Besides being tappable, the node needs an interactable Button. This also holds for screens that
// are tapped as a whole, such as "Winding", whose root node must then have the Button.
bool SimulatedPlayer::ReactTo(const KnownScreen& screen) {
  const auto isButtonUsable = [&] {
    const RectNode* button = FindButtonToTap(screen);
    return CanBeTapped(button) && button->Get<Button>() && button->Get<Button>()->interactable;
  };
  if (!WaitBeforeReaction(screen.name, isButtonUsable)) return false;
  TapButtonOf(screen);
  return true;
}

bool SimulatedPlayer::ReactToPopUp() {
  return TapButtonOfFirstVisible(KnownScreen::kPopUps);
}

// Returns the screen in front only from the second call in a row that finds it there. When
// something else comes to the front, it is remembered and the time starts again from zero.
const Component* SimulatedPlayer::FindTopScreenIfUnchangedSinceLastCall() {
  const Object* objectInFront = Zelbrook::Vtui::PlayerActivityStack::Current().BackKeyHandler();
  // Null if a level or the story is in front instead of a screen.
  const auto* screen = dynamic_cast<const Component*>(objectInFront);
  const bool isUnchanged = screenInFront_.Get() == objectInFront;
  if (screen && isUnchanged) return screen;
  screenInFront_ = const_cast<Object*>(objectInFront);
  secondsWithoutReaction_ = 0;
  return nullptr;
}

// Called only when nothing else has reacted, so each call adds one frame to the time without a
// reaction. The time isn't reset by pressing back; only another screen in front or a successful
// reaction does that.
bool SimulatedPlayer::PressBackIfStuck() {
  const Component* unchangedScreen = FindTopScreenIfUnchangedSinceLastCall();
  if (!unchangedScreen) return false;
  if (secondsWithoutReaction_ > kSecondsUntilFailure)
    Fail(fmt::format("There is no answer to {}", unchangedScreen->Self().Path()));
  // Counts the full intervals before and after this frame. From 7.99 to 8.01 seconds the count
  // goes from 0 to 1, so back is pressed once, not in every later frame.
  const double earlierPresses = std::floor(secondsWithoutReaction_ / kSecondsBetweenBackKeys);
  secondsWithoutReaction_ += GameClock().realDelta;
  const double pressesUntilNow = std::floor(secondsWithoutReaction_ / kSecondsBetweenBackKeys);
  const bool isTimeToPressBack = pressesUntilNow > earlierPresses;
  if (isTimeToPressBack) PressBack();
  return isTimeToPressBack;
}

// Less strict than ReactTo, because the button needn't be interactable. Thus a name can be typed
// before its "OK" button is enabled.
bool SimulatedPlayer::WaitAndCheckIfTappable(const KnownScreen& screen, double secondsToWait) {
  return WaitBeforeReaction(screen.name, [&] { return CanBeTapped(FindButtonToTap(screen)); }, secondsToWait);
}

// Asks only whether the node is found, not whether it can be tapped.
bool SimulatedPlayer::WaitAndCheckIfVisible(const KnownScreen& screen, double secondsToWait) {
  return WaitBeforeReaction(screen.name, [&] { return FindButtonToTap(screen) != nullptr; }, secondsToWait);
}

// A continued dialogue doesn't count as a reaction, so pop-ups still get their turn in the same
// call. The museum's tutorial has to wait while a reward or a dialogue may be in front of it.
bool SimulatedPlayer::ReactToStoryScreen() {
  const bool isRewardVisible = Find("DailyRewardsOverlay") || Find("RewardsPopup");
  if (SkipScriptOrFilm() || EnterPlayerName() || EnterCatName() || ChooseFirstFurniture()) return true;
  const bool hasContinuedDialogue = ContinueDialogue();
  const bool mayOtherWindowBeInFront = hasContinuedDialogue || isRewardVisible;
  return !mayOtherWindowBeInFront && ContinueMuseumTutorial();
}

// Scripts are skipped only if skipScripts is set, but films always are.
bool SimulatedPlayer::SkipScriptOrFilm() {
  constexpr double kReadingSeconds = 0;
  if (skipScripts && WaitAndCheckIfTappable(KnownScreen::kSkipScript, kReadingSeconds)) {
    TapButtonOf(KnownScreen::kSkipScript);
    return true;
  }
  if (!WaitAndCheckIfTappable(KnownScreen::kSkipFilm)) return false;
  TapButtonOf(KnownScreen::kSkipFilm);
  return true;
}

bool SimulatedPlayer::EnterPlayerName() {
  if (!WaitAndCheckIfTappable(KnownScreen::kPlayerName)) return false;
  Type(kNameForPlayerAndCat);
  TapButtonOf(KnownScreen::kPlayerName);
  return true;
}

bool SimulatedPlayer::EnterCatName() {
  if (!WaitAndCheckIfTappable(KnownScreen::kCatName)) return false;
  // Type isn't told which field to fill, so the field is tapped first.
  Tap("CatName/Input");
  Type(kNameForPlayerAndCat);
  TapButtonOf(KnownScreen::kCatName);
  return true;
}

bool SimulatedPlayer::ChooseFirstFurniture() {
  if (!WaitAndCheckIfTappable(KnownScreen::kFurnitureChoice)) return false;
  constexpr int kFirstOption = 0;
  ChooseFurniture(kFirstOption);
  return true;
}

bool SimulatedPlayer::ContinueMuseumTutorial() {
  if (!WaitAndCheckIfVisible(KnownScreen::kMuseumTutorial, kTutorialReadingSeconds)) return false;
  TapButtonOf(KnownScreen::kMuseumTutorial);
  return true;
}

bool SimulatedPlayer::ContinueDialogue() {
  constexpr double kReadingSeconds = 0.2;
  if (!WaitAndCheckIfVisible(KnownScreen::kDialogue, kReadingSeconds)) return false;
  TapButtonOf(KnownScreen::kDialogue);
  return true;
}

// While a tutorial runs, nothing but its own steps is answered, even if the next step isn't ready
// yet. The level is checked again because it may have ended during the wait in
// ContinueLevelTutorial.
bool SimulatedPlayer::ContinueLevel() {
  if (ContinueLevelTutorial()) return true;
  if (IsTutorialRunning() || !HOGGame::Instance()) return false;
  return BuyMissingEnergy() || TapButtonOfFirstVisible(KnownScreen::kLevelPanels) || TapNextObject();
}

bool SimulatedPlayer::ContinueLevelTutorial() {
  const TutorialStage& tutorial = *TutorialStage::Instance();
  if (!WaitAndCheckIfTutorialStepReady(tutorial)) return false;
  // The text of a tutorial can still be visible when the level's result panel opens. If the tutorial neither
  // covers the screen nor points to a button, the player can use the buttons of the panel.
  const bool canUseOtherButtons = !tutorial.HasBackdrop() && !tutorial.animatedArrow->Target();
  if (canUseOtherButtons && TapButtonOfFirstVisible(KnownScreen::kLevelPanels)) return true;
  // Hands over a separate TutStep, because the stage can move on to another step while this one is
  // carried out.
  DoTutorialStep(TutStep(*tutorial.step()));
  return true;
}

bool SimulatedPlayer::WaitAndCheckIfTutorialStepReady(const TutorialStage& tutorial) {
  const auto isTextComplete = [&] {
    // The step is part of the condition because ContinueLevelTutorial dereferences it.
    return IsTutorialRunning() && tutorial.IsTextComplete() && tutorial.step();
  };
  constexpr double kReadingSeconds = 0.1;
  return WaitBeforeReaction("host", isTextComplete, kReadingSeconds);
}

bool SimulatedPlayer::BuyMissingEnergy() {
  if (!ReactTo(KnownScreen::kBuyEnergy)) return false;
  Wait(3);
  // The result doesn't matter: if the store is already gone, there is nothing to close, and the
  // purchase was a reaction in any case.
  ReactTo(KnownScreen::kCloseEnergyStore);
  return true;
}

// Level() is used only after the check that a game exists. The list must not be empty, because
// TapNextObject taps its first item.
bool SimulatedPlayer::CanTapObject() {
  const bool isLevelRunning = HOGGame::Instance() && Level().CurrentPhase() == Phase::Playing;
  return isLevelRunning && !IsLevelIgnoringTaps() && !Level().ItemsToFind().empty();
}

bool SimulatedPlayer::TapNextObject() {
  constexpr double kReadingSeconds = 0;
  if (!WaitBeforeReaction("level", CanTapObject, kReadingSeconds)) return false;
  constexpr float kZoomOut = 0.3f;
  const bool mayObjectBeOutsideScreen = Level().zoom->IsZoomed();
  const Vec2 middleOfPicture = ScreenSize() * Vec2(0.5f, 0.6f);
  if (mayObjectBeOutsideScreen) Pinch(middleOfPicture, kZoomOut);
  // The pinch takes time, in which the level can end or the last item can disappear, so the check
  // is repeated before front() is used.
  if (CanTapObject()) TapAt(Level().ItemsToFind().front()->HitRect().Centre());
  return true;
}

}  // namespace App
