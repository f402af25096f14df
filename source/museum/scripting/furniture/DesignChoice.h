#pragma once

#include "engine/routines/Routine.h"
#include "museum/data/content/WorldRecords.h"
#include "museum/scripting/furniture/Placing.h"
#include "museum/scripting/methods/ScriptingEnums.h"

namespace Vantorel::Museum {

// Lets the player choose the design of one object, or of several objects that change together. While the
// player chooses, the camera shows the objects and most characters are hidden, as `zoomIn` and
// `characterVisibility` say. Afterwards the objects get the chosen design, the characters return, and the
// camera moves as `zoomOut` says. If the choice can't be cancelled, damaged furniture already shows the first
// selectable design when the dialog opens.
struct DesignChoice {
  // Creates a choice that the player has requested, for example by pressing the furniture. It costs coins and
  // can be cancelled. Afterwards, the camera doesn't move back to its old position.
  static DesignChoice RequestedByPlayer(std::vector<ObjectDefinition> objects,
                                        std::optional<ObjectGroupId> groupId = {});

  static Engine::Routine Offer(DesignChoice choice);
  // Gives the objects the first selectable design without asking the player, for example when a task is
  // completed without playing its script.
  void ChangeToFirstSelectableDesign() const;

  std::vector<ObjectDefinition> objects;
  std::optional<ObjectGroupId> groupId;  // set if the objects change their design together as a group

  UpgradeZoomInType zoomIn = UpgradeZoomInType::FitAllObjects;
  UpgradeZoomOutType zoomOut = UpgradeZoomOutType::FitUpgradesAndCharacter;
  CharacterVisibility characterVisibility = CharacterVisibility::MainCharacterOnly;
  bool transitionAfterUpgrades = true;
  float objectAnimationDelay = Placing::kSecondsBetweenObjects;
  std::optional<float> timeout;  // seconds to wait for the change; by default until it is finished
  int upgradeCost = 0;           // price of each design except the current one
  bool allowCancel = false;
  // True if the player skips this part of the story. Then no characters work on the furniture before it
  // changes.
  bool isSkipped = false;
};

}  // namespace Vantorel::Museum
