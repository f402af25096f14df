#pragma once

#include "museum/data/save/SaveFile.h"

namespace Vantorel::Museum {

// For the time of both, at the greater factor; one without time left adds nothing.
DonationMultiplier operator+(const DonationMultiplier& a, const DonationMultiplier& b);

// How the donation box fills. Times of day are Ticks of local time.
class Donations {
 public:
  using Multiplier = DonationMultiplier;

  int maxStorage = 1000;
  int amountPerHour = 100, amountPerBGHour = 80;  // while the game runs, and while it is closed
  FIELDS(maxStorage, amountPerHour, amountPerBGHour)

  float storage = 0;

  int GetMaxStorage() const;
  float GetAmountPerHour() const { return static_cast<float>(amountPerHour) * rate_.Factor(); }

  // Adds a second's worth, while the multipliers run down by the time that has really passed.
  void Step(float realSeconds);

  // With what has come in since it was saved.
  void Load(const DonationPersistence& saved, int64_t now);
  DonationPersistence GetPersistence(int64_t now) const;

  // Spare: nothing calls these at present.
  void SetMaxStorageMultiplier(const Multiplier& mult, float stat) { limit_ = {limit_.timed + mult, stat}; }
  void SetAmountPerHourMultiplier(const Multiplier& mult, float stat) { rate_ = {rate_.timed + mult, stat}; }

 private:
  struct Boost {
    Multiplier timed{1, 0};
    float lasting = 1;

    float Factor() const { return (timed.Duration > 0 ? timed.Mult : 1) * lasting; }
  };

  Boost limit_, rate_;
};

}  // namespace Vantorel::Museum
