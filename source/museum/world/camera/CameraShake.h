#pragma once

#include "engine/motion/Curve.h"
#include "engine/routines/Routine.h"
#include "engine/space/SpaceNode.h"

namespace Vantorel::Museum {

// Rolls the camera on its node to and fro.
class CameraShake : public Engine::SpaceComponent {
 public:
  Engine::KeyCurve RotationCurve;  // degrees at intensity 1, from 0 to 1 in time
  FIELDS(RotationCurve)

  // Goes through the curve once.
  Engine::Routine Shake(float intensity, float duration) { return ShakeOnce(this, intensity, duration); }
  void StopShake();
  void EndShake() { Roll(0); }
  // For developers.
  void TestShake(float intensity, float duration);

  // Spare: nothing calls these at present.
  // Goes through it that often each second, until it is stopped.
  void StartShake(float intensity, float frequency);

 private:
  void OnDisable() override { EndShake(); }
  static Engine::Routine ShakeOnce(Engine::Ref<CameraShake> shake, float intensity, float duration);
  Engine::Routine KeepShaking(float intensity, float frequency);
  void Roll(float degrees);

  Engine::RoutineHandle shaking_;
};

}  // namespace Vantorel::Museum
