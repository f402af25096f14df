/*
 * Runs real HTTP calls from PlayerDataClient against servers inside the test process and checks
 * what the caller gets back. One test binds a small service to a web server on its own thread and
 * follows a token from registration to saving and loading. The other feeds the client fixed
 * answers, good and broken, and compares the status with the event that is reported. Asynchronous
 * calls pass through Ended, which steps the test world until the response has arrived, so that the
 * status can be read.
 */
#include <httplib.h>

#include "museum/data/MuseumDataTest.h"
#include "museum/data/player-data/PlayerData.h"
#include "support/LocalServer.h"

namespace Vantorel::Museum::PlayerData {
namespace {

using namespace std::string_literals;
using Code = CallStatus::Code;

// A server that knows one player and doesn't implement Login.
struct OnePlayer : PlayerDataBase {
  CallStatus Register(const RegisterRequest&, RegisterResult& reply) override {
    reply.set_authtoken("secret");
    return {};
  }
  CallStatus Save(const SaveRequest& request, SaveResult& reply) override {
    // Returns before the player is touched, so a rejected save leaves nothing behind.
    if (request.auth().authtoken() != "secret") return {Code::Unauthenticated};
    GameServer::Save& save = *player.add_saves();
    save.set_data(request.data());
    // Has to come back from Me unchanged, which checks that a negative number survives the
    // encoding.
    save.set_created(-1);
    reply.set_success(true);
    return {};
  }
  CallStatus Me(const MeRequest& request, RegisterResult& reply) override {
    if (request.includesavedgames()) *reply.mutable_player() = player;
    return {};
  }

  GameServer::Player player;
};

struct WebServer {
  explicit WebServer(PlayerDataBase& service) {
    for (const auto& [path, handler] : BindService(service)) {
      // Copies the handler, because the lambda is called long after this loop has ended.
      server.Post(path, [handler = handler](const httplib::Request& request, httplib::Response& response) {
        const Code code = handler(request.body, response.body).code;
        // Other codes become 501. The missing Login ends up here, and the client reports it as
        // Internal.
        response.status = code == Code::Ok ? 200 : code == Code::Unauthenticated ? 401 : 501;
      });
    }
    // Closes the connection after one request, so that no worker waits on an idle connection when
    // the server stops.
    server.set_keep_alive_max_count(1);
    // Binding comes before the thread starts, so the port is known and accepts connections when
    // the constructor returns.
    address = fmt::format("http://127.0.0.1:{}", server.bind_to_any_port("127.0.0.1"));
    thread = std::thread([this] { server.listen_after_bind(); });
  }
  ~WebServer() {
    // Must precede join(), because listen_after_bind() returns only after the server is stopped.
    server.stop();
    thread.join();
  }

  httplib::Server server;
  std::string address;
  std::thread thread;
};

struct PlayerDataCalls : MuseumDataTest {
  template <class Reply>
  UnaryCall<Reply> Ended(UnaryCall<Reply> call) {
    // This must be read before the first step, while the call can't have ended yet.
    EXPECT_EQ(call.GetStatus().detail, "Request is still in flight");
    EXPECT_TRUE(stage->StepUntil([&] { return !call.response->Waiting(); }));
    return call;
  }
};

TEST_F(PlayerDataCalls, APlayerCanRegisterSaveAndLoad) {
  OnePlayer service;
  const WebServer server(service);
  const PlayerDataClient client{PlayerServiceInvoker(server.address)};

  SaveRequest save;
  // The suffix s keeps the zero byte, which would otherwise end the string.
  save.set_data("\0\xff game"s);
  EXPECT_EQ(Ended(client.SaveAsync(save)).GetStatus().code, Code::Unauthenticated);
  save.mutable_auth()->set_authtoken(
      Ended(client.RegisterAsync({})).response->Result().value.value().authtoken());
  EXPECT_TRUE(Ended(client.SaveAsync(save)).response->Result().value.value().success());

  MeRequest me;
  me.set_includesavedgames(true);
  const auto saves = Ended(client.MeAsync(me)).response->Result().value.value().player().saves();
  ASSERT_EQ(saves.size(), 1);
  EXPECT_EQ(saves[0].data(), save.data());
  EXPECT_EQ(saves[0].created(), -1);
  EXPECT_EQ(Ended(client.LoginAsync({})).GetStatus().code, Code::Internal);
}

TEST_F(PlayerDataCalls, HttpErrorsAndInvalidRepliesAreReported) {
  struct Case {
    const char *status, *body;
    Code code;
    const char *detail, *reported;
  };
  LocalServer server;
  const PlayerDataClient client{PlayerServiceInvoker(server.Address(""))};
  // Holds the last event's name and second value. Empty means that nothing was reported.
  std::string reported;
  const auto listening = RenovationGameApi::Services().HandleEventFromMetagame.Subscribe(
      [&](auto& name, auto& values) { reported = name + " " + values[1].StringValue(); });
  SaveRequest request;
  // Sets an empty message. Protobuf writes it nevertheless, as the byte check after the loop
  // expects.
  request.mutable_auth();
  request.set_name("default");

  for (const Case& given :
       {Case{"200 OK", "", Code::Ok, "", ""},
        {"200 OK", "\x0a\x7f", Code::Ok, "", "player_service_decode_error protobuf"},
        {"204 Nothing Here", "", Code::Internal, "Nothing Here", "player_service_http_error "},
        {"400 Bad", "why", Code::InvalidArgument, "Bad", "player_service_http_error why"}}) {
    SCOPED_TRACE(given.status);
    server.SetPage("/GameServer.PlayerData/Save", given.body, given.status);
    const auto call = Ended(client.SaveAsync(request, {.headers = {{"Wish", "1"}}}));
    EXPECT_TRUE(call.responseHeaders->Result().Succeeded());
    EXPECT_TRUE(call.response->Result().Succeeded());
    // A bad answer doesn't make the call fail. The value is missing, and an event tells why. An
    // undecodable body even keeps the status Ok.
    EXPECT_EQ(call.response->Result().value.has_value(), reported.empty());
    EXPECT_EQ(call.GetStatus().code, given.code);
    EXPECT_EQ(call.GetStatus().detail, given.detail);
    // Also clears the text, so that the next case starts without a report.
    EXPECT_EQ(std::exchange(reported, ""), given.reported);
  }
  // "default" is a literal of its own because its first letters are hex digits and would extend
  // the escape before it.
  EXPECT_THAT(server.ReceivedRequests()[0], AllOf(EndsWith("\r\n\r\n\x0a\x00\x1a\x07"s + "default"),
                                                  Not(HasSubstr("Content-Type")), Not(HasSubstr("Wish"))));
  EXPECT_THROW(client.Save(request), std::logic_error);

  // Promises nine bytes and sends none. Unlike an HTTP error, this fails both results, makes
  // GetStatus throw and reports no event.
  server.SetRawAnswer("/GameServer.PlayerData/Save", "HTTP/1.1 200 OK\r\nContent-Length: 9\r\n\r\n");
  const auto cutOff = Ended(client.SaveAsync(request));
  EXPECT_FALSE(cutOff.response->Result().Succeeded() || cutOff.responseHeaders->Result().Succeeded());
  EXPECT_THROW(cutOff.GetStatus(), std::runtime_error);
  EXPECT_EQ(reported, "");
}

}  // namespace
}  // namespace Vantorel::Museum::PlayerData
