#include "museum/world/donations/Donations.h"

#include "museum/data/save/Ticks.h"

namespace Vantorel::Museum {

namespace {

constexpr float kSecondsPerHour = 3600;

DonationMultiplier After(const DonationMultiplier& multiplier, float seconds) {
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
  return static_cast<int>(std::nearbyint(static_cast<float>(maxStorage) * limit_.Factor()));
}

void Donations::Step(float realSeconds) {
  for (Boost* boost : {&limit_, &rate_}) boost->timed = After(boost->timed, realSeconds);
  const auto limit = static_cast<float>(GetMaxStorage());
  if (storage < limit) storage = std::min(storage + GetAmountPerHour() / kSecondsPerHour, limit);
}

void Donations::Load(const DonationPersistence& saved, int64_t now) {
  const double ticks = static_cast<double>(now) - static_cast<double>(saved.LastReward);
  const auto absence = static_cast<float>(std::max(ticks / Ticks::kPerSecond, 0.0));
  const Multiplier &rate = saved.AmountPerHourMultiplier, &limit = saved.MaxStorageMultiplier;

  const float boosted = std::clamp(rate.Duration, 0.f, absence);
  const float hours = (absence - boosted + boosted * rate.Mult) / kSecondsPerHour;
  storage = std::min(saved.Storage + std::max(hours * static_cast<float>(amountPerBGHour), 0.f),
                     static_cast<float>(maxStorage) * Boost{limit}.Factor());
  limit_ = {After(limit, absence), std::max(saved.MaxStorageStaticMult, 1.f)};
  rate_ = {After(rate, absence), std::max(saved.AmountPerHourStaticMult, 1.f)};
}

DonationPersistence Donations::GetPersistence(int64_t now) const {
  return {storage, now, limit_.timed, rate_.timed, limit_.lasting, rate_.lasting};
}

}  // namespace Vantorel::Museum
