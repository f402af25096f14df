#pragma once

#include "tools/content-bridge/AbstractTool.h"
#include "tools/content-bridge/WebSocketServer.h"

namespace Vantorel::Tooling {

// The game's connection to the content tool, a web page for designers. The page gives commands to components
// in the game, which are listed in `Tools`. This class passes the commands to these components, and their
// messages to the page. In each frame, it also tells them what is under the mouse pointer.
class WebBasedTooling : public Engine::Component, public ContentToolPage {
 public:
  static constexpr char kWaypointRoom[] = "__waypoint";

  std::vector<Engine::Ref<ToolConfigurations::AbstractTool>> Tools;
  Engine::LayerMask MouseRayLayerMask = 0;
  // Decides which surfaces under the mouse pointer are passed to the components in `Tools`. If false, this is
  // only the nearest surface in the layers of MouseRayLayerMask. If true, these are all surfaces in these
  // layers and all surfaces of furniture, so that the components can snap to furniture.
  bool SnapToSelectable = false;
  int Port = 0;
  FIELDS(Tools, MouseRayLayerMask, SnapToSelectable, Port)

  // Starts to accept connections from pages of this origin, such as "http://localhost:8000".
  void Listen(std::string allowedPageOrigin) {
    webSocketServer_.emplace(std::move(allowedPageOrigin), Port, registrations_);
  }
  // The address to which the page connects. Empty before Listen was called.
  std::string Address() const { return webSocketServer_ ? webSocketServer_->Address() : ""; }

  // Carries out a command from the web page: calls a method of one of the components in the field `Tools`.
  // The text must be a MethodCall (see ToolProtocol.h) in JSON format. If it is invalid, the error is logged
  // and nothing is called.
  void Call(const std::string& methodCallAsJson);
  void BrowserInvoke(const std::string& commandToRunInBrowser, const Engine::Json& args) override;

  // GetFileBytes and GetFileString always return an empty result, because the content tool's web page can't
  // send files to the game.
  static std::vector<uint8_t> GetFileBytes(int /*unused*/) { return {}; }
  static std::string GetFileString(int /*unused*/) { return {}; }

  void SelectRoom(Museum::RoomDefinition& room);
  void DeselectRoom();

  // Adds the object to the group of all objects with the same id, such as walls that change together.
  // Destroyed objects are removed automatically.
  static void RegisterSelectable(Modelling::ISelectableObject& obj);
  // Turns the highlighting of the object's whole group on or off.
  static void SetHighlight(Modelling::ISelectableObject& obj, bool highlight);

 private:
  void OnCreate() override;
  void OnFrame() override;
  void OnDestroy() override { webSocketServer_.reset(); }
  void UpdateMousePositionInTools(const Engine::Ray& rayThroughMousePointer);
  Modelling::ISelectableObject* FindSelectableOnRay(const Engine::Ray& ray) const;

  std::optional<WebSocketServer> webSocketServer_;
  std::vector<std::string> registrations_;
  Engine::Ref<Museum::RoomDefinition> currentRoom_;
};

}  // namespace Vantorel::Tooling
