#include "hidden-object/economy/stores/CoinStoreManager.h"

#include "hidden-object/core/analytics/FA.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/economy/stores/CoinStore.h"
#include "hidden-object/economy/stores/StoreLayer.h"
#include "hidden-object/presentation/popups/CurrencyHud.h"

namespace HiddenObject {

void CoinStoreManager::ShowCoinStore(const std::string& trigger) {
  if (metagame::Api::GetLevel() < kFirstLevel) return;
  const bool hudWasHidden = !CurrencyHud::Instance()->IsVisible();
  StoreLayer& layer = *StoreLayer::Instance();
  auto* store = layer.OpenIfFree<CoinStore>("coins");
  if (!store) return;
  store->onClosed.Subscribe(layer, [hudWasHidden] {
    if (hudWasHidden) Engine::ReportInformation("CoinStoreManager | OnStoreClosed | Sliding out hud: ");
  });
  FA::CoinStoreOpened(trigger);
}

bool CoinStoreManager::showingStore() {
  return StoreLayer::Instance()->IsShowing<CoinStore>();
}

void CoinStoreLauncher::OnStart() {
  Self().Get<Engine::Button>()->onClick.Subscribe(*this, [] { CoinStoreManager::ShowCoinStore("hud"); });
}

}  // namespace HiddenObject
