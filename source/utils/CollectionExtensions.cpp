/*
 * Picks an index with the shared random generator, and throws if there is nothing to pick from.
 */
#include "utils/CollectionExtensions.h"

#include "engine/base/Random.h"
#include "engine/scene/Shared.h"

namespace Zelbrook::Utils::inline Extensions {

size_t RandomIndex(size_t count) {
  if (count == 0) throw std::out_of_range("There is nothing to choose from");
  return Engine::Shared<Engine::Random>().Below(static_cast<int>(count));
}

}  // namespace Zelbrook::Utils::inline Extensions
