/*
 * Checks for the back key in every frame, and passes a press first to `onPressed` and then to the
 * button.
 */
#include "hidden-object/presentation/panels/BackKey.h"

#include "engine/scene/World.h"
#include "ui/PlayerActivityStack.h"

namespace HiddenObject {

void BackKey::OnStart() {
  ignoredUntil_ = Engine::GameClock().now + deafSeconds;
}

void BackKey::OnFrame() {
  auto& activities = Zelbrook::Vtui::PlayerActivityStack::Current();
  // ConsumeBackKey has to come last, because it uses up the press. A panel that is still deaf or
  // not in front must leave it alone.
  if (Engine::GameClock().IsInFuture(ignoredUntil_) || !activities.IsBackKeyHandledBy(Self()) ||
      !activities.ConsumeBackKey())
    return;
  onPressed.Raise();
  if (button && button->Self().IsActive() && button->Self().IsInteractable()) button->Click();
}

}  // namespace HiddenObject
