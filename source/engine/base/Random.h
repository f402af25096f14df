#pragma once

#include <cstdint>
#include <iterator>
#include <random>

namespace Engine {

// A random number generator. The same seed gives the same numbers on every device. Functions that contain
// rules of the game usually get the generator as a parameter. The game passes the shared generator
// Shared<Random>(), whose seed can be set with a launch option.
class Random {
 public:
  Random() : Random(std::random_device{}()) {}
  explicit Random(uint32_t seed) : generator_(seed) {}

  // Returns a number from 0 to limit - 1, or 0 if limit is 0.
  int Below(int limit) { return limit > 0 ? static_cast<int>((uint64_t{Next()} * limit) >> 32) : 0; }
  // Returns a number from `low` up to, but not including, `high`. If both are equal, returns `low`.
  int Between(int low, int high) { return low + Below(high - low); }
  float Between(float low, float high) { return low + (high - low) * Fraction(); }
  // Returns a number from 0 up to, but not including, 1.
  float Fraction() { return static_cast<float>(Next() >> 8) / (1 << 24); }

  // Returns a random element of the list, which must not be empty.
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
