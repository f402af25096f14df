/*
 * Hides sudden jumps of the arms, chest and head when a clip turns them faster than their speed
 * limit. Such a limb starts from the rotation it last showed and fades into the clip's moving pose
 * within 0.35 seconds. The check for a jump must come before the blend, which overwrites both the
 * joint and the rotations kept for the next check.
 */
#include "museum/world/characters/pose/Inertia.h"

#include "engine/scene/World.h"
#include "museum/world/characters/acting/CharacterAnimationManager.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr double kBlendSeconds = 0.35;

}  // namespace

void Inertia::OnCreate() {
  // In degrees per second: at 60 frames per second, an arm may turn about 11.7 degrees per frame,
  // and the chest or head 8.
  constexpr float kMaxArmSpeed = 700, kMaxBodySpeed = 480;
  animation_ = Self().Get<CharacterAnimationManager>();
  for (const char* joint : {"LeftArm", "LeftArm/LeftForearm", "RightArm", "RightArm/RightForearm"})
    limbs_.push_back({chest->Find(joint)->As<SpaceNode>(), kMaxArmSpeed});
  limbs_.push_back({chest, kMaxBodySpeed});
  limbs_.push_back({chest->Find("Head")->As<SpaceNode>(), kMaxBodySpeed});
}

void Inertia::ChangePose(float frameSeconds) {
  const bool canContinuePose = CanContinuePreviousPose();
  const bool isStandingOrWalking = animation_->Idle();
  const bool canStartBlend = canContinuePose && isStandingOrWalking;
  for (Limb& limb : limbs_) {
    if (!canContinuePose) limb.blendEnds = 0;
    if (canStartBlend && HasClipTurnedLimbTooFast(limb, frameSeconds)) StartBlendFromPreviousPose(limb);
    BlendFromOldPoseToAnimationClip(limb);
  }
}

bool Inertia::HasClipTurnedLimbTooFast(const Limb& limb, float frameSeconds) {
  // Both rotations are the clip's own, so a running blend doesn't count as a fast turn.
  const float degrees = DegreesBetween(limb.previousClipRotation, limb.joint->LocalRotation());
  return degrees > limb.maxSpeed * frameSeconds;
}

void Inertia::StartBlendFromPreviousPose(Limb& limb) {
  // Multiplied by the clip's rotation, this difference gives back the rotation last shown, so the
  // blend starts without a jump, even in the middle of another blend.
  limb.differenceFromClip = limb.previousShownRotation * glm::inverse(limb.joint->LocalRotation());
  limb.blendEnds = GameClock().now + kBlendSeconds;
}

// Returns false if the character takes its new pose at once, because it was inactive or placed elsewhere.
bool Inertia::CanContinuePreviousPose() {
  constexpr float kMaxDistancePerFrame = 0.5f;
  const bool isFirstFrameAfterPause = !std::exchange(hasPreviousFrame_, true);
  // Don't update previousPosition_ in this frame. The next frame compares the character's position with it,
  // and so notices if the character was placed elsewhere while it was inactive.
  if (isFirstFrameAfterPause) return false;
  const Vec3 position = Self().WorldPosition();
  // The new position is stored even after a jump, so only that frame cuts off the blends.
  return glm::distance(std::exchange(previousPosition_, position), position) < kMaxDistancePerFrame;
}

void Inertia::BlendFromOldPoseToAnimationClip(Limb& limb) {
  const Quat clipRotation = limb.joint->LocalRotation();
  limb.previousClipRotation = limb.previousShownRotation = clipRotation;
  if (GameClock().now >= limb.blendEnds) return;
  // With 0.0875 seconds left, the fraction is 0.25 and the smoothed blend about 0.16, so the clip
  // already dominates.
  const auto remainingFraction = static_cast<float>((limb.blendEnds - GameClock().now) / kBlendSeconds);
  const float blend = glm::smoothstep(0.f, 1.f, remainingFraction);
  limb.previousShownRotation = Slerp(kNoRotation, limb.differenceFromClip, blend) * clipRotation;
  limb.joint->SetLocalRotation(limb.previousShownRotation);
}

}  // namespace Vantorel::Museum
