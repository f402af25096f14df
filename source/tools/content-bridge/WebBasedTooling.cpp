/*
 * Passes commands from the web page to the tools and reports to them what the mouse points at.
 * OnCreate registers the tools, whose descriptions BrowserInvoke keeps for pages that connect
 * later. In each frame, OnFrame first carries out the received calls and then casts rays from the
 * main camera. Selectable objects are kept in shared groups by id, so that highlighting one
 * affects its whole group.
 */
#include "tools/content-bridge/WebBasedTooling.h"

#include "engine/input/Input.h"
#include "engine/scene/Shared.h"
#include "engine/space/Camera.h"
#include "engine/space/Colliders.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/world/furnishing/ObjectPlacement.h"
#include "museum/world/rooms/RoomDefinition.h"

namespace Vantorel::Tooling {

using namespace Engine;
using Modelling::ISelectableObject;

namespace {

constexpr float kMaxRayLength = 1000;

struct SelectableObjectsByGroup {
  // Returns the objects that belong together because they have the same id, such as walls that change
  // together. Removes destroyed objects first.
  std::vector<Ref<Object>>& LiveMembers(const std::string& engineId) {
    // For an unknown id, this creates an empty group, to which RegisterSelectable can then add.
    std::erase_if(groups[engineId], [](const Ref<Object>& member) { return !member; });
    return groups[engineId];
  }

  std::map<std::string, std::vector<Ref<Object>>> groups;
};

}  // namespace

void WebBasedTooling::OnCreate() {
  auto& audio = RenovationGame::RenovationGameApi::Metagame().AudioSettings;
  audio.MusicEnabled.SetValue(false);
  audio.SoundEffectsEnabled.SetValue(true);
  for (const auto& tool : Tools) tool->Register(*this);
}

void WebBasedTooling::OnFrame() {
  if (webSocketServer_) {
    // The server's threads only collect messages. They are carried out here, so tools are called
    // from the game's frame.
    for (const std::string& toolMethodCall : webSocketServer_->TakeReceivedMessages()) Call(toolMethodCall);
  }
  const Camera* camera = Camera::Main();
  if (!camera) return;
  const Ray ray = camera->ScreenRay(Self().GetWorld().Get<Input>().Primary().position);
  UpdateMousePositionInTools(ray);
  // FindSelectableOnRay reads currentRoom_, so it must not run without a room. The mouse position
  // is passed on even then.
  if (!currentRoom_) return;
  ISelectableObject* hovered = FindSelectableOnRay(ray);
  for (const auto& tool : Tools) tool->SetCurrentHoveredSelectable(hovered);
}

void WebBasedTooling::Call(const std::string& methodCallAsJson) {
  MethodCall call;
  if (!FromJsonText(methodCallAsJson, call, "The content tool's call")) return;
  for (const auto& tool : Tools) {
    // The loop doesn't stop at a match, so all tools with this type name get the call. An unknown
    // name has no effect.
    if (call.Tool == tool->TypeName()) tool->InvokeFromBrowser(call.Method, call.Arguments);
  }
}

void WebBasedTooling::BrowserInvoke(const std::string& commandToRunInBrowser, const Json& args) {
  const std::string message = Json{{"Command", commandToRunInBrowser}, {"Record", args}}.dump();
  // Tools register before a page can connect. So their descriptions are kept and sent to each page when it
  // connects.
  if (commandToRunInBrowser == ToolDescriptor::kCommand) registrations_.push_back(message);
  // Before Listen, messages other than tool descriptions are dropped.
  if (webSocketServer_) webSocketServer_->Send(message);
}

void WebBasedTooling::SelectRoom(Museum::RoomDefinition& room) {
  currentRoom_ = room;
  for (const auto& tool : Tools) tool->SetActiveRoom(room);
}

void WebBasedTooling::DeselectRoom() {
  currentRoom_ = {};
  for (const auto& tool : Tools) tool->DeselectRoom();
}

void WebBasedTooling::UpdateMousePositionInTools(const Ray& rayThroughMousePointer) {
  const LayerMask selectable = SnapToSelectable ? MaskOf(Museum::ObjectPlacement::kLayer) : 0;
  std::vector<RayHit> hits =
      CastRayForAllHits(rayThroughMousePointer, kMaxRayLength, MouseRayLayerMask | selectable);
  // Must be determined before the resize, which would add an empty hit to an empty list.
  const bool hasHit = !hits.empty();
  if (!SnapToSelectable) hits.resize(1);
  for (const auto& tool : Tools) tool->Update3dMousePosition(hasHit, hits);
}

ISelectableObject* WebBasedTooling::FindSelectableOnRay(const Ray& ray) const {
  // Only this one hit is examined, so an object without ISelectableObject hides those behind it.
  const auto hit = CastRay(ray, kMaxRayLength);
  ISelectableObject* found = hit ? hit->collider->Self().Get<ISelectableObject>() : nullptr;
  if (!found) return nullptr;
  // Waypoints can be selected in any room, other objects only in the current one.
  return found->RoomId() == kWaypointRoom || found->RoomId() == currentRoom_->RoomId ? found : nullptr;
}

void WebBasedTooling::RegisterSelectable(ISelectableObject& obj) {
  Shared<SelectableObjectsByGroup>()
      .LiveMembers(obj.NamespacedEngineId())
      .emplace_back(dynamic_cast<Object&>(obj));
}

void WebBasedTooling::SetHighlight(ISelectableObject& obj, bool highlight) {
  const std::string id = obj.NamespacedEngineId();
  if (id.empty()) return;
  // A copy, so the loop isn't disturbed if highlighting changes the registered group.
  const auto group = Shared<SelectableObjectsByGroup>().LiveMembers(id);
  // Nothing is registered under this id, so the object is highlighted alone.
  if (group.empty()) return obj.SetHighlighted(highlight);
  for (const Ref<Object>& member : group) dynamic_cast<ISelectableObject&>(*member).SetHighlighted(highlight);
}

}  // namespace Vantorel::Tooling
