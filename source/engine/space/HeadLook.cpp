#include "engine/space/HeadLook.h"

namespace Engine {

void HeadLook::OnLateFrame() {
  constexpr float kLastSeen = 110, kBehind = 170;  // degrees to the side, between which the head lets go
  if (!head || (weight <= 0 && aside == 0)) return;
  const Quat body = Self().WorldRotation();
  const Vec3 towards = glm::inverse(body) * (position - head->WorldPosition());
  const float yaw = glm::degrees(std::atan2(towards.x, towards.z));
  const float pitch = glm::degrees(std::atan2(-towards.y, std::hypot(towards.x, towards.z)));
  const float share = std::clamp(weight, 0.f, 1.f) * (1 - glm::smoothstep(kLastSeen, kBehind, std::abs(yaw)));
  const Vec3 look =
      Vec3(std::clamp(pitch, -mostPitch, mostPitch), std::clamp(yaw, -mostYaw, mostYaw), 0) * share;
  const Quat turn = FromEuler(look + Vec3(0, aside, 0));
  unturned_ = head->LocalRotation();
  head->SetWorldRotation(body * turn * glm::inverse(body) * head->WorldRotation());
}

void HeadLook::TurnBack() {
  if (head && unturned_) head->SetLocalRotation(*unturned_);
  unturned_.reset();
}

}  // namespace Engine
