#pragma once

#include "hidden-object/level/boosters/IPowerUp.h"

namespace HiddenObject {

// Sweeps a line down the scene; each thing to find that it reaches shines and sparkles.
class ScannerPowerUp : public IPowerUp {
 public:
  Engine::Ref<Engine::RectNode> scanLine;
  FIELDS(scanLine)

 private:
  Engine::Motion Begin(double seconds) override;

  void checkIntersectingGameItems();
  void Detect(Findable& item);

  Findables ahead_;  // of the line
  float speed_ = 1;
};

}  // namespace HiddenObject
