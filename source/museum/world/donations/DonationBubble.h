#pragma once

#include "engine/canvas/Text.h"

namespace Vantorel::Museum {

// Floats above the donation box in the museum while there are coins to fetch and no script plays.
class DonationBubble : public Engine::Component {
 public:
  Engine::Ref<Engine::Node> bubble;
  Engine::Ref<Engine::Text> amount;
  FIELDS(bubble, amount)

  void OpenBox();
  METHODS(OpenBox)

 private:
  void OnFrame() override;
};

}  // namespace Vantorel::Museum
