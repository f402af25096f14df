#pragma once

#include "engine/scene/Shared.h"
#include "engine/scene/Template.h"
#include "hidden-object/economy/stores/StoreWindow.h"
#include "ui/Turns.h"

namespace HiddenObject {

// Where the stores open, one over the other. From the first one's opening until the last has closed the level
// stands still, the currency HUD shows and the museum's camera is locked. None outlives its scene.
class StoreLayer : public Engine::Widget, public Engine::Single<StoreLayer> {
 public:
  // By its name among the stores' templates. The caller may set its fields before it starts.
  template <class Store>
  static Store& Open(const std::string& name, Action onClosed = {}) {
    StoreLayer& layer = *Instance();
    auto& store = Engine::Template::Load("hidden-object/stores/" + name)->Copy<Store>(layer.Self());
    layer.Admit(store, std::move(onClosed));
    return store;
  }
  // None while it is open already, or while somebody has the player who is not to be disturbed, such as a
  // level that begins. Then whoever waits for its closing is answered at once.
  template <class Store>
  static Store* OpenIfFree(const std::string& name, const Action& onClosed = {}) {
    using namespace Zelbrook::Vtui;
    if (!IsShowing<Store>() && Turns::Current().IsAllowed(Asker::Store)) return &Open<Store>(name, onClosed);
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
  void Admit(StoreWindow& store, Action onClosed);
  void RestoreIfEmpty();
  void DropAll();

  bool inUse_ = false;
  Engine::Ref<CurrencyHud> hudToHide_;  // when it was brought for the stores alone
};

}  // namespace HiddenObject
