/*
 * Keeps accounts as rows of the users table and marks the signed-in one in the column "current".
 * The sign-in methods find or create a row and pass its id to SetCurrentUser, which moves the mark
 * and raises StateChanged. CurrentUser reads the mark back from the database, so a sign-in
 * survives a restart. The social network asks the player in a dialog and supplies a fixed
 * credential, which can be passed to SignInWith or LinkToAccount.
 */
#include "services/local/SimulatedSignIn.h"

#include "engine/files/Preferences.h"
#include "services/Uuid.h"
#include "services/local/SimulatedServerDatabase.h"
#include "services/local/StandInBox.h"
#include "services/local/Wording.h"

namespace Services {

using namespace Engine;

namespace {

constexpr char kLoggedIn[] = "services.socialLogin";

std::string CurrentTimeText() {
  return std::to_string(UtcNow().time_since_epoch().count());
}
// Takes the number as milliseconds. Empty text makes stoll throw, so a row needs both times before
// CurrentUser can read it; SetCurrentUser fills signedIn together with the mark.
DateTime ParseTime(const std::string& text) {
  return DateTime(std::chrono::milliseconds(std::stoll(text)));
}

std::string CreateAccount(const Credential& credential) {
  std::string id = NewUuid();
  Sql("insert into users (id, provider, token, created) values (?, ?, ?, ?)",
      {id, credential.provider, credential.token, CurrentTimeText()});
  return id;
}

std::optional<std::string> FindOwner(const Credential& credential) {
  // Anonymous accounts are stored with an empty provider and token, so an empty credential would
  // match one of them.
  if (credential.provider.empty() || credential.token.empty())
    throw std::runtime_error("The credential is not valid");
  const auto rows =
      Sql("select id from users where provider = ? and token = ?", {credential.provider, credential.token});
  return rows.empty() ? std::nullopt : std::optional(rows[0][0]);
}

FutureAnswer<bool> AskInSimulatedLoginWindow() {
  return AskInSimulatedSystemDialog({.title = translate("Sign in"),
                                     .message = translate("Continue as Local Player?"),
                                     .smallPrint = translate("This account only exists on this device."),
                                     .yes = translate("Sign in")});
}

}  // namespace

std::optional<CloudUser> SimulatedSignIn::CurrentUser() {
  try {
    for (const auto& row : Sql("select id, provider, email, created, signedIn from users where current")) {
      return CloudUser{row[0], row[1], row[2], ParseTime(row[3]), ParseTime(row[4])};
    }
  } catch (...) {
    ReportCaughtException("The accounts could not be read");
  }
  return std::nullopt;
}

FutureAnswer<Outcome> SimulatedSignIn::SignInAnonymously() {
  return SimulateServerRequest([&] {
    const auto user = CurrentUser();
    // A current anonymous account is used again, so repeated calls don't pile up accounts.
    SetCurrentUser(user && user->IsAnonymous() ? user->id : CreateAccount({}));
  });
}

FutureAnswer<Outcome> SimulatedSignIn::SignInWith(const Credential& credential) {
  return SimulateServerRequest([&] {
    const auto owner = FindOwner(credential);
    SetCurrentUser(owner ? *owner : CreateAccount(credential));
  });
}

void SimulatedSignIn::SignOut() {
  try {
    // No account has an empty id, so this clears the mark everywhere. If nobody is signed in,
    // StateChanged is not raised.
    if (CurrentUser()) SetCurrentUser("");
  } catch (...) {
    ReportCaughtException("Signing out failed");
  }
}

FutureAnswer<Outcome> SimulatedSignIn::LinkToAccount(const Credential& credential) {
  return SimulateServerRequest([&] {
    const std::string id = CurrentUserId();
    // A credential without an owner counts as the user's own. For user a, the owner a or no owner
    // passes, while owner b fails.
    if (FindOwner(credential).value_or(id) != id) throw std::runtime_error(kCredentialInUse);
    Sql("update users set provider = ?, token = ? where id = ?", {credential.provider, credential.token, id});
    StateChanged.Raise();
  });
}

FutureAnswer<Outcome> SimulatedSignIn::SetEmail(const std::string& email) {
  return SimulateServerRequest(
      [&] { Sql("update users set email = ? where id = ?", {email, CurrentUserId()}); });
}

FutureAnswer<Outcome> SimulatedSignIn::DeleteAccount() {
  return SimulateServerRequest([&] {
    Sql("delete from users where id = ?", {CurrentUserId()});
    StateChanged.Raise();
  });
}

std::optional<int> SimulatedSignIn::ErrorCodeOf(const Outcome& failure) const {
  // The error is recognised by its text, which LinkToAccount throws and SimulateServerRequest
  // passes on unchanged.
  return failure.error == kCredentialInUse ? std::optional(kCodeOfCredentialInUse) : std::nullopt;
}

// Throws if nobody is signed in, so call it inside SimulateServerRequest, which makes an error
// answer of it.
std::string SimulatedSignIn::CurrentUserId() {
  const auto user = CurrentUser();
  if (!user) throw std::runtime_error("Nobody is signed in");
  return user->id;
}

void SimulatedSignIn::SetCurrentUser(const std::string& id) {
  // One statement sets the mark for the given id and clears it for the rest, so at most one
  // account is current. If a is current and b signs in, a gets 0 and keeps its signedIn time,
  // while b gets 1 and the new time.
  Sql("update users set current = (id = ?1), signedIn = iif(id = ?1, ?2, signedIn)", {id, CurrentTimeText()});
  StateChanged.Raise();
}

FutureAnswer<Outcome> SimulatedSocialNetwork::Initialise() {
  isInitialised_ = true;
  return MakeFinishedAnswer(Outcome());
}

void SimulatedSocialNetwork::ReportGameStart() {
  ReportInformation("The social network has been told that the game is running");
}

std::optional<SocialUser> SimulatedSocialNetwork::CurrentUser() const {
  if (!Preferences::Has(kLoggedIn)) return std::nullopt;
  return SocialUser{.id = "1", .name = "Local Player", .credential = {"local", "1"}};
}

FutureAnswer<bool> SimulatedSocialNetwork::LogIn(const std::vector<std::string>&) {
  if (!LocalSettings::Current().online) return MakeFinishedAnswer(false);
  const FutureAnswer<bool> answer = MakeUnfinishedAnswer<bool>();
  constexpr bool kOpened = true, kClosed = false;
  // The window events come in pairs, and the closing one is raised before the answer finishes.
  // Offline, neither is raised.
  LoginWindowToggled.Raise(kOpened);
  AskInSimulatedLoginWindow()->Then([this, answer](bool isLoggedIn) {
    LoginWindowToggled.Raise(kClosed);
    if (isLoggedIn) Preferences::SetInt(kLoggedIn, 1);
    answer->Finish(isLoggedIn);
  });
  return answer;
}

}  // namespace Services
