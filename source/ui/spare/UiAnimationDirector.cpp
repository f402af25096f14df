/*
 * Waits for the delay and then plays the animation, in a coroutine that doesn't belong to this
 * component.
 */
#include "ui/spare/UiAnimationDirector.h"

#include "utils/CollectionExtensions.h"
#include "utils/CoroutineDirector.h"

namespace Zelbrook::Vtui::inline Tools {

using Engine::Seconds;
using Utils::CoroutineDirector;

void UiAnimationDirector::OnEnable() {
  if (!PlayOnEnable || !Target || !Animation) return;
  // Done before the delay, so that the object already waits in the animation's first state.
  Animation->SetInitialState(*Target, Backwards);
  Utils::AllSetEnabled(DisableUntilPlay, false);
  // The list is copied because this component may be gone when the delay ends.
  CoroutineDirector::StartCoroutine(Seconds{Delay})
      .Then([waiting = DisableUntilPlay] { Utils::AllSetEnabled(waiting, true); })
      .Then(Animation->Play(Target, Backwards));
}

void UiAnimationDirector::PlayInTime(bool backwards) {
  if (Animation) CoroutineDirector::StartCoroutine(Seconds{Delay}).Then(Animation->Play(Target, backwards));
}

}  // namespace Zelbrook::Vtui::inline Tools
