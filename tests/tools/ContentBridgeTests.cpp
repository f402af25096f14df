#include <civetweb.h>

#include "engine/scene/Template.h"
#include "engine/space/Colliders.h"
#include "museum/world/rooms/RoomDefinition.h"
#include "support/Stage.h"
#include "tools/Components.h"
#include "tools/content-bridge/WaypointRenderer.h"
#include "tools/content-bridge/WebBasedTooling.h"

namespace {

using namespace Engine;
using namespace Vantorel;
using namespace Vantorel::Tooling;

struct Doubling {
  int Number = 0;
  FIELDS(Number)
};

class Doubler : public ToolConfigurations::AbstractTool {
 public:
  std::optional<size_t> hitCount;
  std::optional<Modelling::ISelectableObject*> hovered;

 private:
  void RegisterMethodCallbacks() override {
    RegisterCallback<Doubling>("Double", [](auto&) { ADD_FAILURE() << "it has been replaced"; }, {});
    RegisterCallback<Doubling>("Double",
                               [this](auto& asked) { DispatchEventToBrowser("Doubled", 2 * asked.Number); },
                               {.Fields = {{"Number", "int"}}});
  }
  std::string Description() const override { return "Doubles"; }
  void SetCurrentRoom(Museum::RoomDefinition&) override {}
  void RoomDeselected() override {}
  void OnRegister() override {}
  void Update3dMousePosition(bool hasHit, const std::vector<RayHit>& hits) override {
    hitCount = hasHit ? hits.size() : 0;
  }
  void SetCurrentHoveredSelectable(Modelling::ISelectableObject* selectable) override {
    hovered = selectable;
  }
};

// What a browser would do for a page.
class Page {
 public:
  Page(const std::string& address, const char* origin) {
    const size_t port = address.rfind(':') + 1;
    char problem[128];
    connection_ = mg_connect_websocket_client("127.0.0.1", std::stoi(address.substr(port)), 0, problem,
                                              sizeof problem, address.substr(address.find('/', port)).c_str(),
                                              origin, Receive, nullptr, this);
  }
  ~Page() {
    if (connection_) mg_close_connection(connection_);
  }
  bool IsConnected() const { return connection_; }
  void Send(const std::string& text) {
    mg_websocket_client_write(connection_, MG_WEBSOCKET_OPCODE_TEXT, text.data(), text.size());
  }
  std::vector<Json> Heard() {
    const std::scoped_lock lock(mutex_);
    return heard_;
  }

 private:
  static int Receive(mg_connection*, int, char* data, size_t size, void* self) {
    Page& page = *static_cast<Page*>(self);
    const std::scoped_lock lock(page.mutex_);
    if (const auto message = TryParseJson({data, size})) page.heard_.push_back(*message);
    return 1;
  }

  std::mutex mutex_;
  std::vector<Json> heard_;
  mg_connection* connection_ = nullptr;
};

class ContentBridgeTest : public testing::Test, public Stage {
 protected:
  ContentBridgeTest() {
    UseGameContent();
    Tools::RegisterToolComponents();
    REGISTER_COMPONENTS(Doubler)
  }
  WebBasedTooling& MakeBridge(const std::string& origin) {
    return *Make(R"({ "components": [ { "type": "Doubler" }, { "type": "WebBasedTooling", "Tools": [""],
                      "SnapToSelectable": true, "PageOrigin": ")" +
                 origin + "\" } ] }")
                .Get<WebBasedTooling>();
  }
  WaypointRenderer& MakeWaypoint() {
    return Template::Load("tools/waypoint")->Copy<WaypointRenderer>(world.Scene());
  }
};

TEST_F(ContentBridgeTest, OnlyItsOwnPageIsToldOfTheToolsAndCallsThem) {
  const char* origin = "http://tool.test";
  const std::string address = MakeBridge(origin).Address();
  EXPECT_FALSE(Page(address, "http://tool.test.evil").IsConnected());
  EXPECT_FALSE(Page(address, nullptr).IsConnected());
  EXPECT_FALSE(Page(address.substr(0, address.size() - 1), origin).IsConnected());

  Page page(address, origin);
  ASSERT_TRUE(page.IsConnected());
  page.Send("{ no JSON");
  for (const MethodCall& call : {MethodCall{"Doubler", "Double", "no JSON"},
                                 {"Nobody", "Double", "{}"},
                                 {"Doubler", "Double", R"({ "Number": 21 })"},
                                 {"Doubler", "double", "{}"}})
    page.Send(ToJson(call).dump());
  ASSERT_TRUE(StepUntil([&] { return page.Heard().size() == 3; }));

  const auto heard = page.Heard();
  EXPECT_EQ(heard[0], ParseJson(R"({ "Command": "RegisterTool", "Record": { "ToolId": "Doubler",
      "Description": "Doubles", "Methods": [ { "MethodName": "Double",
      "Argument": { "Name": "Doubling", "Fields": [ { "Name": "Number", "Type": "int" } ] } } ] } })"));
  EXPECT_EQ(heard[1], ParseJson(R"({ "Command": "ToolCallback",
      "Record": { "Tool": "Doubler", "Event": "Doubled", "Data": "42" } })"));
  EXPECT_EQ(heard[2]["Command"], "Error");
  EXPECT_EQ(heard[2]["Record"]["Type"], "MethodNotFoundError");
  EXPECT_EQ(heard[2]["Record"]["Tool"], heard[0]["Record"]);
  EXPECT_EQ(std::exchange(reports, {}).size(), 2u);
}

TEST_F(ContentBridgeTest, AWaypointUnderThePointerIsHoveredOnceARoomIsSelected) {
  WebBasedTooling& bridge = MakeBridge("");
  const Doubler& tool = *bridge.Self().Get<Doubler>();
  Step();
  EXPECT_FALSE(tool.hitCount);

  auto& camera = world.Scene().AddChild<SpaceNode>("Camera").Add<Camera>();
  camera.size = 20;
  WaypointRenderer& pin = MakeWaypoint();
  EXPECT_EQ(pin.Self().LocalScale().x, 0);
  pin.ToolingCamera = camera;
  pin.SetHasParent(true);
  pin.Self().SetWorldPosition(camera.ScreenToWorld({0, 0, 10}) - Vec3(0, 0.45f, 0));
  Step(0.1, 2);
  EXPECT_EQ(pin.Self().LocalScale().x, 1.5f);
  EXPECT_EQ(tool.hitCount, 1u);
  EXPECT_FALSE(tool.hovered);

  bridge.SelectRoom(world.Scene().AddChild<SpaceNode>("Room").Add<Museum::RoomDefinition>());
  Step();
  EXPECT_EQ(tool.hovered, &pin);
  EXPECT_TRUE(reports.empty());
}

TEST_F(ContentBridgeTest, WhatSharesAnIdLightsUpTogetherWhileItLives) {
  WaypointRenderer &first = MakeWaypoint(), &second = MakeWaypoint(), &gone = MakeWaypoint(),
                   &other = MakeWaypoint();
  const auto isLit = [](WaypointRenderer& pin) {
    return pin.PinHeadRenderer->tint != pin.GlowRenderer->tint;
  };
  other.PlacementId = 2;
  for (WaypointRenderer* pin : {&first, &second, &gone}) WebBasedTooling::RegisterSelectable(*pin);
  gone.Self().Destroy();
  Step();
  WebBasedTooling::SetHighlight(first, true);
  EXPECT_TRUE(isLit(second));
  EXPECT_FALSE(isLit(other));
  WebBasedTooling::SetHighlight(other, true);
  WebBasedTooling::SetHighlight(second, false);
  EXPECT_TRUE(isLit(other));
  EXPECT_FALSE(isLit(first));
}

}  // namespace
