#include "museum/world/characters/pose/Reach.h"

#include "engine/base/Smoothing.h"

namespace Vantorel::Museum {

using namespace Engine;

void Reach::OnCreate() {
  work_ = Self().Get<AtWork>();
  locomotion_ = Self().Get<CharacterLocomotion>();
  feet_ = Self().Get<Footwork>();
  grasp_.emplace(*body);
}

void Reach::Lay(float seconds) {
  const auto part = work_->HandholdPosition();
  if (part) part_ = *part;
  if (!work_->ContinueWork() && feet_->aside == Vec3(0) && reaches_ == 0 && holdsPart_ == 0 && !part) return;
  StepUp(seconds);
  KeepHandsOnThing(seconds);
  constexpr float kSeconds = 0.35f;
  holdsPart_ = MoveTowards(holdsPart_, part ? 1.f : 0.f, seconds / kSeconds);
  if (holdsPart_ > 0) grasp_->Take(part_, glm::smoothstep(0.f, 1.f, holdsPart_));
}

void Reach::StepUp(float seconds) {
  Vec3& offset = feet_->aside;
  const Vec3 before = offset, moved = work_->TakeMovedOffset();
  if (reaches_ == 1 && moved != Vec3(0)) {
    feet_->Follow(moved);
    offset += moved;
  }
  const Vec3 goal = work_->Step();
  const float left = glm::distance(offset, goal), step = work_->Speed() * seconds;
  const bool arrives = left <= step;
  if (left > 0 && locomotion_->Idle())
    locomotion_->StepOnTheSpot(arrives ? 0 : work_->Speed() / Approach::kSpeed);
  if (left > 0) feet_->LetClipsMoveLegs();
  offset = arrives ? goal : offset + (goal - offset) * (step / left);
  shadow->FloorOffset += offset - before;
  body->SetLocalPosition(body->LocalPosition() + Vec3(glm::inverse(Self().ToWorld()) * Vec4(offset, 0)));
}

void Reach::KeepHandsOnThing(float seconds) {
  constexpr float kSeconds = 0.25f;
  reaches_ = MoveTowards(reaches_, work_->HasHandsOnFurniture() ? 1.f : 0.f, seconds / kSeconds);
  const auto away = work_->OffsetToHandhold();
  if (reaches_ > 0 && away) grasp_->Reach(*away * glm::smoothstep(0.f, 1.f, reaches_), *feet_);
}

}  // namespace Vantorel::Museum
