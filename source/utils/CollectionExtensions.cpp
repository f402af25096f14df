#include "utils/CollectionExtensions.h"

#include <random>

namespace Zelbrook::Utils::inline Extensions {

size_t RandomIndex(size_t count) {
  static std::mt19937 generator{std::random_device{}()};
  if (count == 0) throw std::out_of_range("There is nothing to choose from");
  return std::uniform_int_distribution<size_t>(0, count - 1)(generator);
}

}  // namespace Zelbrook::Utils::inline Extensions
