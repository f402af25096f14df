#pragma once

#include "engine/canvas/Text.h"
#include "engine/scene/Template.h"
#include "museum/data/content/WorldRecords.h"
#include "ui/UiElementInstance.h"

namespace Tools::Ui_Elements {

// A bar for testing the designs of the furniture in view. It shows one piece of furniture at a time, with a
// button for each design. The changes are not saved.
class UiObjectTestingBottomBar : public Zelbrook::Vtui::UiElementInstance {
 public:
  std::shared_ptr<const Engine::Template> PlacementButtonPrefab;  // a button with a child named "Label"
  Engine::Ref<Engine::RectNode> PlacementButtonContainer;
  float PlacementButtonLeft = 0;
  Engine::Ref<Engine::Text> SelectedObjectText;
  FIELDS_OF(UiElementInstance, PlacementButtonPrefab, PlacementButtonContainer, PlacementButtonLeft,
            SelectedObjectText)
  METHODS_OF(UiElementInstance, DoSelect, DoIncrement)

  Engine::Event<int> SetPlacementAction;
  Engine::Event<> SelectNewAction, IncrementPlacementAction;

  void SetObject(const Vantorel::Museum::ObjectDefinition& definition);
  void DoSelect() { SelectNewAction.Raise(); }
  void DoIncrement() { IncrementPlacementAction.Raise(); }

 private:
  void OnCreate() override;
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& /*screenArguments*/) override {
    SelectNextFurniture();
  }
  void SelectNextFurniture();
  void AddButtonForDesign(int designIndex);
  void ShowDesignOfSelectedFurniture(int designIndex);

  Vantorel::Museum::ObjectDefinition object_;
  int shownDesignIndex_ = 0;
  std::vector<Engine::Ref<Engine::Node>> spawnedButtons_;
};

}  // namespace Tools::Ui_Elements
