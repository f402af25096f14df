#include "hidden-object/presentation/panels/BackKey.h"

#include "engine/scene/World.h"
#include "ui/AttentionTurns.h"

namespace HiddenObject {

void BackKey::OnStart() {
  ignoredUntil_ = Engine::GameClock().now + deafSeconds;
}

void BackKey::OnFrame() {
  auto& turns = Zelbrook::Vtui::AttentionTurns::Current();
  if (Engine::GameClock().IsBefore(ignoredUntil_) || !turns.HandlesBackKey(Self()) || !turns.ConsumeBackKey())
    return;
  onPressed.Raise();
  if (button && button->Self().IsActive() && button->Self().IsInteractable()) button->Click();
}

}  // namespace HiddenObject
