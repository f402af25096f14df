/*
 * Plays the game by reacting to whatever is on the screen. Answer tries the story's screens, then
 * pop-ups, then a running level, and stops at the first that reacts; if none does, LeaveUnknown
 * counts the time and now and then presses the back key. Reactions to known screens pass through
 * Notice, which waits, reports the screen to beforeAnswering and sets unansweredSeconds_ back to
 * zero. AwaitRest repeats Answer until the game has been quiet for a while, and PlayNextLevel and
 * DoTask leave to it everything after their own taps.
 */
#include "app/Player.h"
#include "engine/canvas/Canvases.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/state/TutorialSO.h"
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
#include "ui/Turns.h"

namespace App {

using namespace Engine;
using namespace HiddenObject;
using namespace Vantorel::Museum;

// What a screen is called here, its root, and the button to press, wherever the screen has it; without one
// the screen is tapped as a whole.
struct Player::Offer {
  const char *name, *screen, *button = "";

  static const Offer kPopUps[], kInLevels[], kEnergy, kEnergyBought, kTask;
  static const Offer kSkip, kFilm, kName, kCatName, kLook, kLine, kLight;
};

// Whatever costs nothing is taken and all else declined, except energy, without which there is no going on.
const Player::Offer Player::Offer::kPopUps[]{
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
const Player::Offer Player::Offer::kInLevels[]{{"reel", "Reel", "Result/Accept"},
                                               {"start-panel", "PlayModePanel", "Play"},
                                               {"mode", "PlayModeIntro", "Go"},
                                               {"result", "LevelCompletePanel", "Home"}};

const Player::Offer Player::Offer::kEnergy{"energy", "EnergyStore", "S/Buy"};
const Player::Offer Player::Offer::kEnergyBought{"energy", "EnergyStore", "Close"};
const Player::Offer Player::Offer::kTask{"tasks", "Hub", "Task/Do"};

const Player::Offer Player::Offer::kSkip{"skip", "SkipOverlay", "Skip"};
const Player::Offer Player::Offer::kFilm{"film", "Video", "Skip"};
const Player::Offer Player::Offer::kName{"name", "NameEntry", "OK"};
const Player::Offer Player::Offer::kCatName{"name", "CatName", "OK"};
const Player::Offer Player::Offer::kLook{"furniture", "Choice", "Row/Option"};
const Player::Offer Player::Offer::kLine{"dialogue", "Dialogue", "Box"};
const Player::Offer Player::Offer::kLight{"first-lesson", "Lesson", "Light"};

namespace {

constexpr double kCalmSeconds = 1;  // some pop-ups let the museum come back first
constexpr double kSpotlightSeconds = 1;
// If the same unknown screen stays in front, back is pressed at 8, 16 and so on up to 56 seconds,
// before LeaveUnknown fails past 60.
constexpr double kSecondsUntilBack = 8, kSecondsUntilStuck = 60;
constexpr char kName[] = "Robin";

bool IsStoryResting() {
  return MetagameCore::Current()->Completed && SequenceExecutor::Current()->Idle() &&
         !TaskManager::HasQueuedTasks() && !TaskRunner::IsRunning(TaskRunner::LastExecutedTask().TaskId);
}

}  // namespace

bool Player::Answer() {
  return AnswerStory() || AnswerPopUp() || (HOGGame::Instance() && PlayOn()) || LeaveUnknown();
}

// The reactions happen inside the condition that WaitUntil checks. `holds` is asked first, so
// nothing more is tapped once the goal is reached.
void Player::AnswerUntil(const std::string& what, const std::function<bool()>& holds, double seconds) {
  const auto isOver = [&] {
    if (holds()) return true;
    Answer();
    return false;
  };
  WaitUntil(what, isOver, seconds);
}

// Rest must last without a break: each check that finds the game busy moves `since` to the
// present. If the last such check is at 12.0 seconds, this returns at the first one after 13.0. A
// game that already rests is still watched for that second.
void Player::AwaitRest() {
  double since = GameClock().realNow;
  AnswerUntil("the game to rest", [&] {
    if (!Rests()) since = GameClock().realNow;
    return GameClock().realNow - since > kCalmSeconds;
  });
}

// A running level is never rest. The standalone game is judged by its launch button alone, so the
// museum's objects are asked only when there is no HOGGameWrapper.
bool Player::Rests() const {
  if (HOGGame::Instance()) return false;
  if (const auto* standalone = HOGGameWrapper::Instance())
    return standalone->IsReady() && !standalone->IsGoingToLevel() && IsWithinReach(Find("Launch"));
  return IsStoryResting() && !Zelbrook::Vtui::Turns::Current().IsAwaited() && !Find("Lesson") &&
         IsWithinReach(Find("NextLevel")) && !HUDManager::Instance()->disableInteractions;
}

void Player::PlayNextLevel() {
  Press(HOGGameWrapper::Instance() ? "Launch" : "NextLevel");
  AwaitRest();
}

// Success is judged by the number of completed tasks, not by the tap, so a task that was tapped
// but not completed gives false. If the list stays open, the "tasks" entry of kPopUps closes it
// during AwaitRest.
bool Player::DoTask() {
  const int done = TaskManager::CompletedTaskCount();
  Press("TaskListButton/Tasks");
  Wait(0.5);  // the page that was open last has to fade
  // The count comes first because FindOffer fails, rather than returning null, if the open list
  // has no "Task" node at all.
  if (TaskManager::GetAvailableTaskCount() > 0 && TakeOffer(Offer::kTask)) Wait(0.5);
  AwaitRest();
  return TaskManager::CompletedTaskCount() > done;
}

void Player::ChooseFurniture(int option) {
  TapAt(static_cast<RectNode*>(WaitFor("Choice/Row").Children().at(option))->ScreenRect().Centre());
  Wait(0.3);
  TapIfWithinReach("Choice/Confirm");
}

void Player::TapIfWithinReach(const std::string& name) {
  if (IsWithinReach(Find(name))) Tap(name);
}

// Looks the node up again instead of keeping a pointer, because the wait and the callback in
// Notice may have changed the screen.
void Player::TapOn(const Offer& offer) {
  if (const RectNode* node = FindOffer(offer)) TapAt(node->ScreenRect().Centre());
}

// Looks up to three times: an absent screen costs no waiting, one that goes during the wait isn't
// reported, and one that the callback has dealt with isn't answered again.
bool Player::Notice(const std::string& screen, const std::function<bool()>& isThere, double seconds) {
  if (!isThere()) return false;
  Wait(seconds);
  if (beforeAnswering && isThere()) beforeAnswering(screen);
  if (!isThere()) return false;
  unansweredSeconds_ = 0;
  return true;
}

// Only the part before the first slash must exist. For "Result/Accept", a missing "Result" is a
// failure, while a missing "Accept" just means that there is nothing to tap yet.
RectNode* Player::FindOffer(const Offer& offer) {
  RectNode* screen = Find(offer.screen);
  if (!screen || !*offer.button) return screen;
  const std::string button = offer.button;
  if (!screen->FindDeep(button.substr(0, button.find('/')))) {
    Fail(fmt::format("\"{}\" has no \"{}\"", screen->Path(), button));
  }
  return Find(button, *screen);
}

// Stops at the first offer taken, so the order of a table is its priority. DailyRewardsOverlay has
// "Claim" before "Close" and is therefore closed only when its claim button can't be taken.
bool Player::TakeAny(std::span<const Offer> offers) {
  return std::ranges::any_of(offers, [this](const Offer& offer) { return TakeOffer(offer); });
}

bool Player::TakeOffer(const Offer& offer) {
  // For an entry without a button name, the Button has to be on the root of the screen itself.
  const auto isOffered = [&] {
    const RectNode* node = FindOffer(offer);
    return IsWithinReach(node) && node->Get<Button>() && node->Get<Button>()->interactable;
  };
  if (!Notice(offer.name, isOffered)) return false;
  TapOn(offer);
  return true;
}

bool Player::AnswerPopUp() {
  return TakeAny(Offer::kPopUps);
}

bool Player::LeaveUnknown() {
  const Object* front = Zelbrook::Vtui::Turns::Current().InFront();
  const auto* screen = dynamic_cast<const Component*>(front);
  // Another object in front starts the count afresh, and one that isn't a Component is never
  // counted.
  if (!screen || inFront_.Get() != front) {
    inFront_ = const_cast<Object*>(front);
    unansweredSeconds_ = 0;
    return false;
  }
  const double before = unansweredSeconds_;
  unansweredSeconds_ += GameClock().realDelta;
  if (before > kSecondsUntilStuck) Fail(fmt::format("There is no answer to {}", screen->Self().Path()));
  // True except in the call in which the time passes a multiple of eight seconds: from 7.99 to
  // 8.01 the quotient, rounded down, goes from 0 to 1, but from 8.01 to 8.03 it stays 1. This
  // gives one press, not one in each call.
  if (std::floor(before / kSecondsUntilBack) == std::floor(unansweredSeconds_ / kSecondsUntilBack))
    return false;
  PressBack();
  return true;
}

bool Player::AnswerStory() {
  const auto notices = [this](const Offer& offer, double seconds = 0.4) {
    return Notice(offer.name, [&] { return IsWithinReach(FindOffer(offer)); }, seconds);
  };
  // Asks only that the node exists, while `notices` also wants it within reach.
  const auto sees = [this](const Offer& offer, double seconds) {
    return Notice(offer.name, [&] { return FindOffer(offer) != nullptr; }, seconds);
  };
  // While a reward is shown, the lesson's light is left alone, so that AnswerPopUp gets its turn.
  const bool isFree = !Find("DailyRewardsOverlay") && !Find("RewardsPopup");

  if (skipsScripts && notices(Offer::kSkip, 0)) {
    TapOn(Offer::kSkip);
  } else if (notices(Offer::kFilm)) {
    TapOn(Offer::kFilm);
  } else if (notices(Offer::kName)) {
    Type(kName);
    TapOn(Offer::kName);
  } else if (notices(Offer::kCatName)) {
    Tap("CatName/Input");
    Type(kName);
    TapOn(Offer::kCatName);
  } else if (notices(Offer::kLook)) {
    ChooseFurniture(0);
  } else if (sees(Offer::kLine, 0.2)) {
    TapOn(Offer::kLine);
    return false;  // something may lie over it
  } else if (isFree && sees(Offer::kLight, kSpotlightSeconds)) {
    TapOn(Offer::kLight);
  } else {
    return false;
  }
  return true;
}

// As long as a tutorial is on, its steps take precedence, and a step that isn't ready yet holds up
// everything else here. After that come energy, the level's panels and finally the first object
// still to be found.
bool Player::PlayOn() {
  const TutorialStage& stage = *TutorialStage::Instance();
  const bool& teaches = Shared<TutorialSO>().tutorialOn;  // a mere remark needs no answer
  if (Notice("host", [&] { return teaches && stage.IsWritten() && stage.step(); }, 0.1)) {
    // A word at the result may have lost its arrow; the panel's buttons are open all the same.
    const bool pointsAtNothing = !stage.HasBackdrop() && !stage.animatedArrow->Target();
    if (pointsAtNothing && TakeAny(Offer::kInLevels)) return true;
    // Works on a copy, since the stage can move on to another step while this one is obeyed.
    Obey(TutStep(*stage.step()));
    return true;
  }
  // Frames may have passed in Notice, so the tutorial can have ended and the level can be gone.
  // `teaches` is a reference and therefore shows the present state.
  if (teaches || !HOGGame::Instance()) return false;

  if (TakeOffer(Offer::kEnergy)) {
    // Gives the purchase time before the same screen is closed. Whether the closing succeeds
    // doesn't change the result.
    Wait(3);
    TakeOffer(Offer::kEnergyBought);
    return true;
  }
  if (TakeAny(Offer::kInLevels)) return true;
  // Instance() must be tested first, because Level() needs a running level.
  const auto canFind = [] {
    return HOGGame::Instance() && Level().CurrentPhase() == Phase::Playing &&
           !Shared<GameSO>().IsHeldStill() && !Level().boosters->keysPowerUpActive() &&
           !Level().ItemsToFind().empty();
  };
  if (!Notice("level", canFind, 0)) return false;
  // What is zoomed may leave it out of view.
  if (Level().zoom->IsZoomed()) Pinch(ScreenSize() * Vec2(0.5f, 0.6f), 0.3f);
  // Asked again because the pinch takes several frames, during which the level can change.
  if (canFind()) TapAt(Level().ItemsToFind().front()->HitRect().Centre());
  return true;
}

}  // namespace App
