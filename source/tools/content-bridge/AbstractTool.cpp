/*
 * Connects a tool to the web page. Register collects the callbacks of the derived class and sends
 * their description to the page, and InvokeFromBrowser later finds a callback by its name. A room
 * selection is passed on to the hooks of the derived class.
 */
#include "tools/content-bridge/AbstractTool.h"

#include <cxxabi.h>

namespace Vantorel::Tooling::ToolConfigurations {

void AbstractTool::Register(ContentToolPage& pageToRegisterWith) {
  // Must come first, because SendToWebPage drops every message while this is null.
  Tooling = &pageToRegisterWith;
  RegisterMethodCallbacks();
  // Copies the methods, so those added later are missing from this descriptor.
  descriptor_ = {TypeName(), Description(), methods_};
  SendToWebPage(descriptor_);
  OnRegister();
}

void AbstractTool::InvokeFromBrowser(const std::string& method, const std::string& arguments) {
  const auto found = std::ranges::find(methods_, method, &ExposedApiMethod::MethodName);
  if (found == methods_.end()) {
    return SendToWebPage(
        ToolError{"MethodNotFoundError",
                  fmt::format("The requested method ({}) was not found on this tool", method), descriptor_});
  }
  const auto callback = found->InternalCallback;  // a copy, because the callback may register more methods
  callback(arguments);
}

void AbstractTool::SetActiveRoom(Museum::RoomDefinition& selectedRoom) {
  // Set before the hook runs, so the derived class already sees the new state.
  HasRoomSelected = true;
  SetCurrentRoom(selectedRoom);
}

void AbstractTool::DeselectRoom() {
  HasRoomSelected = false;
  RoomDeselected();
}

void AbstractTool::AddMethod(ExposedApiMethod method) {
  const auto earlier = std::ranges::find(methods_, method.MethodName, &ExposedApiMethod::MethodName);
  (earlier == methods_.end() ? methods_.emplace_back() : *earlier) = std::move(method);
}

std::string AbstractTool::ClassNameOf(const std::type_info& type) {
  const std::unique_ptr<char, decltype(&std::free)> readable(
      abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), std::free);
  const std::string name = readable ? readable.get() : type.name();
  // "Museum::RoomDefinition" becomes "RoomDefinition". Without a colon, npos + 1 wraps to 0 and
  // the whole name stays.
  return name.substr(name.rfind(':') + 1);
}

}  // namespace Vantorel::Tooling::ToolConfigurations
