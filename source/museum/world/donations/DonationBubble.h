#pragma once

#include "engine/canvas/Text.h"

namespace Vantorel::Museum {

// Opens the screen of the donation box when the player taps the box in the museum. A bubble above the box
// shows the number of coins. Both are disabled while the museum's buttons are hidden, for example during a
// script.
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
