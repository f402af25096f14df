#pragma once

#include "engine/scene/Component.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// Keeps a curtain shut until the tip on it can have been read.
class TipHold {
 public:
  // One time in four.
  static bool IsDue();
  // One of the usual tips or of these, which are already translated, under the word for "Tip".
  static std::string Compose(std::vector<std::string> tips = {});

  void Begin(Engine::Component& curtain);
  // Now, or when the hold ends.
  void WhenOver(Action open);

 private:
  bool showingTip_ = false;
  Action open_;
};

}  // namespace HiddenObject
