#pragma once

#include "engine/canvas/Switch.h"
#include "engine/scene/Template.h"
#include "tools/museum-debug/DebugRows.h"
#include "tools/museum-debug/StoryChoices.h"
#include "ui/UiElementInstance.h"
#include "utils/Boxed.h"

namespace Tools::Ui_Elements {

// The developers' debug panel in the museum. It is a list of rows, which are created again each time the
// panel opens.
class UiDebugPanel : public Zelbrook::Vtui::UiElementInstance {
 public:
  using Prefab = std::shared_ptr<const Engine::Template>;

  Prefab BalanceFieldControllerPrefab, SectionLabelPrefab, TaskSelectorControllerPrefab, ButtonPrefab,
      GameSpeedControllerPrefab, CheckboxPrefab;
  Engine::Ref<Engine::RectNode> ItemContainer;  // the list to which the rows are added
  Zelbrook::Vtui::UiElementRef ConfirmDialog;
  FIELDS_OF(UiElementInstance, BalanceFieldControllerPrefab, SectionLabelPrefab, TaskSelectorControllerPrefab,
            ButtonPrefab, GameSpeedControllerPrefab, CheckboxPrefab, ItemContainer, ConfirmDialog)

 private:
  using Selector = UiDebugTaskSelectorFieldController;

  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& unusedArguments) override;
  void AddRowsForSettings();
  void AddRowsForBalances();
  void AddRowsForTasks();
  void AddRowsForChatter();
  void AddRowsForMiscellaneousTools();

  // Adds a row to the list, as a copy of the template.
  Engine::Node& ListInstantiate(const Prefab& rowTemplate, const std::string& name);
  void AddHeading(const std::string& text);
  void AddButton(const std::string& text, std::function<void()> action);
  Engine::Switch& AddCheckbox(const std::string& text, bool on, std::function<void(bool)> onChange);
  void AddCheckbox(const std::string& text, Zelbrook::Utils::Boxed<bool>& value);
  void AddDropDowns(const std::vector<RoomDropDown>& rooms);

  void HandleTaskSelected(const Selector::Option& option, Selector& row);
  void AskWhetherToJumpToTask(const Vantorel::Museum::TaskDefinition& task, Selector& row);
  void AskWhetherToStartChatter(const Vantorel::Museum::ChatterDefinition& chatter, Selector& row);
  // Asks the developer to confirm the choice from the row's drop-down list. If the answer is no, the list
  // shows its first entry again, such as "Select a task...".
  void Confirm(Selector& row, std::string title, std::string prompt, std::string yes,
               std::function<void()> onYes);

  std::vector<Engine::Ref<Engine::Node>> listItems_;
};

}  // namespace Tools::Ui_Elements
