#include "app/SimulatedPlayer.h"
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

// Describes how to react to a screen: the name that is passed to beforeReaction, the name of the screen's
// root node, and the button to tap. Without a button, the screen itself is tapped.
struct SimulatedPlayer::Reaction {
  const char *name, *screen, *button = "";

  static const Reaction kPopUps[], kInLevels[], kBuyEnergy, kCloseEnergyStore, kTask;
  static const Reaction kSkipScript, kSkipFilm, kPlayerName, kCatName, kFurnitureChoice, kDialogue,
      kMuseumTutorial;
};

// The player accepts everything that is free and declines all purchases. Energy is the exception, because
// levels can't be played without it.
const SimulatedPlayer::Reaction SimulatedPlayer::Reaction::kPopUps[]{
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
const SimulatedPlayer::Reaction SimulatedPlayer::Reaction::kInLevels[]{
    {"reel", "Reel", "Result/Accept"},
    {"start-panel", "PlayModePanel", "Play"},
    {"mode", "PlayModeIntro", "Go"},
    {"result", "LevelCompletePanel", "Home"}};

const SimulatedPlayer::Reaction SimulatedPlayer::Reaction::kBuyEnergy{"energy", "EnergyStore", "S/Buy"};
const SimulatedPlayer::Reaction SimulatedPlayer::Reaction::kCloseEnergyStore{"energy", "EnergyStore",
                                                                             "Close"};
const SimulatedPlayer::Reaction SimulatedPlayer::Reaction::kTask{"tasks", "Hub", "Task/Do"};

const SimulatedPlayer::Reaction SimulatedPlayer::Reaction::kSkipScript{"skip", "SkipOverlay", "Skip"};
const SimulatedPlayer::Reaction SimulatedPlayer::Reaction::kSkipFilm{"film", "Video", "Skip"};
const SimulatedPlayer::Reaction SimulatedPlayer::Reaction::kPlayerName{"name", "NameEntry", "OK"};
const SimulatedPlayer::Reaction SimulatedPlayer::Reaction::kCatName{"name", "CatName", "OK"};
const SimulatedPlayer::Reaction SimulatedPlayer::Reaction::kFurnitureChoice{"furniture", "Choice",
                                                                            "Row/Option"};
const SimulatedPlayer::Reaction SimulatedPlayer::Reaction::kDialogue{"dialogue", "Dialogue", "Box"};
const SimulatedPlayer::Reaction SimulatedPlayer::Reaction::kMuseumTutorial{"first-lesson", "Lesson", "Light"};

namespace {

// Some windows open only after the museum has been visible for a moment.
constexpr double kSecondsUntilIdle = 1;
constexpr double kTutorialReadingSeconds = 1;
constexpr double kSecondsUntilBackKey = 8, kSecondsUntilFailure = 60;
constexpr char kPlayerName[] = "Robin";

bool IsStoryIdle() {
  return MetagameCore::Current()->Completed && SequenceExecutor::Current()->Idle() &&
         !TaskManager::HasQueuedTasks() && !TaskRunner::IsRunning(TaskRunner::LastExecutedTask().TaskId);
}

}  // namespace

bool SimulatedPlayer::ReactToScreen() {
  return ReactToStory() || ReactToPopUp() || (HOGGame::Instance() && ContinueLevel()) || CloseUnknownScreen();
}

void SimulatedPlayer::ReactUntil(const std::string& what, const std::function<bool()>& holds,
                                 double seconds) {
  const auto isOver = [&] {
    if (holds()) return true;
    ReactToScreen();
    return false;
  };
  WaitUntil(what, isOver, seconds);
}

void SimulatedPlayer::WaitUntilIdle() {
  double since = GameClock().realNow;
  ReactUntil("the game to rest", [&] {
    if (!IsIdle()) since = GameClock().realNow;
    return GameClock().realNow - since > kSecondsUntilIdle;
  });
}

bool SimulatedPlayer::IsIdle() const {
  if (HOGGame::Instance()) return false;
  if (const auto* standalone = HOGGameWrapper::Instance())
    return standalone->IsReady() && !standalone->IsGoingToLevel() && CanBeTapped(Find("Launch"));
  return IsStoryIdle() && !Zelbrook::Vtui::Turns::Current().IsAwaited() && !Find("Lesson") &&
         CanBeTapped(Find("NextLevel")) && !HUDManager::Instance()->disableInteractions;
}

void SimulatedPlayer::PlayNextLevel() {
  Press(HOGGameWrapper::Instance() ? "Launch" : "NextLevel");
  WaitUntilIdle();
}

bool SimulatedPlayer::DoNextTask() {
  const int done = TaskManager::CompletedTaskCount();
  Press("TaskListButton/Tasks");
  Wait(0.5);  // the page of the task list that was open before has to fade out
  if (TaskManager::GetAvailableTaskCount() > 0 && React(Reaction::kTask)) Wait(0.5);
  WaitUntilIdle();
  return TaskManager::CompletedTaskCount() > done;
}

void SimulatedPlayer::ChooseFurniture(int option) {
  TapAt(static_cast<RectNode*>(WaitFor("Choice/Row").Children().at(option))->ScreenRect().Centre());
  Wait(0.3);
  TapIfPossible("Choice/Confirm");
}

void SimulatedPlayer::TapIfPossible(const std::string& name) {
  if (CanBeTapped(Find(name))) Tap(name);
}

void SimulatedPlayer::TapButton(const Reaction& offer) {
  if (const RectNode* node = FindButton(offer)) TapAt(node->ScreenRect().Centre());
}

bool SimulatedPlayer::WaitBeforeReaction(const std::string& screen, const std::function<bool()>& isThere,
                                         double seconds) {
  if (!isThere()) return false;
  Wait(seconds);
  if (beforeReaction && isThere()) beforeReaction(screen);
  if (!isThere()) return false;
  secondsWithoutReaction_ = 0;
  return true;
}

RectNode* SimulatedPlayer::FindButton(const Reaction& offer) {
  RectNode* screen = Find(offer.screen);
  if (!screen || !*offer.button) return screen;
  const std::string button = offer.button;
  if (!screen->FindDeep(button.substr(0, button.find('/')))) {
    Fail(fmt::format("\"{}\" has no \"{}\"", screen->Path(), button));
  }
  return Find(button, *screen);
}

bool SimulatedPlayer::ReactWithFirst(std::span<const Reaction> offers) {
  return std::ranges::any_of(offers, [this](const Reaction& offer) { return React(offer); });
}

bool SimulatedPlayer::React(const Reaction& offer) {
  const auto isOffered = [&] {
    const RectNode* node = FindButton(offer);
    return CanBeTapped(node) && node->Get<Button>() && node->Get<Button>()->interactable;
  };
  if (!WaitBeforeReaction(offer.name, isOffered)) return false;
  TapButton(offer);
  return true;
}

bool SimulatedPlayer::ReactToPopUp() {
  return ReactWithFirst(Reaction::kPopUps);
}

bool SimulatedPlayer::CloseUnknownScreen() {
  const Object* front = Zelbrook::Vtui::Turns::Current().InFront();
  const auto* screen = dynamic_cast<const Component*>(front);
  if (!screen || screenInFront_.Get() != front) {
    screenInFront_ = const_cast<Object*>(front);
    secondsWithoutReaction_ = 0;
    return false;
  }
  const double before = secondsWithoutReaction_;
  secondsWithoutReaction_ += GameClock().realDelta;
  if (before > kSecondsUntilFailure) Fail(fmt::format("There is no answer to {}", screen->Self().Path()));
  if (std::floor(before / kSecondsUntilBackKey) == std::floor(secondsWithoutReaction_ / kSecondsUntilBackKey))
    return false;
  PressBack();
  return true;
}

bool SimulatedPlayer::ReactToStory() {
  const auto notices = [this](const Reaction& offer, double seconds = 0.4) {
    return WaitBeforeReaction(offer.name, [&] { return CanBeTapped(FindButton(offer)); }, seconds);
  };
  const auto sees = [this](const Reaction& offer, double seconds) {
    return WaitBeforeReaction(offer.name, [&] { return FindButton(offer) != nullptr; }, seconds);
  };
  const bool isFree = !Find("DailyRewardsOverlay") && !Find("RewardsPopup");

  if (skipScripts && notices(Reaction::kSkipScript, 0)) {
    TapButton(Reaction::kSkipScript);
  } else if (notices(Reaction::kSkipFilm)) {
    TapButton(Reaction::kSkipFilm);
  } else if (notices(Reaction::kPlayerName)) {
    Type(kPlayerName);
    TapButton(Reaction::kPlayerName);
  } else if (notices(Reaction::kCatName)) {
    Tap("CatName/Input");
    Type(kPlayerName);
    TapButton(Reaction::kCatName);
  } else if (notices(Reaction::kFurnitureChoice)) {
    ChooseFurniture(0);
  } else if (sees(Reaction::kDialogue, 0.2)) {
    TapButton(Reaction::kDialogue);
    return false;  // another window may be in front of the dialogue
  } else if (isFree && sees(Reaction::kMuseumTutorial, kTutorialReadingSeconds)) {
    TapButton(Reaction::kMuseumTutorial);
  } else {
    return false;
  }
  return true;
}

bool SimulatedPlayer::ContinueLevel() {
  const TutorialStage& stage = *TutorialStage::Instance();
  // False for comments of the host that need no reaction.
  const bool& teaches = Shared<TutorialSO>().tutorialOn;
  if (WaitBeforeReaction("host", [&] { return teaches && stage.IsTextComplete() && stage.step(); }, 0.1)) {
    // At the result panel, a tutorial text may no longer point to anything. The buttons of the panel can be
    // used then.
    const bool pointsAtNothing = !stage.HasBackdrop() && !stage.animatedArrow->Target();
    if (pointsAtNothing && ReactWithFirst(Reaction::kInLevels)) return true;
    DoTutorialStep(TutStep(*stage.step()));
    return true;
  }
  if (teaches || !HOGGame::Instance()) return false;

  if (React(Reaction::kBuyEnergy)) {
    Wait(3);
    React(Reaction::kCloseEnergyStore);
    return true;
  }
  if (ReactWithFirst(Reaction::kInLevels)) return true;
  const auto canFind = [] {
    return HOGGame::Instance() && Level().CurrentPhase() == Phase::Playing &&
           !Shared<GameSO>().IsLevelPaused() && !Level().boosters->keysPowerUpActive() &&
           !Level().ItemsToFind().empty();
  };
  if (!WaitBeforeReaction("level", canFind, 0)) return false;
  // In an enlarged picture, the object could be outside the screen.
  if (Level().zoom->IsZoomed()) Pinch(ScreenSize() * Vec2(0.5f, 0.6f), 0.3f);
  if (canFind()) TapAt(Level().ItemsToFind().front()->HitRect().Centre());
  return true;
}

}  // namespace App
