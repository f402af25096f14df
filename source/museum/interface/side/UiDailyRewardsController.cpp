/*
 * Builds a card for each configured day, collects the claimable ones and pays all of them out with
 * one press. OnStart creates the cards first, because the coin total, the choice of button and the
 * opening animation depend on them. Claim pays through the coin animation if there are coins and
 * directly if not, then the cards disappear and the screen closes.
 */
#include "museum/interface/side/UiDailyRewardsController.h"

#include "museum/data/MetagameSettings.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/save/Progression.h"
#include "museum/launch/DailyRewardsManager.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr double kPopOutSeconds = 0.36;

bool IsCoins(const RewardDefinition& reward) {
  return reward.RewardId == BalanceManager::kCoins;
}

// Marks the streak as claimed and clears the old one, in one step with the save.
void SaveThatNothingIsLeftToClaim() {
  constexpr int kNothingLeftToClaim = 0;
  Progression::SaveOnceAfter([] {
    DailyRewardsManager& manager = *DailyRewardsManager::Instance();
    manager.Data.SyncClaimed();
    manager.OldRewardStreak = kNothingLeftToClaim;
    Progression::CommitSave();
  });
}

}  // namespace

void UiDailyRewardsController::OnStart() {
  GenerateCards();
  const bool hasCards = !cardsAndButton_.empty();
  if (!hasCards) return HideImmediatelyAndClose();
  const bool canClaimRewards = !claimableCards_.empty();
  // If no reward can be claimed, the player has missed a day, and the streak begins again. Save this now,
  // because the player may leave the screen with the back key.
  if (!canClaimRewards) SaveThatNothingIsLeftToClaim();
  ShowClaimableCoins();
  closeButton->SetActive(false);
  claim_btn->SetActive(false);
  // Both buttons start hidden, and one of them joins the list behind the cards. The other stays
  // hidden.
  cardsAndButton_.push_back(canClaimRewards ? claim_btn : closeButton);

  // HandleDestroy removes this block when the screen goes away.
  Effects().BlockHud(true);
  Effects().Play(Sound::Appear);
  AnimateIn().OnEnd([this] {
    Effects().Play(Sound::Unlock);
    Effects().ShowOneByOne(cardsAndButton_);
  });
}

void UiDailyRewardsController::ShowClaimableCoins() {
  if (coinAmtText) coinAmtText->SetText(std::to_string(ClaimableCoins()));
  btn_coin->Parent()->SetActive(ClaimableCoins() > 0);
}

void UiDailyRewardsController::GenerateCards() {
  const RenoJsonContainer& data = *MetagameSettings::Current().RenovationGameData();
  // The limit counts entries before their groups are looked up, so a day that is skipped below
  // isn't replaced by a later one.
  for (const auto& dailyReward : data.DailyRewards | std::views::take(maxRewards)) {
    const auto group = std::ranges::find(data.RewardGroups, dailyReward.RewardGroupId,
                                         &RewardGroupDefinition::RewardGroupId);
    if (group == data.RewardGroups.end()) continue;
    // This is also true for a group without rewards, which therefore gets the coin card.
    const bool hasOnlyCoins = std::ranges::all_of(group->Rewards, IsCoins);
    const auto& cardTemplate = hasOnlyCoins ? coinCard : card;
    UiDailyRewardBase& dayCard = *cardTemplate->Copy(*container).GetInChildren<UiDailyRewardBase>();
    // With maxRewards at 5, the card for day 5 is the last one and gets the "+".
    const bool isLastDay = dailyReward.Day == maxRewards;
    const bool isClaimable = dayCard.Init(group->Rewards, dailyReward.Day, isLastDay);
    if (isClaimable) claimableCards_.emplace_back(dayCard);
    cardsAndButton_.emplace_back(dayCard.Self());
    // The card stays hidden until the opening animation has ended and ShowOneByOne takes over.
    dayCard.Self().SetActive(false);
  }
}

// Two claimable cards, one with 50 coins and one with 20 coins and another reward, give 70.
int UiDailyRewardsController::ClaimableCoins() const {
  int coins = 0;
  for (const auto& dayCard : claimableCards_) {
    for (const RewardDefinition& reward : dayCard->GetRewards()) {
      if (IsCoins(reward)) coins += reward.Quantity;
    }
  }
  return coins;
}

void UiDailyRewardsController::Claim() {
  // A second press during the payout ends here, so the rewards aren't given twice.
  if (!TryAcceptPlayersChoice()) return;
  if (ClaimableCoins() > 0) {
    ReportInformation("UI DAily rewards showCoinTransfer");
    return Effects().PayOut(
        *btn_coin, /*withImpact=*/false, [this] { ClaimDailyRewardsAndSave(); }, [this] { PopOutAndClose(); },
        [] { ReportInformation("UI DAily rewards animateCoinCounter"); });
  }
  // Reached if the due rewards contain no coins, or if nothing is due. In the second case OnStart
  // has already saved.
  if (!claimableCards_.empty()) ClaimDailyRewardsAndSave();
  PopOutAndClose();
}

void UiDailyRewardsController::ClaimDailyRewardsAndSave() {
  Progression::SaveOnceAfter([this] {
    for (const auto& dayCard : claimableCards_) {
      for (const RewardDefinition& reward : dayCard->GetRewards()) BalanceManager::Claim(reward);
      dayCard->SetClaimed();
    }
    // This comes after the rewards have been given, and inside the same SaveOnceAfter, so that the
    // rewards and the claimed streak belong together.
    SaveThatNothingIsLeftToClaim();
  });
}

void UiDailyRewardsController::PopOutAndClose() {
  Effects().HideOneByOne(cardsAndButton_);
  // The panel waits 0.36 seconds before it shrinks, which leaves time for the cards to disappear.
  CloseAnimated(kPopOutSeconds);
}

}  // namespace Vantorel::Museum
