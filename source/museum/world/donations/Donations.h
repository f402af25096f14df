#pragma once

#include "museum/data/save/SaveFile.h"

namespace Vantorel::Museum {

// Returns a multiplier with the greater factor of the two and the sum of their durations. A multiplier
// without remaining time is ignored.
DonationMultiplier operator+(const DonationMultiplier& a, const DonationMultiplier& b);

// Computes how the donation box fills. Points in time are Ticks (see Ticks.h) of the local time.
class Donations {
 public:
  using Multiplier = DonationMultiplier;

  int maxStorage = 1000;
  int amountPerHour = 100, amountPerBGHour = 80;  // while the game runs, and while it is closed
  FIELDS(maxStorage, amountPerHour, amountPerBGHour)

  float coins = 0;

  int GetMaxStorage() const;
  float GetAmountPerHour() const { return static_cast<float>(amountPerHour) * rateBoost_.Factor(); }

  // Adds the coins that the box gets in one second of game time. `realSeconds` is the real time that has
  // passed meanwhile. It is subtracted from the remaining time of the temporary multipliers, which make the
  // box fill faster or hold more coins.
  void Step(float realSeconds);

  // Restores the saved state and adds the coins that have come in since then.
  void Load(const DonationPersistence& saved, int64_t now);
  DonationPersistence GetPersistence(int64_t now) const;

  // Spare: not called at present, but kept for code outside this repository.
  void SetMaxStorageMultiplier(const Multiplier& temporary, float permanentFactor) {
    storageBoost_ = {storageBoost_.timed + temporary, permanentFactor};
  }
  void SetAmountPerHourMultiplier(const Multiplier& temporary, float permanentFactor) {
    rateBoost_ = {rateBoost_.timed + temporary, permanentFactor};
  }

 private:
  struct Boost {
    Multiplier timed{1, 0};
    float lasting = 1;

    float Factor() const { return (timed.Duration > 0 ? timed.Mult : 1) * lasting; }
  };

  float CoinsEarnedWhileGameClosed(const Multiplier& temporaryRateFactor, float closedSeconds) const;

  Boost storageBoost_, rateBoost_;
};

}  // namespace Vantorel::Museum
