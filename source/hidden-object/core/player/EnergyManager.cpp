#include "hidden-object/core/player/EnergyManager.h"

#include "engine/files/Preferences.h"
#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/helpers/Log.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/state/GameSO.h"
#include "utils/GameFreezeDetector.h"

namespace HiddenObject {

using namespace Engine;
using namespace Vantorel::RenovationGame;
using namespace std::chrono;
using metagame::Api;

namespace {

constexpr int kMinBalanceWhileUnlimited = 100;
constexpr float kHoursOfZenMode = 50000;
constexpr char kCountdownKey[] = "energyCountdown";
constexpr minutes kTimeBetweenActivitySaves{1};

// Reads a date such as "2031-05-17T14:02:09Z". It can contain a fraction of a second, and an offset such as
// "+02:00" in place of the Z.
std::optional<DateTime> ParseDate(const std::string& text) {
  std::tm parts{};
  const char* rest = strptime(text.c_str(), "%Y-%m-%dT%H:%M:%S", &parts);
  if (!rest) return std::nullopt;
  std::tm zone{};
  strptime(rest + std::strspn(rest, ".0123456789"), "%z", &zone);
  return DateTime(seconds(timegm(&parts) - zone.tm_gmtoff));
}

// Returns the remaining time as hours, minutes and seconds. Whole days are left out.
std::string FormatRemainingTime(seconds left) {
  const auto total = std::max<int64_t>(left.count(), 0), hours = total / 3600 % 24;
  const std::string text = fmt::format("{:02}:{:02}", total / 60 % 60, total % 60);
  return hours ? fmt::format("{:02}:{}", hours, text) : text;
}

}  // namespace

void EnergyManager::initialiseEnergy() {
  if (initialised) return;
  ReportInformation("Energy Manager | initialiseEnergy: ");
  if (player_.Get().UnlimitedEnergy) {
    ReportInformation("Zen mode on");
    TurnOnZenMode();
  }
  initialised = true;
  AddEnergyForTimeAway();
  ReportInformation("Energy Manager | initialised = true");
  auto& computerHasWokenUp = Shared<Zelbrook::Utils::GameFreezeDetector>().FreezeEnded;
  World::Current().FocusChanged.Subscribe(*this, [this](bool) { AddEnergyForTimeAway(); });
  computerHasWokenUp.Subscribe(*this, [this](auto) { AddEnergyForTimeAway(); });
  World::Current().routines.Start(UpdateEnergyEverySecond(), this);
}

void EnergyManager::LoadRefillSettingsAndCountdown() {
  maxEnergy = conf_.Get(Conf::energyAtStart);
  secondsPerPoint_ = conf_.Get(Conf::energyRenewAfterMinutes) * 60;
  secondsUntilNextPoint_ = std::min(Preferences::GetInt(kCountdownKey, secondsPerPoint_), secondsPerPoint_);
}

void EnergyManager::AddEnergyForTimeAway() {
  LoadRefillSettingsAndCountdown();
  ReportInformation("checkSpentEnergyTime initialCheckDone: {}", initialised ? "True" : "False");
  const auto lastActive = ParseDate(Preferences::GetText(LAST_ACTIVE_DATE));
  const auto timeAway = lastActive ? UtcNow() - *lastActive : 0ms;
  const int pointsRefilledMeanwhile = AdvanceRefillCountdown(floor<seconds>(timeAway));
  const bool isRefilledCompletely = !lastActive || timeAway > 24h;
  const int gainedEnergy = isRefilledCompletely ? maxEnergy : pointsRefilledMeanwhile;
  ReportInformation("elapsed minutes : {}  gainedEnergy: {}", round<minutes>(timeAway).count(), gainedEnergy);
  const int energyBefore = Api::GetEnergy();
  if (energyBefore < maxEnergy) Api::SetEnergy(std::min(maxEnergy, energyBefore + gainedEnergy));
  SaveLastActiveTime();
  if (Api::GetEnergy() > energyBefore) Api::CommitSave();
  LogWhetherEnergyIsUnlimited();
}

void EnergyManager::LogWhetherEnergyIsUnlimited() {
  if (!Api::inMetagame()) return;
  const Currency* energy = Api::EnergyCurrency();
  if (!energy) return Log::logAPIError("HUD Energy Manager | ENERGY VARIABLE COULD NOT BE RETRIEVED");
  if (energy->IsUnlimited()) ReportInformation("UNLIMITED CUrrency found");
}

Routine EnergyManager::UpdateEnergyEverySecond() {
  while (true) {
    UpdateOncePerSecond();
    co_await RealSeconds{1};
  }
}

void EnergyManager::UpdateOncePerSecond() {
  const Currency* energy = Api::EnergyCurrency();
  const bool unlimited = energy && energy->IsUnlimited();
  Shared<EnergySO>().timeStr = FormatRemainingTime(
      unlimited ? floor<seconds>(energy->TimeUntilUnlimitedEnds()) : seconds(secondsUntilNextPoint_));
  const int gainedEnergy = AdvanceRefillCountdown(1s), energyBefore = Api::GetEnergy();
  if (gainedEnergy > 0 && energyBefore < maxEnergy) Api::IncrementEnergy(gainedEnergy);
  const bool isSaveDue = abs(UtcNow() - lastActive_) >= kTimeBetweenActivitySaves;
  if (gainedEnergy > 0 || isSaveDue) SaveLastActiveTime();
  if (gainedEnergy > 0 && Api::GetEnergy() > energyBefore) Api::CommitSave();
}

// Subtracts the time from the countdown to the next energy point. Returns how many points the player gets for
// this time.
int EnergyManager::AdvanceRefillCountdown(seconds elapsedTime) {
  if (secondsPerPoint_ <= 0 || elapsedTime <= 0s) return 0;
  const int64_t left = secondsUntilNextPoint_ - elapsedTime.count();
  const int64_t gained = left < 0 ? (-left + secondsPerPoint_ - 1) / secondsPerPoint_ : 0;  // rounded up
  secondsUntilNextPoint_ = static_cast<int>(left + gained * secondsPerPoint_);
  return static_cast<int>(gained);
}

// Sets the current time and the countdown in the preferences. They are always set together, because the
// countdown is the time from this moment to the next energy point. If the player has gained energy, the
// caller then writes the preferences and the new balance to the disk in one step.
void EnergyManager::SaveLastActiveTime() {
  lastActive_ = UtcNow();
  Preferences::SetText(LAST_ACTIVE_DATE, FormatTime("%Y-%m-%dT%H:%M:%SZ", ToUtcDateAndTime(lastActive_)));
  Preferences::SetInt(kCountdownKey, secondsUntilNextPoint_);
}

void EnergyManager::turnOnUnlimitedEnergy(float hours, bool keepsRemainingTime) {
  Api::SetEnergy(std::max(Api::GetEnergy(), kMinBalanceWhileUnlimited));
  Currency* energy = Api::EnergyCurrency();
  if (!energy) return;
  const seconds extra = keepsRemainingTime ? floor<seconds>(energy->TimeUntilUnlimitedEnds()) : 0s;
  energy->GiveUnlimitedTime(UtcNow() + seconds(std::llround(hours * 3600.0)) + extra);
}

void EnergyManager::TurnOnZenMode() {
  ReportInformation("TurnOnZenMode");
  turnOnUnlimitedEnergy(kHoursOfZenMode, false);
  zenMode = true;
  ZenModeStarted.Raise();
}

void EnergyManager::debug_give5MinutesOfUnlimitedEnergy() {
  if (Currency* energy = Api::EnergyCurrency()) energy->GiveUnlimitedTime(300.f);
}

void EnergyManager::ClearEnergyTutorialSeen() {
  player_.Change([](UserDataVO& record) { record.EnergyTutorialSeen = false; });
}

}  // namespace HiddenObject
