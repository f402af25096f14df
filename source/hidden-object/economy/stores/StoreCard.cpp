/*
 * Fills in the parts of an offer card. OnCreate looks up the fixed nodes once by name and keeps
 * references to them, so it has to run before the functions that use those references. Coin
 * prices, cash prices and the advertisement label all end in SetButtonText, while the sticker and
 * the optional lines of a bundle go through ShowOrHideLine, which looks up its node on each call.
 */
#include "hidden-object/economy/stores/StoreCard.h"

#include "engine/text/Numbers.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/economy/purchases/Catalogue.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr float kIconSpace = 50;

}  // namespace

void StoreCard::OnCreate() {
  btn = Self().Find("Buy")->Get<Button>();
  ico = Self().Find("Picture")->Get<Image>();
  nameTxt = Self().Find("Name")->Get<Text>();
  gainTxt = Self().Find("Gain")->Get<Text>();
  costTxt = Self().Find("Buy/Label")->Get<Text>();
  // Keeps the icon's node instead of its Image, because SetButtonText switches the whole node on
  // and off.
  coinIco = Self().Find("Buy/Icon")->Get<Image>()->Self();
  btn->onClick.Subscribe(*this, &StoreCard::OnTapped);
}

void StoreCard::ShowPrice(int coins) {
  SetButtonText(WithThousandsSeparators(coins), "icons/coin");
}

void StoreCard::ShowPrice(const Offer& offer) {
  SetButtonText(offer.cost_cash.empty() ? Localisation::translate("Buy") : offer.cost_cash);
}

void StoreCard::ShowWatchAdButton() {
  SetButtonText(Localisation::translate("Watch"), "icons/video");
}

void StoreCard::SetButtonText(const std::string& text, const std::string& iconSpriteName) {
  costTxt->SetText(text);
  // The margin is 50 with an icon and 0 without one, so that words without an icon don't leave a
  // gap.
  costTxt->SetMargins({iconSpriteName.empty() ? 0 : kIconSpace, 0, 0, 0});
  coinIco->SetActive(!iconSpriteName.empty());
  if (!iconSpriteName.empty()) coinIco->Get<Image>()->SetSprite(LoadSprite(iconSpriteName));
}

void StoreCard::ShowSticker(const std::string& text) {
  ShowOrHideLine("Sticker", !text.empty(), text);
}

void StoreCard::ShowContents(const Goods& goods) {
  gainTxt->SetText(WithThousandsSeparators(goods.coins));
  ShowOrHideLine("Contents/Boosters", goods.boosters > 0, std::to_string(goods.boosters));
  // Permanent energy wins over a number of hours: with zenMode set and unlimitedHours at 2, the
  // line says "Forever".
  ShowOrHideLine("Contents/Energy", goods.zenMode || goods.unlimitedHours > 0,
                 goods.zenMode ? Localisation::translate("Forever") : HoursText(goods.unlimitedHours));
  ShowOrHideLine("Contents/Timer", goods.levelsWithoutTimer > 0, TimerRemovalText(goods.levelsWithoutTimer));
  ShowOrHideLine("Contents/Ads", goods.noAds, Localisation::translate("No ads"));
}

void StoreCard::ShowOrHideLine(const std::string& nodeName, bool isVisible, const std::string& text) {
  // The node is dereferenced even when the line is to be hidden, so a template needs every line
  // that its card may switch off.
  Node& line = *Self().Find(nodeName);
  line.SetActive(isVisible);
  line.GetInChildren<Text>()->SetText(text);
}

std::string StoreCard::HoursText(float hours) {
  return fmt::format("{} {}", hours,
                     hours == 1 ? Localisation::translate("hour") : Localisation::translate("hours"));
}

std::string StoreCard::TimerRemovalText(int levelsWithoutTimer) {
  // Counts from kUnlimitedLevels upwards mean that the timer is gone for good, so no number is
  // shown.
  if (levelsWithoutTimer >= Catalogue::kUnlimitedLevels) return Localisation::translate("Forever");
  // The format string is a translation and known only at run time, hence fmt::runtime. Each
  // translation must remain a valid format string for one argument.
  return fmt::format(fmt::runtime(Localisation::translate("{} levels")), levelsWithoutTimer);
}

}  // namespace HiddenObject
