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

Routine Fade(ObjectPlacement& placement, float targetOpacity, float seconds) {
  return Tween::Start(seconds, placement.Opacity(), targetOpacity,
                      [&placement](float opacity) { placement.SetOpacity(opacity); });
}

Routine FadeOut(ObjectPlacement& placement, float seconds) {
  co_await Fade(placement, 0, seconds);
  placement.Disable();
}

void EnableUnseen(ObjectPlacement& placement) {
  placement.Enable();
  placement.SetOpacity(0);
}

void PlaySound(const PlacementAnimationDefinition& transition) {
  SoundEffectBank* bank = SoundEffectBank::Instance();
  if (!bank || !transition.HasSoundEffect || !transition.SoundEffectClip) return;
  const float volume = Shared<SoundCrowding>().VolumeAt(GameClock().now);
  bank->After(transition.InitialAudioDelay, [bank, volume, sound = transition.SoundEffectClip] {
    bank->Play(sound, volume, Shared<Random>().Between(kLowestPitch, kHighestPitch));
  });
}

// Starts the effects of the new look, and returns the length of its clip in seconds.
float BringOn(ObjectPlacement& placement, const PlacementAnimationDefinition& transition) {
  placement.SpawnPassingEffect(transition, transition.Duration());
  if (transition.EnableStencil)
    placement.EnableStencil(transition.StencilLayer, transition.StencilCompare, transition.Duration());
  return transition.AnimateCurrentKeyframePlacement ? placement.Play(transition.CurrentKeyframeClip) : 0;
}

}  // namespace

Routine Vanish(ObjectPlacement& from) {
  return FadeOut(from, kSlowSeconds);
}

Routine CrossFade(ObjectPlacement* from, ObjectPlacement& to, const PlacementAnimationDefinition* flourish) {
  EnableUnseen(to);
  const float coming = flourish ? BringOn(to, *flourish) : 0;
  co_await Tween::Start(kQuickSeconds, 0.f, 1.f, [&to, from](float share) {
    to.SetOpacity(std::min(2 * share, 1.f));
    if (from) from->SetOpacity(1 - share);
  });
  if (from) from->Disable();
  co_await Seconds{coming - kQuickSeconds};
}

Routine Slide(ObjectPlacement* from, ObjectPlacement& to) {
  EnableUnseen(to);
  if (!from) {
    co_await Fade(to, 1, kSlowSeconds);
    co_return;
  }
  co_await to.ContinueWhenVisualsLoaded();
  to.SetOpacity(1);
  from->Disable();
  co_await Tween::Start(kSlowSeconds, from->Self().LocalPosition() - to.Self().LocalPosition(), Vec3(0),
                        [&to](Vec3 away) { to.Body().SetLocalPosition(away); });
}

Routine Play(ObjectPlacement* from, ObjectPlacement& to, const PlacementAnimationDefinition* transition) {
  EnableUnseen(to);
  co_await to.ContinueWhenVisualsLoaded();
  if (!transition) co_return;
  PlaySound(*transition);

  float going = 0;
  if (from && transition->AnimatePreviousKeyframePlacement) {
    going = from->Play(transition->PreviousKeyframeClip);
  } else if (from) {
    co_await FadeOut(*from, kQuickSeconds);
  }
  const float coming = BringOn(to, *transition);
  co_await Seconds{going};
  if (from) from->Disable();
  to.SetOpacity(1);
  // End in this frame, so that the animation of the new look starts without a gap.
  if (coming <= 0) co_return;
  co_await Seconds{coming - going};
  co_await NextFrame{};
}

Routine Celebrate(ObjectPlacement& chosen, const PlacementAnimationDefinition& transition) {
  PlaySound(transition);
  co_await Seconds{BringOn(chosen, transition)};
}

float SoundCrowding::VolumeAt(double now) {
  constexpr double kWindow = 0.5, kWindowGrowth = 0.25, kWindowOfFullVolume = 5;
  constexpr float kSofter = 0.8f;
  if (now >= nextFullVolumeTime_) {
    nextFullVolumeTime_ = now + kWindow;
    return volume_ = 1;
  }
  // This time is at most 0.75 seconds from now, so full volume returns soon after the last sound, however
  // many there were.
  nextFullVolumeTime_ = std::min(nextFullVolumeTime_, now + kWindow) + kWindowGrowth;
  const auto afterAPause = static_cast<float>((nextFullVolumeTime_ - now) / kWindowOfFullVolume);
  return volume_ = std::min(volume_ * kSofter, afterAPause);
}

}  // namespace Vantorel::Museum::Transitions
