#include "hidden-object/presentation/panels/BackKey.h"

#include "ui/Turns.h"

namespace HiddenObject {

void BackKey::OnFrame() {
  auto& turns = Zelbrook::Vtui::Turns::Current();
  if (!turns.IsInFront(Self()) || !turns.HearBackKey()) return;
  onPressed.Raise();
  if (button && button->Self().IsActive() && button->Self().IsInteractable()) button->Click();
}

}  // namespace HiddenObject
