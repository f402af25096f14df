/*
 * Fills the coin and bundle cards and handles the player's choice. Purchases go through Buy and
 * the advertisement through WatchAd. Both ways of getting coins end in FlyCoinsToHud, which closes
 * the store after the counter has finished, while a bundle has no flight and closes after a short
 * delay.
 */
#include "hidden-object/economy/stores/CoinStore.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/text/Numbers.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/player/Rewards.h"
#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {

using namespace Engine;
using metagame::Api;

namespace {

constexpr double kSecondsToCloseAfterPurchase = 0.8;

}  // namespace

void CoinStoreItem::OnCreate() {
  StoreCard::OnCreate();
  if (isWatchItem) {
    offer.gain_coins = conf.Get(Conf::coinsStore_watchAd_gain_coins);
    ShowWatchAdButton();
  } else {
    offer = appStore->coinOffers.at(itemIDX);
    ShowPrice(offer);
  }
  gainTxt->SetText(WithThousandsSeparators(offer.gain_coins));
}

void CoinStoreItemBundle::OnCreate() {
  StoreCard::OnCreate();
  offer = appStore->bundleOffers.at(bundleIDX);
  nameTxt->SetText(Localisation::translate(ToStr(offer.name)));
  // The picture numbers start at 1, so a rewardGfx of 0 loads "goods/bundle-1".
  ico->SetSprite(LoadSprite(fmt::format("goods/bundle-{}", static_cast<int>(offer.rewardGfx) + 1)));
  ShowContents(offer.Contents());
  ShowPrice(offer);
  if (IsSpecialOffer) ShowSticker(Localisation::translate("Special Offer"));
}

void CoinStore::OnStart() {
  MoneyStore::OnStart();
  SubscribeToCards<CoinStoreItem>([this](CoinStoreItem& item) { onOfferSelected(item); });
  SubscribeToCards<CoinStoreItemBundle>([this](CoinStoreItemBundle& item) { onOfferBundleSelected(item); });
}

void CoinStore::HideContents() {
  // This stays true after the player has gone back to the first page, so the whole panel fades out
  // from then on.
  if (!moreOffersWereShown()) return MoneyStore::HideContents();
  backdropOutDelay = 0;
  FadeTo(*panel, 0, backdropOutSeconds);
}

void CoinStore::onOfferSelected(CoinStoreItem& item) {
  const auto show = [this, &item] { FlyCoinsToHud(item); };
  if (!item.isWatchItem) return Buy(item.offer, show);
  WatchAd("Coin_Store", {item.offer.gain_coins, RewardType::kCoins}, show);
}

void CoinStore::onOfferBundleSelected(CoinStoreItemBundle& item) {
  Buy(item.offer, [this] { CloseAfter(kSecondsToCloseAfterPurchase); });
}

void CoinStore::FlyCoinsToHud(const CoinStoreItem& item) {
  // The balance already includes the gain. With 1250 coins after a gain of 200, the counter is
  // held at 1050 during the flight and then counts up to 1250.
  const int coins = Api::GetCoins(), before = coins - item.offer.gain_coins;
  const auto count = [=, this] {
    hud->CountCoins(before, coins, 0, Guarded(*this, [this] { CloseAfter(kSecondsToCloseAfterPurchase); }));
  };
  hud->FreezeCoinCounterAt(before);
  flights->AnimateOnPath(PathItemAnimator::Type3D::COIN, item.ico->Self(), hud->getCoinRT(),
                         Guarded(*this, count));
}

}  // namespace HiddenObject
