#pragma once

#include "engine/base/Event.h"
#include "engine/scene/Shared.h"
#include "museum/data/content/AssetRecords.h"
#include "museum/data/content/WorldRecords.h"
#include "museum/data/save/SaveFile.h"

namespace Vantorel::Museum {

// Events for the systems that own a section of the save. Each system subscribes to its own events:
//
//   auto& sections = SaveSections::Current();
//   sections.Writing.Subscribe(*this, [this](SaveFile& save) { save.DonationBoxData = GetPersistence(); });
//   sections.DonationBox.Subscribe(*this, &DonationBox::Load);
struct SaveSections {
  static SaveSections& Current() { return Engine::Shared<SaveSections>(); }

  // Raised when a save is created. Subscribers write their data into the SaveFile, or report it to
  // Progression, for example with Progression::UpdateRoom.
  Engine::Event<SaveFile&> Writing;

  // The following events are raised in this order when a save is restored. A save of an older version has
  // already been converted.

  // Raised for each saved object, which must show the design with this index, without a transition. For
  // objects that were added to the game after the save was made, it may be raised later, after RoomDarkness.
  Engine::Event<const ObjectDefinition&, int> ShowDesign;
  // Raised to fade in a character at this position. If the bool is true, the character must be moved to the
  // nearest walkable point.
  Engine::Event<CharacterId, Engine::Vec3, bool> CharacterPosition;
  // Raised to move the camera smoothly to this position.
  Engine::Event<Engine::Vec3> CameraPosition;
  Engine::Event<CharacterId, const std::string&> CharacterSkin;
  // Raised for each room of the save in turn: RoomUnlocked if the room is unlocked, RoomFinished if it is
  // finished, and RoomDarkness in any case. The darkness must change without a transition.
  Engine::Event<const std::string&> RoomUnlocked, RoomFinished;
  Engine::Event<const std::string&, float> RoomDarkness;
  // Raised to play music from this group of tracks, with a cross-fade of one second.
  Engine::Event<const AssetGroupDefinition&> MusicPool;
  Engine::Event<const SaveFile&> DailyRewards;
  // Raised only if it was night in the museum when the save was made.
  Engine::Event<> NightMode;
  Engine::Event<const DonationPersistence&> DonationBox;
};

}  // namespace Vantorel::Museum
