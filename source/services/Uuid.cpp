/*
 * Creates version 4 UUIDs as text by filling in a pattern.
 */
#include "services/Uuid.h"

#include <random>

namespace Services {

std::string NewUuid() {
  std::random_device randomDevice;
  std::string uuid = "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx";
  for (char& digit : uuid) {
    if (digit == 'x') digit = "0123456789abcdef"[randomDevice() % 16];
    // This digit holds the UUID variant: its two highest bits must be 10, which leaves 8 to b.
    if (digit == 'y') digit = "89ab"[randomDevice() % 4];
  }
  return uuid;
}

}  // namespace Services
