/*
 * TextDisplayTween remembers the node's position and the text's colour once, and OnEnable animates
 * towards these values each time.
 */
#include "museum/world/ambient/Signs.h"

#include "utils/Tween.h"

namespace Vantorel::Museum {

using namespace Engine;

void TextDisplayTween::OnCreate() {
  if (!Text) Text = Self().Get<Engine::Text>();
  basePosition_ = Self().Position();
  if (Text) targetColor_ = Text->color;
}

void TextDisplayTween::OnEnable() {
  if (!Text) return;
  StartRoutine(Zelbrook::Utils::Tween::Start(Duration, [this](float fraction) {
    // At fraction 0.25, the node is 0.75 units from its base position. Starting from the stored
    // base keeps repeated runs from drifting.
    Self().SetPosition(basePosition_ - Vec2(0, 1 - fraction));
    Text->SetColor(targetColor_.WithAlpha(targetColor_.a * fraction));
  }));
}

void ABTextureSwapper::OnStart() {
  for (const auto& node : hideIfNotNewObjects) {
    if (node) node->SetActive(false);
  }
}

}  // namespace Vantorel::Museum
