/*
 * Tests the link between web pages and the tools in the game, with a civetweb client, with a real
 * browser, and without any page by stepping the world. DoublingTool stands at the game's end: it
 * answers a call with an event and keeps what the pointer updates tell it. Page stands at the
 * other end and collects messages on civetweb's thread, so the tests run frames until the expected
 * messages have arrived. The tests with a page call Listen with the accepted origin first and then
 * read the address to connect to.
 */
#include <civetweb.h>
#include <httplib.h>
#include <spawn.h>
#include <sys/wait.h>

#include <future>

#include "engine/files/Files.h"
#include "engine/scene/Template.h"
#include "engine/space/Colliders.h"
#include "museum/world/rooms/RoomDefinition.h"
#include "support/TestWorld.h"
#include "tools/Components.h"
#include "tools/DevelopmentBuild.h"
#include "tools/content-bridge/WaypointRenderer.h"
#include "tools/content-bridge/WebBasedTooling.h"

namespace {

using namespace Engine;
using namespace Vantorel;
using namespace Vantorel::Tooling;

// The name of this type and its field are part of the protocol: both appear in the offer that the
// page receives.
struct DoubleArguments {
  int Number = 0;
  FIELDS(Number)  // a web page sends this value to the tool below
};

// A tool that is used through a page in the browser. The page sends a number, and the tool answers with twice
// this number. The tool also records how many objects are under the pointer, and which one is hovered.
class DoublingTool : public ToolConfigurations::AbstractTool {
 public:
  // Has no value until the first pointer update. An update that hits nothing stores 0, so a test
  // can tell the two apart.
  std::optional<size_t> objectsUnderPointer;
  // No value means that there was no call yet, while a stored null pointer means that a call named
  // no object.
  std::optional<Modelling::ISelectableObject*> hoveredObject;

 private:
  void RegisterMethodCallbacks() override {
    const auto replaced = [](auto&) { ADD_FAILURE() << "the second callback should have replaced this one"; };
    const auto doubleNumber = [this](const DoubleArguments& arguments) {
      DispatchEventToBrowser("Doubled", 2 * arguments.Number);
    };
    // Both callbacks use the same name, and the later one must win. If the earlier one ever ran,
    // it would fail the test.
    RegisterCallback<DoubleArguments>("Double", replaced, {});
    RegisterCallback<DoubleArguments>("Double", doubleNumber, {.Fields = {{"Number", "int"}}});
  }
  std::string Description() const override { return "Doubles"; }
  void SetCurrentRoom(Museum::RoomDefinition&) override {}
  void RoomDeselected() override {}
  void OnRegister() override {}
  void Update3dMousePosition(bool hasHit, const std::vector<RayHit>& hits) override {
    objectsUnderPointer = hasHit ? hits.size() : 0;
  }
  void SetCurrentHoveredSelectable(Modelling::ISelectableObject* selectable) override {
    hoveredObject = selectable;
  }
};

// Simulates the content tool, a web page with which designers work on the game's content. Connects to the
// game in the same way as the real page.
class Page {
 public:
  Page(const std::string& address, const char* origin) {
    // If the address ends in ":8080/abc", `port` is the index of the first 8. stoi stops at the
    // slash and returns 8080, and the path passed on is "/abc".
    const size_t port = address.rfind(':') + 1;
    char problem[128];
    // civetweb returns null when the handshake is refused, and IsConnected is then false. `this`
    // comes back as `self` in both callbacks.
    connection_ = mg_connect_websocket_client("127.0.0.1", std::stoi(address.substr(port)), 0, problem,
                                              sizeof problem, address.substr(address.find('/', port)).c_str(),
                                              origin, Receive, Close, this);
  }
  // The connection is closed before the members are destroyed, because Receive and Close use them
  // through `self`.
  ~Page() {
    if (connection_) mg_close_connection(connection_);
  }
  bool IsConnected() const { return connection_ && !isClosed_; }
  void Send(const std::string& text) {
    // The client variant of this function masks the data, which the WebSocket protocol demands
    // from clients.
    mg_websocket_client_write(connection_, MG_WEBSOCKET_OPCODE_TEXT, text.data(), text.size());
  }
  // Returns a copy, because the receiving thread may add a message as soon as the lock is
  // released.
  std::vector<Json> ReceivedMessages() {
    const std::scoped_lock lock(mutex_);
    return receivedMessages_;
  }

 private:
  static int Receive(mg_connection*, int, char* data, size_t size, void* self) {
    Page& page = *static_cast<Page*>(self);
    const std::scoped_lock lock(page.mutex_);
    // Anything that is not JSON is left out, so the tests count parsed messages.
    if (const auto message = TryParseJson({data, size})) page.receivedMessages_.push_back(*message);
    // With 0, civetweb would close the connection after this message.
    return 1;
  }

  static void Close(const mg_connection*, void* self) { static_cast<Page*>(self)->isClosed_ = true; }

  // Written on civetweb's thread while the test polls it in IsConnected.
  std::atomic<bool> isClosed_ = false;
  std::mutex mutex_;
  std::vector<Json> receivedMessages_;
  mg_connection* connection_ = nullptr;
};

// The templates used below name components of the engine, the tools and this test, so the
// constructor registers them before any test makes a node.
class ContentBridgeTest : public testing::Test, public TestWorld {
 protected:
  ContentBridgeTest() {
    UseRealGameContent();
    Tools::AddContentFolderOfTools();
    Tools::RegisterDeveloperToolComponents();
    REGISTER_COMPONENTS(DoublingTool)
  }
  // Puts the tool and the bridge on the same node, so that a test can get the tool through
  // bridge.Self().
  WebBasedTooling& MakeBridge() {
    return *Make(R"({ "components": [ { "type": "DoublingTool" }, { "type": "WebBasedTooling", "Tools": [""],
                      "SnapToSelectable": true } ] })")
                .Get<WebBasedTooling>();
  }
  WaypointRenderer& MakeWaypoint() {
    return Template::Load("tools/waypoint")->Copy<WaypointRenderer>(world.Scene());
  }
};

TEST_F(ContentBridgeTest, OnlyAuthorizedPagesCanUseTheTools) {
  const char* origin = "http://tool.test";
  WebBasedTooling& bridge = MakeBridge();
  bridge.Listen(origin);
  const std::string address = bridge.Address();
  // Each of these attempts differs from the valid one below in a single point: a longer origin
  // that begins with the right one, no origin at all, and an address that lacks its last
  // character.
  EXPECT_FALSE(Page(address, "http://tool.test.evil").IsConnected());
  EXPECT_FALSE(Page(address, nullptr).IsConnected());
  EXPECT_FALSE(Page(address.substr(0, address.size() - 1), origin).IsConnected());

  Page page(address, origin);
  ASSERT_TRUE(page.IsConnected());
  // Five messages go out, and two of them get a reply: 21 comes back as 42, and "double" is an
  // unknown method because case matters. The offer of the tool is the third message to wait for.
  // The malformed messages come before the valid call, so they must not end the connection.
  page.Send("{ no JSON");
  for (const MethodCall& call : {MethodCall{"DoublingTool", "Double", "no JSON"},
                                 {"Nobody", "Double", "{}"},
                                 {"DoublingTool", "Double", R"({ "Number": 21 })"},
                                 {"DoublingTool", "double", "{}"}})
    page.Send(ToJson(call).dump());
  ASSERT_TRUE(StepUntil([&] { return page.ReceivedMessages().size() == 3; }));

  const auto heard = page.ReceivedMessages();
  EXPECT_EQ(heard[0], ParseJson(R"({ "Command": "RegisterTool", "Record": { "ToolId": "DoublingTool",
      "Description": "Doubles", "Methods": [ { "MethodName": "Double",
      "Argument": { "Name": "DoubleArguments", "Fields": [ { "Name": "Number", "Type": "int" } ] } } ] } })"));
  // Data is itself JSON text, hence the number 42 in quotes.
  EXPECT_EQ(heard[1], ParseJson(R"({ "Command": "ToolCallback",
      "Record": { "Tool": "DoublingTool", "Event": "Doubled", "Data": "42" } })"));
  EXPECT_EQ(heard[2]["Command"], "Error");
  EXPECT_EQ(heard[2]["Record"]["Type"], "MethodNotFoundError");
  // The error repeats the whole offer of the tool, not just its name.
  EXPECT_EQ(heard[2]["Record"]["Tool"], heard[0]["Record"]);
  // Two of the five messages leave a warning or an error in the game.
  EXPECT_EQ(std::exchange(reports, {}).size(), 2u);
}

TEST_F(ContentBridgeTest, SilentClientsAndEndlessMessagesDoNotBlockThePage) {
  const char* origin = "http://tool.test";
  WebBasedTooling& bridge = MakeBridge();
  bridge.Listen(origin);
  const std::string address = bridge.Address();
  const int port = std::stoi(address.substr(address.rfind(':') + 1));
  const auto start = std::chrono::steady_clock::now();
  char problem[128];
  std::vector<mg_connection*> silent;
  // These clients connect but never send a request, so the server waits for them in vain.
  for (int i = 0; i < 6; ++i)
    silent.push_back(mg_connect_client("127.0.0.1", port, 0, problem, sizeof problem));

  Page page(address, origin);
  EXPECT_TRUE(page.IsConnected());
  // The time includes connecting the silent clients, because the clock started before them.
  const auto timeToConnect = std::chrono::steady_clock::now() - start;
  EXPECT_LT(timeToConnect, std::chrono::seconds(25)) << "the page had to wait for the silent clients";
  // 17 << 20 is 17 * 1,048,576 = 17,825,792 bytes in a single message. The game is expected to
  // close the connection instead of accepting it.
  page.Send(std::string(17 << 20, ' '));
  EXPECT_TRUE(StepUntil([&] { return !page.IsConnected(); }));
  // The silent connections stay open until here, so that they are present during the whole test.
  std::ranges::for_each(silent, mg_close_connection);
}

// A web page that connects to the game. When the game offers a tool, the page calls a valid method of this
// tool and then an unknown one. At the end, it sends a list of all messages from the game to the test's web
// server.
constexpr char kPage[] = R"(<script>
  const socket = new WebSocket(location.hash.slice(1)), heard = [];
  socket.onmessage = event => {
    const { Command, Record } = JSON.parse(event.data);
    heard.push(Command + " " + (Record.ToolId ?? Record.Data ?? Record.Type));
    if (Command == "RegisterTool") {
      // This message is so long that the browser sends it in several frames, which the game has to join.
      const Arguments = JSON.stringify({ Number: 21 }) + " ".repeat(300000);
      for (const Method of [Record.Methods[0].MethodName, "Triple"])
        socket.send(JSON.stringify({ Tool: Record.ToolId, Method, Arguments }));
    }
    if (Command == "Error") fetch("/heard", { method: "POST", body: heard.join(", ") });
  };
</script>)";

// Runs Chromium as a child process for the lifetime of the object, with a profile folder of its
// own that carries the id of the test process.
class HeadlessBrowser {
 public:
  explicit HeadlessBrowser(const std::string& address) {
    // `exec` replaces the shell with the browser, so `process_` is the id of the browser itself
    // and the signal in the destructor reaches it. Chromium refuses to start as root with its
    // sandbox, so root gets an extra option.
    const std::string command = fmt::format(
        "exec chromium --headless --disable-gpu --disable-quic --no-first-run "
        "--disable-background-networking "
        "--disable-component-update --disable-sync --remote-debugging-port=0 {} --user-data-dir='{}' '{}' "
        "2>/dev/null",
        geteuid() == 0 ? "--no-sandbox" : "", profile_.string(), address);
    const char* arguments[] = {"sh", "-c", command.c_str(), nullptr};
    if (posix_spawnp(&process_, "sh", nullptr, nullptr, const_cast<char**>(arguments), environ) != 0)
      throw std::runtime_error("No shell");
  }
  ~HeadlessBrowser() {
    kill(process_, SIGTERM);
    // Waits for the browser to end, so that it no longer writes to the profile when the folder is
    // deleted.
    waitpid(process_, nullptr, 0);
    Delete(profile_);
  }

 private:
  const std::filesystem::path profile_ =
      std::filesystem::temp_directory_path() / fmt::format("quorvane-browser-{}", getpid());
  pid_t process_ = 0;
};

// `./check` runs this test only with the option --thorough, which installs the browser.
TEST_F(ContentBridgeTest, ARealBrowserReceivesTheToolAndCallsIt) {
  std::promise<std::string> posted;
  auto heard = posted.get_future();
  httplib::Server site;
  site.Get("/", [](auto&, auto& response) { response.set_content(kPage, "text/html"); });
  // Runs on the server's thread. The promise carries the text to the test and can be set just
  // once.
  site.Post("/heard", [&](auto& request, auto&) { posted.set_value(request.body); });
  // The port is bound before the server listens, because the bridge has to know the full origin,
  // including the port.
  const std::string origin = fmt::format("http://127.0.0.1:{}", site.bind_to_any_port("127.0.0.1"));
  const std::jthread serving([&] { site.listen_after_bind(); });

  WebBasedTooling& bridge = MakeBridge();
  bridge.Listen(origin);
  // The bridge's address follows the #, where the script finds it in location.hash. Browsers don't
  // send this part to the web server.
  const HeadlessBrowser browser(origin + "/#" + bridge.Address());
  const auto hasHeard = [&] {
    return heard.wait_for(std::chrono::milliseconds(20)) == std::future_status::ready;
  };
  // Each round waits up to 20 ms for the page, so 3000 rounds give the browser at least a minute.
  for (int frame = 0; frame < 3000 && !hasHeard(); ++frame) Step();
  // Must come before the assertion, which can leave the test early: `serving` joins its thread on
  // the way out, and that thread runs until the server is stopped.
  site.stop();
  ASSERT_TRUE(hasHeard());
  EXPECT_EQ(heard.get(), "RegisterTool DoublingTool, ToolCallback 42, Error MethodNotFoundError");
}

TEST_F(ContentBridgeTest, AWaypointIsHoveredOnceARoomIsSelected) {
  WebBasedTooling& bridge = MakeBridge();
  const DoublingTool& tool = *bridge.Self().Get<DoublingTool>();
  Step();
  // Without a camera, even a whole frame brings no pointer update.
  EXPECT_FALSE(tool.objectsUnderPointer);

  auto& camera = world.Scene().AddChild<SpaceNode>("Camera").Add<Camera>();
  camera.size = 20;
  WaypointRenderer& pin = MakeWaypoint();
  EXPECT_EQ(pin.Self().LocalScale().x, 0);
  pin.ToolingCamera = camera;
  pin.SetHasParent(true);
  // Places the pin 0.45 below the point that belongs to the screen position 0, 0, so that the
  // pointer, which this test never moves, hits it.
  pin.Self().SetWorldPosition(camera.ScreenToWorld({0, 0, 10}) - Vec3(0, 0.45f, 0));
  Step(0.1, 2);
  EXPECT_EQ(pin.Self().LocalScale().x, 1.5f);
  EXPECT_EQ(tool.objectsUnderPointer, 1u);
  // The pin is hit, but SetCurrentHoveredSelectable has not been called at all, not even with
  // null.
  EXPECT_FALSE(tool.hoveredObject);

  bridge.SelectRoom(world.Scene().AddChild<SpaceNode>("Room").Add<Museum::RoomDefinition>());
  Step();
  EXPECT_EQ(tool.hoveredObject, &pin);
  EXPECT_TRUE(reports.empty());
}

TEST_F(ContentBridgeTest, ObjectsWithTheSameIdAreHighlightedTogether) {
  WaypointRenderer &first = MakeWaypoint(), &second = MakeWaypoint(), &gone = MakeWaypoint(),
                   &other = MakeWaypoint();
  const auto isLit = [](WaypointRenderer& pin) {
    // The head and the glow have the same tint until the pin is highlighted.
    return pin.PinHeadRenderer->tint != pin.GlowRenderer->tint;
  };
  // The other three pins keep their default id and thus form one group.
  other.PlacementId = 2;
  for (WaypointRenderer* pin : {&first, &second, &gone}) WebBasedTooling::RegisterSelectable(*pin);
  // The group is highlighted after one of its registered pins has gone, which must not disturb the
  // rest.
  gone.Self().Destroy();
  Step();
  WebBasedTooling::SetHighlight(first, true);
  EXPECT_TRUE(isLit(second));
  EXPECT_FALSE(isLit(other));
  WebBasedTooling::SetHighlight(other, true);
  // Switching off one pin of the group must darken the first pin too, although that was the one
  // switched on. The pin with id 2 stays lit.
  WebBasedTooling::SetHighlight(second, false);
  EXPECT_TRUE(isLit(other));
  EXPECT_FALSE(isLit(first));
}

}  // namespace
