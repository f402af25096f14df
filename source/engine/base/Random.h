#pragma once

#include <cstdint>
#include <iterator>
#include <random>

namespace Engine {

// Numbers by chance; the same seed gives the same ones on every device. Rules take one as a parameter, and
// the game hands them Shared<Random>(), which the settings can seed.
class Random {
 public:
  Random() : Random(std::random_device{}()) {}
  explicit Random(uint32_t seed) : generator_(seed) {}

  // From 0 to count - 1; 0 when there is nothing to choose from.
  int Below(int count) { return count > 0 ? static_cast<int>((uint64_t{Next()} * count) >> 32) : 0; }
  // `high` itself never comes, unless it is `low`.
  int Between(int low, int high) { return low + Below(high - low); }
  float Between(float low, float high) { return low + (high - low) * Fraction(); }
  // From 0 to just under 1.
  float Fraction() { return static_cast<float>(Next() >> 8) / (1 << 24); }

  // The list must not be empty.
  template <class List>
  auto& Pick(List& list) {
    return list[Below(static_cast<int>(std::size(list)))];
  }
  template <class List>
  void Shuffle(List& list) {
    for (int count = static_cast<int>(std::size(list)); count > 1; --count) {
      std::swap(list[Below(count)], list[count - 1]);
    }
  }

 private:
  uint32_t Next() { return static_cast<uint32_t>(generator_()); }

  std::mt19937 generator_;
};

}  // namespace Engine
