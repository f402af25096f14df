#pragma once

#include "engine/canvas/Image.h"
#include "engine/scene/Template.h"

namespace HiddenObject {

// A dark layer on which confetti bursts at random places until StopConfettiSFX is called. Its template is
// "hidden-object/panels/confetti".
class ConfettiExplosionsClone : public Engine::Widget {
 public:
  std::shared_ptr<const Engine::Template> burst;
  Engine::Ref<Engine::Image> img;
  bool autoStart = false;
  int numOfExplosions = 3;
  float darkeningAlpha = 0.9f;  // opacity of the dark layer; with 0 it is not drawn
  float volumeReduction = 0.7f;
  float spawnRateMin = 0.6f, spawnRateMax = 1.6f;
  FIELDS(burst, img, autoStart, numOfExplosions, darkeningAlpha, volumeReduction, spawnRateMin, spawnRateMax)

  void StartConfettiSFX();
  void StopConfettiSFX() { StopRoutines(); }

 private:
  void OnCreate() override;
  void OnStart() override;
  Engine::Routine CreateConfettiBursts();
};

}  // namespace HiddenObject
