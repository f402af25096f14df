/*
 * Adds a shift to the body's local position late in the frame, and subtracts the same shift before
 * the next one.
 */
#include "museum/world/characters/animation/NearerToCamera.h"

#include "engine/base/Smoothing.h"
#include "engine/scene/World.h"
#include "museum/world/Axes.h"

namespace Vantorel::Museum {

using namespace Engine;

void NearerToCamera::OnLateFrame() {
  constexpr float kBeforeShadow = 0.1f, kSpeed = 3;
  if (!body || !animation_) return;
  // From 0.1 to the default 0.7 takes 0.2 seconds.
  nearer_ = MoveTowards(nearer_, animation_->IsSitting() ? onSeats : kBeforeShadow,
                        kSpeed * static_cast<float>(GameClock().delta));
  shift_ = glm::inverse(Self().WorldRotation()) * -kViewAxis * nearer_;
  body->SetLocalPosition(body->LocalPosition() + shift_);
}

void NearerToCamera::GoBack() {
  // Clearing the shift makes a second call change nothing.
  if (body) body->SetLocalPosition(body->LocalPosition() - std::exchange(shift_, Vec3(0)));
}

}  // namespace Vantorel::Museum
