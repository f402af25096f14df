/*
 * Shows the state of bonus_ as a number, a bar and sparkles. initialise() must run before play,
 * because it picks the behaviour for the level. After that, finds raise the multiplier and
 * OnFrame() drains the bar, and both paths call UpdateBar() to copy the new state to the screen.
 */
#include "hidden-object/level/hud/BonusBar.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "game-bridge/TimelineAPI.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/presentation/popups/PopOversOverlay.h"

namespace HiddenObject {

using namespace Engine;
using Vantorel::RenovationGame::RenovationGameApi;

void BonusBar::OnStart() {
  bonus_txt->SetText(Localisation::translate("Bonus"));
}

void BonusBar::initialise() {
  using enum BonusMultiplier::Behaviour;
  isLocked_ = metagame::Api::GetLevel() < RenovationGameApi::Timeline().bonusBarTutorial;
  bonus_.bonusDuration = conf.Get(Conf::multiplierBonusDuration);
  const auto behaviourWithoutBooster = isLocked_ ? Locked : RisesWithFinds;
  // An active max bonus wins over the lock: even below the tutorial level the bar gets AlwaysMax,
  // and the lock stays hidden.
  bonus_.ResetForLevel(gameState.maxBonusActive() ? AlwaysMax : behaviourWithoutBooster);
  UpdateBar();
  lock->SetActive(isLocked_ && !gameState.maxBonusActive());
  ShowActiveBoosts();
}

void BonusBar::ShowActiveBoosts() {
  if (gameState.maxBonusActive() && gameState.doubleRewardsActive()) {
    // This must come after the UpdateBar() in initialise(), which would replace the doubled number
    // with the plain score multiplier.
    ShowMultiplier(2 * BonusMultiplier::MAX_BONUS);
    ShowBoostLabel(Localisation::translate("Max Reward Boost!"));
  } else if (gameState.maxBonusActive()) {
    ShowBoostLabel(Localisation::translate("Max Bonus"));
  } else if (gameState.doubleRewardsActive()) {
    ShowBoostLabel(Localisation::translate("Double Rewards Active!"));
  }
}

void BonusBar::OnFrame() {
  if (!bonus_.IsDraining() || gameState.IsLevelPaused()) return;
  bonus_.DrainBar(GameClock().delta);
  UpdateBar();
}

void BonusBar::onSceneItemFound() {
  if (!bonus_.IncreaseForFoundItem()) return;
  if (multiplier() > 1) PopOversOverlay::Instance()->bonusPopOver->Show(multiplier());
  UpdateBar();
  // Finish the last punch first, so that two finds in quick succession don't scale txtBG with two
  // motions at once.
  punch_.Complete();
  punch_ = PunchScale(*txtBG, 1, 0.25, 2, 0.8f);
  TrailsFX->Clear();
  TrailsFX->Play();
}

void BonusBar::ResetMultiplier() {
  bonus_.Reset();
  UpdateBar();
  // Hide the pop-over, which would cover the result panel.
  PopOversOverlay::Instance()->bonusPopOver->Self().SetActive(false);
}

void BonusBar::ResetAudioCues() {
  PopOversOverlay::Instance()->bonusPopOver->resetAudioCues();
}

void BonusBar::ToggleTooltip() {
  if (isLocked_) BoosterTooltip::Toggle(tooltip_, PowerUpType::BONUS_METER, Self());
}

void BonusBar::ShowBoostLabel(const std::string& label) {
  maxBonusTxt->SetText(label);
  maxBonusTxt->Self().SetActive(true);
  bonus_txt->Self().SetActive(false);
}

void BonusBar::ShowMultiplier(int multiplier) {
  // While the bar drains, this runs in each frame, so the text is written only when the number
  // changes. The field starts at 1, so a first value of 1 leaves the text as it was.
  if (std::exchange(shownMultiplier_, multiplier) != multiplier)
    multiplier_txt->SetText(fmt::format("{}x", multiplier));
}

void BonusBar::UpdateBar() {
  ShowMultiplier(scoreMultiplier());
  barFill->SetValue(bonus_.BarFillFraction());
  if (bonus_.IsDraining()) return;
  TrailsFX->Stop();
  TrailsFX->Clear();
}

}  // namespace HiddenObject
