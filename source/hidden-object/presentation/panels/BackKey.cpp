#include "hidden-object/presentation/panels/BackKey.h"

#include <ranges>

#include "engine/input/Input.h"
#include "engine/scene/World.h"

namespace HiddenObject {

using namespace Engine;

void BackKey::OnFrame() {
  if (Self().GetWorld().Get<Input>().WentDown(Key::Back) && !IsCovered()) onPressed.Raise();
}

bool BackKey::IsCovered() const {
  for (Node* panel : Self().Parent()->Children() | std::views::reverse) {
    if (panel->Get<BackKey>()) return panel != &Self();
  }
  return false;
}

}  // namespace HiddenObject
