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
#include "ui/AttentionTurns.h"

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

void SimulatedPlayer::ReactUntil(const std::string& goal, const std::function<bool()>& isReached,
                                 double maxSeconds) {
  const auto isOver = [&] {
    if (isReached()) return true;
    ReactToScreen();
    return false;
  };
  WaitUntil(goal, isOver, maxSeconds);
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
  return IsStoryIdle() && !Zelbrook::Vtui::AttentionTurns::Current().HasWaitingRequests() &&
         !Find("Lesson") && CanBeTapped(Find("NextLevel")) && !HUDManager::Instance()->disableInteractions;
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

void SimulatedPlayer::TapButton(const Reaction& reaction) {
  if (const RectNode* node = FindButton(reaction)) TapAt(node->ScreenRect().Centre());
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

RectNode* SimulatedPlayer::FindButton(const Reaction& reaction) {
  RectNode* screen = Find(reaction.screen);
  if (!screen || !*reaction.button) return screen;
  const std::string button = reaction.button;
  if (!screen->FindDeep(button.substr(0, button.find('/')))) {
    Fail(fmt::format("\"{}\" has no \"{}\"", screen->Path(), button));
  }
  return Find(button, *screen);
}

bool SimulatedPlayer::ReactWithFirstPossible(std::span<const Reaction> reactions) {
  return std::ranges::any_of(reactions, [this](const Reaction& reaction) { return React(reaction); });
}

bool SimulatedPlayer::React(const Reaction& reaction) {
  const auto isOffered = [&] {
    const RectNode* node = FindButton(reaction);
    return CanBeTapped(node) && node->Get<Button>() && node->Get<Button>()->interactable;
  };
  if (!WaitBeforeReaction(reaction.name, isOffered)) return false;
  TapButton(reaction);
  return true;
}

bool SimulatedPlayer::ReactToPopUp() {
  return ReactWithFirstPossible(Reaction::kPopUps);
}

bool SimulatedPlayer::CloseUnknownScreen() {
  const Object* backKeyHandler = Zelbrook::Vtui::AttentionTurns::Current().BackKeyHandler();
  const auto* screen = dynamic_cast<const Component*>(backKeyHandler);
  if (!screen || screenInFront_.Get() != backKeyHandler) {
    screenInFront_ = const_cast<Object*>(backKeyHandler);
    secondsWithoutReaction_ = 0;
    return false;
  }
  const auto countDueBackKeys = [this] { return std::floor(secondsWithoutReaction_ / kSecondsUntilBackKey); };
  const double pressedBackKeys = countDueBackKeys();
  const bool waitsTooLong = secondsWithoutReaction_ > kSecondsUntilFailure;
  secondsWithoutReaction_ += GameClock().realDelta;
  if (waitsTooLong) Fail(fmt::format("There is no answer to {}", screen->Self().Path()));
  if (countDueBackKeys() == pressedBackKeys) return false;
  PressBack();
  return true;
}

bool SimulatedPlayer::ReactToStory() {
  const auto canTap = [this](const Reaction& reaction, double seconds = 0.4) {
    return WaitBeforeReaction(reaction.name, [&] { return CanBeTapped(FindButton(reaction)); }, seconds);
  };
  const auto canSee = [this](const Reaction& reaction, double seconds) {
    return WaitBeforeReaction(reaction.name, [&] { return FindButton(reaction) != nullptr; }, seconds);
  };
  const bool isRewardVisible = Find("DailyRewardsOverlay") || Find("RewardsPopup");

  if (skipScripts && canTap(Reaction::kSkipScript, 0)) {
    TapButton(Reaction::kSkipScript);
  } else if (canTap(Reaction::kSkipFilm)) {
    TapButton(Reaction::kSkipFilm);
  } else if (canTap(Reaction::kPlayerName)) {
    Type(kPlayerName);
    TapButton(Reaction::kPlayerName);
  } else if (canTap(Reaction::kCatName)) {
    Tap("CatName/Input");
    Type(kPlayerName);
    TapButton(Reaction::kCatName);
  } else if (canTap(Reaction::kFurnitureChoice)) {
    ChooseFurniture(0);
  } else if (canSee(Reaction::kDialogue, 0.2)) {
    TapButton(Reaction::kDialogue);
    return false;  // another window may be in front of the dialogue
  } else if (!isRewardVisible && canSee(Reaction::kMuseumTutorial, kTutorialReadingSeconds)) {
    TapButton(Reaction::kMuseumTutorial);
  } else {
    return false;
  }
  return true;
}

bool SimulatedPlayer::ContinueLevel() {
  if (ContinueLevelTutorial()) return true;
  const bool isTutorialSpeaking = Shared<TutorialSO>().tutorialOn;
  if (isTutorialSpeaking || !HOGGame::Instance()) return false;
  return BuyMissingEnergy() || ReactWithFirstPossible(Reaction::kInLevels) || FindNextObject();
}

bool SimulatedPlayer::ContinueLevelTutorial() {
  const TutorialStage& stage = *TutorialStage::Instance();
  // tutorialOn is false for comments of the host that need no reaction.
  const auto awaitsPlayer = [&] {
    return Shared<TutorialSO>().tutorialOn && stage.IsTextComplete() && stage.step();
  };
  if (!WaitBeforeReaction("host", awaitsPlayer, 0.1)) return false;
  // At the result panel, a tutorial text may no longer point to anything. The buttons of the panel can be
  // used then.
  const bool pointsAtNothing = !stage.HasBackdrop() && !stage.animatedArrow->Target();
  if (pointsAtNothing && ReactWithFirstPossible(Reaction::kInLevels)) return true;
  DoTutorialStep(TutStep(*stage.step()));
  return true;
}

bool SimulatedPlayer::BuyMissingEnergy() {
  if (!React(Reaction::kBuyEnergy)) return false;
  Wait(3);
  React(Reaction::kCloseEnergyStore);
  return true;
}

bool SimulatedPlayer::FindNextObject() {
  const auto canFind = [] {
    return HOGGame::Instance() && Level().CurrentPhase() == Phase::Playing &&
           !Shared<GameSO>().IsLevelPaused() && !Level().boosters->keysPowerUpActive() &&
           !Level().ItemsToFind().empty();
  };
  if (!WaitBeforeReaction("level", canFind, 0)) return false;
  // In an enlarged picture, the object could be outside the screen.
  constexpr float kZoomOut = 0.3f;
  if (Level().zoom->IsZoomed()) Pinch(ScreenSize() * Vec2(0.5f, 0.6f), kZoomOut);
  if (canFind()) TapAt(Level().ItemsToFind().front()->HitRect().Centre());
  return true;
}

}  // namespace App
