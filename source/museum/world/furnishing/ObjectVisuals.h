#pragma once

#include "museum/world/furnishing/ObjectPlacement.h"
#include "museum/world/furnishing/PlacementChange.h"
#include "utils/CoroutinePlus.h"

namespace Vantorel::Museum {

class RoomDefinition;

// Shows one of the appearances of an object, such as a ruined or a restored bench, and the transition from
// one to the next. MuseumFurnisher decides which appearance is shown.
class ObjectVisuals : public Engine::SpaceComponent {
 public:
  // Creates the node for an object that has no node yet. Call AddPlacements afterwards to add the object's
  // appearances.
  static ObjectVisuals& BuildContainer(const ObjectDefinition& object, Engine::Node& parent);
  // Adds an ObjectPlacement for each appearance that is in the object's record and not in this component yet.
  void AddPlacements(const ObjectDefinition& object, const Engine::MaterialRef& defaultMaterial,
                     RoomDefinition* room);
  // Moves the object to the position in its record, and each of its appearances to its own offset from there.
  void UpdatePositions(const ObjectDefinition& object);

  Museum::ObjectId ObjectId;
  std::vector<Engine::Ref<ObjectPlacement>> Placements;  // in the order of their indices
  std::shared_ptr<const PlacementAnimations> Animations;

  // Returns null if there is no such placement.
  ObjectPlacement* PlacementAt(int index) const;
  // Returns -1 if there is no such placement, and for the id -1.
  int GetPlacementIndexFromPlacementId(PlacementId placementId) const;
  bool HasBeenShownBefore() const { return indexOfShownFurniture_.has_value(); }

  // Changes to another placement, which is one of the object's appearances. An index without a placement
  // hides the object. If another change is still running, it jumps to its end first. The change continues
  // while the museum is hidden.
  Zelbrook::Utils::CoroutinePlus SetObjectPlacementIndex(int newPlacementIndex, PlacementChange::Mode mode);
  // Loads a placement without showing it.
  Engine::Routine PreloadObjectPlacementIndex(int placementIndex);
  // Tries again to load the missing pictures of all placements.
  static Engine::Routine ReloadSprites(Engine::Ref<const ObjectVisuals> self);
  // Plays an animation on one of the object's appearances, by default on the visible one. It replaces the
  // animation that this appearance usually plays.
  void PlayAnimation(std::string_view animationClipId, ObjectPlacement* placement = nullptr);

  // Returns the name of the animation with which a character works on the object before it changes to this
  // placement, or an empty string.
  std::string NameOfCharactersWorkAnimation(int newPlacementIndex) const;
  // Returns the bounds of all appearances that are loaded, including hidden ones.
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
