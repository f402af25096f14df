#pragma once

#include "engine/canvas/Text.h"

namespace Vantorel::Museum {

// Makes the donation box in the museum open at a tap while no script plays. The bubble above it tells of
// coins.
class DonationBubble : public Engine::Component {
 public:
  Engine::Ref<Engine::Node> canvas, bubble;
  Engine::Ref<Engine::Text> amount;
  FIELDS(canvas, bubble, amount)

  void OpenBox();
  METHODS(OpenBox)

 private:
  void OnFrame() override;
};

}  // namespace Vantorel::Museum
