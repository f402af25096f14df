#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "museum/data/content/TaskRecords.h"
#include "museum/world/streaming/SpritesheetUiImage.h"

namespace Vantorel::Museum {

// A row in the task list, with a button that shows the task's price. The tutorial finds the button by its
// UiComponentId, such as "TaskButton12" for task 12.
class UiSingleTaskPanel : public Engine::Widget {
 public:
  Engine::Ref<Engine::Text> TaskNameLabel, StarRequirementButtonLabel;
  Engine::Ref<Engine::Image> CurrencyRequirementSprite;
  Engine::Ref<Engine::Button> DoButton;
  Engine::Ref<Engine::RectNode> paidText, freeText;
  Engine::Ref<SpritesheetUiImage> picture;  // of the furniture that the task restores
  Engine::Ref<Engine::RectNode> otherPicture;
  FIELDS(TaskNameLabel, StarRequirementButtonLabel, CurrencyRequirementSprite, DoButton, paidText, freeText,
         picture, otherPicture)

  void Setup(const TaskDefinition& task);
  void RequestCompleteTask() { PurchaseRequested.Raise(task_); }
  METHODS(RequestCompleteTask)

  Engine::Event<const TaskDefinition&> PurchaseRequested;

 private:
  void OnDisable() override;
  void ShowPicture();
  void ShowPrice();

  TaskDefinition task_;
};

}  // namespace Vantorel::Museum
