/*
 * Calculates formulas by recursive descent, directly while reading and without building a tree.
 * Comparison, sum, product and factor each call the next, so operators further down bind more
 * tightly, and brackets lead back to the top. All methods consume the same remaining text from the
 * front, so the order of their calls is the order of the formula. Spaces are not skipped and make
 * a formula fail.
 */
#include "scenes/Formula.h"

#include <fmt/format.h>

#include <charconv>
#include <cmath>
#include <glm/trigonometric.hpp>
#include <stdexcept>

namespace ContentBuilder {

namespace {

class Parser {
 public:
  Parser(std::string_view formula, const Numbers& numbers, RandomNumbers& random)
      : formula_(formula), remaining_(formula), numbers_(numbers), random_(random) {}

  // Text left over is an error, as in "2)" or "1<2<3", since a comparison takes only one sign.
  // Infinity and NaN are checked only here, for the final result.
  float Evaluate() {
    const float value = ParseComparison();
    if (!remaining_.empty() || !std::isfinite(value)) Fail();
    return value;
  }

 private:
  // Gives 1 if the comparison is true and 0 if not, so that it can be a factor, as in "(i<3)*5".
  float ParseComparison() {
    const float value = ParseSum();
    if (SkipIfNext('<')) return value < ParseSum();
    if (SkipIfNext('>')) return value > ParseSum();
    return value;
  }

  float ParseSum() {
    // Looping, rather than recursing on the right side, makes equal operators group from the left:
    // "9-3-2" is 4, not 8.
    for (float value = ParseProduct();;) {
      if (SkipIfNext('+')) {
        value += ParseProduct();
      } else if (SkipIfNext('-')) {
        value -= ParseProduct();
      } else {
        return value;
      }
    }
  }

  float ParseProduct() {
    for (float value = ParseFactor();;) {
      if (SkipIfNext('*')) {
        value *= ParseFactor();
      } else if (SkipIfNext('/')) {
        value /= ParseFactor();
      } else if (SkipIfNext('%')) {
        // The result takes the sign of the left side: -7 % 3 is -1.
        value = std::fmod(value, ParseFactor());
      } else {
        return value;
      }
    }
  }

  float ParseFactor() {
    // The minus applies to one factor, so "-2*3" is (-2)*3, and "2*-3" works too.
    if (SkipIfNext('-')) return -ParseFactor();
    if (SkipIfNext('(')) return ParseUpTo(')');
    const std::string_view name =
        remaining_.substr(0, remaining_.find_first_not_of("abcdefghijklmnopqrstuvwxyz"));
    if (name.empty()) return ParseNumber();
    remaining_.remove_prefix(name.size());
    // An opening bracket right after the name makes it a function, so a named number may share its
    // name with one.
    if (SkipIfNext('(')) return ParseFunctionCall(name);
    const auto known = numbers_.find(name);
    if (known == numbers_.end()) Fail();
    return known->second;
  }

  float ParseNumber() {
    float value = 0;
    const auto [end, error] =
        std::from_chars(remaining_.data(), remaining_.data() + remaining_.size(), value);
    if (error != std::errc()) Fail();
    remaining_.remove_prefix(end - remaining_.data());
    return value;
  }

  float ParseFunctionCall(std::string_view name) {
    if (name == "sin") return std::sin(glm::radians(ParseUpTo(')')));
    if (name == "cos") return std::cos(glm::radians(ParseUpTo(')')));
    if (name == "sqrt") return std::sqrt(ParseUpTo(')'));
    if (name == "abs") return std::abs(ParseUpTo(')'));
    if (name == "floor") return std::floor(ParseUpTo(')'));
    // Two declarators are evaluated in order. As arguments of a single call they could be parsed
    // in either order. A name that is unknown fails here if there is no comma, or else at the end.
    const float first = ParseUpTo(','), second = ParseUpTo(')');
    if (name == "min") return std::min(first, second);
    if (name == "max") return std::max(first, second);
    if (name == "rand") return random_.Between(first, second);
    Fail();
  }

  float ParseUpTo(char sign) {
    const float value = ParseComparison();
    if (!SkipIfNext(sign)) Fail();
    return value;
  }

  bool SkipIfNext(char sign) {
    if (!remaining_.starts_with(sign)) return false;
    remaining_.remove_prefix(1);
    return true;
  }

  [[noreturn]] void Fail() const {
    throw std::runtime_error(fmt::format("can't calculate \"{}\"", formula_));
  }

  std::string_view formula_, remaining_;
  const Numbers& numbers_;
  RandomNumbers& random_;
};

}  // namespace

float Calculate(std::string_view formula, const Numbers& numbers, RandomNumbers& random) {
  return Parser(formula, numbers, random).Evaluate();
}

}  // namespace ContentBuilder
