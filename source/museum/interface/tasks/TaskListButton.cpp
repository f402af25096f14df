/*
 * Keeps the badge and the arrow of the task list's button up to date. The badge counts again when
 * TaskManager reports a completed or newly available task. The arrow works with a deadline: each
 * frame in which the player isn't idle moves dueAt_ forward, so the arrow appears only after
 * DisplayDelay seconds of uninterrupted idleness.
 */
#include "museum/interface/tasks/TaskListButton.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/scene/Clock.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/MetagameState.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/tasks/Storyteller.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/scripting/Screens.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Vtui;

constexpr int kFirstLevelWithArrow = 2, kLastLevelWithArrow = 10;
constexpr double kArrowFadeSeconds = 0.5;

void UiTaskNotificationIcon::OnCreate() {
  TaskManager::TaskCompleted().Subscribe(*this, &UiTaskNotificationIcon::OnTaskChanged);
  TaskManager::LateTaskBecameAvailable().Subscribe(*this, &UiTaskNotificationIcon::OnTaskChanged);
  UpdateCount();
}

void UiTaskNotificationIcon::OnTaskChanged(const TaskDefinition& task, bool isStoryFastForwarding) {
  // Tasks that play by themselves and tasks passed while the story is fast-forwarding leave the
  // number as it is.
  if (!isStoryFastForwarding && !task.AutoPlay()) UpdateCount();
}

void UiTaskNotificationIcon::UpdateCount() {
  const int count = TaskManager::GetAvailableTaskCount();
  Self().SetActive(count > 0);
  if (Text) Text->SetText(std::to_string(count));
}

void UiTaskListPrompt::HideArrowAndRestartWait() {
  ArrowImage->SetActive(false);
  dueAt_ = GameClock().now + DisplayDelay;
}

bool UiTaskListPrompt::IsPlayerIdle() const {
  const int level = BalanceManager::GetBalance(BalanceManager::kLevel);
  return level >= kFirstLevelWithArrow && level <= kLastLevelWithArrow &&
         PlayerActivityStack::Current().CanBegin(PlayerActivity::Hint);
}

void UiTaskListPrompt::OnFrame() {
  if (!IsPlayerIdle()) return HideArrowAndRestartWait();
  if (GameClock().now < dueAt_) return;
  // Only the first frame after the wait starts the fade. Later frames find the arrow active and
  // just move it.
  if (!ArrowImage->IsActiveSelf()) {
    ArrowImage->SetActive(true);
    FadeTo(*ArrowImage, 1, kArrowFadeSeconds).From(0).Eased(Ease::QuadEaseInOut);
  }
  BounceArrow();
}

void UiTaskListPrompt::BounceArrow() {
  const Vec2 path = taskButton->Position() - originalPosition_;
  const float swing = bounceDistance * static_cast<float>(std::sin(GameClock().now * bounceSpeed));
  // The unturned arrow points left, which is 180 degrees. A button to the left therefore gives 180
  // - 180 = 0, and one to the right gives 0 - 180 = -180.
  ArrowImage->SetTurn(glm::degrees(std::atan2(path.y, path.x)) - 180);
  // The limit keeps the arrow from passing the button: if it is 30 away, a swing of 40 stops at
  // 30. A negative swing moves the arrow back, away from the button.
  ArrowImage->SetPosition(originalPosition_ + glm::normalize(path) * std::min(swing, glm::length(path)));
}

}  // namespace Vantorel::Museum
