/*
 * Declares a bar that does no placing itself: it turns presses into events, and the subscribers
 * decide what happens.
 */
#pragma once

#include "engine/canvas/Text.h"
#include "engine/scene/Template.h"
#include "museum/data/content/WorldRecords.h"
#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

// For developers: a button for each look of an object.
class UiObjectTestingBottomBar : public Zelbrook::Vtui::UiElementInstance {
 public:
  std::shared_ptr<const Engine::Template> PlacementButtonPrefab;  // a button with a "Label"
  Engine::Ref<Engine::RectNode> PlacementButtonContainer;
  // Horizontal position of the button for index 0; the others follow to its right.
  float PlacementButtonLeft = 0;
  Engine::Ref<Engine::Text> SelectedObjectText;
  FIELDS_OF(UiElementInstance, PlacementButtonPrefab, PlacementButtonContainer, PlacementButtonLeft,
            SelectedObjectText)
  METHODS_OF(UiElementInstance, DoSelect, DoIncrement)

  Engine::Event<int> SetPlacementAction;
  // Raised by DoSelect and DoIncrement, which carry no index, unlike SetPlacementAction.
  Engine::Event<> SelectNewAction, IncrementPlacementAction;

  void SetObject(const ObjectDefinition& definition);
  void DoSelect() { SelectNewAction.Raise(); }
  void DoIncrement() { IncrementPlacementAction.Raise(); }

 private:
  // The buttons of the object that was set last. SetObject destroys them before it makes new ones.
  std::vector<Engine::Ref<Engine::Node>> spawnedButtons_;
};

}  // namespace Vantorel::Museum
