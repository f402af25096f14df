/*
 * Lets the player pick one of the reserve boosters or unlock it for coins. OnStart fills the cards
 * from `reserve`, which must therefore be set before the window starts. A click on a card leads to
 * pickBooster or unlockBooster, depending on the card's `unlocked` flag at that moment. Unlocking
 * doesn't pick the booster: the card changes its look, and the player has to click it again.
 */
#include "hidden-object/economy/stores/BoosterPicker.h"

#include "hidden-object/core/analytics/GameAnalytics.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/state/TutorialSO.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/economy/stores/BoosterOffers.h"
#include "hidden-object/economy/stores/CoinStoreManager.h"
#include "hidden-object/presentation/kit/FlashAnimator.h"
#include "hidden-object/presentation/kit/HSBAnimator.h"

namespace HiddenObject {

using namespace Engine;
using metagame::Api;

namespace {

constexpr double kFlashSeconds = 0.76, kButtonFlashDelay = 0.2;
constexpr float kFlashStrength = 6;
constexpr bool kWithFlash = true, kWithoutFlash = false;

// Shared by all windows of this type, so a tutorial can subscribe before a window exists.
struct PickerTutorial {
  Event<RectNode&> due;
};

bool IsPickerTutorialActive(const ConfApi& conf) {
  // The level must match exactly, so the tutorial is not raised at later levels.
  return Shared<TutorialSO>().tutorialOn && Api::GetLevel() == conf.Get(Conf::enableBoosterPickerAfterLevel);
}

}  // namespace

void PickBoosterItem::initialise(PowerUpType booster, int slot) {
  type = booster;
  idx = slot;
  const BoosterSaleInfo& saleInfo = SaleInfoOf(type);
  nameTxt->SetText(Localisation::translate(saleInfo.desc.title));
  ico->SetSprite(LoadSprite(PictureNameOf(type)));
  // A booster without a lock counts as unlocked. The price below is read only for a locked one,
  // whose `lock` is therefore set.
  const bool isUnlocked = !saleInfo.lock || saleInfo.lock->IsUnlockedIn(player.Get());
  isUnlocked ? showUnLocked(kWithoutFlash) : ShowLocked(conf.Get(saleInfo.lock->price));
}

void PickBoosterItem::ShowLocked(int unlockPrice) {
  cost2unlock = unlockPrice;
  SetLocked(true);
  gainTxt->SetText(Localisation::translate("Unlock"));
  ShowPrice(unlockPrice);
}

// Sets no text in gainTxt, because OnFrame writes the number of boosters there as soon as
// `unlocked` is true.
void PickBoosterItem::showUnLocked(bool useFlash) {
  SetLocked(false);
  SetButtonText(Localisation::translate("Pick"));
  if (!useFlash) return;
  FlashAnimator(*panelBG, 0, {}, kFlashSeconds, kFlashStrength, false);
  // Starts 0.2 seconds after the panel's flash and so ends 0.96 seconds after the call.
  FlashAnimator(*btn->Self().Get<Image>(), kButtonFlashDelay, {}, kFlashSeconds);
}

void PickBoosterItem::OnFrame() {
  // The check keeps the word "Unlock" on a locked card from being overwritten by the count.
  if (unlocked) gainTxt->SetText(std::to_string(Api::GetBoosterCount(type)));
}

void PickBoosterItem::SetLocked(bool locked) {
  unlocked = !locked;
  lockIco->SetActive(locked);
  HSBAnimator::EffectOf(*panelBG).saturation = locked ? 0.25f : 1;
}

Event<RectNode&>& BoosterPicker::TutorialDue() {
  return Shared<PickerTutorial>().due;
}

void BoosterPicker::OnStart() {
  StoreWindow::OnStart();
  const auto items = SubscribeToCards<PickBoosterItem>(
      [this](PickBoosterItem& item) { item.unlocked ? pickBooster(item.idx) : unlockBooster(item); });
  for (int place = 0; PickBoosterItem* item : items) {
    // Place 0 gets slot 3, place 1 slot 4 and place 2 slot 5. More cards than reserve boosters
    // would make at() throw.
    item->initialise(reserve.at(place), kFirstReserveSlot + place);
    item->infoBtn->onClick.Subscribe(*this, [this, item] { showInfo(item->type); });
    ++place;
  }
  if (IsPickerTutorialActive(conf)) TutorialDue().Raise(*panel);
}

void BoosterPicker::showInfo(PowerUpType type) {
  info_txt->SetText(Localisation::translate(SaleInfoOf(type).desc.subtitle));
}

void BoosterPicker::pickBooster(int boosterIndex) {
  CallIfSet(onPicked, boosterIndex);
  AnimateOut();
}

void BoosterPicker::unlockBooster(PickBoosterItem& item) {
  // If the coins don't suffice, the card stays locked and the coin store opens.
  if (!SpendCoins(item.cost2unlock)) {
    GameAnalytics::BoosterPickerEvent(item.type, "unlocked_not_enough_coins");
    return CoinStoreManager::ShowCoinStore("booster_picker");
  }
  const BoosterLock& lock = *SaleInfoOf(item.type).lock;
  player.Change([&](UserDataVO& record) { lock.UnlockIn(record); });
  // Saves after both the payment and the unlocking, so the two are stored together. The animation
  // comes later and changes only what is displayed.
  Api::CommitSave();
  GameAnalytics::BoosterPickerEvent(item.type, "unlocked");
  FlyCoinsTo(*item.coinIco, item.cost2unlock, [this, &item] {
    item.showUnLocked(kWithFlash);
    SetState(State::Open);
  });
}

}  // namespace HiddenObject
