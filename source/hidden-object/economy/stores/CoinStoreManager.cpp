/*
 * Opens the coin store through StoreLayer and reports it to analytics only if a store was really
 * opened. The launcher passes "hud", the one trigger that is checked against the player's level,
 * so other triggers work from the first level on.
 */
#include "hidden-object/economy/stores/CoinStoreManager.h"

#include "hidden-object/core/analytics/GameAnalytics.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/economy/stores/CoinStore.h"
#include "hidden-object/economy/stores/StoreLaunchers.h"
#include "hidden-object/economy/stores/StoreLayer.h"

namespace HiddenObject {

void CoinStoreManager::ShowCoinStore(const std::string& trigger) {
  if (trigger == "hud" && metagame::Api::GetLevel() < StoreLaunchers::kFirstLevelWithStores) return;
  if (StoreLayer::OpenIfFree<CoinStore>("coins")) GameAnalytics::CoinStoreOpened(trigger);
}

bool CoinStoreManager::showingStore() {
  return StoreLayer::IsShowing<CoinStore>();
}

void CoinStoreLauncher::OnStart() {
  Self().Get<Engine::Button>()->onClick.Subscribe(*this, [] { CoinStoreManager::ShowCoinStore("hud"); });
}

}  // namespace HiddenObject
