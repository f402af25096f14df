/*
 * Connects the museum to the cloud's sign-in and database, and passes analytics events on to the
 * hidden-object game. The shared CloudConnection holds the two flags that the other methods look
 * at. Until Init has run, LoggedInPlayer returns nobody, whatever the sign-in service knows. Each
 * request for a save first asks AnswerWithoutCloud, and only if that returns null does it build a
 * database path and contact the cloud.
 */
#include "museum/data/account/PlayerService.h"

#include "game-bridge/RenovationGameApi.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/save/FileWithBackup.h"
#include "museum/data/tasks/TaskManager.h"
#include "services/cloud/CloudDatabase.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace RenovationGame;
using namespace Services;

namespace {

struct CloudConnection {
  bool disabled = false, initialized = false;
  Subscription signInSubscription;
};

// Handles a change of the sign-in and is also called directly by Init. A signed-out player is
// reported with an empty id and false as the last argument.
void AuthStateChanged() {
  const auto user = PlayerService::LoggedInPlayer();
  RenovationGameApi::Services().SetPlayerLoginState(
      user ? PlayerServiceLoginState(user->id, user->created, user->lastSignIn, true)
           : PlayerServiceLoginState("", {}, {}, false));
}

// Logout removes this whole path, and the saves are below it: for the id "abc", slot 0 is at
// "users/abc/0".
std::string DatabasePathOf(const CloudUser& user) {
  return "users/" + user.id;
}

// Returns null if a request can be sent to the cloud now. Otherwise returns a finished answer, which replaces
// the answer of the cloud.
template <class Reply = Outcome>
FutureAnswer<Reply> AnswerWithoutCloud() {
  // A reply without an error counts as success. The flags must be tested before the player:
  // LoggedInPlayer also returns nothing before Init, so testing it first would turn the success
  // that is promised for a cloud that isn't ready into a failure.
  Reply reply;
  if (PlayerService::Disabled() || !PlayerService::Initialized()) return MakeFinishedAnswer(reply);
  reply.error = "Nobody is signed in";
  return PlayerService::LoggedInPlayer() ? nullptr : MakeFinishedAnswer(reply);
}

std::optional<SaveFile> ParseCloudSave(const std::string& text) {
  ParsedSave read = ParsedSave::FromText(text, "The save in the cloud");
  if (read.damage.empty()) return std::move(read.save);
  ReportError("The save in the cloud is damaged, and a copy is kept here: {}", read.damage);
  FileWithBackup("cloud").WriteCopy(text, "damaged");  // because the next upload overwrites the damaged save
  return std::nullopt;
}

}  // namespace

void PlayerService::LogEvent(const std::string& eventType, const AnalyticsEventSlots& slots,
                             bool sendToCoreGame) {
  if (Disabled() || !sendToCoreGame) return;
  AnalyticsParameters parameters{slots.f1, slots.f2, slots.f3, slots.f4,
                                 slots.s1, slots.s2, slots.s3, slots.s4};
  // Slots that the event doesn't use are removed first. With only f1 and s1 set, two of the eight
  // parameters remain, and the five values below make it seven.
  const auto isEmptySlot = [](const AnalyticsParameter& parameter) { return !parameter.Set(); };
  std::erase_if(parameters, isEmptySlot);
  // A value that the event brings along under the same name wins over the current one, so no name
  // is added twice.
  const auto addIfMissing = [&](const char* name, int value) {
    if (!AnalyticsHelpers::TryGet(parameters, name)) parameters.emplace_back(name, value);
  };
  addIfMissing("balance_star", BalanceManager::GetBalance(BalanceManager::kStars));
  addIfMissing("balance_coin", BalanceManager::GetBalance(BalanceManager::kCoins));
  addIfMissing("balance_energy", BalanceManager::GetBalance(BalanceManager::kEnergy));
  addIfMissing("current_level", BalanceManager::GetBalance(BalanceManager::kLevel));
  addIfMissing("mg_tasks_completed", TaskManager::CompletedTaskCount());
  RenovationGameApi::Services().LogEventWithParameters(AnalyticsSender::Metagame, eventType,
                                                       std::move(parameters));
}

bool& PlayerService::Disabled() {
  return Shared<CloudConnection>().disabled;
}

void PlayerService::Init() {
  Shared<CloudConnection>().signInSubscription = Shared<SignIn>().StateChanged.Subscribe(AuthStateChanged);
  // This must be set before AuthStateChanged is called. Otherwise LoggedInPlayer would return
  // nothing, and the game would be told that nobody is signed in.
  Shared<CloudConnection>().initialized = true;
  AuthStateChanged();  // StateChanged is not raised if the player is still signed in since the last start
}

bool PlayerService::Initialized() {
  return Shared<CloudConnection>().initialized;
}

std::optional<CloudUser> PlayerService::LoggedInPlayer() {
  return Initialized() ? Shared<SignIn>().CurrentUser() : std::nullopt;
}

// An account that is not anonymous is linked to Facebook, because this is the only supported network.
bool PlayerService::IsPlayerSignedIntoFacebook() {
  const auto user = LoggedInPlayer();
  return user && !user->IsAnonymous();
}

Routine PlayerService::Logout() {
  const auto user = LoggedInPlayer();
  if (!user) co_return;
  // Only an anonymous account is deleted, with its saves first and then the account itself. A
  // linked account keeps its saves and is just signed out.
  if (user->IsAnonymous()) {
    co_await Shared<CloudDatabase>().Remove(DatabasePathOf(*user));
    co_await Shared<SignIn>().DeleteAccount();
  }
  Shared<SignIn>().SignOut();
}

PlayerService::DatabasePath PlayerService::GetSaveReference(int saveSlot) {
  // Throws std::bad_optional_access if nobody is signed in, so callers have to check that first.
  return fmt::format("{}/{}", DatabasePathOf(LoggedInPlayer().value()), saveSlot);
}

FutureAnswer<Outcome> PlayerService::UpdateSave(const SaveFile& saveToUpload, int saveSlot) {
  if (auto answer = AnswerWithoutCloud()) return answer;
  const auto written = Shared<CloudDatabase>().SetRawJson(GetSaveReference(saveSlot), saveToUpload.ToText());
  // This callback only reports problems. The caller receives the same answer and can react to the
  // outcome itself.
  written->Then([](const Outcome& outcome) {
    if (outcome.WasCancelled()) return ReportError("Cancelled");
    if (!outcome.Succeeded()) ReportError("Set {}", outcome.error);
  });
  return written;
}

FutureAnswer<Result<std::optional<SaveFile>>> PlayerService::LoadSavedGame(int slot) {
  using Loaded = Result<std::optional<SaveFile>>;
  if (auto answer = AnswerWithoutCloud<Loaded>()) return answer;
  // The callback holds its own copy of this answer and finishes it after the caller has already
  // received it.
  const auto loaded = MakeUnfinishedAnswer<Loaded>();
  Shared<CloudDatabase>().GetRawJson(GetSaveReference(slot))->Then([loaded](const auto& text) {
    loaded->Finish({{text.error}, text.value ? ParseCloudSave(*text.value) : std::nullopt});
  });
  return loaded;
}

FutureAnswer<Outcome> PlayerService::RemoveSave(int slot) {
  if (auto answer = AnswerWithoutCloud()) return answer;
  return Shared<CloudDatabase>().Remove(GetSaveReference(slot));
}

}  // namespace Vantorel::Museum
