#include "museum/world/ambient/Movements.h"

#include "engine/canvas/RectNode.h"
#include "engine/scene/World.h"
#include "ui/Turns.h"

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Vtui::Asker;
using Zelbrook::Vtui::Turns;

void AnimateRotationOnEnable::OnFrame() {
  if (progress_ >= 1) return;
  progress_ = Duration > 0 ? std::min(progress_ + static_cast<float>(GameClock().delta) / Duration, 1.f) : 1;
  Self().SetLocalRotation(FromEuler(
      {RotationX.Evaluate(progress_), RotationY.Evaluate(progress_), RotationZ.Evaluate(progress_)}));
}

void Rotate::OnFrame() {
  const Quat turn = FromEuler(Rotation * static_cast<float>(GameClock().delta));
  Self().SetLocalRotation(glm::normalize(Self().LocalRotation() * turn));
}

void ScalePulse::OnFrame() {
  const auto swell = static_cast<float>(std::sin(GameClock().now * Speed + Offset) + 1) / 2;
  const Vec3 target = Mix(MinScale, MaxScale, swell);
  const float share = std::clamp(Easing, 0.f, 1.f);
  if (auto* node = dynamic_cast<SpaceNode*>(&Self()))
    node->SetLocalScale(Mix(node->LocalScale(), target, share));
  if (auto* node = dynamic_cast<RectNode*>(&Self())) node->SetScale(Mix(node->Scale(), Vec2(target), share));
}

void Shy::OnFrame() {
  Animal->SetActive(!Turns::Current().Has(Asker::Story));
}

}  // namespace Vantorel::Museum
