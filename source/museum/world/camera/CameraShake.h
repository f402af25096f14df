#pragma once

#include "engine/motion/Curve.h"
#include "engine/routines/Routine.h"
#include "engine/space/SpaceNode.h"

namespace Vantorel::Museum {

// Makes the camera on the same node roll from side to side.
class CameraShake : public Engine::SpaceComponent {
 public:
  // The roll in degrees at intensity 1. The time runs from 0 (start of the shake) to 1 (end).
  Engine::KeyCurve RotationCurve;
  FIELDS(RotationCurve)

  // Rolls the camera once, as RotationCurve describes.
  Engine::Routine Shake(float intensity, float duration) { return ShakeOnce(this, intensity, duration); }
  void StopShake();
  void EndShake() { Roll(0); }
  // Shakes the camera once. Called by a developer tool.
  void TestShake(float intensity, float duration);

  // Spare: not called in this repository, but code outside it may use this function.

  // Rolls the camera as RotationCurve describes, `frequency` times per second, until StopShake is called.
  void StartShake(float intensity, float frequency);

 private:
  void OnDisable() override { EndShake(); }
  static Engine::Routine ShakeOnce(Engine::Ref<CameraShake> shake, float intensity, float duration);
  Engine::Routine KeepShaking(float intensity, float frequency);
  void Roll(float degrees);

  Engine::RoutineHandle shaking_;
};

}  // namespace Vantorel::Museum
