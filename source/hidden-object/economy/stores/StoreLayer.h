#pragma once

#include "engine/scene/Shared.h"
#include "engine/scene/Template.h"
#include "hidden-object/economy/stores/StoreWindow.h"
#include "ui/PlayerActivityStack.h"

namespace HiddenObject {

// The parent node of all open store windows. Stores can be opened in a level, in the museum, and on top of
// another store. While a store is open, the bar with the player's balances is visible. A level is paused
// during this time, and the museum hides its other button bars. When the engine changes the scene, all stores
// are destroyed.
class StoreLayer : public Engine::Widget, public Engine::Single<StoreLayer> {
 public:
  // Opens the store with this template from the folder "hidden-object/stores". The store's OnStart is called
  // later, so the caller can still set fields of the returned store.
  template <class Store>
  static Store& Open(const std::string& name, Action onClosed = {}) {
    StoreLayer& layer = *Instance();
    auto& store = Engine::Template::Load("hidden-object/stores/" + name)->Copy<Store>(layer.Self());
    layer.OnStoreOpened(store, std::move(onClosed));
    return store;
  }
  // Opens the store, unless it is already open or something must not be interrupted, such as the start of a
  // level. If the store can't open, calls `onClosed` immediately and returns null.
  template <class Store>
  static Store* OpenIfFree(const std::string& name, const Action& onClosed = {}) {
    using namespace Zelbrook::Vtui;
    if (!IsShowing<Store>() && PlayerActivityStack::Current().CanBegin(PlayerActivity::Store))
      return &Open<Store>(name, onClosed);
    CallIfSet(onClosed);
    return nullptr;
  }
  template <class Store>
  static bool IsShowing() {
    return Instance()->Self().GetInChildren<Store>() != nullptr;
  }

 private:
  void OnCreate() override;
  void OnFrame() override;
  void OnStoreOpened(StoreWindow& store, Action onClosed);
  void AdjustHudAndCameraForStores();
  void ShowCoinsAndStars();
  void RestoreHudAndCameraIfNoStoreIsOpen();
  void DestroyAllStoreWindows();

  bool isInUse_ = false;
  Engine::Ref<CurrencyHud> hudToHide_;  // set if the HUD was shown only because a store has opened
};

}  // namespace HiddenObject
