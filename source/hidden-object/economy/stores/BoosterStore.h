#pragma once

#include "hidden-object/core/analytics/GameAnalytics.h"
#include "hidden-object/core/state/BoosterSlots.h"
#include "hidden-object/economy/stores/BoosterStoreItem.h"
#include "hidden-object/economy/stores/StoreWindow.h"

namespace HiddenObject {

// Sells one kind of booster for coins or an advertisement, and closes after a purchase. If it is opened from
// the settings, the player first chooses the kind of booster.
class BoosterStore : public StoreWindow {
 public:
  using PURCHASE_TYPE = PurchaseType;

  // Raised with the first offer when the store has opened and the player has not seen its tutorial yet. If
  // the event has a subscriber, the store first disables all offers. The subscriber then makes the first
  // offer free and enables it again.
  static Engine::Event<BoosterStoreItem&>& TutorialDue();

  Engine::Ref<Engine::RectNode> panel, selectorWrapper;
  SequenceAnimator::Items selectorPopsIns;
  Engine::Ref<Engine::Text> title_txt, subTitle_txt;
  FIELDS_OF(StoreWindow, panel, selectorWrapper, selectorPopsIns, title_txt, subTitle_txt)

  PowerUpType type = PowerUpType::HINT;
  bool fromSettings = false;
  BoosterSlots slots;

  void selectBooster(PowerUpType chosenBooster);

 private:
  void OnStart() override;
  void GoToPreviousPage() override;
  void OnClosing() override;

  void ShowBoosterSelection();
  // Shows the offers for the chosen kind of booster.
  void startStore();
  void ShowTitles();
  void StartTutorialIfNeeded();

  void onOfferSelected(BoosterStoreItem& item);
  void WatchAdFor(BoosterStoreItem& item);
  void OpenCoinStore(int priceOfBooster);
  void ReportPurchase(int regularPrice);
  void ShowReceivedBoosters(int numberOfBoosters);

  std::vector<BoosterStoreItem*> items_;
  PURCHASE_TYPE purchaseType_ = PURCHASE_TYPE::NONE;
  bool selecting_ = false;
};

}  // namespace HiddenObject
