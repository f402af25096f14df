#include "app/Player.h"
#include "engine/canvas/Canvases.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/core/state/TutorialSO.h"
#include "hidden-object/economy/hud/HUDManager.h"
#include "hidden-object/level/tray/GuessItemsPanel.h"
#include "hidden-object/presentation/tutorial/TutorialStage.h"
#include "hidden-object/start/HOGGameWrapper.h"
#include "museum/data/tasks/TaskLife.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/launch/MetagameCore.h"
#include "museum/scripting/SequenceExecutor.h"

namespace App {

using namespace Engine;
using namespace HiddenObject;
using namespace Vantorel::Museum;

namespace {

constexpr double kCalmSeconds = 1;  // some pop-ups let the museum come back first
constexpr double kSpotlightSeconds = 1;
constexpr char kName[] = "Robin";

// Whatever costs nothing is taken and all else declined, except energy, without which there is no going on.
constexpr std::pair<const char*, const char*> kAnswers[]{
    {"consent", "GdprDialog/Accept"},
    {"menu", "MainMenu/Buttons/Continue"},
    {"download", "AssetPackLoader/Parts/Panel/Start"},
    {"picture", "FullscreenImage"},
    {"newspaper", "Newspaper"},
    {"rewards", "Rewards/OK"},
    {"message", "MessageBox/OK"},
    {"daily-reward", "DailyRewardsOverlay/Frame/Claim"},
    {"daily-reward", "DailyRewardsOverlay/Frame/Close"},
    {"donations", "DonationBoxOverlay/Frame/Close"},
    {"room-finished", "RoomFinishedOverlay/Frame/Close"},
    {"the-end", "GameComplete/Close"},
    {"feedback-form", "FeedbackForm/Close"},
    {"not-enough-stars", "NotEnoughStars/Close"},
    {"level-offer", "LevelStartPopup/PlayLevel"},
    {"tasks", "Hub/Close"},
    {"alert", "AlertPanel/Frame/Close"},
    {"rating", "RateUsPanel/Frame/Close"},
    {"feedback", "FeedbackPanel/Frame/Close"},
    {"unlocked", "FeatureUnlock/Card/Action"},
    {"unlocked", "FeatureUnlock/QuestReward/Action"},
    {"new-feature", "FeatureUnlockInfoPanel/Frame/Close"},
    {"wheel", "RewardWheel/Close"},
    {"claim", "ClaimScreen/Panel/Claim"},
    {"no-ads", "After/Continue"},
    {"no-ads", "Deal/No"},
    {"explainer", "Explainer/Frame/Dismiss"},
    {"boosters", "BoosterPicker/Panel/Close"},
};

bool IsStoryResting() {
  return MetagameCore::Current()->Completed && SequenceExecutor::Current()->Idle() &&
         !TaskManager::HasQueuedTasks() && !TaskLife::IsRunning(TaskLife::LastExecutedTask().TaskId);
}

}  // namespace

bool Player::Answer() {
  return AnswerStory() || AnswerPopUp() || (HOGGame::Instance() && PlayOn());
}

void Player::AnswerUntil(const std::string& what, const std::function<bool()>& holds, double seconds) {
  const auto isOver = [&] {
    if (holds()) return true;
    Answer();
    return false;
  };
  WaitUntil(what, isOver, seconds);
}

void Player::AwaitRest() {
  double since = GameClock().realNow;
  AnswerUntil("the game to rest", [&] {
    if (!Rests()) since = GameClock().realNow;
    return GameClock().realNow - since > kCalmSeconds;
  });
}

bool Player::Rests() const {
  if (HOGGame::Instance()) return false;
  if (const auto* standalone = HOGGameWrapper::Instance())
    return standalone->IsReady() && !standalone->IsGoingToLevel() && IsWithinReach(Find("Launch"));
  return IsStoryResting() && !Find("Lesson") && IsWithinReach(Find("NextLevel")) &&
         !HUDManager::Instance()->disableInteractions;
}

void Player::PlayNextLevel() {
  Press(HOGGameWrapper::Instance() ? "Launch" : "NextLevel");
  AnswerUntil("the level", [] { return HOGGame::Instance(); });
  AwaitRest();
}

bool Player::DoTask() {
  const int done = TaskManager::CompletedTaskCount();
  Press("TaskListButton/Tasks");
  WaitFor("ToDoTab");
  Wait(0.5);  // the page that was open last has to fade
  if (PressIfOffered("tasks", "Task/Do")) Wait(0.5);
  AwaitRest();
  return TaskManager::CompletedTaskCount() > done;
}

void Player::ChooseFurniture(int option) {
  TapAt(static_cast<RectNode*>(WaitFor("Choice/Row").Children().at(option))->ScreenRect().Centre());
  Wait(0.3);
  if (Find("Choice/Confirm")) Tap("Choice/Confirm");
}

bool Player::Notice(const std::string& screen, const std::function<bool()>& isThere, double seconds) {
  if (!isThere()) return false;
  Wait(seconds);
  if (beforeAnswering && isThere()) beforeAnswering(screen);
  return isThere();
}

bool Player::PressIfOffered(const std::string& screen, const std::string& button) {
  const auto isOffered = [&] {
    const RectNode* node = Find(button);
    return IsWithinReach(node) && node->Get<Button>() && node->Get<Button>()->interactable;
  };
  if (!Notice(screen, isOffered)) return false;
  Tap(button);
  return true;
}

bool Player::AnswerPopUp() {
  return std::ranges::any_of(kAnswers,
                             [&](const auto& row) { return PressIfOffered(row.first, row.second); });
}

bool Player::AnswerStory() {
  const auto shows = [this](const char* name) { return [this, name] { return Find(name) != nullptr; }; };
  const auto offers = [this](const char* name) { return [this, name] { return IsWithinReach(Find(name)); }; };
  const bool isFree = !Find("DailyRewardsOverlay") && !Find("Rewards");

  if (skipsScripts && Notice("skip", offers("SkipOverlay/Skip"), 0)) {
    Tap("SkipOverlay/Skip");
  } else if (Notice("film", offers("Video/Skip"))) {
    Tap("Video/Skip");
  } else if (Notice("name", offers("NameEntry/OK"))) {
    Type(kName);
    Tap("NameEntry/OK");
  } else if (Notice("name", offers("CatName/OK"))) {
    Tap("CatName/Input");
    Type(kName);
    Tap("CatName/OK");
  } else if (Notice("furniture", offers("Choice/Row/Option"))) {
    ChooseFurniture(0);
  } else if (Notice("dialogue", shows("Dialogue/Parts/Box"), 0.2)) {
    TapAt(Find("Dialogue/Parts/Box")->ScreenRect().Centre());
    return false;  // something may lie over it
  } else if (isFree && Notice("first-lesson", shows("Lesson/Parts/Light"), kSpotlightSeconds)) {
    TapAt(Find("Lesson/Parts/Light")->ScreenRect().Centre());
  } else {
    return false;
  }
  return true;
}

bool Player::PlayOn() {
  const TutorialStage& stage = *TutorialStage::Instance();
  const bool& teaches = Shared<TutorialSO>().tutorialOn;  // a mere remark needs no answer
  if (Notice(
          "host", [&] { return teaches && stage.IsWritten() && stage.step(); }, 0.1)) {
    Obey(TutStep(*stage.step()));
    return true;
  }
  if (teaches || !HOGGame::Instance()) return false;

  if (PressIfOffered("energy", "EnergyStore/Panel/S/Buy")) {
    Wait(3);
    PressIfOffered("energy", "EnergyStore/Panel/Close");
    return true;
  }
  if (PressIfOffered("start-panel", "PlayModePanel/Panel/Play") || PressIfOffered("mode", "Go") ||
      PressIfOffered("result", "Left/Home")) {
    return true;
  }
  const auto canFind = [] {
    return HOGGame::Instance() && Level().CurrentPhase() == Phase::Playing &&
           !Shared<GameSO>().IsHeldStill() && !Level().tray->keysPowerUpActive() &&
           !Level().ItemsToFind().empty();
  };
  if (!Notice("level", canFind, 0)) return false;
  TapAt(Level().ItemsToFind().front()->HitRect().Centre());
  return true;
}

}  // namespace App
