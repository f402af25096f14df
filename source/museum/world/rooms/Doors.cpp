/*
 * Swings doors and plays the clips of the light in a doorway. A change of darkness in either room
 * can close the light but doesn't open it again; that takes another call of Open.
 */
#include "museum/world/rooms/Doors.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr float kDusk = 0.2f;

}  // namespace

void DoorAnimation::Open() {
  if (!LeadsTo || LeadsTo->Unlocked) SwingTo(OpenRotation);
}

void DoorAnimation::SwingTo(Vec3 angles) {
  // Starts from the current rotation, so a door that is reversed halfway doesn't jump.
  const auto turn = [this, from = Self().WorldRotation(), to = FromEuler(angles)](float fraction) {
    Self().SetWorldRotation(Slerp(from, to, fraction));
  };
  currentAnimation_.Kill();
  currentAnimation_ = Animate(*this, 0.f, 1.f, Duration, turn).Eased(Ease::QuadEaseInOut);
}

void DoorLightAnimation::OnEnable() {
  for (const auto& room : {DarkRoom, LightRoom})
    subscriptions_.push_back(
        room->Darkness.Changed.Subscribe([this](const auto&, float) { DarknessChanged(); }));
}

void DoorLightAnimation::DarknessChanged() {
  shouldClose_ = DarkRoom->Darkness.Value() < kDusk || LightRoom->Darkness.Value() > kDusk;
  if (shouldClose_) Close();
}

void DoorLightAnimation::Open() {
  // While shouldClose_ is set, isOpen_ stays false, so a later Close plays nothing.
  if (!shouldClose_ && !std::exchange(isOpen_, true)) Animator->Play(OpenAnim);
}

void DoorLightAnimation::Close() {
  if (std::exchange(isOpen_, false)) Animator->Play(CloseAnim);
}

}  // namespace Vantorel::Museum
