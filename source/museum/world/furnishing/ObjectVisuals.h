#pragma once

#include "museum/world/furnishing/ObjectPlacement.h"
#include "museum/world/furnishing/PlacementChange.h"
#include "utils/CoroutinePlus.h"

namespace Vantorel::Museum {

class RoomDefinition;

// Shows one of the looks of an object, and the transition from one look to the next. MuseumFurnisher decides
// which look is shown.
class ObjectVisuals : public Engine::SpaceComponent {
 public:
  // Creates the node for an object that has no node yet. Add its looks with AddLooks.
  static ObjectVisuals& Build(const ObjectDefinition& object, Engine::Node& parent);
  // Adds an ObjectPlacement for each look (appearance) that is in the object's record and not in this
  // component yet.
  void AddLooks(const ObjectDefinition& object, const Engine::MaterialRef& defaultMaterial,
                RoomDefinition* room);
  // Moves the object to the position in its record, and its placements (looks) to their offsets from there.
  void UpdatePositions(const ObjectDefinition& object);

  Museum::ObjectId ObjectId;
  std::vector<Engine::Ref<ObjectPlacement>> Placements;  // in the order of their indices
  std::shared_ptr<const PlacementAnimations> Animations;

  // Returns null if there is no such placement.
  ObjectPlacement* PlacementAt(int index) const;
  // Returns -1 if there is no such placement, and for the id -1.
  int GetPlacementIndexFromPlacementId(PlacementId placementId) const;
  bool HasBeenShownBefore() const { return indexOfShownFurniture_.has_value(); }

  // Changes to another placement (look). An index without a placement hides the object. If another change is
  // still running, it jumps to its end first. The change continues while the museum is hidden.
  Zelbrook::Utils::CoroutinePlus SetObjectPlacementIndex(int newPlacementIndex, PlacementChange::Mode mode);
  // Loads a placement without showing it.
  Engine::Routine PreloadObjectPlacementIndex(int placementIndex);
  // Tries again to load the missing pictures of all placements.
  static Engine::Routine ReloadSprites(Engine::Ref<const ObjectVisuals> self);
  // Plays an animation on one of the object's looks, by default on the visible one. It replaces the animation
  // that this look usually plays.
  void PlayAnimation(std::string_view animationClipId, ObjectPlacement* placement = nullptr);

  // Returns the name of the animation with which a character works on the object before it changes to this
  // look, or an empty string.
  std::string CharacterAnimationBeforeChangeTo(int newPlacementIndex) const;
  // Returns the bounds of all looks that are loaded, including hidden ones.
  Engine::Box GetBounds() const;

 private:
  void OnDestroy() override { runningTransition_.Stop(); }

  ObjectPlacement* ShownFurniture() const { return PlacementAt(indexOfShownFurniture_.value_or(-1)); }
  const PlacementAnimationDefinition* FindAnimation(std::string_view name) const;
  const PlacementAnimationDefinition* FindAnimationForChosenFurniture(
      const ObjectPlacement& chosenFurniture) const;
  const PlacementAnimationDefinition* TransitionBetween(const ObjectPlacement* oldFurniture,
                                                        const ObjectPlacement& newFurniture) const;
  std::optional<PlacementAnimationDefinition> TransitionFromRuin(const ObjectPlacement* oldFurniture,
                                                                 const ObjectPlacement& newFurniture) const;
  // Ends a running change at once, and shows its result.
  void FinishRunningTransition();
  void ShowOnlyCurrentFurniture();
  void SetupAnimation();
  Engine::Routine RunTransition(ObjectPlacement* oldFurniture, ObjectPlacement* newFurniture,
                                PlacementChange::Mode mode);
  Engine::Routine ChangeToPreview(ObjectPlacement* oldFurniture, ObjectPlacement& newFurniture);

  std::optional<int> indexOfShownFurniture_;
  bool isPreview_ = false;
  Zelbrook::Utils::CoroutinePlus runningTransition_;
};

}  // namespace Vantorel::Museum
