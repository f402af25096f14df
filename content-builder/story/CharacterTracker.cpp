#include "story/CharacterTracker.h"

#include "museum/world/Axes.h"
#include "story/Calls.h"
#include "story/Waypoints.h"

namespace ContentBuilder::Story {

using Engine::Vec3;

void CharacterTracker::Apply(const Line& methodCall) {
  const Staging effect = EffectOnMuseum(methodCall);
  const bool playerChoosesFurniture = effect == Staging::OffersLooks;
  if (playerChoosesFurniture) {
    const std::string& chosenObject = methodCall.Value("object");
    if (const Furniture* furniture = state_.measurements.FindFurniture(chosenObject))
      ThrowIfHelperWouldStandInFurniture(chosenObject, *furniture);
    // The game turns all characters to the object.
    for (auto& [id, character] : characters_) character.lookTarget = chosenObject;
  }

  if (!methodCall.values.contains("character")) return;
  const CharacterId id(state_.symbols.GetId("Character", methodCall.Value("character")));
  if (MovesCharacterToWaypoint(methodCall)) return MoveToWaypoint(id, methodCall);
  const auto presentCharacter = characters_.find(id);
  if (presentCharacter == characters_.end()) return;
  PresentCharacter& character = presentCharacter->second;
  const auto workAnimation = state_.measurements.workAnimations.find(methodCall.ValueOr("animation"));
  if (effect == Staging::Leaves) {
    characters_.erase(presentCharacter);
  } else if (effect == Staging::LooksAtThing || effect == Staging::LooksAtCamera) {
    character.lookTarget = methodCall.ValueOr("object");
    character.hasTurned = true;
  } else if (workAnimation != state_.measurements.workAnimations.end()) {
    ThrowIfWorkerIsHidden(character, workAnimation->second);
  }
}

void CharacterTracker::MoveToWaypoint(CharacterId id, const Line& methodCall) {
  const Staging effect = EffectOnMuseum(methodCall);
  const std::string& characterName = methodCall.Value("character");
  const std::string& waypoint = methodCall.Value("waypoint");
  const Vec3 waypointPosition = WaypointPosition(waypoint, state_);

  const bool walksIntoView = effect == Staging::Appears && methodCall.ValueOr("fade_in") != "false";
  // Only a character who walks needs a free path. Others can be moved into furniture, for example onto a
  // seat.
  const bool needsFreePath = effect == Staging::Walks || effect == Staging::WalksIn || walksIntoView;
  const auto& unreachableWaypoints = state_.measurements.unreachableWaypoints;
  const auto blockedWaypoint = unreachableWaypoints.find(waypoint);
  if (needsFreePath && blockedWaypoint != unreachableWaypoints.end())
    throw Mistake("'{}' can't be walked to when {}", waypoint, blockedWaypoint->second);

  const PresentCharacter* walker = Find(id);
  if (walker && effect == Staging::Walks) ThrowIfWalkingThroughOthers(*walker, waypointPosition);
  const bool isSmall = state_.smallCharacters.contains(characterName);
  characters_[id] = {characterName, waypoint, waypointPosition, isSmall};
}

const PresentCharacter* CharacterTracker::Find(CharacterId character) const {
  const auto found = characters_.find(character);
  return found == characters_.end() ? nullptr : &found->second;
}

const PresentCharacter* CharacterTracker::Find(const std::string& characterName) const {
  return Find(CharacterId(state_.symbols.GetId("Character", characterName)));
}

std::vector<Vec3> CharacterTracker::PositionsOfPresentCharacters() const {
  std::vector<Vec3> positions;
  for (const auto& [id, character] : characters_) positions.push_back(character.position);
  return positions;
}

PortraitSides CharacterTracker::ComparePortraitSides(const DialogueSlideDefinition& spokenLine) const {
  const PresentCharacter* withLeftPortrait = Find(spokenLine.LeftSideActorId);
  const PresentCharacter* withRightPortrait = Find(spokenLine.RightSideActorId);
  if (!withLeftPortrait || !withRightPortrait) return PortraitSides::Unknown;
  const float leftX = ScreenOffset(withLeftPortrait->position).x;
  const float rightX = ScreenOffset(withRightPortrait->position).x;
  if (leftX == rightX) return PortraitSides::Unknown;
  return leftX < rightX ? PortraitSides::SameAsCharacters : PortraitSides::OppositeToCharacters;
}

CharacterLookType CharacterTracker::ChooseWhoLooksAtWhom(const DialogueSlideDefinition& spokenLine) {
  const auto speaker = characters_.find(spokenLine.SpeakerId());
  if (speaker == characters_.end() || !speaker->second.hasTurned) return CharacterLookType::Both;
  speaker->second.hasTurned = false;
  return CharacterLookType::ListenerOnly;
}

void CharacterTracker::ThrowIfSpeakerIsHidden(const DialogueSlideDefinition& spokenLine) const {
  constexpr float kNear = 1;  // tiles
  const PresentCharacter* speaker = Find(spokenLine.SpeakerId());
  const PresentCharacter* listener = Find(spokenLine.ListenerId());
  if (!speaker) return;
  const auto& hidingWaypoints =
      speaker->isSmall ? state_.measurements.waypointsHidingCats : state_.measurements.waypointsHidingPeople;
  if (const auto hidden = hidingWaypoints.find(speaker->waypoint); hidden != hidingWaypoints.end())
    throw Mistake("'{}' can't be seen at '{}' when {}", speaker->name, hidden->first, hidden->second);
  for (const auto& [id, other] : characters_) {
    const Vec3 offset = other.position - speaker->position;
    const bool isCloseInFront =
        !other.isSmall && glm::dot(offset, kViewAxis) < 0 && glm::length(offset) < kNear;
    if (&other != speaker && (&other == listener || isCloseInFront) && CanHideEachOtherOnScreen(offset))
      throw Mistake("'{}' and '{}' hide each other", speaker->name, other.name);
  }
  if (listener && !speaker->isSmall && !listener->isSmall &&
      AreTooCloseForGestures(listener->position - speaker->position))
    throw Mistake("'{}' and '{}' stand too close together for their gestures", speaker->name, listener->name);
}

void CharacterTracker::ThrowIfWalkingThroughOthers(const PresentCharacter& walker, Vec3 destination) const {
  constexpr float kWidthOfShoulders = 0.5f;
  if (walker.isSmall) return;
  const Vec3 way = destination - walker.position;
  for (const auto& [id, other] : characters_) {
    const Vec3 offset = other.position - walker.position;
    const float fractionOfWay = glm::dot(offset, way) / std::max(glm::dot(way, way), 1.f);
    const float distanceToWay = glm::length(offset - fractionOfWay * way);
    const bool isOnWay = fractionOfWay > 0 && fractionOfWay < 1 && distanceToWay < kWidthOfShoulders;
    if (&other != &walker && isOnWay) throw Mistake("'{}' walks through '{}'", walker.name, other.name);
  }
}

void CharacterTracker::ThrowIfWorkerIsHidden(const PresentCharacter& worker,
                                             const Work& workAnimation) const {
  for (const auto& [id, other] : characters_) {
    const Vec3 offset = other.position - worker.position;
    const bool isNearerToCamera = glm::dot(offset, kViewAxis) < 0;
    if (&other != &worker && isNearerToCamera && CanHideEachOtherOnScreen(offset))
      throw Mistake("'{}' works at '{}' behind '{}'", worker.name, worker.lookTarget, other.name);
  }
  const Furniture* furniture = state_.measurements.FindFurniture(worker.lookTarget);
  const bool gameChoosesWorkplace = workAnimation.meets.has_value();
  if (furniture && !gameChoosesWorkplace &&
      IsWorkerHiddenByFurniture(worker.position, *furniture, workAnimation.reach))
    throw Mistake("'{}' works behind '{}', where nobody sees it", worker.name, worker.lookTarget);
}

void CharacterTracker::ThrowIfHelperWouldStandInFurniture(const std::string& chosenName,
                                                          const Furniture& chosenFurniture) const {
  constexpr float kLongestWay = 2.7f;  // tiles; characters who are farther away don't help
  constexpr float kArmLength = 0.5f;   // tiles between the helper and the chosen furniture
  constexpr float kAllowedOverlap =
      0.25f;  // tiles by which the helper may overlap the edge of other furniture
  const PresentCharacter* helper = nullptr;
  Vec3 wayOfHelper;
  float shortestDistance = kLongestWay;
  for (const auto& [id, character] : characters_) {
    const Vec3 closestPoint = chosenFurniture.box.ClosestPoint(character.position);
    const Vec3 way = Vantorel::Museum::Horizontal(closestPoint - character.position);
    if (character.isSmall || glm::length(way) >= shortestDistance) continue;
    helper = &character;
    wayOfHelper = way;
    shortestDistance = glm::length(way);
  }
  const bool canHelpWithoutWalking = shortestDistance <= kArmLength;
  if (!helper || canHelpWithoutWalking) return;

  const Vec3 destination = helper->position + wayOfHelper - kArmLength * glm::normalize(wayOfHelper);
  for (const auto& [otherName, furniture] : state_.measurements.furniture) {
    const bool isRestored = state_.restoredObjects.contains(otherName);
    const Engine::Rect& pictureOnScreen = isRestored ? furniture.restored : furniture.found;
    const bool isVisible = pictureOnScreen.width > 0;
    const Engine::Box inside{furniture.box.min + kAllowedOverlap, furniture.box.max - kAllowedOverlap};
    if (isVisible && inside.Contains({destination.x, inside.Centre().y, destination.z}))
      throw Mistake("'{}' would help at '{}' and stand inside '{}'", helper->name, chosenName, otherName);
  }
}

}  // namespace ContentBuilder::Story
