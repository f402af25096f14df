#include "museum/world/furnishing/Transitions.h"

#include "engine/base/Random.h"
#include "engine/scene/World.h"
#include "museum/assets/sound/SoundEffectBank.h"
#include "utils/Tween.h"

namespace Vantorel::Museum::Transitions {

using namespace Engine;
using Zelbrook::Utils::Tween;

namespace {

constexpr float kQuickSeconds = 0.2f, kSlowSeconds = 1;
constexpr float kLowestPitch = 0.9f, kHighestPitch = 1.1f;

Routine Fade(ObjectPlacement& furniture, float targetOpacity, float seconds) {
  return Tween::Start(seconds, furniture.Opacity(), targetOpacity,
                      [&furniture](float opacity) { furniture.SetOpacity(opacity); });
}

Routine FadeOut(ObjectPlacement& furniture, float seconds) {
  co_await Fade(furniture, 0, seconds);
  furniture.Disable();
}

void EnableInvisible(ObjectPlacement& furniture) {
  furniture.Enable();
  furniture.SetOpacity(0);
}

void PlaySound(const PlacementAnimationDefinition& transition) {
  SoundEffectBank* bank = SoundEffectBank::Instance();
  if (!bank || !transition.HasSoundEffect || !transition.SoundEffectClip) return;
  const float volume = Shared<SoundVolumeLimiter>().VolumeOfNextSound(GameClock().now);
  bank->After(transition.InitialAudioDelay, [bank, volume, sound = transition.SoundEffectClip] {
    bank->Play(sound, volume, Shared<Random>().Between(kLowestPitch, kHighestPitch));
  });
}

// Returns the volume of a sound that follows closely after another one.
float LowerVolume(float lastVolume, double secondsUntilFullVolume) {
  constexpr float kFactorForEachSound = 0.8f;
  constexpr double kSecondsForVolumeOfOne = 5;
  const auto highestVolume = static_cast<float>(secondsUntilFullVolume / kSecondsForVolumeOfOne);
  return std::min(lastVolume * kFactorForEachSound, highestVolume);
}

// Starts the transition's effect on the new furniture. Returns the duration in seconds of the animation clip
// that the new furniture plays, or 0 if it plays none.
float StartEffects(ObjectPlacement& furniture, const PlacementAnimationDefinition& transition) {
  furniture.SpawnTemporaryEffect(transition, transition.Duration());
  if (transition.EnableStencil)
    furniture.EnableStencil(transition.StencilLayer, transition.StencilCompare, transition.Duration());
  return transition.AnimateCurrentKeyframePlacement ? furniture.Play(transition.CurrentKeyframeClip) : 0;
}

// Lets furniture slide from another position to its own. Only the child node Body moves.
Routine SlideFrom(Vec3 otherPosition, ObjectPlacement& furniture) {
  const Vec3 startOffset = otherPosition - furniture.Self().LocalPosition();
  const auto setOffset = [&furniture](Vec3 offset) { furniture.Body().SetLocalPosition(offset); };
  return Tween::Start(kSlowSeconds, startOffset, Vec3(0), setOffset);
}

}  // namespace

Routine Vanish(ObjectPlacement& oldFurniture) {
  return FadeOut(oldFurniture, kSlowSeconds);
}

Routine CrossFade(ObjectPlacement* oldFurniture, ObjectPlacement& newFurniture,
                  const PlacementAnimationDefinition* newFurnitureAnimation) {
  EnableInvisible(newFurniture);
  const float animationSeconds =
      newFurnitureAnimation ? StartEffects(newFurniture, *newFurnitureAnimation) : 0;
  co_await Tween::Start(kQuickSeconds, 0.f, 1.f, [&newFurniture, oldFurniture](float fraction) {
    newFurniture.SetOpacity(std::min(2 * fraction, 1.f));
    if (oldFurniture) oldFurniture->SetOpacity(1 - fraction);
  });
  if (oldFurniture) oldFurniture->Disable();
  co_await Seconds{animationSeconds - kQuickSeconds};
}

Routine SlideInFromOldPosition(ObjectPlacement* oldFurniture, ObjectPlacement& newFurniture) {
  EnableInvisible(newFurniture);
  if (!oldFurniture) {
    co_await Fade(newFurniture, 1, kSlowSeconds);
    co_return;
  }
  co_await newFurniture.ContinueWhenVisualsLoaded();
  newFurniture.SetOpacity(1);
  oldFurniture->Disable();
  co_await SlideFrom(oldFurniture->Self().LocalPosition(), newFurniture);
}

Routine Play(ObjectPlacement* oldFurniture, ObjectPlacement& newFurniture,
             const PlacementAnimationDefinition* transition) {
  EnableInvisible(newFurniture);
  co_await newFurniture.ContinueWhenVisualsLoaded();
  if (!transition) co_return;
  PlaySound(*transition);

  float oldClipSeconds = 0;
  if (oldFurniture && transition->AnimatePreviousKeyframePlacement) {
    oldClipSeconds = oldFurniture->Play(transition->PreviousKeyframeClip);
  } else if (oldFurniture) {
    co_await FadeOut(*oldFurniture, kQuickSeconds);
  }
  const float newClipSeconds = StartEffects(newFurniture, *transition);
  co_await Seconds{oldClipSeconds};
  if (oldFurniture) oldFurniture->Disable();
  newFurniture.SetOpacity(1);
  // If the transition has no clip for the new furniture, it ends in this frame. The animation that the
  // furniture plays after the transition then starts without a gap.
  const bool isNewClipPlaying = newClipSeconds > 0;
  if (!isNewClipPlaying) co_return;
  co_await Seconds{newClipSeconds - oldClipSeconds};
  co_await NextFrame{};
}

Routine PlayEffectsOnChosenFurniture(ObjectPlacement& chosenFurniture,
                                     const PlacementAnimationDefinition& transition) {
  PlaySound(transition);
  co_await Seconds{StartEffects(chosenFurniture, transition)};
}

// Sounds that follow each other quickly get quieter, and each of them delays the return to full volume. But a
// sound always has full volume if it follows at least 0.75 seconds after the previous one.
float SoundVolumeLimiter::VolumeOfNextSound(double now) {
  constexpr double kSecondsOfLowVolume = 0.5, kExtraSecondsForEachSound = 0.25;
  const bool isLongSinceLastSound = now >= nextFullVolumeTime_;
  if (isLongSinceLastSound) {
    nextFullVolumeTime_ = now + kSecondsOfLowVolume;
    return volume_ = 1;
  }
  nextFullVolumeTime_ = std::min(nextFullVolumeTime_, now + kSecondsOfLowVolume) + kExtraSecondsForEachSound;
  return volume_ = LowerVolume(volume_, nextFullVolumeTime_ - now);
}

}  // namespace Vantorel::Museum::Transitions
