#include "hidden-object/presentation/museum-side/DailyWheel.h"

#include "engine/files/Preferences.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/analytics/GameAnalytics.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/presentation/museum-side/MuseumScreens.h"
#include "hidden-object/presentation/popups/PopUpManager.h"
#include "ui/PlayerActivityStack.h"
#include "utils/LocalTime.h"
#include "utils/WaitForResult.h"

namespace HiddenObject::DailyWheel {

using namespace Engine;
using Vantorel::RenovationGame::RenovationGameApi;
using Zelbrook::Utils::DayOfMonth;
using Zelbrook::Vtui::PlayerActivity;
using Zelbrook::Vtui::ScopedActivity;

namespace {

constexpr char UI_ELEMENT_ADDRESS[] = "MetagameWheelButton";
constexpr char kMutedMusicKey[] = "wheelSilencedMusic";
constexpr int kFirstLevelWithWheel = 10;

// Also returns true if SkipPrizeWheelToday has been called today.
bool WasOfferedToday() {
  constexpr int kNeverOffered = -1;
  return Preferences::GetInt(DAY_KEY, kNeverOffered) == DayOfMonth();
}

// While the reward wheel is open, the museum's music is muted. If the game was closed during this time, the
// music is still muted, and this function switches it on again.
void RestoreMusicIfLeftMuted() {
  if (!Preferences::Has(kMutedMusicKey)) return;
  RestoreMuseumMusic();
  metagame::Api::CommitSave();
}

// Returns whether the player can use the wheel now. For this, an advertisement must be ready, because the
// player has to watch one before each spin.
bool CanOfferWheel() {
  const bool isAdReady = RenovationGameApi::Services().IsRewardedAdReady();
  if (!isAdReady) GameAnalytics::WatchAd("RewardWheel", "RewardedAdNotReady");
  if (!isAdReady || metagame::Api::GetLevel() < kFirstLevelWithWheel) return false;
  if (ConfApi::Instance().selectedWheel.AreAllPrizeAmountsPositive()) return true;
  ReportError("The wheel is not offered: one of its prizes is worth nothing");
  return false;
}

void HideWheelIcon() {
  RenovationGameApi::Metagame().CloseUiElement(UI_ELEMENT_ADDRESS);
}

}  // namespace

Routine OfferDailyPrizeWheel() {
  RestoreMusicIfLeftMuted();
  if (!CanOfferWheel()) co_return;
  if (WasOfferedToday()) {
    const bool canStillSpinToday = Preferences::GetText(DISMISSED_WITHOUT_PLAYING) == "yes";
    if (canStillSpinToday) showWheelIcon();
    co_return;
  }

  // Wait for a free moment, because the player may already have started a level.
  ScopedActivity offer;
  co_await offer.BeginWhenAllowed(PlayerActivity::Offer);
  const bool isStillPossible = !WasOfferedToday() && RenovationGameApi::Services().IsRewardedAdReady();
  if (!isStillPossible) co_return;
  const auto wheelClosed = std::make_shared<Zelbrook::Utils::WaitForContinue>();
  ShowRewardWheel([wheelClosed] { wheelClosed->Continue(); });
  co_await wheelClosed;
}

void ShowRewardWheel(std::function<void()> onClosed) {
  HideWheelIcon();
  PopUpManager::Instance()->ShowRewardWheel([onClosed](bool withoutPlaying) {
    CallIfSet(onClosed);
    onWheelDissmised(withoutPlaying);
  });
}

void showWheelIcon() {
  RenovationGameApi::Metagame().OpenUiElement(UI_ELEMENT_ADDRESS, "jump");
}

void onWheelDissmised(bool withoutPlaying) {
  Preferences::SetInt(DAY_KEY, DayOfMonth());
  Preferences::SetText(DISMISSED_WITHOUT_PLAYING, withoutPlaying ? "yes" : "no");
  if (withoutPlaying) {
    showWheelIcon();
  } else {
    HideWheelIcon();
  }
  MuseumScreens::RearrangeMetagameButtons();
}

void RecordPrizeWheelSpin() {
  Preferences::SetInt(DAY_KEY, DayOfMonth());
  Preferences::SetText(DISMISSED_WITHOUT_PLAYING, "no");
}

void MuteMuseumMusic() {
  auto& music = RenovationGameApi::Metagame().AudioSettings.MusicEnabled;
  if (music.Value()) Preferences::SetInt(kMutedMusicKey, 1);
  music.SetValue(false);
}

void RestoreMuseumMusic() {
  if (!Preferences::Has(kMutedMusicKey)) return;
  RenovationGameApi::Metagame().AudioSettings.MusicEnabled.SetValue(true);
  Preferences::Delete(kMutedMusicKey);
}

void SkipPrizeWheelToday() {
  Preferences::SetInt(DAY_KEY, DayOfMonth());
}

void setWheelViewToYesterday() {
  Preferences::SetInt(DAY_KEY, DayOfMonth() - 1);
}

void ResetWheelSavedTime() {
  Preferences::Delete(DAY_KEY);
  Preferences::Delete(DISMISSED_WITHOUT_PLAYING);
}

}  // namespace HiddenObject::DailyWheel
