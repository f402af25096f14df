#pragma once

#include "engine/routines/Routine.h"
#include "museum/data/content/WorldRecords.h"
#include "museum/scripting/furniture/Placing.h"
#include "museum/scripting/methods/ScriptingEnums.h"

namespace Vantorel::Museum {

// The player picks a look for one object, or for several that change together. A ruin makes way for the first
// one before she is asked. The camera frames them and bystanders are out of sight while the dialog is up;
// then the look is put in place and all goes back.
struct PlacementChoice {
  // A choice that the player has asked for: it costs coins, can be cancelled, and leaves the camera where it
  // is.
  static PlacementChoice ByThePlayer(std::vector<ObjectDefinition> objects,
                                     std::optional<ObjectGroupId> groupId = {});

  static Engine::Routine Offer(PlacementChoice choice);
  // For a story that is replayed at once.
  void TakeFirstLook() const;

  std::vector<ObjectDefinition> objects;
  std::optional<ObjectGroupId> groupId;  // the upgrade group that they are, if they are one

  UpgradeZoomInType zoomIn = UpgradeZoomInType::FitAllObjects;
  UpgradeZoomOutType zoomOut = UpgradeZoomOutType::FitUpgradesAndCharacter;
  CharacterVisibility characterVisibility = CharacterVisibility::MainCharacterOnly;
  bool transitionAfterUpgrades = true;
  float objectAnimationDelay = Placing::kSecondsBetweenObjects;
  std::optional<float> timeout;  // how long the change is waited for; else until it is done
  int upgradeCost = 0;           // of each look but the present one
  bool allowCancel = false;
  bool isInAHurry = false;  // the player skips the story, and waits for nobody
};

}  // namespace Vantorel::Museum
