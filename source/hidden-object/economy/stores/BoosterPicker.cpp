#include "hidden-object/economy/stores/BoosterPicker.h"

#include "hidden-object/core/analytics/FA.h"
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

struct PickerLesson {
  Event<RectNode&> due;
};

bool IsTaughtNow(const ConfApi& conf) {
  return Shared<TutorialSO>().tutorialOn && Api::GetLevel() == conf.Get(Conf::enableBoosterPickerAfterLevel);
}

}  // namespace

void PickBoosterItem::initialise(PowerUpType booster, int slot) {
  type = booster;
  idx = slot;
  const BoosterWare& ware = WareOf(type);
  nameTxt->SetText(Localisation::translate(ware.desc.title));
  ico->SetSprite(LoadSprite(PictureOf(type)));
  if (!ware.lock || player.Get().*ware.lock->unlocked) return showUnLocked(false);
  cost2unlock = conf.Get(ware.lock->price);
  ShowLock(true);
  gainTxt->SetText(Localisation::translate("Unlock"));
  ShowPrice(cost2unlock);
}

void PickBoosterItem::showUnLocked(bool useFlash) {
  ShowLock(false);
  ShowOnButton(Localisation::translate("Pick"));
  if (!useFlash) return;
  FlashAnimator(*panelBG, 0, {}, kFlashSeconds, kFlashStrength, false);
  FlashAnimator(*btn->Self().Get<Image>(), kButtonFlashDelay, {}, kFlashSeconds);
}

void PickBoosterItem::OnFrame() {
  if (unlocked) gainTxt->SetText(std::to_string(Api::GetBoosterCount(type)));
}

void PickBoosterItem::ShowLock(bool locked) {
  unlocked = !locked;
  lockIco->SetActive(locked);
  HSBAnimator::EffectOf(*panelBG).saturation = locked ? 0.25f : 1;
}

Event<RectNode&>& BoosterPicker::LessonDue() {
  return Shared<PickerLesson>().due;
}

void BoosterPicker::OnStart() {
  StoreWindow::OnStart();
  const auto items = ListenTo<PickBoosterItem>(
      [this](PickBoosterItem& item) { item.unlocked ? pickBooster(item.idx) : unlockBooster(item); });
  for (int place = 0; PickBoosterItem* item : items) {
    item->initialise(reserve.at(place), kFirstReserveSlot + place);
    item->infoBtn->onClick.Subscribe(*this, [this, item] { showInfo(item->type); });
    ++place;
  }
  if (IsTaughtNow(conf)) LessonDue().Raise(*panel);
}

void BoosterPicker::showInfo(PowerUpType type) {
  info_txt->SetText(Localisation::translate(WareOf(type).desc.subtitle));
}

void BoosterPicker::pickBooster(int idx) {
  CallIfSet(onPicked, idx);
  AnimateOut();
}

void BoosterPicker::unlockBooster(PickBoosterItem& item) {
  if (!SpendCoins(item.cost2unlock)) {
    FA::BoosterPickerEvent(item.type, "unlocked_not_enough_coins");
    return CoinStoreManager::ShowCoinStore("booster_picker");
  }
  player.Change([&](UserDataVO& record) { record.*WareOf(item.type).lock->unlocked = true; });
  Api::Commit();
  FA::BoosterPickerEvent(item.type, "unlocked");
  FlyCoinsTo(*item.coinIco, item.cost2unlock, [this, &item] {
    item.showUnLocked(true);
    SetState(State::Open);
  });
}

}  // namespace HiddenObject
