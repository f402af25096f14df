/*
 * Grants the coins first and shows them afterwards. GrantLoginReward checks for a signed-in user
 * who isn't anonymous, GrantCoinsOnce changes the balance and remembers the user in the
 * preferences, and only then does the routine wait for its turn to open the reward screen. The
 * amount returned by GrantCoinsOnce links both halves, and 0 ends the routine without a screen.
 */
#include "hidden-object/start/LoginReward.h"

#include "engine/files/Preferences.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/analytics/GameAnalytics.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/presentation/popups/CurrencyHud.h"
#include "hidden-object/presentation/popups/PopUpManager.h"
#include "services/cloud/SocialNetwork.h"
#include "ui/PlayerActivityStack.h"
#include "ui/VtUserInterface.h"

namespace HiddenObject {

using namespace Engine;
using metagame::Api;
using Zelbrook::Vtui::PlayerActivity;
using Zelbrook::Vtui::ScopedActivity;

namespace {

// Gives the player the coins and returns their number. Returns 0 if this user already got the reward.
int GrantCoinsOnce(const std::string& userId) {
  const std::string rewardedKey = "fb." + userId;
  const int amount = ConfApi::Instance().Get(Conf::facebookLoginCoinReward);
  // A configured amount of 0 leaves no key behind, so the user can still get the reward if the
  // amount is raised later.
  if (Preferences::Has(rewardedKey) || amount == 0) return 0;
  GameAnalytics::AF_FB_Login(true);
  Api::IncrementCoinsBalance(amount);
  Preferences::SetInt(rewardedKey, amount);
  Api::CommitSave();
  return amount;
}

bool IsScreenVisible(const std::string& name) {
  const auto* screens = Zelbrook::Vtui::VtUserInterface::Instance();
  return screens && screens->IsVisible(name);
}

}  // namespace

Routine GrantLoginReward() {
  const auto account = Shared<Services::SignIn>().CurrentUser();
  const auto user = Shared<Services::SocialNetwork>().CurrentUser();
  const bool isSignedIn = user && account && !account->IsAnonymous();
  if (!isSignedIn) co_return;
  ReportInformation("The player is signed in to the social network");
  const int amount = GrantCoinsOnce(user->id);
  if (amount == 0) co_return;

  ScopedActivity gift;
  co_await gift.BeginWhenAllowed(PlayerActivity::Gift);  // waits if the player is already in a level
  const std::string rewardScreen = PopUpManager::Instance()->CoinRewardOverlay;
  Vantorel::RenovationGame::RenovationGameApi::Metagame().OpenUiElement(rewardScreen, std::to_string(amount));
  // The balance already contains the reward and is read after the wait, so coins from a level in
  // between count too. With a balance of 350 and a reward of 100, the HUD counts from 250 to 350.
  const int coins = Api::GetCoins(), coinsBefore = coins - amount;
  constexpr double kNoDelay = 0;
  if (CurrencyHud* hud = CurrencyHud::Instance()) hud->CountCoins(coinsBefore, coins, kNoDelay);
  // Without a user interface, IsScreenVisible returns false, so the wait ends.
  co_await Until([rewardScreen] { return !IsScreenVisible(rewardScreen); });
}

}  // namespace HiddenObject
