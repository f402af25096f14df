/*
 * Plays an animation and tells a panel when it begins and ends. The coroutine calls the panel's
 * begin hook, waits for the animation, and calls the matching end hook before onComplete.
 */
#include "ui/UiAnimation.h"
#include "ui/UiElementInstance.h"

namespace Zelbrook::Vtui::inline Definitions {

using namespace Engine;

namespace {

// The animation is a copy and the panel a Ref, because the coroutine can outlive the objects that
// its caller used.
Routine PlayWithHooks(UiAnimation animation, Ref<RectNode> object, bool backwards,
                      std::function<void()> onComplete, Ref<UiElementInstance> element) {
  if (element) backwards ? element->TriggerCloseAnimationBegin() : element->TriggerOpenAnimationBegin();
  co_await animation.Play(std::move(object), backwards, [&] {
    // Tested again, as the panel can be destroyed during the animation.
    if (element)
      backwards ? element->TriggerCloseAnimationComplete() : element->TriggerOpenAnimationComplete();
    if (onComplete) onComplete();
  });
}

}  // namespace

Routine UiAnimation::Play(Ref<RectNode> object, bool backwards, std::function<void()> onComplete,
                          UiElementInstance* eventElement) const {
  return PlayWithHooks(*this, std::move(object), backwards, std::move(onComplete), eventElement);
}

}  // namespace Zelbrook::Vtui::inline Definitions
