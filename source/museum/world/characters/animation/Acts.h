#pragma once

#include "engine/scene/Component.h"

namespace Vantorel::Museum {

// Gives the Animator behind it on its node a state for each of many clips that all begin where that starts,
// lead back there and may be cut short: what people do on the spot.
class Acts : public Engine::Component {
 public:
  std::map<std::string, std::string> clips;  // by the animation's id
  FIELDS(clips)

 private:
  void OnCreate() override;
};

}  // namespace Vantorel::Museum
