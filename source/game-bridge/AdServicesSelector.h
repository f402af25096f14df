#pragma once

#include <vector>

#include "game-bridge/IAdServices.h"

namespace Vantorel::RenovationGame {

// Finds the component that shows advertisements.
class AdServicesSelector {
 public:
  // Returns the active advertisement service, or null if there is none, which is logged as an error. The
  // service that was found first stays in use.
  static IAdServices* AdServices();

  // Returns the type names of all advertisement services, including inactive ones.
  static std::vector<std::string> GetAllAdServices();
  // Activates this service and deactivates all others. Call this before the first call of AdServices(), which
  // keeps the service that it has found.
  static void SetAdServices(std::string_view nameOfServiceToUse);

 private:
  Engine::Ref<IAdServices> adServices_;
};

}  // namespace Vantorel::RenovationGame
