#include "scenes/Formula.h"

#include <fmt/format.h>

#include <charconv>
#include <cmath>
#include <glm/trigonometric.hpp>
#include <stdexcept>

namespace ContentBuilder {

namespace {

class Calculation {
 public:
  Calculation(std::string_view formula, const Numbers& numbers, Dice& dice)
      : formula_(formula), rest_(formula), numbers_(numbers), dice_(dice) {}

  float Result() {
    const float value = Comparison();
    if (!rest_.empty() || !std::isfinite(value)) Fail();
    return value;
  }

 private:
  float Comparison() {
    const float value = Sum();
    if (Take('<')) return value < Sum();
    if (Take('>')) return value > Sum();
    return value;
  }

  float Sum() {
    for (float value = Product();;) {
      if (Take('+')) {
        value += Product();
      } else if (Take('-')) {
        value -= Product();
      } else {
        return value;
      }
    }
  }

  float Product() {
    for (float value = Single();;) {
      if (Take('*')) {
        value *= Single();
      } else if (Take('/')) {
        value /= Single();
      } else if (Take('%')) {
        value = std::fmod(value, Single());
      } else {
        return value;
      }
    }
  }

  float Single() {
    if (Take('-')) return -Single();
    if (Take('(')) return Before(')');
    const std::string_view name = rest_.substr(0, rest_.find_first_not_of("abcdefghijklmnopqrstuvwxyz"));
    if (name.empty()) return Digits();
    rest_.remove_prefix(name.size());
    if (Take('(')) return Function(name);
    const auto known = numbers_.find(name);
    if (known == numbers_.end()) Fail();
    return known->second;
  }

  float Digits() {
    float value = 0;
    const auto [end, error] = std::from_chars(rest_.data(), rest_.data() + rest_.size(), value);
    if (error != std::errc()) Fail();
    rest_.remove_prefix(end - rest_.data());
    return value;
  }

  float Function(std::string_view name) {
    if (name == "sin") return std::sin(glm::radians(Before(')')));
    if (name == "cos") return std::cos(glm::radians(Before(')')));
    if (name == "sqrt") return std::sqrt(Before(')'));
    if (name == "abs") return std::abs(Before(')'));
    if (name == "floor") return std::floor(Before(')'));
    const float first = Before(','), second = Before(')');
    if (name == "min") return std::min(first, second);
    if (name == "max") return std::max(first, second);
    if (name == "rand") return dice_.Between(first, second);
    Fail();
  }

  float Before(char sign) {
    const float value = Comparison();
    if (!Take(sign)) Fail();
    return value;
  }

  bool Take(char sign) {
    if (!rest_.starts_with(sign)) return false;
    rest_.remove_prefix(1);
    return true;
  }

  [[noreturn]] void Fail() const {
    throw std::runtime_error(fmt::format("can't calculate \"{}\"", formula_));
  }

  std::string_view formula_, rest_;
  const Numbers& numbers_;
  Dice& dice_;
};

}  // namespace

float Calculate(std::string_view formula, const Numbers& numbers, Dice& dice) {
  return Calculation(formula, numbers, dice).Result();
}

}  // namespace ContentBuilder
