#pragma once

#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/player/PlayerRecord.h"
#include "hidden-object/economy/purchases/IAPWrapper.h"
#include "hidden-object/presentation/flights/PathItemAnimator.h"
#include "hidden-object/presentation/popups/CurrencyHud.h"
#include "hidden-object/presentation/sound/AudioManager.h"

namespace HiddenObject {

// Gives the stores, and the cards with their offers, access to the systems that most of them need.
class StoreSystems {
 protected:
  const ConfApi& conf = ConfApi::Instance();
  PlayerRecord& player = PlayerRecord::Instance();
  Engine::Ref<IAPWrapper> appStore = IAPWrapper::Instance();
  Engine::Ref<CurrencyHud> hud = CurrencyHud::Instance();
  Engine::Ref<PathItemAnimator> flights = PathItemAnimator::Instance();
  Engine::Ref<AudioManager> audio = AudioManager::Instance();
};

}  // namespace HiddenObject
