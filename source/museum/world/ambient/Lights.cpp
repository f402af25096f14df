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

constexpr float kMinOwnIntensity = 0.5f, kDefaultIntensity = 0.8f;

RoomDefinition* FindOpenAirRoom() {
  auto* building = MuseumBuildingManager::Current();
  if (!building) return nullptr;
  const auto& rooms = building->AllRooms();
  const auto found = std::ranges::find_if(rooms, [](const auto& room) { return room->IsOpenAir; });
  return found == rooms.end() ? nullptr : found->Get();
}

// Calls `show` with the darkness of the sky, now and after each change. The sky is as dark as the open-air
// room. At the beginning of the game, this room is dark because it is neglected and not because it is night,
// so this initial darkness is subtracted.
void ObserveSkyDarkness(Component& owner, const std::function<void(float darkness)>& show) {
  RoomDefinition* openAirRoom = FindOpenAirRoom();
  if (!openAirRoom) return show(0);
  const auto showSky = [show, neglectedDarkness = openAirRoom->DefaultDarkness](float roomDarkness) {
    const bool isDarkerThanNeglected = roomDarkness > neglectedDarkness;
    show(isDarkerThanNeglected ? (roomDarkness - neglectedDarkness) / (1 - neglectedDarkness) : 0);
  };
  showSky(openAirRoom->Darkness.Value());
  openAirRoom->Darkness.Changed.Subscribe(
      owner, [showSky](const auto& darkness, float) { showSky(darkness.Value()); });
}

// Calls `show` with the darkness of the room to which the component's furniture belongs, now and after each
// change. Does nothing if the component isn't part of a piece of furniture. Also does nothing in the open-air
// room, where only the sky's darkness counts.
void ObserveRoomDarkness(Component& part, const std::function<void(float darkness)>& show) {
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
    targetIntensity = Light->intensity < kMinOwnIntensity ? kDefaultIntensity : Light->intensity;
}

void FadeLightIn::OnLateFrame() {
  const auto fraction = static_cast<float>(GameClock().now - start_);
  Light->intensity = targetIntensity * std::min(fraction, 1.f);
  if (fraction > 1) SetEnabled(false);
}

void FlickerLight::OnFrame() {
  const float noise = glm::perlin(Vec2(GameClock().now * FlickerSpeed, 0));
  Light->intensity = Mix(MinBrightness, MaxBrightness, std::clamp(noise + 0.5f, 0.f, 1.f));
}

// Hides the light, which consists of the mesh and the particles on this node, until OnStart has set its
// colour. Without this, a light that is created in the middle of a frame would flash.
void SkyTint::OnCreate() {
  SetTint({1, 1, 1, 0});
}

void SkyTint::OnStart() {
  ObserveSkyDarkness(*this, [this](float darkness) {
    skyDarkness_ = darkness;
    UpdateTint();
  });
  ObserveRoomDarkness(*this, [this](float darkness) {
    constexpr float kDarknessOfFullTint = 0.15f;
    roomDarkness_ = std::min(darkness / kDarknessOfFullTint, 1.f);
    UpdateTint();
  });
}

void SkyTint::UpdateTint() {
  SetTint(Mix(Day, Night, std::max(skyDarkness_, roomDarkness_)));
}

void SkyTint::SetTint(Color tint) {
  if (auto* mesh = Self().Get<MeshRenderer>()) mesh->tint = tint;
  if (auto* particles = Self().Get<SpaceParticles>()) particles->color = tint;
}

void RoomLight::OnStart() {
  constexpr float kDarknessWithoutLight = 0.8f;
  ObserveRoomDarkness(*this, [this](float darkness) { Self().SetActive(darkness < kDarknessWithoutLight); });
}

void DaytimeSound::OnStart() {
  ObserveSkyDarkness(*this,
                     [this](float darkness) { Self().Get<PositionalAudio>()->VolumeBoost = 1 - darkness; });
}

}  // namespace Vantorel::Museum
