#include "services/Uuid.h"

#include <random>

namespace Services {

std::string NewUuid() {
  std::random_device chance;
  std::string uuid = "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx";
  for (char& digit : uuid) {
    if (digit == 'x') digit = "0123456789abcdef"[chance() % 16];
    if (digit == 'y') digit = "89ab"[chance() % 4];
  }
  return uuid;
}

}  // namespace Services
