/*
 * Replaces the row of numbered buttons when another object is selected, with one button for each
 * of its placements.
 */
#include "museum/interface/placement/UiObjectTestingBottomBar.h"

#include "engine/canvas/Button.h"

namespace Vantorel::Museum {

using namespace Engine;

void UiObjectTestingBottomBar::SetObject(const ObjectDefinition& definition) {
  constexpr float kButtonDistance = 70;
  SelectedObjectText->SetPlainText(definition.Name);
  // std::exchange empties the member before the loop runs, so the list holds nothing but the new
  // buttons afterwards.
  for (const auto& button : std::exchange(spawnedButtons_, {})) button->Destroy();
  for (int index = 0; index < std::ssize(definition.Placements); ++index) {
    Button& button = *PlacementButtonPrefab->Copy(*PlacementButtonContainer).Get<Button>();
    RectNode& node = button.Self();
    // The button for index 2 is 140 units right of PlacementButtonLeft.
    node.SetPosition({PlacementButtonLeft + kButtonDistance * static_cast<float>(index), node.Position().y});
    node.Find("Label")->Get<Text>()->SetText(std::to_string(index));
    button.onClick.Subscribe(*this, [this, index] { SetPlacementAction.Raise(index); });
    spawnedButtons_.push_back(node);
  }
}

}  // namespace Vantorel::Museum
