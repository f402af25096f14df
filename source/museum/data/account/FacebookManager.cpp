/*
 * Signs the player in, first anonymously and later with Facebook on request. OnStart makes sure
 * that there is an account, and Login starts RunLogin, which asks the social network for consent
 * and passes the profile to SaveGameServiceLogin. What follows depends on the current user:
 * without one the player is signed in directly, an anonymous account is linked or left for an
 * existing one, and a full account stays as it is. Each of these paths ends by raising OnLogin
 * with the result. The routines run on the CoroutineDirector, and the permissions and the event
 * are shared by the static methods.
 */
#include "museum/data/account/FacebookManager.h"

#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/account/PlayerService.h"
#include "museum/data/account/SocialLoginService.h"
#include "museum/data/save/Progress.h"
#include "museum/data/save/SaveKeeper.h"
#include "services/cloud/SocialNetwork.h"
#include "utils/CoroutineDirector.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Services;
using namespace Zelbrook::Utils;
using RenovationGame::LoginService;

namespace {

struct Logins {
  std::vector<std::string> permissions{"public_profile"};
  Event<bool> loginEnded;
};

SignIn& Auth() {
  return Shared<SignIn>();
}

// Logs why the sign-in failed. It is not an error if the player has cancelled it.
void ReportFailedSignIn(const Outcome& outcome, std::string_view introduction) {
  if (outcome.WasCancelled()) return ReportInformation("Login cancelled");
  ReportError("{}{}", introduction, outcome.error);
}

void ReportFailedLink(const Outcome& outcome) {
  if (outcome.WasCancelled()) return ReportError("LinkWithCredentialAsync was canceled.");
  const auto code = Auth().ErrorCodeOf(outcome);
  ReportError("{}LinkWithCredentialAsync encountered an error: {}",
              code ? fmt::format("Error Code: {} | ", *code) : "", outcome.error);
}

Routine ActivateApp() {
  auto& network = Shared<SocialNetwork>();
  if (!network.IsInitialised()) co_await network.Initialise();
  // Checked again, because the initialisation may have failed. The start of the game isn't
  // reported then.
  if (network.IsInitialised()) network.ReportGameStart();
}

Routine EnsureAccount() {
  // The account is looked up only when the player service is ready, so a missing user here really
  // means that nobody is signed in.
  co_await Until(PlayerService::Initialized);
  const auto user = Auth().CurrentUser();
  if (!user) {
    const Outcome outcome = co_await Auth().SignInAnonymously();
    if (!outcome.Succeeded()) ReportFailedSignIn(outcome, "");
  } else if (!user->IsAnonymous()) {
    const SocialUser social = Shared<SocialNetwork>().CurrentUser().value_or(SocialUser());
    SocialLoginService::SetLoginState({"fb." + social.id, social.name, user->email});
  }
}

// Takes the profile by value, like the other login routines, so that the coroutine has its own
// copy while it is suspended.
Routine SignInAs(SocialUser social) {
  const Outcome outcome = co_await Auth().SignInWith(social.credential);
  if (outcome.Succeeded()) {
    SocialLoginService::SetLoginState({"fb." + social.id, social.name, social.email});
  } else {
    ReportFailedSignIn(outcome, "SignInWithCredentialAsync encountered an error: ");
  }
  FacebookManager::OnLogin().Raise(outcome.Succeeded());
}

Routine EnsureEmail(SocialUser social) {
  // An address that the account already has is kept. This needs a signed-in user, which is why it
  // is called only after a successful link.
  if (!Parsing::IsBlank(Auth().CurrentUser().value().email)) co_return;
  if (Parsing::IsBlank(social.email)) {
    ReportWarning("The social network gave no e-mail address");
    social.email = social.id + "@" + MetagameSettings::Current().PlaceholderEmailDomain;
  }
  co_await Auth().SetEmail(social.email);
}

// Logs the anonymous player out and in again with the social login. This is also done if the anonymous
// account has been linked to the social login, although the account stays the same then.
Routine RestartSessionWithSocialLogin(SocialUser social) {
  co_await PlayerService::Logout();
  co_await SignInAs(social);
}

bool IsLoginUsedByOtherAccount(const Outcome& failedLink) {
  // An outcome without an error code gives an empty optional, which is unequal to the constant, so
  // it counts as another kind of failure.
  return Auth().ErrorCodeOf(failedLink) == SignIn::kCodeOfCredentialInUse;
}

// Tries to turn the anonymous account into a Facebook account, so that the player keeps it. If the
// Facebook login already belongs to another account, the player is moved to that one instead, and
// the switch is prepared while the anonymous id is still known. After any other failure the
// anonymous session continues.
Routine ReplaceAnonymousLogin(std::string anonymousAccountId, SocialUser social) {
  const Outcome linkResult = co_await Auth().LinkToAccount(social.credential);
  if (linkResult.Succeeded()) {
    co_await EnsureEmail(social);
  } else if (IsLoginUsedByOtherAccount(linkResult)) {
    ReportInformation(
        "Credentials already linked to another account, cleaning anonymous account and signing in using "
        "Facebook.");
    // The next time the game loads a save, it will prefer the other account's cloud save to the local save.
    Shared<SaveKeeper>().Cloud().PrepareSwitchFromAccount(anonymousAccountId);
  } else {
    ReportFailedLink(linkResult);
    co_return FacebookManager::OnLogin().Raise(/*hasSucceeded=*/false);
  }
  co_await RestartSessionWithSocialLogin(social);
}

Routine SaveGameServiceLogin(SocialUser social) {
  const auto user = Auth().CurrentUser();
  if (!user) {
    co_await SignInAs(social);
  } else if (user->IsAnonymous()) {
    co_await ReplaceAnonymousLogin(user->id, social);
  } else {
    ReportWarning("User already signed into Facebook");
    FacebookManager::OnLogin().Raise(/*hasSucceeded=*/true);
  }
}

Routine RunLogin() {
  auto& network = Shared<SocialNetwork>();
  const bool hasAgreed = co_await network.LogIn(FacebookManager::RequestPermissions());
  // Consent alone isn't enough. If the network supplies no profile, the attempt ends like a
  // cancelled login.
  const auto social = hasAgreed ? network.CurrentUser() : std::nullopt;
  if (social) {
    co_await SaveGameServiceLogin(*social);
  } else {
    ReportInformation("Facebook login cancelled");
    FacebookManager::OnLogin().Raise(/*hasSucceeded=*/false);
  }
}

void HandleServiceLoginRequested(LoginService service) {
  // Requests for other services are ignored here.
  if (service == LoginService::Facebook) FacebookManager::Login();
}

}  // namespace

void FacebookManager::RequestLoginPermission(const std::string& permission) {
  // Several parts of the game can ask for the same permission; it is listed once. RunLogin reads
  // the list when it starts, so a later addition counts from the next login.
  AddOnce(Shared<Logins>().permissions, permission);
}

const FacebookManager::PermissionsToRequest& FacebookManager::RequestPermissions() {
  return Shared<Logins>().permissions;
}

void FacebookManager::Login() {
  CoroutineDirector::StartCoroutine(RunLogin());
}

Event<bool>& FacebookManager::OnLogin() {
  return Shared<Logins>().loginEnded;
}

void FacebookManager::OnCreate() {
  CoroutineDirector::StartCoroutine(ActivateApp());
  // A clock scale of 0 halts the game time while the login window covers the game, and 1 lets it
  // run again.
  Shared<SocialNetwork>().LoginWindowToggled.Subscribe(
      *this, [](bool isCovered) { World::Current().clock.scale = isCovered ? 0 : 1; });
  RenovationGame::RenovationGameApi::Services().ServiceLoginRequested.Subscribe(*this,
                                                                                HandleServiceLoginRequested);
}

// The routine must not belong to this component, because the museum's root is deactivated during levels,
// which would end it.
void FacebookManager::OnStart() {
  CoroutineDirector::StartCoroutine(EnsureAccount());
}

}  // namespace Vantorel::Museum
