/*
 * Inserts separators into a decimal number from right to left, using one shared separator.
 */
#include "engine/text/Numbers.h"

namespace Engine {
namespace {

std::string groupSeparator = ",";

}  // namespace

std::string WithThousandsSeparators(int64_t number) {
  std::string text = std::to_string(number);
  const size_t first = number < 0 ? 2 : 1;  // no separator before the first digit
  // 1234567 gets separators at 4 and 1.
  for (size_t at = text.size(); at >= first + 3;) {
    at -= 3;
    text.insert(at, groupSeparator);
  }
  return text;
}

void SetThousandsSeparator(std::string separator) {
  groupSeparator = std::move(separator);
}

}  // namespace Engine
