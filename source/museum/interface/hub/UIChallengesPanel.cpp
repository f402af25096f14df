/*
 * Chooses between the challenge cards and a text that explains their absence. Render runs when the
 * page opens and after two gameplay events, and stops at the first obstacle: the player's level,
 * then a missing active challenge.
 */
#include "museum/interface/hub/UIChallengesPanel.h"

#include "game-bridge/RenovationGameApi.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/text/Localization.h"
#include "museum/interface/hub/HubPage.h"

namespace Vantorel::Museum {

using RenovationGame::RenovationGameApi;

bool UI_ChallengesUnavailable::ShowIfPlayersLevelIsTooLow() {
  const int firstLevel = RenovationGameApi::Timeline().showChallengesAfterLevel;
  // The text is set even if it stays hidden, because ShowChallengesUnavailable writes to the same
  // field.
  info_txt->SetText(
      fmt::format(fmt::runtime(Localized("Challenges will be available after level {}.")), firstLevel + 1));
  Self().SetActive(BalanceManager::GetBalance(BalanceManager::kLevel) < firstLevel);
  return Self().IsActiveSelf();
}

void UI_ChallengesUnavailable::ShowChallengesUnavailable() {
  info_txt->SetText(Localized("Challenges are not available"));
  Self().SetActive(true);
}

void UIChallengesPanel::OnStart() {
  RenovationGameApi::Gameplay().ChallengeEnabled.Subscribe(*this, &UIChallengesPanel::Render);
  RenovationGameApi::Gameplay().ChallengesRenewed.Subscribe(*this, &UIChallengesPanel::Render);
}

void UIChallengesPanel::Render() {
  // Both cards are hidden first, so that the early returns below leave none of them visible.
  for (const auto& card : {activeChallenge, nextChallenge}) card->Self().SetActive(false);
  if (challengesNotAvailable->ShowIfPlayersLevelIsTooLow()) return;
  if (!activeChallenge->EnableTask()) return challengesNotAvailable->ShowChallengesUnavailable();
  // The result is ignored, since a missing next challenge needs no explanation.
  nextChallenge->EnableTask();
}

}  // namespace Vantorel::Museum
