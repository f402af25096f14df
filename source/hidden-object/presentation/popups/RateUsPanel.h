#pragma once

#include "engine/canvas/Button.h"
#include "hidden-object/presentation/panels/ModalPanel.h"

namespace HiddenObject {

// Asks the player for a review, in the app store's own dialog or on the game's page in the store. `onAsked`
// is not called if the store can't be reached. `placeInGameForAnalytics` is where in the game the player was
// asked, such as "popup".
Engine::Routine AskForReview(std::string placeInGameForAnalytics, std::function<void()> onAsked = {});

// Asks the player to rate the game. If the app store can't be reached, the panel stays open until the player
// closes it.
class RateUsPanel : public ModalPanel {
 public:
  Engine::Ref<Engine::Button> ok_btn;
  FIELDS_OF(ModalPanel, ok_btn)

  void Rate();
  METHODS_OF(ModalPanel, Rate)
};

}  // namespace HiddenObject
