#include "museum/world/ambient/Lights.h"

#include <glm/gtc/noise.hpp>

#include "engine/scene/World.h"
#include "engine/space/SpaceParticles.h"
#include "museum/assets/sound/PositionalAudio.h"
#include "museum/world/furnishing/ObjectPlacement.h"
#include "museum/world/rooms/MuseumBuildingManager.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr float kDimBelow = 0.5f, kUsualIntensity = 0.8f;

RoomDefinition* OpenAir() {
  auto* building = MuseumBuildingManager::Current();
  if (!building) return nullptr;
  const auto& rooms = building->AllRooms();
  const auto found = std::ranges::find_if(rooms, [](const auto& room) { return room->IsOpenAir; });
  return found == rooms.end() ? nullptr : found->Get();
}

// Calls `show` with the darkness of the sky, now and after each change. The sky is as dark as the open-air
// room. The darkness with which this room begins doesn't count, because it stands for neglect and not for
// night.
void FollowSky(Component& owner, const std::function<void(float darkness)>& show) {
  RoomDefinition* openAir = OpenAir();
  if (!openAir) return show(0);
  const auto follow = [show, neglect = openAir->DefaultDarkness](float darkness) {
    show(darkness > neglect ? (darkness - neglect) / (1 - neglect) : 0);
  };
  follow(openAir->Darkness.Value());
  openAir->Darkness.Changed.Subscribe(owner, [follow](const auto& air, float) { follow(air.Value()); });
}

// Calls `show` with the darkness of the room to which the component's furniture belongs, now and after each
// change. Does nothing outside of furniture, and in the open air, where only the sky's darkness counts.
void FollowRoom(Component& part, const std::function<void(float darkness)>& show) {
  const auto* furniture = part.Self().GetInParents<ObjectPlacement>();
  const auto* building = MuseumBuildingManager::Current();
  RoomDefinition* room = furniture && building ? building->GetRoomById(furniture->RoomId()) : nullptr;
  if (!room || room->IsOpenAir) return;
  show(room->Darkness.Value());
  room->Darkness.Changed.Subscribe(part, [show](const auto& darkness, float) { show(darkness.Value()); });
}

}  // namespace

void FadeLightIn::OnEnable() {
  start_ = GameClock().now;
  if (targetIntensity <= 0)
    targetIntensity = Light->intensity < kDimBelow ? kUsualIntensity : Light->intensity;
}

void FadeLightIn::OnLateFrame() {
  const auto share = static_cast<float>(GameClock().now - start_);
  Light->intensity = targetIntensity * std::min(share, 1.f);
  if (share > 1) SetEnabled(false);
}

void FlickerLight::OnFrame() {
  const float noise = glm::perlin(Vec2(GameClock().now * FlickerSpeed, 0));
  Light->intensity = Mix(MinBrightness, MaxBrightness, std::clamp(noise + 0.5f, 0.f, 1.f));
}

// Invisible until OnStart has set the right colour. Otherwise a light that is created in the middle of a
// frame would flash.
void SkyTint::OnCreate() {
  Colour({1, 1, 1, 0});
}

void SkyTint::OnStart() {
  FollowSky(*this, [this](float darkness) {
    sky_ = darkness;
    Show();
  });
  FollowRoom(*this, [this](float darkness) {
    constexpr float kDusk = 0.15f;
    room_ = std::min(darkness / kDusk, 1.f);
    Show();
  });
}

void SkyTint::Show() {
  Colour(Mix(Day, Night, std::max(sky_, room_)));
}

void SkyTint::Colour(Color tint) {
  if (auto* mesh = Self().Get<MeshRenderer>()) mesh->tint = tint;
  if (auto* particles = Self().Get<SpaceParticles>()) particles->color = tint;
}

void RoomLight::OnStart() {
  constexpr float kLightsOut = 0.8f;
  FollowRoom(*this, [this](float darkness) { Self().SetActive(darkness < kLightsOut); });
}

void DaytimeSound::OnStart() {
  FollowSky(*this, [this](float darkness) { Self().Get<PositionalAudio>()->VolumeBoost = 1 - darkness; });
}

}  // namespace Vantorel::Museum
