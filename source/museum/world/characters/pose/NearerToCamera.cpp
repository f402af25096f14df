/*
 * Slides the body against the view axis by a gradually changing distance.
 */
#include "museum/world/characters/pose/NearerToCamera.h"

#include "engine/base/Smoothing.h"
#include "museum/world/Axes.h"

namespace Vantorel::Museum {

using namespace Engine;

void NearerToCamera::ChangePose(float frameSeconds) {
  constexpr float kBeforeShadow = 0.1f, kSpeed = 3;
  nearer_ = MoveTowards(nearer_, animation_->IsSitting() ? onSeats : kBeforeShadow, kSpeed * frameSeconds);
  // The inverse rotation expresses the view axis, given in world space, in this node's axes.
  body->SetLocalPosition(body->LocalPosition() + glm::inverse(Self().WorldRotation()) * -kViewAxis * nearer_);
}

}  // namespace Vantorel::Museum
