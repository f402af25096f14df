/*
 * Shows the contents of the donation box and pays them out. OnStart draws the amount and the pile
 * once, and after that each CoinIncrement drops a coin that updates both when it lands. A claim
 * stops these updates, counts the amount down, lets the coins fly and then closes the screen.
 */
#include "museum/interface/side/DonationBoxOverlay.h"

#include "engine/canvas/CanvasMotions.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/world/donations/DonationBox.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace RenovationGame;

namespace {

constexpr float kLowestPile = 0.25f, kCoinsOfFullPile = 1000;
constexpr float kSmallCoin = 0.85f, kLargeCoin = 1.25f;
constexpr double kGrowSeconds = 1, kFallDelaySeconds = 0.7, kFallSeconds = 1, kEmptySeconds = 1;

}  // namespace

void DonationBoxOverlay::OnStart() {
  box_ = DonationBox::Instance();
  if (!box_) return HideImmediatelyAndClose();
  // HideCoin moves the coin to this position, so it has to be stored first.
  coinOrigPos_ = coinGFX->Self().Position();
  HideCoin();
  box_->CoinIncrement.Subscribe(*this, &DonationBoxOverlay::ShowIncrement);
  ShowAmount(box_->coinsAmount());
  ShowCoinPile();
  Effects().Play(Sound::Claim);
  AnimateIn();
  RenovationGameApi::Metagame().DonationBoxOpened.Raise(FiguresForAnalytics());
}

void DonationBoxOverlay::ShowCoinPile() {
  const float fill = std::min(box_->FillRatio(), 1.f), fullHeight = coins_ps->boxSize.y;
  // With a full height of 200 and a fill of 0.5, the box becomes 100 high and moves down by 50, so
  // its lower edge stays at -100. With a fill of 0.1, the height is still 50, a quarter, but just
  // 100 coins are emitted.
  coins_ps->boxSize.y = std::max(fill, kLowestPile) * fullHeight;
  coins_ps->shapePosition.y = (coins_ps->boxSize.y - fullHeight) / 2;
  coins_ps->Emit(static_cast<int>(fill * kCoinsOfFullPile));
  coins_ps->Pause();
}

void DonationBoxOverlay::ShowAmount(int coins) {
  amount_txt->SetText(std::to_string(coins) + CapacityText());
  claim_btn->SetInteractable(coins > 0);
}

void DonationBoxOverlay::ShowIncrement(int newTotalCoins) {
  const bool isScreenClosing = HasAcceptedPlayersChoice();
  // After a claim, the text counts down and must not jump to a new total.
  if (isScreenClosing) return;
  // All drops share one coin image, so the previous fall has to finish before the next one starts.
  moveTween_.Complete();
  AnimateFallingCoin();
  // The total changes when the coin lands, 1.7 seconds after the increment, and not at once.
  moveTween_.OnEnd([this, newTotalCoins] {
    ShowAmount(newTotalCoins);
    HideCoin();
    coins_ps->Emit(1);
  });
}

void DonationBoxOverlay::AnimateFallingCoin() {
  RectNode& coin = coinGFX->Self();
  coin.SetActive(true);
  Effects().Flash(*coinGFX);
  scaleTween_ = ScaleTo(coin, kLargeCoin, kGrowSeconds).From(kSmallCoin).Eased(Ease::ElasticEaseOut);
  moveTween_ = MoveBy(coin, {0, -dropCoin_rect->Size().y}, kFallSeconds)
                   .Delay(kFallDelaySeconds)
                   .Eased(Ease::QuartEaseOut);
}

void DonationBoxOverlay::HideCoin() {
  scaleTween_.Kill();
  coinGFX->Self().SetPosition(coinOrigPos_);
  coinGFX->Self().SetActive(false);
}

void DonationBoxOverlay::claim() {
  // The choice is accepted last, so a press on an empty box doesn't use up the only one the player
  // has.
  if (!box_ || box_->coinsAmount() <= 0 || !TryAcceptPlayersChoice()) return;
  // The figures are read here because box_->Claim() runs later, during the payout, and they should
  // contain the claimed amount.
  RenovationGameApi::Metagame().DonationBoxClaimed.Raise(FiguresForAnalytics());
  moveTween_.Complete();
  Effects().CountDown(*amount_txt, box_->coinsAmount(), CapacityText());
  FadeTo(coins_ps->Self(), 0, kEmptySeconds);
  Effects().PayOut(
      claim_btn->Self(), /*withImpact=*/true, [this] { box_->Claim(); }, [this] { CloseAnimated(); });
}

std::string DonationBoxOverlay::CapacityText() const {
  return fmt::format("/{}", box_->GetMaxStorage());
}

DonationFigures DonationBoxOverlay::FiguresForAnalytics() const {
  return {box_->coinsAmount(), box_->GetMaxStorage(), box_->donations.amountPerHour,
          box_->donations.amountPerBGHour};
}

}  // namespace Vantorel::Museum
