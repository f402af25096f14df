#include "museum/world/characters/animation/PropDefinition.h"

#include "engine/base/Smoothing.h"
#include "engine/scene/World.h"

namespace Vantorel::Museum {

using namespace Engine;

void PropDefinition::OnLateFrame() {
  if (OrientToLeftHand && OrientPropTarget)
    Self().SetWorldRotation(LookAlong(OrientPropTarget->WorldPosition() - Self().WorldPosition()));
  const auto* holder = KeepsUpright ? Self().GetInParents<HeadLook>() : nullptr;
  if (holder) Self().SetWorldRotation(holder->Self().WorldRotation() * atRest_);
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

void TorchAim::OnCreate() {
  atRest_ = Self().LocalRotation();
  gaze_ = Self().GetInParents<HeadLook>();
}

void TorchAim::OnLateFrame() {
  static const Quat kDownToForward = TurnAbout(Vec3(1, 0, 0), -90);
  Self().SetLocalRotation(atRest_);
  if (!gaze_ || gaze_->weight <= 0) return;
  const Quat aim = LookAlong(gaze_->position - Self().WorldPosition()) * kDownToForward;
  Self().SetWorldRotation(Slerp(Self().WorldRotation(), aim, std::min(gaze_->weight, 1.f)));
}

}  // namespace Vantorel::Museum
