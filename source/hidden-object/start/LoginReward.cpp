#include "hidden-object/start/LoginReward.h"

#include "engine/files/Preferences.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/analytics/FA.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/presentation/popups/CurrencyHud.h"
#include "hidden-object/presentation/popups/PopUpManager.h"
#include "services/cloud/SocialNetwork.h"
#include "ui/Turns.h"
#include "ui/VtUserInterface.h"

namespace HiddenObject {

using namespace Engine;
using metagame::Api;

Routine GrantLoginReward() {
  const auto account = Shared<Services::SignIn>().CurrentUser();
  const auto user = Shared<Services::SocialNetwork>().CurrentUser();
  if (!user || !account || account->IsAnonymous()) co_return;
  ReportInformation("The player is signed in to the social network");
  const std::string rewardedKey = "fb." + user->id;
  const int amount = ConfApi::Instance().Get(Conf::facebookLoginCoinReward);
  if (Preferences::Has(rewardedKey) || amount == 0) co_return;

  FA::AF_FB_Login(true);
  Api::IncrementCoinsBalance(amount);
  Preferences::SetInt(rewardedKey, amount);
  Api::Commit();

  Zelbrook::Vtui::Turn gift;  // waits if the player is already in a level
  co_await gift.Await(Zelbrook::Vtui::Asker::Gift);
  const std::string overlay = PopUpManager::Instance()->CoinRewardOverlay;
  Vantorel::RenovationGame::RenovationGameApi::Metagame().OpenUiElement(overlay, std::to_string(amount));
  const int coins = Api::GetCoins();
  if (CurrencyHud* hud = CurrencyHud::Instance()) hud->CountCoins(coins - amount, coins, 0);
  co_await Until([overlay] {
    const auto* screens = Zelbrook::Vtui::VtUserInterface::Instance();
    return !screens || !screens->IsVisible(overlay);
  });
}

}  // namespace HiddenObject
