/*
 * Computes the coins in two ways: Step adds those of a single second while the game runs, and Load
 * adds those of a whole absence at once. GetPersistence stores the state together with `now`, from
 * which a later Load counts the absence. Both ways also use up the temporary multipliers.
 */
#include "museum/world/donations/Donations.h"

#include "museum/data/save/Ticks.h"

namespace Vantorel::Museum {

namespace {

constexpr float kSecondsPerHour = 3600;

DonationMultiplier ReduceDuration(const DonationMultiplier& multiplier, float seconds) {
  if (multiplier.Duration <= seconds) return {1, 0};
  return {multiplier.Mult, multiplier.Duration - seconds};
}

}  // namespace

DonationMultiplier operator+(const DonationMultiplier& a, const DonationMultiplier& b) {
  if (a.Duration <= 0) return b;
  if (b.Duration <= 0) return a;
  return {std::max(a.Mult, b.Mult), a.Duration + b.Duration};
}

int Donations::GetMaxStorage() const {
  return static_cast<int>(std::nearbyint(static_cast<float>(maxStorage) * storageBoost_.Factor()));
}

void Donations::Step(float realSeconds) {
  for (Boost* boost : {&storageBoost_, &rateBoost_}) boost->timed = ReduceDuration(boost->timed, realSeconds);
  const auto maxCoins = static_cast<float>(GetMaxStorage());
  // If a storage boost ends while the box holds more than the limit, the surplus stays and only
  // the filling stops.
  if (coins < maxCoins) coins = std::min(coins + GetAmountPerHour() / kSecondsPerHour, maxCoins);
}

float Donations::CoinsEarnedWhileGameClosed(const Multiplier& temporaryRateFactor,
                                            float closedSeconds) const {
  const auto coinsPerHourWhileClosed = static_cast<float>(amountPerBGHour);
  // The factor may have ended while the game was closed.
  const float boostedSeconds = std::clamp(temporaryRateFactor.Duration, 0.f, closedSeconds);
  // Boosted seconds count `Mult` times. If 1 of 2 closed hours has a factor of 2, this is 3600 +
  // 3600 * 2 = 10800 seconds, and 3 hours at 80 coins give 240.
  const float weightedSeconds = closedSeconds - boostedSeconds + boostedSeconds * temporaryRateFactor.Mult;
  return std::max(weightedSeconds / kSecondsPerHour * coinsPerHourWhileClosed, 0.f);
}

void Donations::Load(const DonationPersistence& saved, int64_t now) {
  const double passedTicks = static_cast<double>(now) - static_cast<double>(saved.LastReward);
  // If the clock was set back, the absence counts as zero.
  const auto closedSeconds = static_cast<float>(std::max(passedTicks / Ticks::kPerSecond, 0.0));
  const Multiplier &rateFactor = saved.AmountPerHourMultiplier, &storageFactor = saved.MaxStorageMultiplier;
  const float maxCoins = static_cast<float>(maxStorage) * Boost{storageFactor}.Factor();
  coins = std::min(saved.Storage + CoinsEarnedWhileGameClosed(rateFactor, closedSeconds), maxCoins);
  // A saved permanent factor below 1, such as 0, is raised to 1.
  storageBoost_ = {ReduceDuration(storageFactor, closedSeconds), std::max(saved.MaxStorageStaticMult, 1.f)};
  rateBoost_ = {ReduceDuration(rateFactor, closedSeconds), std::max(saved.AmountPerHourStaticMult, 1.f)};
}

DonationPersistence Donations::GetPersistence(int64_t now) const {
  return {coins, now, storageBoost_.timed, rateBoost_.timed, storageBoost_.lasting, rateBoost_.lasting};
}

}  // namespace Vantorel::Museum
