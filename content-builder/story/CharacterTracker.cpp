/*
 * Replays a script's method calls on a map of present characters, keyed by their ids, and rejects
 * staging that would look wrong. SimulateMethodCall changes this map, and the checks and queries
 * about spoken lines then read the positions and gaze that it has recorded. Calls must therefore
 * arrive in script order, and a spoken line must be checked after the calls before it. A failed
 * check throws a Mistake that names the characters, waypoint or furniture involved. Names,
 * waypoints and furniture come from the shared compiler state, which is only read here.
 */
#include "story/CharacterTracker.h"

#include "museum/world/Axes.h"
#include "story/Calls.h"
#include "story/Waypoints.h"

namespace ContentBuilder::Story {

using Engine::Vec3;

// Handles the furniture choice first, because such a call needs no "character" value; if it has
// one, the rest of the method still applies to it.
void CharacterTracker::SimulateMethodCall(const ScriptLine& methodCall) {
  if (LetsPlayerChooseFurniture(methodCall)) {
    const std::string& furnitureName = methodCall.Value("object");
    ThrowIfNearestPersonHasNoSpaceToSetUp(furnitureName);
    RecordThatAllWatchFurnitureChoice(furnitureName);
  }
  if (!methodCall.values.contains("character")) return;
  const CharacterId id(state_.symbols.GetId("Character", methodCall.Value("character")));
  // Moves come before the lookup below, because they may bring in a character who isn't in the map
  // yet. Other calls for an absent character have no effect.
  if (MovesCharacterToWaypoint(methodCall)) return RecordMoveToWaypoint(id, methodCall);
  const auto character = characters_.find(id);
  if (character == characters_.end()) return;
  const MethodEffect effect = EffectOnScene(methodCall);
  if (effect == MethodEffect::Leaves) {
    characters_.erase(character);
  } else if (effect == MethodEffect::LooksAtThing || effect == MethodEffect::LooksAtCamera) {
    character->second.objectLookedAt = methodCall.ValueOr("object");
    // The flag lasts until this character's next spoken line, where ChooseWhoLooksAtWhom clears
    // it, or until a move replaces the entry.
    character->second.hasJustTurned = true;
  } else if (const Work* workOnFurniture = FindWorkOnFurniture(methodCall)) {
    ThrowIfWorkerIsHiddenFromCamera(character->second, *workOnFurniture);
  }
}

void CharacterTracker::RecordThatAllWatchFurnitureChoice(const std::string& furnitureName) {
  // Leaves hasJustTurned as it was, so this shared turn alone doesn't stop a speaker from turning
  // to the listener.
  for (auto& [id, character] : characters_) character.objectLookedAt = furnitureName;
}

void CharacterTracker::RecordMoveToWaypoint(CharacterId id, const ScriptLine& lineWithWaypoint) {
  const std::string& characterName = lineWithWaypoint.Value("character");
  const std::string& waypoint = lineWithWaypoint.Value("waypoint");
  const Vec3 destination = WaypointPosition(waypoint, state_);
  ThrowIfWayToWaypointIsBlocked(lineWithWaypoint);
  // The walking check needs the old position, so it must run before the entry is overwritten
  // below. A character who isn't present has no starting point and skips it.
  const CharacterInScene* presentCharacter = Find(id);
  if (presentCharacter && EffectOnScene(lineWithWaypoint) == MethodEffect::Walks)
    ThrowIfWalkingThroughOthers(*presentCharacter, destination);
  const bool isSmall = state_.smallCharacters.contains(characterName);
  // Replaces the whole entry, which also empties objectLookedAt and resets hasJustTurned.
  characters_[id] = {characterName, waypoint, destination, isSmall};
}

void CharacterTracker::ThrowIfWayToWaypointIsBlocked(const ScriptLine& scriptLine) const {
  const MethodEffect effect = EffectOnScene(scriptLine);
  // Appearing counts as walking unless the line says fade_in=false.
  const bool walksIntoView = effect == MethodEffect::Appears && scriptLine.ValueOr("fade_in") != "false";
  // Characters who don't walk can be moved into furniture, for example onto a seat.
  const bool walks = effect == MethodEffect::Walks || effect == MethodEffect::WalksIn || walksIntoView;
  const auto& unreachableWaypoints = state_.museum.unreachableWaypoints;
  const auto blockedWaypoint = unreachableWaypoints.find(scriptLine.Value("waypoint"));
  if (walks && blockedWaypoint != unreachableWaypoints.end())
    throw Mistake("'{}' can't be walked to when {}", blockedWaypoint->first, blockedWaypoint->second);
}

// The pointer refers to the entry in the map itself. It survives the adding of other characters,
// but not the removal of this one.
const CharacterInScene* CharacterTracker::Find(CharacterId character) const {
  const auto found = characters_.find(character);
  return found == characters_.end() ? nullptr : &found->second;
}

const CharacterInScene* CharacterTracker::Find(const std::string& characterName) const {
  return Find(CharacterId(state_.symbols.GetId("Character", characterName)));
}

std::vector<Vec3> CharacterTracker::PositionsOfCharactersInScene() const {
  std::vector<Vec3> positions;
  for (const auto& [id, character] : characters_) positions.push_back(character.position);
  return positions;
}

PortraitSides CharacterTracker::ComparePortraitSidesWithCharacters(
    const DialogueSlideDefinition& dialogueSlide) const {
  const CharacterInScene* withLeftPortrait = Find(dialogueSlide.LeftSideActorId);
  const CharacterInScene* withRightPortrait = Find(dialogueSlide.RightSideActorId);
  if (!withLeftPortrait || !withRightPortrait) return PortraitSides::Unknown;
  const float leftX = ScreenOffset(withLeftPortrait->position).x;
  const float rightX = ScreenOffset(withRightPortrait->position).x;
  if (leftX == rightX) return PortraitSides::Unknown;
  return leftX < rightX ? PortraitSides::SameAsCharacters : PortraitSides::OppositeToCharacters;
}

// Uses up the flag, so call it once per spoken line: a second call for the same line would return
// Both.
CharacterLookType CharacterTracker::ChooseWhoLooksAtWhom(const DialogueSlideDefinition& dialogueSlide) {
  const auto speaker = characters_.find(dialogueSlide.SpeakerId());
  if (speaker == characters_.end() || !speaker->second.hasJustTurned) return CharacterLookType::Both;
  speaker->second.hasJustTurned = false;
  return CharacterLookType::ListenerOnly;
}

void CharacterTracker::ThrowIfSpeakerIsHidden(const DialogueSlideDefinition& dialogueSlide) const {
  const CharacterInScene* speaker = Find(dialogueSlide.SpeakerId());
  const CharacterInScene* listener = Find(dialogueSlide.ListenerId());
  if (!speaker) return;
  ThrowIfFurnitureCoversSpeaker(*speaker);
  ThrowIfOtherCharacterCoversSpeaker(*speaker, listener);
  // An absent listener, or a small character on either side, makes the distance irrelevant here.
  if (listener && !speaker->isSmall && !listener->isSmall &&
      AreTooCloseForGestures(listener->position - speaker->position))
    throw Mistake("'{}' and '{}' stand too close together for their gestures", speaker->name, listener->name);
}

void CharacterTracker::ThrowIfFurnitureCoversSpeaker(const CharacterInScene& speaker) const {
  const auto& hidingWaypoints =
      speaker.isSmall ? state_.museum.waypointsHidingCats : state_.museum.waypointsHidingPeople;
  const auto hidingWaypoint = hidingWaypoints.find(speaker.waypoint);
  if (hidingWaypoint == hidingWaypoints.end()) return;
  const auto& [waypoint, designThatHidesSpeaker] = *hidingWaypoint;
  throw Mistake("'{}' can't be seen at '{}' when {}", speaker.name, waypoint, designThatHidesSpeaker);
}

void CharacterTracker::ThrowIfOtherCharacterCoversSpeaker(const CharacterInScene& speaker,
                                                          const CharacterInScene* listener) const {
  constexpr float kNear = 1;  // tiles
  for (const auto& [id, other] : characters_) {
    const Vec3 speakerToOther = other.position - speaker.position;
    // The view axis points away from the camera, so a negative dot product means that the other
    // character is in front of the speaker.
    const bool isNearerToCamera = glm::dot(speakerToOther, kViewAxis) < 0;
    const bool isCloseInFront = !other.isSmall && isNearerToCamera && glm::length(speakerToOther) < kNear;
    // The listener must not overlap the speaker at any distance, in front or behind. Others matter
    // only if they aren't small and stand in front, less than one tile away.
    const bool mustNotOverlapSpeaker = &other == listener || isCloseInFront;
    // Compares addresses to leave out the speaker, so `speaker` must be the entry in characters_,
    // not a copy.
    if (&other != &speaker && mustNotOverlapSpeaker && CanHideEachOtherOnScreen(speakerToOther))
      throw Mistake("'{}' and '{}' hide each other", speaker.name, other.name);
  }
}

void CharacterTracker::ThrowIfWalkingThroughOthers(const CharacterInScene& walker, Vec3 destination) const {
  constexpr float kWidthOfShoulders = 0.5f;
  if (walker.isSmall) return;
  const Vec3 way = destination - walker.position;
  // The minimum of 1 avoids a division by zero if the walker is already at the destination. The
  // fraction is then 0, and nobody counts as being on the way.
  const float squaredLengthOfWay = std::max(glm::dot(way, way), 1.f);
  for (const auto& [id, other] : characters_) {
    const Vec3 walkerToOther = other.position - walker.position;
    // Projects the other character onto the way. For a way of (4, 0, 0) and another character at
    // (2, 0, 0.3) from the walker, the fraction is 8 / 16 = 0.5 and the distance from the way is
    // 0.3, so the walker would bump into them.
    const float fractionOfWay = glm::dot(walkerToOther, way) / squaredLengthOfWay;
    const float distanceFromWay = glm::length(walkerToOther - fractionOfWay * way);
    const bool isOnWay = fractionOfWay > 0 && fractionOfWay < 1 && distanceFromWay < kWidthOfShoulders;
    if (&other != &walker && isOnWay) throw Mistake("'{}' walks through '{}'", walker.name, other.name);
  }
}

const Work* CharacterTracker::FindWorkOnFurniture(const ScriptLine& scriptLine) const {
  const auto& workAnimations = state_.museum.animationsOfWorkingCharacters;
  const auto workAnimation = workAnimations.find(scriptLine.ValueOr("animation"));
  return workAnimation == workAnimations.end() ? nullptr : &workAnimation->second;
}

void CharacterTracker::ThrowIfWorkerIsHiddenFromCamera(const CharacterInScene& worker,
                                                       const Work& workOnFurniture) const {
  // Stricter than the check for speakers: small characters count too, and so does any distance in
  // front of the worker.
  for (const auto& [id, other] : characters_) {
    const Vec3 workerToOther = other.position - worker.position;
    const bool isNearerToCamera = glm::dot(workerToOther, kViewAxis) < 0;
    if (&other != &worker && isNearerToCamera && CanHideEachOtherOnScreen(workerToOther))
      throw Mistake("'{}' works at '{}' behind '{}'", worker.name, worker.objectLookedAt, other.name);
  }
  // The furniture is the object that the worker last turned to, so the script must turn the
  // character after moving and before the work begins. Without known furniture, the check below is
  // skipped.
  const Furniture* furniture = state_.museum.FindFurniture(worker.objectLookedAt);
  // The recorded position says nothing about where the work happens if the game picks the place
  // itself.
  const bool gameChoosesWorkerPosition = workOnFurniture.meets.has_value();
  if (furniture && !gameChoosesWorkerPosition &&
      IsWorkerHiddenByFurniture(worker.position, *furniture, workOnFurniture.reach))
    throw Mistake("'{}' works behind '{}', where nobody sees it", worker.name, worker.objectLookedAt);
}

CharacterTracker::PersonNearFurniture CharacterTracker::FindNearestPerson(const Furniture& furniture) const {
  constexpr float kLargestDistance = 2.7f;  // tiles
  PersonNearFurniture nearest;
  // Starts at the limit, so a person exactly 2.7 tiles away is already too far. At equal
  // distances, the first one in the order of ids wins.
  float shortestDistance = kLargestDistance;
  for (const auto& [id, character] : characters_) {
    const Vec3 closestPoint = furniture.box.ClosestPoint(character.position);
    const Vec3 wayToFurniture = Vantorel::Museum::Horizontal(closestPoint - character.position);
    const float distance = glm::length(wayToFurniture);
    const bool isPerson = !character.isSmall;
    if (!isPerson || distance >= shortestDistance) continue;
    nearest = {.person = &character, .wayToFurniture = wayToFurniture};
    shortestDistance = distance;
  }
  return nearest;
}

void CharacterTracker::ThrowIfNearestPersonHasNoSpaceToSetUp(const std::string& chosenFurnitureName) const {
  constexpr float kArmLength = 0.5f;        // tiles between the person and the chosen furniture
  constexpr float kAllowedOverlap = 0.25f;  // tiles by which the person may overlap other furniture
  const Furniture* chosenFurniture = state_.museum.FindFurniture(chosenFurnitureName);
  if (!chosenFurniture) return;
  const auto [person, wayToFurniture] = FindNearestPerson(*chosenFurniture);
  const bool isAlreadyAtFurniture = glm::length(wayToFurniture) <= kArmLength;
  // Besides skipping a needless walk, this keeps a zero vector from being normalized below.
  if (!person || isAlreadyAtFurniture) return;

  // Stops an arm's length before the closest point of the furniture: if that is 2 tiles away, the
  // person walks 1.5 tiles.
  const Vec3 destination = person->position + wayToFurniture - kArmLength * glm::normalize(wayToFurniture);
  for (const auto& [otherName, furniture] : state_.museum.furniture) {
    const bool isRepaired = state_.repairedObjects.contains(otherName);
    const Engine::Rect& pictureOnScreen =
        isRepaired ? furniture.screenOutlineAfterRepair : furniture.screenOutlineBeforeRepair;
    // Furniture without a picture in its current state, before or after the repair, can't be in
    // the way.
    const bool isVisible = pictureOnScreen.width > 0;
    // Shrinks the box on each side, so a box from 0 to 1 blocks only from 0.25 to 0.75.
    const Engine::Box inside{furniture.box.min + kAllowedOverlap, furniture.box.max - kAllowedOverlap};
    // Takes the height from the box's centre, so that only the position on the floor decides.
    if (isVisible && inside.Contains({destination.x, inside.Centre().y, destination.z}))
      throw Mistake("'{}' would help at '{}' and stand inside '{}'", person->name, chosenFurnitureName,
                    otherName);
  }
}

}  // namespace ContentBuilder::Story
