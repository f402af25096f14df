#pragma once

#include "hidden-object/economy/stores/BoosterStoreManager.h"
#include "hidden-object/economy/stores/StoreLaunchers.h"
#include "ui/UiElementInstance.h"

namespace HiddenObject {

// Lets the museum open the booster store like one of its own screens. This empty screen stays open until the
// store has closed.
class BoosterStoreMetagameWrapper : public Zelbrook::Vtui::UiElementInstance {
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& /*screenArguments*/) override {
    BoosterStoreManager::ShowBoosterStore(std::nullopt, Guarded(*this, [this] { Close(); }));
  }
};

// Lets the museum open the offers store like one of its own screens. This empty screen stays open until the
// store has closed.
class OfferStoreWrapper : public Zelbrook::Vtui::UiElementInstance {
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& /*screenArguments*/) override {
    StoreLaunchers::OpenOfferStore(Guarded(*this, [this] { Close(); }));
  }
};

// An empty screen that is open while a store is open. Because of this screen, the museum hides its button
// bars. In spite of its name, the screen doesn't block the museum's camera. The player can't move the camera
// anyway while a store is open.
class CameraBlocker : public Zelbrook::Vtui::UiElementInstance {};

}  // namespace HiddenObject
