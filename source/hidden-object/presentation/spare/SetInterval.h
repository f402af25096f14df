#pragma once

#include "engine/scene/Node.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// Calls `onUpdate` at regular intervals. Add it to a node of its own, because Stop destroys the node.
class SetInterval : public Engine::Component {
 public:
  double freqInSeconds = 0.5, delay = 0.5;
  Action onUpdate;

  void Stop() { Self().Destroy(); }

 private:
  void OnStart() override {
    const auto tick = [this] { CallIfSet(onUpdate); };
    Every(freqInSeconds, tick).Delay(delay).OnStart(tick);
  }
};

}  // namespace HiddenObject
