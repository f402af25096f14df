#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/Random.h"
#include "museum/scripting/intents/ChoiceIntents.h"

namespace Vantorel::Museum {

class MuseumBuildingManager;

// An object whose design the player can change with a long press. If the object belongs to an upgrade group,
// all objects of the group change their designs together.
struct UpgradableObject {
  static constexpr size_t kMaxChoicesInDialog = 3;

  // Returns whether the object is in an unlocked room and has a design that the player may change.
  static bool IsDefinitionSelectable(const ObjectDefinition& object, MuseumBuildingManager& building);
  // Returns everything that the ray hits and the player may change, without duplicates, furniture first.
  // Walls and floors are included only if there are fewer than kMaxChoicesInDialog such pieces of furniture.
  static std::vector<UpgradableObject> FindAlong(const Engine::Ray& ray, MuseumBuildingManager& building);
  // Returns the entries for a dialog that asks the player which candidate to change. If there are more than
  // kMaxChoicesInDialog, the entries are chosen at random.
  static std::vector<UpgradeChoice> MakeDialogEntries(const std::vector<UpgradableObject>& candidates,
                                                      Engine::Random& random);

  // Returns the objects with their current data. An object that is missing in the content is left out and
  // logged together with the description.
  std::vector<ObjectDefinition> Objects(
      std::string_view description = "Referenced from object group (see data)") const;

  ObjectId objectId;  // the touched object
  std::optional<ObjectGroupId> groupId;
};

}  // namespace Vantorel::Museum
