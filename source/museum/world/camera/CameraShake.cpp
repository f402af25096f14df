/*
 * A shake is a roll angle that is read from RotationCurve and applied to the camera's node.
 * ShakeOnce plays the curve once, and KeepShaking repeats it until its handle is stopped. Both set
 * the roll through the same method, and a roll of 0 makes the camera level again.
 */
#include "museum/world/camera/CameraShake.h"

#include "engine/base/Random.h"
#include "engine/scene/Shared.h"
#include "engine/scene/World.h"
#include "museum/world/ScopeExit.h"
#include "utils/CoroutineDirector.h"
#include "utils/Tween.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Utils;

void CameraShake::TestShake(float intensity, float duration) {
  CoroutineDirector::StartCoroutine(Shake(intensity, duration));
}

void CameraShake::StartShake(float intensity, float frequency) {
  StopShake();
  shaking_ = StartRoutine(KeepShaking(intensity, frequency));
}

void CameraShake::StopShake() {
  shaking_.Stop();
  EndShake();
}

Routine CameraShake::ShakeOnce(Ref<CameraShake> shake, float intensity, float duration) {
  // This also levels the camera if the routine is destroyed before its end.
  const ScopeExit level([&] {
    if (shake) shake->EndShake();
  });
  const auto roll = [&](float progress) {
    if (shake) shake->Roll(shake->RotationCurve.Evaluate(progress) * intensity);
  };
  co_await Tween::Start(duration, roll);
}

Routine CameraShake::KeepShaking(float intensity, float frequency) {
  constexpr float kRandomIntensity = 0.1f;
  for (float progress = 0;;) {
    progress = glm::fract(progress + static_cast<float>(GameClock().delta) * frequency);
    Roll(RotationCurve.Evaluate(progress) *
         (intensity + Shared<Random>().Between(-kRandomIntensity, kRandomIntensity)));
    co_await NextFrame{};
  }
}

void CameraShake::Roll(float degrees) {
  // The rotation is rebuilt from the viewing direction alone, so the previous roll is dropped and
  // rolls don't add up.
  Self().SetWorldRotation(LookAlong(Self().Forward()) * RotationAbout(kForward, degrees));
}

}  // namespace Vantorel::Museum
