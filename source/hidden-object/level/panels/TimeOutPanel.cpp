/*
 * Runs the panel that offers more time for coins, for an advertisement or through an offer, or
 * lets the player leave. OnStart fills in the price and the count and starts the animations; the
 * host slides in once the panel is shown. Every choice ends in Close, which acts only once and
 * reports RESUME or LEAVE through onClose after the closing animation.
 */
#include "hidden-object/level/panels/TimeOutPanel.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/text/Numbers.h"
#include "hidden-object/core/analytics/GameAnalytics.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/economy/ads/RewardedOffer.h"
#include "hidden-object/economy/stores/BoosterStoreManager.h"
#include "hidden-object/economy/stores/CoinStoreManager.h"
#include "hidden-object/presentation/flights/PathItemAnimator.h"

namespace HiddenObject {
namespace {

using namespace Engine;
using metagame::Api;

constexpr double kFirstNodePopInDelay = 0.6, kSecondsPerNode = 0.2, kHudDelay = 1.6;

}  // namespace

void TimeOutPanel::OnStart() {
  ModalPanel::OnStart();
  const float fractionOfItemsFound = search.FractionOfItemsFound();
  ReportInformation("percFound {}", fractionOfItemsFound);

  ShowPriceOfMoreTime();
  ShowNumberOfFoundItems();
  // The count contains a translated phrase, so it has to be written again when the language
  // changes.
  Localisation::LanguageChanged().Subscribe(*this, &TimeOutPanel::ShowNumberOfFoundItems);
  BtnActivatorToggle& buttonToWatchAd = *watchBtn;
  buttonToWatchAd.Activate();

  const SequenceAnimator::Items& nodesThatPopIn = popsIns;
  popInAnimations_ = SequenceAnimator(nodesThatPopIn, kFirstNodePopInDelay);
  StartRoutine(AnimateProgressBar(fractionOfItemsFound));
  hud_->SlideIn(kHudDelay);
  music->playMenuMusic(MusicPlayer::MENU::TIME_OUT);
}

void TimeOutPanel::OnShown() {
  hostCharacter_.SlideIn(AvatarControler::Pos::LEVEL_COMPLETE, AvatarControler::Seq::SAD);
  // Keeps the host out of sight if a store is already open when the panel appears.
  hostCharacter_.SetTemporarilyHidden(static_cast<bool>(gameState.showingStore));
}

void TimeOutPanel::ShowPriceOfMoreTime() {
  scoreTxt->SetText(WithThousandsSeparators(PriceOfMoreTime()));
}

void TimeOutPanel::ShowNumberOfFoundItems() {
  foundTxt->SetText(
      fmt::format("{}/{} {}", search.found, search.total, Localisation::translate("Items found")));
}

Routine TimeOutPanel::AnimateProgressBar(float fractionOfItemsFound) {
  // Read before the text is made transparent, so that the last step can tint it back to its own
  // colour.
  const Color color = getSecondsTxt->color;
  getSecondsTxt->SetAlpha(0);
  // Converted before subtracting, as an unsigned size of 0 would wrap round. Six nodes give a wait
  // of 0.6 + 5 * 0.2 = 1.6 seconds, an empty list 0.4.
  const double nodesAfterFirst = static_cast<double>(popsIns.size()) - 1;
  co_await Seconds{kFirstNodePopInDelay + nodesAfterFirst * kSecondsPerNode};
  // The bar fills for one second before the text fades in; with nothing found the text follows
  // directly.
  if (fractionOfItemsFound > 0) co_await FillTo(*progressBar, fractionOfItemsFound, 1);
  co_await AlphaTo(*getSecondsTxt, 1, 0.5);
  audio->playPanelSFX(AudioManager::PANELS::LEVEL_COMPLETE_END);
  ColorTo(*getSecondsTxt, color, 0.6).From(Color{});
}

void TimeOutPanel::leave() {
  Close(TimeOutAction::LEAVE);
}

void TimeOutPanel::buyMoreTime() {
  const int coins = Api::GetCoins(), price = PriceOfMoreTime();
  // Having exactly the price is enough. With fewer coins nothing is spent, and the panel stays
  // open behind the coin store for another try.
  if (coins < price) return CoinStoreManager::ShowCoinStore("time_out");
  // Locked before paying, so that a second press during the coin's flight can't charge the player
  // again.
  panel->SetInteractable(false);
  Api::SetCoins(coins - price);
  Api::CommitSave();
  GameAnalytics::SpendCoins("level_time_extension", price);
  // Counts from the old balance to the new one, for example from 1000 to 100 at a price of 900.
  // The saved balance has already changed by now.
  hud_->coinsDisplay->AnimateCount(coins, coins - price);
  FlyCoinToBuyButtonThenResume();
}

void TimeOutPanel::FlyCoinToBuyButtonThenResume() {
  // The panel closes when the flight calls back, not at the moment of payment.
  const auto resumeLevel = Guarded(*this, [this] { Close(TimeOutAction::RESUME); });
  PathItemAnimator::Instance()->AnimateOnPath(PathItemAnimator::Type3D::COIN, hud_->getCoinRT(), coinRT,
                                              resumeLevel);
}

void TimeOutPanel::watchAd() {
  if (AssetsManager::Instance().onPC) return OnRewardGranted();
  const RewardedOffer offer{.location = "Time_Out_Panel",
                            .onGranted = Guarded(*this, [this] { OnRewardGranted(); })};
  // The button is switched off only if an advertisement is really shown; otherwise the player can
  // press it again.
  if (offer.ShowIfReady()) watchBtn->Deactivate();
}

void TimeOutPanel::OnRewardGranted() {
  panel->SetInteractable(false);
  // Sets the level's clock back to the beginning. The paid ways don't touch it here and only
  // report RESUME.
  gameState.SetElapsedSeconds(0);
  CallIfSet(onAdWatched);
  // The panel stays locked during this second, so no other button can be pressed meanwhile.
  AfterRealTime(1, [this] { Close(TimeOutAction::RESUME); });
}

void TimeOutPanel::showOfferStore() {
  using enum OffersStore::OFFER_TYPE;
  BoosterStoreManager::ShowOffersStore(OffersStore::LOCATION::TIME_OUT,
                                       Guarded(*this, [this](OffersStore::OFFER_TYPE bought) {
                                         // Only these two purchases let the level go on; after any
                                         // other the panel stays open.
                                         if (bought == REMOVE_TIMER || bought == BUNDLE)
                                           Close(TimeOutAction::RESUME);
                                       }));
}

void TimeOutPanel::Close(TimeOutAction action) {
  // A delayed reward, a coin in flight and a store purchase can each lead here, so the first to
  // arrive decides and later ones are ignored.
  if (closingDown()) return;
  const bool levelContinues = action == TimeOutAction::RESUME;
  // Stops the progress bar's routine, which could otherwise still play its closing sound while the
  // panel leaves.
  StopRoutines();
  hud_->SlideOut();
  // If the level doesn't continue, the character stays for the next panel.
  if (levelContinues) hostCharacter_.SlideOut();
  popInAnimations_.Reverse();
  // Works on copies, so it doesn't depend on the panel's members when the animation ends. Level
  // music returns only on RESUME; on LEAVE the music is left as it is.
  AnimateOut([music = music, onClose = onClose, action, levelContinues] {
    if (levelContinues) music->PlayLevelMusic();
    CallIfSet(onClose, action);
  });
}

}  // namespace HiddenObject
