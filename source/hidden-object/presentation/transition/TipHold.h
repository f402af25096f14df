#pragma once

#include "engine/scene/Component.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// Keeps the loading screen closed until the player has had time to read the tip on it.
class TipHold {
 public:
  // Returns whether to show a tip this time. The chance is one in four.
  static bool IsDue();
  // Returns the text of a random tip, below the word "Tip". It is one of the usual tips or of `tips`, which
  // must already be translated.
  static std::string Compose(std::vector<std::string> tips = {});

  void Begin(Engine::Component& curtain);
  // Calls `open` at once, or when the time for reading the tip is over.
  void WhenOver(Action open);

 private:
  bool showingTip_ = false;
  Action open_;
};

}  // namespace HiddenObject
