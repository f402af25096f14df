#pragma once

#include "tools/content-bridge/AbstractTool.h"
#include "tools/content-bridge/PageLink.h"

namespace Vantorel::Tooling {

// The game's end of the content tool, which runs in a browser: it passes the page's calls to the tools and
// their answers back, and tells the tools what lies under the pointer.
class WebBasedTooling : public Engine::Component, public Browser {
 public:
  static constexpr char kWaypointRoom[] = "__waypoint";

  std::vector<Engine::Ref<ToolConfigurations::AbstractTool>> Tools;
  Engine::LayerMask MouseRayLayerMask = 0;
  // The tools get all that the pointer's ray meets, furniture too, instead of the first surface.
  bool SnapToSelectable = false;
  int Port = 0;
  FIELDS(Tools, MouseRayLayerMask, SnapToSelectable, Port)

  // Opens the connection, for the pages of an origin such as "http://localhost:8000".
  void Listen(std::string pageOrigin) { link_.emplace(std::move(pageOrigin), Port, registrations_); }
  // For the page to connect to; empty without a connection.
  std::string Address() const { return link_ ? link_->Address() : ""; }

  // Text that is no MethodCall is logged and ignored.
  void Call(const std::string& data);
  void BrowserInvoke(const std::string& command, const Engine::Json& args) override;

  // A page has no way to fill a slot with a file, so every slot is empty.
  static std::vector<uint8_t> GetFileBytes(int /*slot*/) { return {}; }
  static std::string GetFileString(int /*slot*/) { return {}; }

  void SelectRoom(Museum::RoomDefinition& room);
  void DeselectRoom();

  // Those registered under one engine id light up together, for as long as they live.
  static void RegisterSelectable(Modelling::ISelectableObject& obj);
  static void SetHighlight(Modelling::ISelectableObject& obj, bool highlight);

 private:
  void OnCreate() override;
  void OnFrame() override;
  void OnDestroy() override { link_.reset(); }
  void TellOfSurfaces(const Engine::Ray& ray);
  Modelling::ISelectableObject* SelectableAlong(const Engine::Ray& ray) const;

  std::optional<PageLink> link_;
  std::vector<std::string> registrations_;
  Engine::Ref<Museum::RoomDefinition> currentRoom_;
};

}  // namespace Vantorel::Tooling
