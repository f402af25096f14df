#pragma once

#include "engine/canvas/Text.h"
#include "museum/data/content/TaskRecords.h"
#include "ui/UiElement.h"

// Two components that draw attention to the button of the task list: a badge and an arrow.
namespace Vantorel::Museum {

// A badge with the number of available tasks. It is hidden if there are none.
class UiTaskNotificationIcon : public Engine::Widget {
 public:
  Engine::Ref<Engine::Text> Text;
  FIELDS(Text)

 private:
  void OnCreate() override;
  void OnTaskChanged(const TaskDefinition& task, bool isStoryFastForwarding);
  void UpdateCount();
};

// An arrow that bounces towards the task list's button if a new player hasn't opened anything in the museum
// for a while.
class UiTaskListPrompt : public Engine::Widget {
 public:
  // The two nodes must have the same parent and the same anchor. Without rotation, the arrow must point to
  // the left.
  Engine::Ref<Engine::RectNode> ArrowImage, taskButton;
  float DisplayDelay = 10;
  Zelbrook::Vtui::UiElementRef TaskListElement;
  float bounceDistance = 40, bounceSpeed = 5;
  FIELDS(ArrowImage, taskButton, DisplayDelay, TaskListElement, bounceDistance, bounceSpeed)

 private:
  void OnCreate() override { originalPosition_ = ArrowImage->Position(); }
  void OnEnable() override { HideArrowAndRestartWait(); }
  void OnFrame() override;
  void HideArrowAndRestartWait();
  bool IsPlayerIdle() const;
  void BounceArrow();

  Engine::Vec2 originalPosition_{0, 0};
  double dueAt_ = 0;
};

}  // namespace Vantorel::Museum
