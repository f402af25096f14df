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

constexpr int kFirstNudgedLevel = 2, kLastNudgedLevel = 10;
constexpr double kArrowFade = 0.5;

void UiTaskNotificationIcon::OnCreate() {
  TaskManager::TaskCompleted().Subscribe(*this, &UiTaskNotificationIcon::OnTaskChanged);
  TaskManager::LateTaskBecameAvailable().Subscribe(*this, &UiTaskNotificationIcon::OnTaskChanged);
  UpdateCount();
}

void UiTaskNotificationIcon::OnTaskChanged(const TaskDefinition& task, bool fromFastForward) {
  if (!fromFastForward && !task.AutoPlay()) UpdateCount();
}

void UiTaskNotificationIcon::UpdateCount() {
  const int count = TaskManager::GetAvailableTaskCount();
  Self().SetActive(count > 0);
  if (Text) Text->SetText(std::to_string(count));
}

void UiTaskListPrompt::StartOver() {
  ArrowImage->SetActive(false);
  dueAt_ = GameClock().now + DisplayDelay;
}

bool UiTaskListPrompt::IsPlayerIdle() const {
  const int level = BalanceManager::GetBalance(BalanceManager::kLevel);
  return level >= kFirstNudgedLevel && level <= kLastNudgedLevel && Turns::Current().IsAllowed(Asker::Hint);
}

void UiTaskListPrompt::OnFrame() {
  if (!IsPlayerIdle()) return StartOver();
  if (GameClock().now < dueAt_) return;
  if (!ArrowImage->IsActiveSelf()) {
    ArrowImage->SetActive(true);
    FadeTo(*ArrowImage, 1, kArrowFade).From(0).Eased(Ease::QuadEaseInOut);
  }
  Bounce();
}

void UiTaskListPrompt::Bounce() {
  const Vec2 way = taskButton->Position() - originalPosition_;
  const float swing = bounceDistance * static_cast<float>(std::sin(GameClock().now * bounceSpeed));
  ArrowImage->SetTurn(glm::degrees(std::atan2(way.y, way.x)) - 180);
  ArrowImage->SetPosition(originalPosition_ + glm::normalize(way) * std::min(swing, glm::length(way)));
}

}  // namespace Vantorel::Museum
