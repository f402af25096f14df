/*
 * Registers the component classes of the economy module, so that templates can use them.
 * RegisterEconomyComponents() is the way in: it runs the three local helpers for the stores, the
 * museum side and the HUD, registers the advertisement classes itself, and leaves the reward
 * classes to RegisterRewardComponents(). The helpers are in an unnamed namespace, so other code
 * can't call them one by one. The functions keep no state of their own.
 */
#include "hidden-object/economy/Components.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/scene/Template.h"
#include "hidden-object/economy/ads/AdCover.h"
#include "hidden-object/economy/ads/AdSessionController.h"
#include "hidden-object/economy/ads/AdTextureStreamer.h"
#include "hidden-object/economy/ads/MediationAdServices.h"
#include "hidden-object/economy/flights/GO2HUDTransferAnimator.h"
#include "hidden-object/economy/hud/HUDCounter.h"
#include "hidden-object/economy/hud/HUDEnergyBar.h"
#include "hidden-object/economy/hud/HUDManager.h"
#include "hidden-object/economy/museum-side/SideButtons.h"
#include "hidden-object/economy/museum-side/StoreWrappers.h"
#include "hidden-object/economy/museum-side/settings/MetagameSettingsPanel.h"
#include "hidden-object/economy/museum-side/settings/MetagameSettingsTabbed.h"
#include "hidden-object/economy/purchases/IAPWrapper.h"
#include "hidden-object/economy/rewards/Components.h"
#include "hidden-object/economy/stores/BoosterPicker.h"
#include "hidden-object/economy/stores/BoosterStore.h"
#include "hidden-object/economy/stores/CoinStore.h"
#include "hidden-object/economy/stores/CoinStoreManager.h"
#include "hidden-object/economy/stores/EnergyStore.h"
#include "hidden-object/economy/stores/NoAdsSpecialOffer.h"
#include "hidden-object/economy/stores/OffersStore.h"
#include "hidden-object/economy/stores/OffersStoreOverlay.h"
#include "hidden-object/economy/stores/StoreLayer.h"
#include "hidden-object/economy/surveys/SurveyOfferManager.h"

namespace HiddenObject {

namespace {

void RegisterStoreComponents() {
  // Classes are named one by one, so a new store class needs its name in one of these lists as
  // well as its header above. The items and buttons of a store are entries of their own beside the
  // store.
  REGISTER_COMPONENTS(IAPWrapper, SurveyOfferManager, StoreLayer)
  REGISTER_COMPONENTS(CoinStore, CoinStoreItem, CoinStoreItemBundle, CoinStoreLauncher)
  REGISTER_COMPONENTS(BoosterStore, BoosterStoreItem, BoosterSelectorItem, AvailabilityTimer)
  REGISTER_COMPONENTS(BoosterPicker, PickBoosterItem)
  REGISTER_COMPONENTS(EnergyStore, EnergyStoreElement, FakeEnergyStoreButton)
  REGISTER_COMPONENTS(OffersStore, SpecialOffer, SpecialOfferBundle, OffersStoreOverlay, NoAdsSpecialOffer)
}

void RegisterMuseumSideComponents() {
  using ui::SettingsTab;
  // The using declaration above lets SettingsTab stand in this list without its namespace, like
  // the other names.
  REGISTER_COMPONENTS(MetagameSettingsTabbed, MetagameSettingsPanel, SettingsTab)
  REGISTER_COMPONENTS(MetagameButtonsManager, MetagameNoAdsButton, MetagameWheelButton,
                      MetagameBoosterStoreButton, MetagameDonationBoxButton)
  REGISTER_COMPONENTS(BoosterStoreMetagameWrapper, OfferStoreWrapper, CameraBlocker)
}

void RegisterHudComponents() {
  // The three icons are listed, but not their common base class FlyingIcon, which has no Animate()
  // of its own.
  REGISTER_COMPONENTS(GO2HUDTransferAnimator, FlyingStar, FlyingCoin, FlyingBolt)
  REGISTER_COMPONENTS(HUDCounter, HUDEnergyBar, HUDManager)
}

}  // namespace

void RegisterEconomyComponents() {
  RegisterStoreComponents();
  RegisterMuseumSideComponents();
  RegisterHudComponents();
  // AdBreak is a member of MediationAdServices and RewardedOffer is a plain struct, so neither is
  // listed here.
  REGISTER_COMPONENTS(AdCover, AdSessionController, AdTextureStreamer, MediationAdServices)
  RegisterRewardComponents();
}

}  // namespace HiddenObject
