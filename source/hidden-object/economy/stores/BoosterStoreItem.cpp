/*
 * Fills a booster card from the configured offer at its position and switches it between available
 * and cooling down. SetUpBtnType sets the type that later decides the pictures and the preference
 * key. Taps leave the card through Chosen and btnEvent, and disableWatchAd dims the card until the
 * timer calls enableOffer.
 */
#include "hidden-object/economy/stores/BoosterStoreItem.h"

#include "engine/files/Preferences.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/presentation/kit/FlashAnimator.h"
#include "hidden-object/presentation/kit/HSBAnimator.h"

namespace HiddenObject {

using namespace Engine;

namespace {

// Returns the current local time in the format "2031-05-17T14:02:09.0000000+02:00".
std::string LocalTimeText() {
  std::string text = FormatTime("%Y-%m-%dT%H:%M:%S.0000000%z", ToLocalDateAndTime(UtcNow()));
  // %z gives an offset without a colon, such as +0200, so one is inserted before the last two
  // digits: +02:00.
  return text.insert(text.size() - 2, ":");
}

}  // namespace

void BoosterStoreItem::SetUpBtnType(PowerUpType powerUpType) {
  type = powerUpType;
  const BoosterOffer offer = BoosterOffersFor(type, conf).at(itemPosition);
  SetOffer(offer);
  free = false;
  ShowAmount(offer.amount);
  offer.isForWatchingAd ? ShowWatchAdButton() : ShowPrice(offer.cost);
  ShowSticker(offer.discount > 0 ? fmt::format("-{}%", offer.discount) : "");
  // The card may still be cooling down from an earlier disableWatchAd, so a new setup ends that
  // state.
  timer->Hide();
  SetAvailable(true);
}

void BoosterStoreItem::ShowAmount(int numberOfBoosters) {
  ico->SetSprite(LoadSprite(PictureNameOf(type)));
  const bool showsPileOfBoosters = numberOfBoosters > 1;
  for (const auto& furtherPicture : copies) {
    furtherPicture->SetSprite(ico->sprite);
    furtherPicture->Self().SetActive(showsPileOfBoosters);
  }
  gainTxt->SetText(std::to_string(numberOfBoosters));
}

void BoosterStoreItem::setFree() {
  free = true;
  SetButtonText(Localisation::translate("Free"));
}

void BoosterStoreItem::OnTapped() {
  // isOn is separate from SetAvailable: a card with isOn false looks normal but ignores taps.
  if (!isOn) return;
  Chosen.Raise();
  btnEvent.Raise();
}

void BoosterStoreItem::disableWatchAd() {
  ReportInformation("saving disabled date and disabling");
  SetAvailable(false);
  timer->Show(std::chrono::seconds(cooldownSeconds), [this] { enableOffer(); });
  // The key contains the type and not the card's position, so cards of the same type share one
  // saved time.
  Preferences::SetText("AdWatch_" + EnumText(type), LocalTimeText());
}

void BoosterStoreItem::enableOffer() {
  ReportInformation("enableOffer called");
  SetAvailable(true);
  FlashAnimator{*bgImage};
}

void BoosterStoreItem::SetAvailable(bool available) {
  btn->SetInteractable(available);
  HSBAnimator::EffectOf(*bgImage).saturation = available ? 1 : 0.5f;
  costTxt->SetAlpha(available ? 1 : 0.7f);
  gainTxt->SetAlpha(available ? 1 : 0.56f);
}

void BoosterSelectorItem::OnCreate() {
  StoreCard::OnCreate();
  const BoosterSaleInfo& saleInfo = SaleInfoOf(type);
  // From the configured level on, locked boosters get a selector too; below it, only the unlocked
  // ones do.
  const bool pickerIsOpen = metagame::Api::GetLevel() >= conf.Get(Conf::enableBoosterPickerAfterLevel);
  Self().SetActive(pickerIsOpen || !saleInfo.lock);
  ico->SetSprite(LoadSprite(PictureNameOf(type)));
  coinIco->SetActive(false);
  costTxt->SetText(Localisation::translate(saleInfo.desc.title));
  Self().Get<Button>()->onClick.Subscribe(*this, [this] { Chosen.Raise(); });
}

}  // namespace HiddenObject
