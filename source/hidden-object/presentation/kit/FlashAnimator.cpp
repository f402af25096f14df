/*
 * Sets the brightness of a picture's colour effect to a start value and lets it return to 1, with
 * an optional click sound when the delay is over.
 */
#include "hidden-object/presentation/kit/FlashAnimator.h"

#include "hidden-object/presentation/kit/HSBAnimator.h"
#include "hidden-object/presentation/sound/AudioManager.h"

namespace HiddenObject {

using namespace Engine;

FlashAnimator::FlashAnimator(Graphic& img, double delay, Action onComplete, double duration, float startValue,
                             bool useSound) {
  auto& effect = HSBAnimator::EffectOf(img);
  // Writes to the effect component itself, which EffectOf shares with HSBAnimator, so two
  // animations of the same picture's brightness would overwrite each other.
  const auto set = [&effect](float value) { effect.brightness = value; };
  tween_ = AnimateTo(effect, [startValue] { return startValue; }, 1.f, duration, set);
  tween_.Delay(delay).OnEnd(std::move(onComplete)).OnStart([useSound] {
    auto* audio = AudioManager::Instance();
    if (useSound && audio) audio->playClick(AudioManager::CLICKS::FLASH_TINKLE);
  });
}

}  // namespace HiddenObject
