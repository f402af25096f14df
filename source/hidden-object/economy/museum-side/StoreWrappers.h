#pragma once

#include "hidden-object/economy/stores/BoosterStoreManager.h"
#include "hidden-object/economy/stores/StoreLaunchers.h"
#include "ui/UiElementInstance.h"

namespace HiddenObject {

// Gives the booster store an address among the museum's screens; it is open for as long as the store is.
class BoosterStoreMetagameWrapper : public Zelbrook::Vtui::UiElementInstance {
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef&) override {
    BoosterStoreManager::ShowBoosterStore(std::nullopt, Guarded(*this, [this] { Close(); }));
  }
};

// The same for the offers store.
class OfferStoreWrapper : public Zelbrook::Vtui::UiElementInstance {
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef&) override {
    StoreLaunchers::OpenOfferStore(Guarded(*this, [this] { Close(); }));
  }
};

// An empty screen that is open while a store is. The museum's bars give way to it.
class CameraBlocker : public Zelbrook::Vtui::UiElementInstance {};

}  // namespace HiddenObject
