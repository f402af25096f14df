#pragma once

#include "engine/space/RayCast.h"
#include "museum/modelling/ISelectableObject.h"
#include "tools/content-bridge/ToolProtocol.h"
#include "utils/Encoding.h"

namespace Vantorel::Museum {
class RoomDefinition;
}

namespace Vantorel::Tooling::ToolConfigurations {

// Something that the content tool's page can work with, by the name under which its class is registered. It
// belongs on or below the node of the bridge that lists it.
class AbstractTool : public Engine::Component {
 public:
  void Register(Browser& tooling);
  void InvokeFromBrowser(const std::string& method, const std::string& arguments);
  void SetActiveRoom(Museum::RoomDefinition& selectedRoom);
  void DeselectRoom();

  // Each frame, nearest first.
  virtual void Update3dMousePosition(bool /*hasHit*/, const std::vector<Engine::RayHit>& /*hits*/) {}
  // Each frame while a room is selected; it may be none.
  virtual void SetCurrentHoveredSelectable(Modelling::ISelectableObject* /*selectable*/) {}

 protected:
  virtual void RegisterMethodCallbacks() = 0;
  virtual std::string Description() const = 0;
  virtual void SetCurrentRoom(Museum::RoomDefinition& selectedRoom) = 0;
  virtual void RoomDeselected() = 0;
  // The page has been told of it.
  virtual void OnRegister() = 0;

  // In place of an earlier one of that name. Arguments that are no such record are logged, and nothing is
  // called.
  template <class T>
  void RegisterCallback(const std::string& methodName, std::function<void(const T&)> callback,
                        StructDescriptor callbackType) {
    callbackType.Name = SimpleNameOf(typeid(T));
    Expose({methodName, std::move(callbackType), [=](const std::string& arguments) {
              if (T record; Engine::FromJsonText(arguments, record, methodName)) callback(record);
            }});
  }

  void DispatchEventToBrowser(const std::string& eventName, const auto& data) {
    Send(EventCall{descriptor_.ToolId, eventName, Zelbrook::Utils::Encoding::JavascriptSerialize(data)});
  }

  Browser* Tooling = nullptr;
  bool HasRoomSelected = false;

 private:
  static std::string SimpleNameOf(const std::type_info& type);
  void Expose(ExposedApiMethod method);
  template <class Record>
  void Send(const Record& record) {
    if (Tooling) Tooling->BrowserInvoke(Record::kCommand, Engine::ToJson(record));
  }

  std::vector<ExposedApiMethod> methods_;
  ToolDescriptor descriptor_;
};

}  // namespace Vantorel::Tooling::ToolConfigurations
