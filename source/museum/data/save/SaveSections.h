#pragma once

#include "engine/base/Event.h"
#include "engine/scene/Shared.h"
#include "museum/data/content/AssetRecords.h"
#include "museum/data/content/WorldRecords.h"
#include "museum/data/save/SaveFile.h"

namespace Vantorel::Museum {

// Where the owners of the save's sections subscribe, each to its own:
//
//   auto& sections = SaveSections::Current();
//   sections.Writing.Subscribe(*this, [this](SaveFile& save) { save.DonationBoxData = GetPersistence(); });
//   sections.DonationBox.Subscribe(*this, &DonationBox::Load);
struct SaveSections {
  static SaveSections& Current() { return Engine::Shared<SaveSections>(); }

  // A save is being put together. Music, daily rewards and donation box fill in their fields; the building
  // calls Progression::UpdateRoom for each room, and the cast CharacterIsSpawnedAt for everybody.
  Engine::Event<SaveFile&> Writing;

  // A save is being restored: these are raised in this order, with all of an older version upgraded.

  // Show the object at that placement index, at once.
  Engine::Event<const ObjectDefinition&, int> Placement;
  // Have the character there, fading in; snap her to the walkable area if told to.
  Engine::Event<CharacterId, Engine::Vec3, bool> CharacterPosition;
  // Glide there.
  Engine::Event<Engine::Vec3> CameraPosition;
  Engine::Event<CharacterId, const std::string&> CharacterSkin;
  // For one room after the other. The darkness is set at once.
  Engine::Event<const std::string&> RoomUnlocked, RoomFinished;
  Engine::Event<const std::string&, float> RoomDarkness;
  // Play it now, with a cross-fade of one second.
  Engine::Event<const AssetGroupDefinition&> MusicPool;
  Engine::Event<const SaveFile&> DailyRewards;
  // Only when it was night.
  Engine::Event<> NightMode;
  Engine::Event<const DonationPersistence&> DonationBox;
};

}  // namespace Vantorel::Museum
