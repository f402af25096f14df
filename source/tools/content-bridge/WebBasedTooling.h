#pragma once

#include "tools/content-bridge/AbstractTool.h"
#include "tools/content-bridge/WebSocketServer.h"

namespace Vantorel::Tooling {

// The game's connection to the content tool, a web page in a browser. It passes the page's calls to the tools
// and sends their messages to the page. In each frame, it also tells the tools what is under the mouse
// pointer.
class WebBasedTooling : public Engine::Component, public ContentToolPage {
 public:
  static constexpr char kWaypointRoom[] = "__waypoint";

  std::vector<Engine::Ref<ToolConfigurations::AbstractTool>> Tools;
  Engine::LayerMask MouseRayLayerMask = 0;
  // If true, the tools get all surfaces under the pointer, including furniture. If false, they get only the
  // nearest surface.
  bool SnapToSelectable = false;
  int Port = 0;
  FIELDS(Tools, MouseRayLayerMask, SnapToSelectable, Port)

  // Starts to accept connections from pages of this origin, such as "http://localhost:8000".
  void Listen(std::string allowedPageOrigin) {
    webSocketServer_.emplace(std::move(allowedPageOrigin), Port, registrations_);
  }
  // The address to which the page connects. Empty before Listen was called.
  std::string Address() const { return webSocketServer_ ? webSocketServer_->Address() : ""; }

  // Calls a tool's method. Text that is not a MethodCall as JSON is logged and ignored.
  void Call(const std::string& jsonFromWebPage);
  void BrowserInvoke(const std::string& commandForBrowser, const Engine::Json& args) override;

  // These two always return nothing, because the content tool's web page can't send files to the game.
  static std::vector<uint8_t> GetFileBytes(int /*unused*/) { return {}; }
  static std::string GetFileString(int /*unused*/) { return {}; }

  void SelectRoom(Museum::RoomDefinition& room);
  void DeselectRoom();

  // SetHighlight highlights the object together with all registered objects that have the same engine id.
  // Destroyed objects are removed automatically.
  static void RegisterSelectable(Modelling::ISelectableObject& obj);
  static void SetHighlight(Modelling::ISelectableObject& obj, bool highlight);

 private:
  void OnCreate() override;
  void OnFrame() override;
  void OnDestroy() override { webSocketServer_.reset(); }
  void UpdateMousePositionInTools(const Engine::Ray& ray);
  Modelling::ISelectableObject* FindSelectableOnRay(const Engine::Ray& ray) const;

  std::optional<WebSocketServer> webSocketServer_;
  std::vector<std::string> registrations_;
  Engine::Ref<Museum::RoomDefinition> currentRoom_;
};

}  // namespace Vantorel::Tooling
