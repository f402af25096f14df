#include "hidden-object/presentation/museum-side/DailyWheel.h"

#include "engine/files/Preferences.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/analytics/FA.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/presentation/museum-side/MuseumScreens.h"
#include "hidden-object/presentation/popups/PopUpManager.h"
#include "ui/Turns.h"
#include "utils/LocalTime.h"
#include "utils/WaitForResult.h"

namespace HiddenObject::DailyWheel {

using namespace Engine;
using Vantorel::RenovationGame::RenovationGameApi;
using Zelbrook::Utils::DayOfMonth;

namespace {

constexpr char UI_ELEMENT_ADDRESS[] = "MetagameWheelButton";
constexpr char kSilencedKey[] = "wheelSilencedMusic";
constexpr int kFirstLevel = 10;

bool IsDue() {
  return Preferences::GetInt(DAY_KEY, -1) != DayOfMonth();
}

void HideWheelIcon() {
  RenovationGameApi::Metagame().CloseUiElement(UI_ELEMENT_ADDRESS);
}

}  // namespace

Routine Offer() {
  if (Preferences::Has(kSilencedKey)) {
    RestoreMuseumMusic();
    metagame::Api::Commit();
  }
  const bool isAdReady = RenovationGameApi::Services().IsRewardedAdReady();
  if (!isAdReady) FA::WatchAd("RewardWheel", "RewardedAdNotReady");
  if (!isAdReady || metagame::Api::GetLevel() < kFirstLevel) co_return;
  if (!ConfApi::Instance().selectedWheel.HasAllPrizes()) {
    ReportError("The wheel is not offered: one of its prizes is worth nothing");
    co_return;
  }

  if (IsDue()) {
    Zelbrook::Vtui::Turn gift;  // she may have left for a level already
    co_await gift.Await(Zelbrook::Vtui::Asker::Offer);
    if (!IsDue() || !RenovationGameApi::Services().IsRewardedAdReady()) co_return;  // it was a long wait
    const auto gone = std::make_shared<Zelbrook::Utils::WaitForContinue>();
    ShowRewardWheel([gone] { gone->Continue(); });
    co_await gone;
  } else if (Preferences::GetText(DISMISSED_WITHOUT_PLAYING) == "yes") {
    showWheelIcon();
  }
}

void ShowRewardWheel(std::function<void()> onGone) {
  HideWheelIcon();
  PopUpManager::Instance()->ShowRewardWheel([onGone](bool withoutPlaying) {
    CallIfSet(onGone);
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

void NoteSpin() {
  Preferences::SetInt(DAY_KEY, DayOfMonth());
  Preferences::SetText(DISMISSED_WITHOUT_PLAYING, "no");
}

void SilenceMuseum() {
  auto& music = RenovationGameApi::Metagame().AudioSettings.MusicEnabled;
  if (music.Value()) Preferences::SetInt(kSilencedKey, 1);
  music.SetValue(false);
}

void RestoreMuseumMusic() {
  if (!Preferences::Has(kSilencedKey)) return;
  RenovationGameApi::Metagame().AudioSettings.MusicEnabled.SetValue(true);
  Preferences::Delete(kSilencedKey);
}

void SkipToday() {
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
