/*
 * Plays a fixed conversation with the player server from two simulated devices. SendRequests waits
 * for each answer before the next request, because later requests need the token, login result or
 * save id from earlier ones. SendAndLog stores each answer in the device's player or saved field
 * and logs it. Failed calls throw, while answers that merely report no success are logged and left
 * to the caller to check.
 */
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

// Logs the data and the thumbnail as byte counts, because their contents can be long and needn't
// be readable text.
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
  // Without a player in the answer, the count stays blank, which tells this case apart from a
  // player with 0 saves. The lines above then show the default values of an empty message.
  Log("    Saves:         " + (result.has_player() ? std::to_string(player.saves_size()) : ""), kSavesColour);
  for (const GameServer::Save& save : player.saves()) {
    LogResult(save, kSavesColour);
    Log("     | ---         ---", kSavesColour);
  }
}

void LogResult(const SaveResult& result) {
  Log("[SaveResult]:", kResultColour);
  LogSuccess(result.success());
  // A refused save has an error message to show instead of a save, so the lines below are skipped.
  if (!result.success()) return Log("    Error:         " + result.errormessage(), kFailureColour);
  Log("    Save:          " + result.save().id(), kResultColour);
  LogResult(result.save(), kResultColour);
}

template <class Reply>
Routine SendAndLog(const char* title, UnaryCall<Reply> call, Reply& reply) {
  Log(title);
  const auto answer = co_await call.response;
  if (!answer.Succeeded()) throw std::runtime_error(answer.error);
  // Here the exchange itself worked but brought no message, so the reason comes from the status of
  // the call.
  if (!answer.value) throw std::runtime_error("The server refused: " + call.GetStatus().detail);
  // Stores the whole answer before logging it, so nothing from the previous answer survives in
  // `reply`. The type of Reply selects the LogResult overload.
  LogResult(reply = *answer.value);
}

// Simulates a player's device. Sends requests to the server, and logs each one with a title and the server's
// answer.
struct SimulatedDevice {
  const PlayerDataClient& client;
  // Identifies the account in signed requests. Only Register and SwitchToLoggedInPlayer change it.
  std::string token;
  // The latest answer to Register, GetPlayerInfo or Login. Each of them overwrites it.
  RegisterResult player;
  SaveResult saved;

  template <class Request>
  Request Signed(Request request) const {
    // `request` is a copy, so the caller's message stays without a token.
    request.mutable_auth()->set_authtoken(token);
    return request;
  }

  Routine Register(const char* title) {
    // This request is sent unsigned, because the device gets its first token from the answer.
    co_await SendAndLog(title, client.RegisterAsync({}), player);
    if (!player.success()) Log("Failed to register!", kFailureColour);
    token = player.authtoken();
  }

  Routine GetPlayerInfo(const char* title, bool includeSavedGames) {
    MeRequest request;
    request.set_includesavedgames(includeSavedGames);
    return SendAndLog(title, client.MeAsync(Signed(request)), player);
  }

  // Login leaves `token` alone, so later requests still act for the old account until this is
  // called. Call it directly after Login, because the next GetPlayerInfo replaces `player` and the
  // token in it.
  void SwitchToLoggedInPlayer() { token = player.authtoken(); }
  Routine Login(const char* title, const std::string& key, const std::string& email = {},
                const std::string& realName = {}) {
    LoginRequest request;
    request.set_loginkey(key);
    request.set_email(email);
    request.set_realname(realName);
    return SendAndLog(title, client.LoginAsync(Signed(request)), player);
  }

  // Overwrites the save that this device sent before, if there is one.
  Routine Save(const char* title, const char* data, const char* properties) {
    SaveRequest request;
    // Before the first save, `saved` is empty and success() is false, so the request carries a
    // name instead of an id. A refused save also overwrites `saved`, so the request after it would
    // use the name again.
    saved.success() ? request.set_id(saved.save().id()) : request.set_name("default");
    request.set_data(data);
    request.set_propertiesjson(properties);
    return SendAndLog(title, client.SaveAsync(Signed(request)), saved);
  }
};

}  // namespace

Routine GameServerTest::SendRequests() {
  const PlayerDataClient client{PlayerServiceInvoker(Endpoint)};
  // Both devices log in with this key. A new random number for each run makes it unlikely that the
  // key already belongs to an account from an earlier run. For example, 255 gives "debug_FF".
  const std::string loginKey = fmt::format("debug_{:X}", Shared<Random>().Below(INT_MAX));
  SimulatedDevice firstDevice{client}, secondDevice{client};

  co_await firstDevice.Register("Register:");
  if (!firstDevice.player.success()) co_return;
  co_await firstDevice.GetPlayerInfo("Get me:", kWithSaves);
  co_await firstDevice.Login("Login to service:", loginKey, Email, RealName);
  co_await firstDevice.Save("Save game...", "Hello, world!", R"({"test": true})");
  if (!firstDevice.saved.success()) co_return;
  // Puts at least a second between the two saves, so that their update times can differ in the
  // log, which shows whole seconds.
  co_await RealSeconds{1};
  co_await firstDevice.Save("Update saved game...", "Goodbye, world!", R"({"test": false})");
  co_await firstDevice.GetPlayerInfo("Get me without saves:", kWithoutSaves);
  co_await firstDevice.GetPlayerInfo("Get me with saves:", kWithSaves);

  co_await secondDevice.Register("Register New Account:");
  if (!secondDevice.player.success()) co_return;
  co_await secondDevice.GetPlayerInfo("New account info:", kWithSaves);
  // Passes no email or name, so only the key can connect this device with the first account.
  co_await secondDevice.Login("Login with our fake service again:", loginKey);
  // Without this step, the last request would describe the second device's own new account.
  secondDevice.SwitchToLoggedInPlayer();
  co_await secondDevice.GetPlayerInfo("Now we are logged in as:", kWithSaves);
}

}  // namespace Tools::Remote
