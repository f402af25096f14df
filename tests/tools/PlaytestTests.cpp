/*
 * Checks developer tools: a test save, a streaming sphere, debug lines, timestamps and a client
 * for the account server. Most tests add a component to a node, run frames and read its fields.
 * The account test uses real HTTP: a server on its own thread hands each request to Accounts,
 * which stores players by token, while the frames of the test world drive the client's routine.
 */
#include <httplib.h>

#include "engine/space/Camera.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/player-data/PlayerData.h"
#include "museum/world/ambient/CarLane.h"
#include "support/TestWorld.h"
#include "tools/launch/TaskLoops.h"
#include "tools/museum-debug/DebugLines.h"
#include "tools/playtest/GameServerTest.h"
#include "tools/playtest/Probes.h"

namespace {

using namespace Engine;
using namespace Tools::Probes;
using namespace Vantorel::Museum;
using namespace Vantorel::Museum::PlayerData;
using testing::HasSubstr;

struct Playtest : testing::Test, TestWorld {};

TEST_F(Playtest, TheTestRecordStaysOutOfThePlayersSave) {
  auto& bridge = Vantorel::RenovationGame::RenovationGameApi::Metagame();
  bridge.SaveGameData(std::string_view(R"({"Coins":5})"));
  const auto players = bridge.CachedGameData();
  auto& probe = world.Scene().AddChild("Probe").Add<TestSaveLoad>();
  probe.Save();
  probe.Load();
  // The player's save has 5 coins, so a value of 1000 or more shows that the probe loaded its own
  // record. The cached save must be the same as before.
  EXPECT_GE(probe.LastLoadedOrSaved().Coins, 1000);
  EXPECT_EQ(bridge.CachedGameData(), players);
}

TEST_F(Playtest, SheetsLoadOnlyInsideTheSphere) {
  auto& node = world.Scene().AddChild<SpaceNode>("Probe");
  node.Add<OnDisableDemo>();
  auto& sphere = node.Add<SpritesheetStreamTestCam>();
  sphere.radius = 2;
  Step();
  EXPECT_TRUE(sphere.inSide);
  node.SetActive(false);
  // The node is inactive and has moved by 2, exactly the radius. The sphere must not count as
  // entered in this state.
  node.SetWorldPosition({2, 0, 0});
  Step(0.1, 2);
  EXPECT_FALSE(sphere.inSide);
}

TEST_F(Playtest, DebugLinesFollowALane) {
  world.Scene().AddChild<SpaceNode>("Camera").Add<Camera>();
  world.Scene().AddChild<SpaceNode>("Lane").Add<CarLane>().DestinationPosition = {30, 0, 0};
  const auto& guides = world.Scene().AddChild<SpaceNode>("DebugLines").Add<Tools::DebugLines>();
  Step();
  // The lane ends at x = 30, so the drawn lines should be about 30 wide.
  EXPECT_NEAR(guides.Self().Get<MeshRenderer>()->Bounds().Size().x, 30, 0.1);
}

TEST(TaskLoops, TimestampsContainNoDays) {
  using namespace std::chrono_literals;
  EXPECT_EQ(Tools::GetTimestamp(1h + 2min + 3s), "1:02:03");
  // Whole days are dropped: 25 hours minus 24 leave 1:00:00.
  EXPECT_EQ(Tools::GetTimestamp(25h), "1:00:00");
}

// A server for player accounts. A login key belongs to the account that used it first.
struct Accounts : PlayerDataBase {
  // The first player gets the token "secret1" and the id "player1". The token is the key in
  // `players`, so that word in a log gives away a token.
  CallStatus Register(const RegisterRequest&, RegisterResult& reply) override {
    const std::string number = std::to_string(players.size() + 1);
    players["secret" + number].set_id("player" + number);
    return Describe("secret" + number, reply);
  }
  CallStatus Login(const LoginRequest& request, RegisterResult& reply) override {
    // emplace doesn't change an existing entry. If a key was first used with "secret1", a later
    // login with "secret2" still leads to the first account.
    return Describe(owners.emplace(request.loginkey(), request.auth().authtoken()).first->second, reply);
  }
  CallStatus Me(const MeRequest& request, RegisterResult& reply) override {
    return Describe(request.auth().authtoken(), reply);
  }
  CallStatus Save(const SaveRequest& request, SaveResult& reply) override {
    GameServer::Player& player = players.at(request.auth().authtoken());
    // A request for "save1" overwrites the player's first save, which must exist by then. Any
    // other id adds a save.
    GameServer::Save& save = request.id() == "save1" ? *player.mutable_saves(0) : *player.add_saves();
    save.set_id("save1");
    save.set_data(request.data());
    *reply.mutable_save() = save;
    reply.set_success(true);
    return {};
  }
  CallStatus Describe(const std::string& token, RegisterResult& reply) {
    reply.set_success(true);
    reply.set_authtoken(token);
    *reply.mutable_player() = players.at(token);
    return {};
  }

  std::map<std::string, GameServer::Player> players;
  // Maps each login key to the token of its account.
  std::map<std::string, std::string> owners;
};

TEST_F(Playtest, TheServerTestLogsNoSecret) {
  Accounts accounts;
  httplib::Server server;
  for (const auto& [path, handler] : BindService(accounts))
    server.Post(path,
                [handler = handler](auto& request, auto& response) { handler(request.body, response.body); });
  // One request per connection, so that no idle connection keeps the server waiting when it has to
  // stop.
  server.set_keep_alive_max_count(1);
  auto& test = world.Scene().AddChild("Test").Add<Tools::Remote::GameServerTest>();
  test.Endpoint = fmt::format("http://127.0.0.1:{}", server.bind_to_any_port("127.0.0.1"));
  const std::jthread serving([&] { server.listen_after_bind(); });

  std::string log;
  // Takes the place of the sink of TestWorld, because that one ignores information. The old sink
  // returns before `log` is destroyed.
  const auto sink = SetReportSink([&](Severity, const std::string& line) { log += line + "\n"; });
  const auto exchange = test.StartRoutine(test.SendRequests());
  EXPECT_TRUE(StepUntil([&] { return !exchange.IsRunning(); }));
  SetReportSink(sink);
  server.stop();

  // The expected lines must follow the login message, but the secrets must be absent from the
  // entire log.
  const std::string last = log.substr(log.find("Now we are logged in as:"));
  for (const char* line : {"Player:        player1", "<color=#BB00DD>    Saves:         1<", "[15 bytes]"})
    EXPECT_THAT(last, HasSubstr(line));
  for (const char* secret : {"secret", "debug_"}) EXPECT_THAT(log, testing::Not(HasSubstr(secret)));
}

}  // namespace
