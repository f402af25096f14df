#include "hidden-object/core/player/EnergyManager.h"

#include "engine/files/Preferences.h"
#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/helpers/Log.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/state/GameSO.h"

namespace HiddenObject {

using namespace Engine;
using namespace Vantorel::RenovationGame;
using namespace std::chrono;
using metagame::Api;

namespace {

constexpr int kBalanceWhileUnlimited = 100;
constexpr float kZenHours = 50000;
// Absences are counted in minutes, so the disk need not hear from us more often.
constexpr minutes kActivityNotedEvery{1};

// "2031-05-17T14:02:09", perhaps with a fraction, then "Z" or an offset such as "+02:00".
std::optional<DateTime> ParseDate(const std::string& text) {
  std::tm parts{};
  const char* rest = strptime(text.c_str(), "%Y-%m-%dT%H:%M:%S", &parts);
  if (!rest) return std::nullopt;
  std::tm zone{};
  strptime(rest + std::strspn(rest, ".0123456789"), "%z", &zone);
  return DateTime(seconds(timegm(&parts) - zone.tm_gmtoff));
}

// Whole days are not shown.
std::string ClockText(seconds left) {
  const auto total = std::max<int64_t>(left.count(), 0), hours = total / 3600 % 24;
  const std::string text = fmt::format("{:02}:{:02}", total / 60 % 60, total % 60);
  return hours ? fmt::format("{:02}:{}", hours, text) : text;
}

int GainWhileAway(milliseconds away, int renewMinutes, int most) {
  if (renewMinutes <= 0 || away <= 0ms) return 0;
  if (away > 24h) return most;
  const auto elapsed = static_cast<int>(round<minutes>(away).count());
  ReportInformation("elapsed minutes : {}  gainedEnergy: {}", elapsed, elapsed / renewMinutes);
  return elapsed / renewMinutes;
}

}  // namespace

void EnergyManager::initialiseEnergy() {
  if (initialised) return;
  ReportInformation("Energy Manager | initialiseEnergy: ");
  if (PlayerRecord::Instance().Get().UnlimitedEnergy) {
    ReportInformation("Zen mode on");
    TurnOnZenMode();
  }
  initialised = true;
  checkSpentEnergyTime();
  ReportInformation("Energy Manager | initialised = true");
  World::Current().FocusChanged.Subscribe(
      *this, [this](bool focused) { focused ? checkSpentEnergyTime() : NoteActivity(); });
  World::Current().routines.Start(Refill(), this);
}

void EnergyManager::checkSpentEnergyTime() {
  const int renew = ConfApi::Instance().Get(Conf::energyRenewAfterMinutes);
  maxEnergy = ConfApi::Instance().Get(Conf::energyAtStart);
  countdown_ = maxSeconds_ = renew * 60;
  ReportInformation("checkSpentEnergyTime initialCheckDone: {}", initialised ? "True" : "False");

  if (const int current = Api::GetEnergy(); current < maxEnergy) {
    const auto lastActive = ParseDate(Preferences::GetText(LAST_ACTIVE_DATE));
    Api::SetEnergy(
        lastActive ? std::min(maxEnergy, current + GainWhileAway(UtcNow() - *lastActive, renew, maxEnergy))
                   : maxEnergy);
  }
  NoteActivity();

  if (!Api::inMetagame()) return;
  const Currency* energy = Api::EnergyCurrency();
  if (!energy) return Log::logAPIError("HUD Energy Manager | ENERGY VARIABLE COULD NOT BE RETRIEVED");
  if (energy->IsUnlimited()) ReportInformation("UNLIMITED CUrrency found");
}

Routine EnergyManager::Refill() {
  while (true) {
    Tick();
    co_await RealSeconds{1};
  }
}

void EnergyManager::Tick() {
  const Currency* energy = Api::EnergyCurrency();
  const bool unlimited = energy && energy->IsUnlimited();
  Shared<EnergySO>().timeStr =
      ClockText(unlimited ? floor<seconds>(energy->TimeUntilUnlimitedEnds()) : seconds(countdown_));
  if (maxSeconds_ > 0) {
    if (countdown_ <= 0) {
      if (Api::GetEnergy() < maxEnergy) Api::IncrementEnergy(1);
      countdown_ += maxSeconds_;
    }
    --countdown_;
  }
  if (abs(UtcNow() - lastActive_) >= kActivityNotedEvery) NoteActivity();
}

void EnergyManager::NoteActivity() {
  lastActive_ = UtcNow();
  Preferences::SetText(LAST_ACTIVE_DATE, TimeText("%Y-%m-%dT%H:%M:%SZ", UtcParts(lastActive_)));
}

void EnergyManager::turnOnUnlimitedEnergy(float hours, bool additive) {
  Api::SetEnergy(std::max(Api::GetEnergy(), kBalanceWhileUnlimited));
  Currency* energy = Api::EnergyCurrency();
  if (!energy) return;
  const seconds extra = additive ? floor<seconds>(energy->TimeUntilUnlimitedEnds()) : 0s;
  energy->GiveUnlimitedTime(UtcNow() + seconds(std::llround(hours * 3600.0)) + extra);
}

void EnergyManager::TurnOnZenMode() {
  ReportInformation("TurnOnZenMode");
  turnOnUnlimitedEnergy(kZenHours, false);
  zenMode = true;
  ZenModeStarted.Raise();
}

void EnergyManager::debug_give5MinutesOfUnlimitedEnergy() {
  if (Currency* energy = Api::EnergyCurrency()) energy->GiveUnlimitedTime(300.f);
}

void EnergyManager::ClearEnergyTutorialSeen() {
  PlayerRecord::Instance().Change([](UserDataVO& record) { record.EnergyTutorialSeen = false; });
}

}  // namespace HiddenObject
