#pragma once

#include "engine/canvas/Text.h"
#include "museum/data/content/TaskRecords.h"
#include "ui/UiElement.h"

// What draws the player's eye to the button that opens the hub.
namespace Vantorel::Museum {

// The badge with the number of tasks that are open; hidden without any.
class UiTaskNotificationIcon : public Engine::Widget {
 public:
  Engine::Ref<Engine::Text> Text;
  FIELDS(Text)

 private:
  void OnCreate() override;
  void OnTaskChanged(const TaskDefinition& task, bool fromFastForward);
  void UpdateCount();
};

// An arrow that bounces towards the button when a new player has left the museum alone for a while.
class UiTaskListPrompt : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> ArrowImage,
      taskButton;  // siblings with the same anchor; the picture points left
  float DisplayDelay = 10;
  Zelbrook::Vtui::UiElementRef TaskListElement;
  float bounceDistance = 40, bounceSpeed = 5;
  FIELDS(ArrowImage, taskButton, DisplayDelay, TaskListElement, bounceDistance, bounceSpeed)

 private:
  void OnCreate() override { originalPosition_ = ArrowImage->Position(); }
  void OnEnable() override { StartOver(); }
  void OnFrame() override;
  void StartOver();
  bool IsPlayerIdle() const;
  void Bounce();

  Engine::Vec2 originalPosition_{0, 0};
  double dueAt_ = 0;
};

}  // namespace Vantorel::Museum
