#pragma once

#include "engine/space/RayCast.h"
#include "museum/modelling/ISelectableObject.h"
#include "tools/content-bridge/ToolProtocol.h"
#include "utils/Encoding.h"

namespace Vantorel::Museum {
class RoomDefinition;
}

namespace Vantorel::Tooling::ToolConfigurations {

// Base class of the game's components that carry out commands from the content tool, a web page for
// designers. The page calls a component by the registered name of its class. Each component must be listed in
// WebBasedTooling::Tools. It belongs on the same node as the WebBasedTooling or on a node below it.
class AbstractTool : public Engine::Component {
 public:
  void Register(ContentToolPage& pageToRegisterWith);
  void InvokeFromBrowser(const std::string& method, const std::string& arguments);
  void SetActiveRoom(Museum::RoomDefinition& selectedRoom);
  void DeselectRoom();

  // Called in each frame with the surfaces under the mouse pointer, the nearest one first. If `hasHit` is
  // false, there are none, and `hits` must be ignored.
  virtual void Update3dMousePosition(bool /*hasHit*/, const std::vector<Engine::RayHit>& /*hits*/) {}
  // Called in each frame while a room is selected. The argument is the waypoint or the object of this room
  // under the pointer, or null.
  virtual void SetCurrentHoveredSelectable(Modelling::ISelectableObject* /*selectable*/) {}

 protected:
  virtual void RegisterMethodCallbacks() = 0;
  virtual std::string Description() const = 0;
  virtual void SetCurrentRoom(Museum::RoomDefinition& selectedRoom) = 0;
  virtual void RoomDeselected() = 0;
  // Called after this tool was registered. The content tool's web page may not be connected yet.
  virtual void OnRegister() = 0;

  // Lets the content tool's web page call `callback` by the name `methodName`. A second callback with the
  // same name replaces the first one. If the arguments can't be read as a T, the error is logged and the
  // callback isn't called.
  template <class T>
  void RegisterCallback(const std::string& methodName, std::function<void(const T&)> callback,
                        StructDescriptor callbackType) {
    callbackType.Name = ClassNameOf(typeid(T));
    AddMethod({methodName, std::move(callbackType), [=](const std::string& arguments) {
                 if (T record; Engine::FromJsonText(arguments, record, methodName)) callback(record);
               }});
  }

  void DispatchEventToBrowser(const std::string& eventName, const auto& data) {
    SendToWebPage(
        EventCall{descriptor_.ToolId, eventName, Zelbrook::Utils::Encoding::JavascriptSerialize(data)});
  }

  ContentToolPage* Tooling = nullptr;
  bool HasRoomSelected = false;

 private:
  static std::string ClassNameOf(const std::type_info& type);
  void AddMethod(ExposedApiMethod method);
  template <class Message>
  void SendToWebPage(const Message& message) {
    if (Tooling) Tooling->BrowserInvoke(Message::kCommand, Engine::ToJson(message));
  }

  std::vector<ExposedApiMethod> methods_;
  ToolDescriptor descriptor_;
};

}  // namespace Vantorel::Tooling::ToolConfigurations
