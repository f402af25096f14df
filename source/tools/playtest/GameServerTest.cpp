#include "tools/playtest/GameServerTest.h"

#include "engine/base/Random.h"
#include "museum/data/player-data/PlayerData.h"
#include "museum/data/save/Ticks.h"

namespace Tools::Remote {

using namespace Engine;
using namespace Vantorel::Museum;
using namespace Vantorel::Museum::PlayerData;

namespace {

constexpr char kPlainColour[] = "#EEEEEE", kResultColour[] = "#00BBDD", kSavesColour[] = "#BB00DD",
               kFailureColour[] = "#FF0000";

constexpr bool kWithSaves = true, kWithoutSaves = false, kWithSeconds = true, kWithoutSeconds = false;

void Log(const std::string& text, const char* colour = kPlainColour) {
  ReportInformation("<color={}>{}</color>", colour, text);
}

std::string TimeOf(int64_t ticks, bool withSeconds) {
  return FormatTime(withSeconds ? "%A, %d %B %Y %H:%M:%S" : "%A, %d %B %Y %H:%M",
                    ToUtcDateAndTime(TimeFromTicks(ticks)));
}

void LogResult(const GameServer::Save& save, const char* colour) {
  Log("     | Id:         " + save.id(), colour);
  Log("     | Props:      " + save.properties(), colour);
  Log(fmt::format("     | Data:       [{} bytes]", save.data().size()), colour);
  Log(fmt::format("     | Thumb:      [{} bytes]", save.thumb().size()), colour);
  Log("     | Created:    " + TimeOf(save.created(), kWithSeconds), colour);
  Log("     | Updated:    " + TimeOf(save.updated(), kWithSeconds), colour);
}

void LogSuccess(bool success) {
  Log(fmt::format("    Success:       {}", success ? "yes" : "no"), kResultColour);
}

// Logs the result without its token and login key, which are secret.
void LogResult(const RegisterResult& result) {
  const GameServer::Player& player = result.player();
  Log("[RegisterResult]:", kResultColour);
  LogSuccess(result.success());
  Log("    Player:        " + player.id(), kResultColour);
  Log("     | Name:       " + player.realname(), kResultColour);
  Log("     | Email:      " + player.email(), kResultColour);
  Log("     | Created:    " + TimeOf(player.created(), kWithoutSeconds), kResultColour);
  Log("     | LastSeen:   " + TimeOf(player.lastseen(), kWithoutSeconds), kResultColour);
  Log("    Saves:         " + (result.has_player() ? std::to_string(player.saves_size()) : ""), kSavesColour);
  for (const GameServer::Save& save : player.saves()) {
    LogResult(save, kSavesColour);
    Log("     | ---         ---", kSavesColour);
  }
}

void LogResult(const SaveResult& result) {
  Log("[SaveResult]:", kResultColour);
  LogSuccess(result.success());
  if (!result.success()) return Log("    Error:         " + result.errormessage(), kFailureColour);
  Log("    Save:          " + result.save().id(), kResultColour);
  LogResult(result.save(), kResultColour);
}

template <class Reply>
Routine SendAndLog(const char* title, UnaryCall<Reply> call, Reply& reply) {
  Log(title);
  const auto answer = co_await call.response;
  if (!answer.Succeeded()) throw std::runtime_error(answer.error);
  if (!answer.value) throw std::runtime_error("The server refused: " + call.GetStatus().detail);
  LogResult(reply = *answer.value);
}

// Sends requests for one account, and logs each one with a title and the server's answer.
struct Account {
  const PlayerDataClient& client;
  std::string token;
  RegisterResult player;
  SaveResult saved;

  template <class Request>
  Request Signed(Request request) const {
    request.mutable_auth()->set_authtoken(token);
    return request;
  }

  Routine Register(const char* title) {
    co_await SendAndLog(title, client.RegisterAsync({}), player);
    if (!player.success()) Log("Failed to register!", kFailureColour);
    token = player.authtoken();
  }

  Routine GetPlayerInfo(const char* title, bool includeSavedGames) {
    MeRequest request;
    request.set_includesavedgames(includeSavedGames);
    return SendAndLog(title, client.MeAsync(Signed(request)), player);
  }

  void SwitchToLoggedInPlayer() { token = player.authtoken(); }
  Routine Login(const char* title, const std::string& key, const std::string& email = {},
                const std::string& realName = {}) {
    LoginRequest request;
    request.set_loginkey(key);
    request.set_email(email);
    request.set_realname(realName);
    return SendAndLog(title, client.LoginAsync(Signed(request)), player);
  }

  // Overwrites the account's previous save, if there is one.
  Routine Save(const char* title, const char* data, const char* properties) {
    SaveRequest request;
    saved.success() ? request.set_id(saved.save().id()) : request.set_name("default");
    request.set_data(data);
    request.set_propertiesjson(properties);
    return SendAndLog(title, client.SaveAsync(Signed(request)), saved);
  }
};

}  // namespace

Routine GameServerTest::SendRequests() {
  const PlayerDataClient client{PlayerServiceInvoker(Endpoint)};
  const std::string loginKeyOfOldAccount = fmt::format("debug_{:X}", Shared<Random>().Below(INT_MAX));
  Account oldAccount{client}, newAccount{client};

  co_await oldAccount.Register("Register:");
  if (!oldAccount.player.success()) co_return;
  co_await oldAccount.GetPlayerInfo("Get me:", kWithSaves);
  co_await oldAccount.Login("Login to service:", loginKeyOfOldAccount, Email, RealName);
  co_await oldAccount.Save("Save game...", "Hello, world!", R"({"test": true})");
  if (!oldAccount.saved.success()) co_return;
  co_await RealSeconds{1};
  co_await oldAccount.Save("Update saved game...", "Goodbye, world!", R"({"test": false})");
  co_await oldAccount.GetPlayerInfo("Get me without saves:", kWithoutSaves);
  co_await oldAccount.GetPlayerInfo("Get me with saves:", kWithSaves);

  co_await newAccount.Register("Register New Account:");
  if (!newAccount.player.success()) co_return;
  co_await newAccount.GetPlayerInfo("New account info:", kWithSaves);
  co_await newAccount.Login("Login with our fake service again:", loginKeyOfOldAccount);
  newAccount.SwitchToLoggedInPlayer();
  co_await newAccount.GetPlayerInfo("Now we are logged in as:", kWithSaves);
}

}  // namespace Tools::Remote
