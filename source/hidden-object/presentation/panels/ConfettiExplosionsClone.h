#pragma once

#include "engine/canvas/Image.h"
#include "engine/scene/Template.h"

namespace HiddenObject {

// A darkened layer on which confetti bursts here and there until it is stopped:
// "hidden-object/panels/confetti".
class ConfettiExplosionsClone : public Engine::Widget {
 public:
  std::shared_ptr<const Engine::Template> burst;
  Engine::Ref<Engine::Image> img;
  bool autoStart = false;
  int numOfExplosions = 3;
  float darkeningAlpha = 0.9f;  // at 0 the layer is not drawn at all
  float volumeReduction = 0.7f;
  float spawnRateMin = 0.6f, spawnRateMax = 1.6f;
  FIELDS(burst, img, autoStart, numOfExplosions, darkeningAlpha, volumeReduction, spawnRateMin, spawnRateMax)

  void StartConfettiSFX();
  void StopConfettiSFX() { StopRoutines(); }

 private:
  void OnCreate() override;
  void OnStart() override;
  Engine::Routine Spawn();
};

}  // namespace HiddenObject
