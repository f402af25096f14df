#pragma once

#include "museum/world/furnishing/DesignChange.h"
#include "museum/world/furnishing/ObjectPlacement.h"
#include "utils/CoroutinePlus.h"

namespace Vantorel::Museum {

class RoomDefinition;

// Shows one of the designs of an object, such as a ruined or a restored bench, and the transition from one to
// the next. MuseumFurnisher decides which design is shown.
class ObjectVisuals : public Engine::SpaceComponent {
 public:
  // Creates the node for an object that has no node yet. Call AddDesigns afterwards to add the object's
  // designs.
  static ObjectVisuals& BuildContainer(const ObjectDefinition& object, Engine::Node& parent);
  // Adds an ObjectPlacement for each design that is in the object's record and not in this component yet.
  void AddDesigns(const ObjectDefinition& object, const Engine::MaterialRef& defaultMaterial,
                  RoomDefinition* room);
  // Moves the object to the position in its record, and each of its designs to its own offset from there.
  void UpdatePositions(const ObjectDefinition& object);

  Museum::ObjectId ObjectId;
  std::vector<Engine::Ref<ObjectPlacement>> Placements;  // in the order of their indices
  std::shared_ptr<const PlacementAnimations> Animations;

  // Returns null if there is no such design.
  ObjectPlacement* DesignAt(int index) const;
  // Returns -1 if the object has no design with this id. The id -1 means "no design".
  int GetPlacementIndexFromPlacementId(PlacementId id) const;
  bool HasBeenShownBefore() const { return indexOfShownDesign_.has_value(); }

  // Changes to another design. An index without a design hides the object. If another change is still
  // running, it jumps to its end first. The change continues while the museum is hidden.
  Zelbrook::Utils::CoroutinePlus SetObjectPlacementIndex(int newDesignIndex, DesignChange::Mode mode);
  // Loads a design without showing it.
  Engine::Routine PreloadObjectPlacementIndex(int designIndex);
  // Tries again to load the missing pictures of all designs.
  static Engine::Routine ReloadSprites(Engine::Ref<const ObjectVisuals> self);
  // Plays an animation on one of the object's designs, by default on the visible one. It replaces the
  // animation that this design usually plays.
  void PlayAnimation(std::string_view animationClipId, ObjectPlacement* design = nullptr);

  // Returns the name of the animation with which a character works on the object before it changes to this
  // design, or an empty string.
  std::string WorkAnimationBeforeChangeTo(int newDesignIndex) const;
  // Returns the bounds of all designs that are loaded, including hidden ones.
  Engine::Box GetBounds() const;

 private:
  void OnDestroy() override { runningTransition_.Stop(); }

  ObjectPlacement* ShownDesign() const { return DesignAt(indexOfShownDesign_.value_or(-1)); }
  const PlacementAnimationDefinition* FindAnimation(std::string_view name) const;
  const PlacementAnimationDefinition* FindAnimationForChosenDesign(const ObjectPlacement& chosenDesign) const;
  const PlacementAnimationDefinition* TransitionBetween(const ObjectPlacement* oldDesign,
                                                        const ObjectPlacement& newDesign) const;
  std::optional<PlacementAnimationDefinition> TransitionFromRuin(const ObjectPlacement* oldDesign,
                                                                 const ObjectPlacement& newDesign) const;
  // Ends a running change at once, and shows its result.
  void FinishRunningTransition();
  void ShowOnlyCurrentDesign();
  void SetupAnimation();
  Engine::Routine RunTransition(ObjectPlacement* oldDesign, ObjectPlacement* newDesign,
                                DesignChange::Mode mode);
  // Plays the effects for a design that the player has chosen while it was already shown as a preview.
  Engine::Routine CelebrateAcceptedPreview(ObjectPlacement& design);
  Engine::Routine ChangeToPreview(ObjectPlacement* oldDesign, ObjectPlacement& newDesign);

  std::optional<int> indexOfShownDesign_;
  bool isPreview_ = false;
  Zelbrook::Utils::CoroutinePlus runningTransition_;
};

}  // namespace Vantorel::Museum
