/*
 * Counts a number up or down in a text, while an optional icon pulses and a sound plays. The
 * constructor sets up both motions, and TimingFor derives their length from the distance to count.
 * The sound component is created only when counting starts, so the callbacks and Destroy reach it
 * through the shared sound_.
 */
#include "hidden-object/presentation/kit/TxtNumAnimator.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/text/Numbers.h"
#include "hidden-object/presentation/sound/AudioManager.h"

namespace HiddenObject {

using namespace Engine;

namespace {

std::string FormatNumber(double value, const std::string& suffix) {
  // Rounding up means that a count down reaches its final number only at the very end: 3.2 is
  // still shown as 4.
  const auto number = static_cast<int64_t>(std::ceil(value));
  return number == 0 || suffix.empty() ? WithThousandsSeparators(number) : std::to_string(number) + suffix;
}

void PlayEndEffects(Text& text) {
  TextFlash::Play(text);
  if (auto* audio = AudioManager::Instance()) audio->playSFX(AudioManager::SFX::BELL_DING);
}

}  // namespace

TxtNumAnimator::Timing TxtNumAnimator::TimingFor(int startNumber, int endNumber) {
  // The 64-bit difference cannot overflow, and the minimum of 1 prevents a division by zero for
  // equal numbers.
  const int64_t steps = std::max<int64_t>(1, std::abs(int64_t{endNumber} - startNumber));
  // A distance of 5 gives 0.5 seconds and 2 pulses, and a distance of 20 gives 0.8 seconds and 5
  // pulses.
  if (steps < 14) return {0.1 * steps, static_cast<int>(13 / steps)};
  if (steps < 27) return {0.04 * steps, 5};
  return {1, 7};
}

TxtNumAnimator::TxtNumAnimator(Text& text, int from, int to, double delay, Action onComplete,
                               std::string suffix, RectNode* icon, bool useSound, double forcedDuration) {
  const Timing timing = TimingFor(from, to);
  Duration = forcedDuration != 0 ? forcedDuration : timing.seconds;
  text.SetText(std::to_string(from));

  const auto showNumber = [&text, suffix](double value) { text.SetText(FormatNumber(value, suffix)); };
  tween_ = AnimateTo(
      text, [from] { return static_cast<double>(from); }, static_cast<double>(to), Duration, showNumber);
  tween_.Delay(delay).Eased(Ease::Linear);
  // The callbacks hold a copy of the shared pointer and not `this`, so they still work if the
  // animator is moved or destroyed.
  tween_.OnStart([&text, useSound, sound = sound_] {
    if (useSound) *sound = text.Self().Add<SoundOfCountingNumber>();
  });
  tween_.OnEnd([&text, sound = sound_, onComplete] {
    if (*sound) {
      (*sound)->Finish();
      PlayEndEffects(text);
    }
    CallIfSet(onComplete);
  });

  if (!icon) return;
  scaleTween_ =
      ScaleTo(*icon, 1.15f, 0.13).Delay(delay).Loops(timing.pulses).OnEnd([icon] { icon->SetScale(1); });
}

void TxtNumAnimator::Destroy() {
  // A killed motion does not run its end callback, so the sound has to be finished here.
  if (*sound_) (*sound_)->Finish();
  tween_.Kill();
  // Completed and not killed, so that the end callback sets the icon back to its normal scale.
  scaleTween_.Complete();
}

}  // namespace HiddenObject
