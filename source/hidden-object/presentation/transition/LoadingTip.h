#pragma once

#include "engine/scene/Component.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// Lets the loading screen cover the game until the player has had time to read the tip on it.
class LoadingTip {
 public:
  // Returns whether to show a tip this time. The chance is one in four.
  static bool ShouldShow();
  // Returns a text with the heading "Tip" and a random tip below it. The tip is one of the usual tips or of
  // `tips`, which must already be translated.
  static std::string ComposeText(std::vector<std::string> tips = {});

  void StartMinimumReadingTime(Engine::Component& loadingScreen);
  // Calls `callback` at once, or when the time for reading the tip is over.
  void CallAfterReadingTime(Action callback);

 private:
  bool isBeingRead_ = false;
  Action afterReadingTime_;
};

}  // namespace HiddenObject
