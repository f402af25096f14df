#pragma once

#include "museum/world/furnishing/ObjectPlacement.h"
#include "museum/world/furnishing/PlacementChange.h"
#include "utils/CoroutinePlus.h"

namespace Vantorel::Museum {

class RoomDefinition;

// Shows one of an object's placements, and the change from one to the next. The furnisher tells it when.
class ObjectVisuals : public Engine::SpaceComponent {
 public:
  // For a new object, with nothing of it to see yet.
  static ObjectVisuals& Build(const ObjectDefinition& object, Engine::Node& parent);
  // Adds the looks that its record has and this lacks.
  void AddLooks(const ObjectDefinition& object, const Engine::MaterialRef& defaultMaterial,
                RoomDefinition* room);
  // Puts it, and each of its looks, where its record says.
  void PutInPlace(const ObjectDefinition& object);

  Museum::ObjectId ObjectId;
  std::vector<Engine::Ref<ObjectPlacement>> Placements;  // by index
  std::shared_ptr<const PlacementAnimations> Animations;

  // None when there is no such placement.
  ObjectPlacement* PlacementAt(int index) const;
  // -1 when there is none, and for -1.
  int GetPlacementIndexFromPlacementId(PlacementId placementId) const;
  bool HasBeenSet() const { return currentIndex_.has_value(); }

  // An index without a placement hides the object. A change that is under way jumps to its end first. It goes
  // on while the museum is hidden.
  Zelbrook::Utils::CoroutinePlus SetObjectPlacementIndex(int index, PlacementChange::Pace pace);
  // Loads a placement without showing it.
  Engine::Routine PreloadObjectPlacementIndex(int index);
  // Asks again for the pictures that its placements lack.
  static Engine::Routine ReloadSprites(Engine::Ref<const ObjectVisuals> self);
  // Plays an animation on a placement, by default on the one that is shown, in place of its own.
  void PlayAnimation(std::string_view animationClipId, ObjectPlacement* placement = nullptr);

  // What whoever stands there does to it just before it looks like that, if anything.
  std::string WorkBefore(int index) const;
  // Around all its placements that are loaded, whether shown or not.
  Engine::Box GetBounds() const;

 private:
  void OnDestroy() override { change_.Stop(); }

  ObjectPlacement* Shown() const { return PlacementAt(currentIndex_.value_or(-1)); }
  const PlacementAnimationDefinition* FindAnimation(std::string_view name) const;
  const PlacementAnimationDefinition* TransitionBetween(const ObjectPlacement* from,
                                                        const ObjectPlacement& to) const;
  std::optional<PlacementAnimationDefinition> FirstTrial(const ObjectPlacement* from,
                                                         const ObjectPlacement& to) const;
  void Settle();
  void SetupAnimation();
  Engine::Routine Change(ObjectPlacement* from, ObjectPlacement* to, PlacementChange::Pace pace);

  std::optional<int> currentIndex_;
  bool isTried_ = false;
  Zelbrook::Utils::CoroutinePlus change_;
};

}  // namespace Vantorel::Museum
