#pragma once

#include <cstdint>
#include <string_view>
#include <utility>
#include <vector>

namespace ContentBuilder {

constexpr uint32_t Scramble(uint32_t bits) {
  bits = (bits ^ (bits >> 16)) * 0x7feb352du;
  bits = (bits ^ (bits >> 15)) * 0x846ca68bu;
  return bits ^ (bits >> 16);
}

// Returns a random number from 0 to 1 for a cell of a grid. The same cell always has the same number.
constexpr float RandomNumberAt(int column, int row) {
  return (Scramble(static_cast<uint32_t>(column) + static_cast<uint32_t>(row) * 0x9e3779b1u) >> 8) /
         16777216.f;
}

// A random number generator that gives the same numbers with all compilers and libraries.
class RandomNumbers {
 public:
  explicit RandomNumbers(std::string_view seed) {
    for (const char letter : seed) state_ = Scramble(state_ + static_cast<uint8_t>(letter));
  }

  float Between(float low, float high) { return low + (high - low) * ((Next() >> 8) / 16777216.f); }
  size_t IndexBelow(size_t count) { return Next() % count; }

  template <class T>
  void Shuffle(std::vector<T>& list) {
    for (size_t left = list.size(); left > 1; --left) std::swap(list[left - 1], list[IndexBelow(left)]);
  }

 private:
  uint32_t Next() { return Scramble(state_ += 0x9e3779b9u); }

  uint32_t state_ = 1;
};

}  // namespace ContentBuilder
