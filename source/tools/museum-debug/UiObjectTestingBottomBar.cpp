/*
 * Steps through the furniture in view and previews its designs. DoSelect, DoIncrement and the
 * spawned buttons only raise events, and the handlers that OnCreate subscribes do the work.
 * SetObject keeps a copy of the chosen definition in object_ and replaces the buttons.
 * shownDesignIndex_ follows each preview, so an increment continues from the design that was shown
 * last.
 */
#include "tools/museum-debug/UiObjectTestingBottomBar.h"

#include "engine/canvas/Button.h"
#include "engine/space/Camera.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/world/furnishing/MuseumFurnisher.h"

namespace Tools::Ui_Elements {

using namespace Engine;
using namespace Vantorel::Museum;

namespace {

bool CanBeTested(const ObjectDefinition& object) {
  const Ref furnisher(MuseumFurnisher::Instance());
  if (object.Placements.size() < 2 || !furnisher->FindVisuals(object.ObjectId)) return false;
  // Viewport coordinates run from 0 to 1 across the screen. Only the centre counts, so an object
  // whose edge is visible can still be skipped.
  const Vec3 screenPosition = Ref(Camera::Main())->WorldToViewport(furnisher->GetBounds(object).Centre());
  return Rect{0, 0, 1, 1}.Contains(Vec2(screenPosition));
}

}  // namespace

void UiObjectTestingBottomBar::OnCreate() {
  UiElementInstance::OnCreate();
  SelectNewAction.Subscribe(*this, &UiObjectTestingBottomBar::SelectNextFurniture);
  IncrementPlacementAction.Subscribe(*this, [this] {
    // Wraps round: with three designs, index 2 leads to (2 + 1) % 3 = 0. The check above prevents
    // a division by zero while object_ has no placements.
    if (!object_.Placements.empty())
      ShowDesignOfSelectedFurniture((shownDesignIndex_ + 1) % std::ssize(object_.Placements));
  });
  SetPlacementAction.Subscribe(*this, &UiObjectTestingBottomBar::ShowDesignOfSelectedFurniture);
}

void UiObjectTestingBottomBar::SelectNextFurniture() {
  auto objects = RenoDatabase::AllObjectDefinitions();
  const auto last = std::ranges::find(objects, object_.ObjectId, &ObjectDefinition::ObjectId);
  // Puts the current object last: A, B, C, D with B selected becomes C, D, A, B. B is therefore
  // chosen again only if no other object passes the test.
  if (last != objects.end()) std::ranges::rotate(objects, last + 1);
  const auto next = std::ranges::find_if(objects, CanBeTested);
  if (next != objects.end()) SetObject(*next);
}

void UiObjectTestingBottomBar::SetObject(const ObjectDefinition& definition) {
  object_ = definition;
  shownDesignIndex_ = definition.CurrentPlacementIndex;
  SelectedObjectText->SetPlainText(definition.Name);
  for (const auto& button : std::exchange(spawnedButtons_, {})) button->Destroy();
  const auto designCount = static_cast<int>(definition.Placements.size());
  for (int designIndex = 0; designIndex < designCount; ++designIndex) AddButtonForDesign(designIndex);
}

void UiObjectTestingBottomBar::AddButtonForDesign(int designIndex) {
  constexpr float kButtonDistance = 70;
  Button& button = *PlacementButtonPrefab->Copy(*PlacementButtonContainer).Get<Button>();
  RectNode& node = button.Self();
  node.name = fmt::format("Look{}", designIndex);
  const float x = PlacementButtonLeft + kButtonDistance * static_cast<float>(designIndex);
  node.SetPosition({x, node.Position().y});
  node.Find("Label")->Get<Text>()->SetText(std::to_string(designIndex));
  button.onClick.Subscribe(*this, [this, designIndex] { SetPlacementAction.Raise(designIndex); });
  spawnedButtons_.push_back(node);
}

void UiObjectTestingBottomBar::ShowDesignOfSelectedFurniture(int designIndex) {
  shownDesignIndex_ = designIndex;
  Ref(MuseumFurnisher::Instance())->SetPlacement(object_.ObjectId, designIndex, DesignChange::kPreview);
}

}  // namespace Tools::Ui_Elements
