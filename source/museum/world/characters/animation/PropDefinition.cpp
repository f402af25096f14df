#include "museum/world/characters/animation/PropDefinition.h"

#include "engine/base/Smoothing.h"
#include "engine/scene/World.h"

namespace Vantorel::Museum {

using namespace Engine;

void PropDefinition::OnLateFrame() {
  if (OrientToLeftHand && OrientPropTarget)
    Self().SetWorldRotation(LookAlong(OrientPropTarget->WorldPosition() - Self().WorldPosition()));
}

void BookReadLookTarget::OnEnable() {
  if (LookTarget) offset_ = LookTarget->WorldPosition() - Self().WorldPosition();
}

void BookReadLookTarget::OnFrame() {
  if (!LookTarget || LineCount < 1 || LineReadSpeed <= 0) return;
  const auto lines = static_cast<float>(std::fmod(GameClock().now / LineReadSpeed, LineCount));
  const Vec3 onPage = ColumnDirection * std::floor(lines) + LineDirection * glm::fract(lines);
  offset_ = MoveTowards(offset_, Self().WorldRotation() * onPage, static_cast<float>(GameClock().delta));
  LookTarget->SetWorldPosition(Self().WorldPosition() + offset_);
}

}  // namespace Vantorel::Museum
