#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Random.h"
#include "museum/scripting/intents/ChoiceIntents.h"

namespace Vantorel::Museum {

class MuseumBuildingManager;

// What the player can change by pressing on an object: that object, or the upgrade group that it belongs to.
struct Upgradable {
  static constexpr size_t kMostOffered = 3;

  // In an open room, and with a look that may be changed.
  static bool IsDefinitionSelectable(const ObjectDefinition& object, MuseumBuildingManager& building);
  // Furniture first; walls and floors too, unless there is enough of it to choose from. Each comes once.
  static std::vector<Upgradable> Along(const Engine::Ray& ray, MuseumBuildingManager& building);
  // Entries for the dialog that asks which one is meant; of too many, some by chance.
  static std::vector<UpgradeChoice> Offer(const std::vector<Upgradable>& candidates, Engine::Random& random);

  // Its objects as they are now. A miss is logged with the description.
  std::vector<ObjectDefinition> Objects(
      std::string_view description = "Referenced from object group (see data)") const;

  ObjectId objectId;  // the one that was touched
  std::optional<ObjectGroupId> groupId;
};

}  // namespace Vantorel::Museum
