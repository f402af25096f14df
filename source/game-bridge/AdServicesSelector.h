#pragma once

#include <vector>

#include "game-bridge/IAdServices.h"

namespace Vantorel::RenovationGame {

// Picks the advertisement service among the components of the world.
class AdServicesSelector {
 public:
  // The active one, which is then kept; none is reported.
  static IAdServices* AdServices();

  // Their type names, be they active or not.
  static std::vector<std::string> GetAllAdServices();
  // Activates that one and no other. One that has been picked already stays in use.
  static void SetAdServices(std::string_view serviceName);

 private:
  Engine::Ref<IAdServices> adServices_;
};

}  // namespace Vantorel::RenovationGame
