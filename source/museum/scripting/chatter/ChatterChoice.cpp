#include "engine/base/Random.h"
#include "engine/canvas/Canvases.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/World.h"
#include "engine/space/Camera.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/scripting/chatter/ChatterChecker.h"
#include "museum/world/Axes.h"
#include "museum/world/characters/WorldCharacterManager.h"
#include "museum/world/rooms/RoomDefinition.h"
#include "utils/Parsing.h"

// This file contains the functions with which the class ChatterChecker chooses what an idle character does.
// They also limit how many characters are visible at the same time.

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Utils::Parsing;

namespace {

constexpr float kChanceOfOtherRoom = 0.05f, kChanceToLeavePicture = 0.15f;
constexpr int kMinVisible = 2, kMaxVisible = 6;  // numbers of visible characters, including the cat

// Returns whether a character at this place would be partly hidden by a button, by the bar with the player's
// coins or by furniture, or would be too close to the edge of the picture. If the character speaks, also
// returns true if there is no room for the speech bubble. Returns false if the place is outside the picture.
bool IsCoveredOnScreen(const CharacterInstance& character, Vec3 place, bool isSpoken = false) {
  constexpr Vec2 kEdge{0.06f, 0.1f}, kBalances{0, 0.08f}, kSpeechBubble{0.12f, 0.18f};  // margins
  // Heights above the middle of the body, because IsInPicture(place) checks the middle of a character who
  // stands at `place`.
  constexpr float kHatHeight = 0.9f, kBubbleHeight = 2;
  if (!CharacterInstance::IsInPicture(place)) return false;
  const bool hasRoom =
      CharacterInstance::IsInPicture(place, kEdge) &&
      CharacterInstance::IsInPicture(place + kHatHeight * kUp, kBalances) &&
      (!isSpoken || CharacterInstance::IsInPicture(place + kBubbleHeight * kUp, kSpeechBubble));
  if (!hasRoom) return true;
  const Vec3 elbow = 0.4f * kViewRight;
  const std::array feetElbowsAndHead{Vec3(0), 0.8f * kUp - elbow, 0.8f * kUp + elbow, 1.6f * kUp};
  const auto isUnderButton = [&](Vec3 offset) {
    return World::Current().Get<Canvases>().TopmostAt(Camera::Main()->WorldToScreen(place + offset));
  };
  return std::ranges::any_of(feetElbowsAndHead, isUnderButton) || character.IsHiddenByFurnitureAt(place);
}

// Returns whether a character can stand at a waypoint's position. This isn't possible on seats, and at
// waypoints that are only targets for the camera.
bool CanStandAt(Vec3 place) {
  constexpr float kTolerance = 0.1f;
  return World::Current().Get<Navigation>().NearestPoint(place, kTolerance).has_value();
}

bool IsVisible(const CharacterInstance* character) {
  return character->Opacity() > 0 &&
         CharacterInstance::IsInPicture(character->Self().WorldPosition(), Vec2(0));
}

std::vector<Vec3> DestinationsOf(const ChatterChecker::ChatterInfo& script) {
  std::vector<Vec3> places;
  for (const auto& [walker, id] : script.Walks) {
    if (const auto* waypoint = RenoDatabase::WaypointDefinition(id))
      places.push_back(RenoDatabase::GlobalPosition(*waypoint));
  }
  return places;
}

std::vector<std::pair<WaypointId, Vec3>> FindVisibleWaypointsNear(Vec3 position) {
  constexpr float kMinDistance = 1, kMaxDistance = 5;
  std::vector<std::pair<WaypointId, Vec3>> waypoints;
  for (const auto& [id, waypoint] : RenoDatabase::Rows<WaypointDefinition>()) {
    const Vec3 place = RenoDatabase::GlobalPosition(waypoint);
    const float distance = glm::distance(place, position);
    const bool isNear = distance > kMinDistance && distance < kMaxDistance;
    if (isNear && CharacterInstance::IsInPicture(place)) waypoints.emplace_back(id, place);
  }
  return waypoints;
}

// Returns the places to which characters walk in the chatter script, or the character's own position if the
// script contains no walks. The script is played at the last of these places.
std::vector<Vec3> PlacesOf(const ChatterChecker::ChatterInfo& script, const CharacterInstance& character) {
  std::vector<Vec3> places = DestinationsOf(script);
  if (places.empty()) places.push_back(character.Self().WorldPosition());
  return places;
}

bool HasOtherCharacters(const ChatterChecker::ChatterInfo& script) {
  return std::ranges::any_of(script.Characters,
                             [&](CharacterId id) { return id != script.Characters.front(); });
}

// Returns the places of characters who have arrived earlier. If the destination is one of them, returns no
// places, because the character joins the other one there: the cat sits down at another character's feet.
std::vector<Vec3> PlacesToAvoidOnWayTo(Vec3 destination, const std::vector<Vec3>& earlierDestinations) {
  const bool joinsOtherCharacter = std::ranges::count(earlierDestinations, destination) > 0;
  return joinsOtherCharacter ? std::vector<Vec3>() : earlierDestinations;
}

}  // namespace

std::optional<ChatterId> ChatterChecker::ChooseChatterScript(const CharacterInstance& character) const {
  const int visibleCharacterCount = CountCharactersInCameraView();
  const bool isCrowded = visibleCharacterCount > kMaxVisible;
  Candidates scripts = FindPossibleChatterScripts(character, visibleCharacterCount);
  return isCrowded ? PreferScriptOffScreen(std::move(scripts), character)
                   : PreferScriptOnScreen(std::move(scripts), character, visibleCharacterCount);
}

std::optional<ChatterId> ChatterChecker::PreferScriptOffScreen(Candidates scripts,
                                                               const CharacterInstance& character) const {
  const auto script = PickPossibleChatterScript(std::move(scripts.offScreen), character);
  return script ? script : PickPossibleChatterScript(std::move(scripts.onScreen), character);
}

std::optional<ChatterId> ChatterChecker::PreferScriptOnScreen(Candidates scripts,
                                                              const CharacterInstance& character,
                                                              int visibleCharacterCount) const {
  if (const auto script = PickPossibleChatterScript(std::move(scripts.onScreen), character)) return script;
  const bool isNeededOnScreen = IsVisible(&character) && visibleCharacterCount <= kMinVisible;
  if (isNeededOnScreen || scripts.offScreen.empty()) return std::nullopt;
  const bool wantsToLeave = Shared<Random>().Fraction() < kChanceToLeavePicture ||
                            IsCoveredOnScreen(character, character.Self().WorldPosition());
  return wantsToLeave ? PickPossibleChatterScript(std::move(scripts.offScreen), character) : std::nullopt;
}

ChatterChecker::Candidates ChatterChecker::FindPossibleChatterScripts(const CharacterInstance& character,
                                                                      int visibleCharacterCount) const {
  const bool canBeInPicture = IsVisible(&character) || visibleCharacterCount < kMaxVisible;
  const bool isCrowded = visibleCharacterCount > kMaxVisible;
  Candidates candidates;
  for (const ChatterId chatterId : AvailableChatter()) {
    const auto* chatter = RenoDatabase::ChatterDefinition(chatterId);
    if (!chatter || chatter->CharacterId != character.CharacterData.NumericId || !chatter->RandomTrigger)
      continue;
    Candidate candidate{chatterId, GetChatterInfo(chatterId)};
    const RoomDefinition* room = character.CurrentRoom();
    const bool isInSameRoom = !room || room->RoomId == chatter->RoomId;
    const bool isPlayedInPicture = CharacterInstance::IsInPicture(PlacesOf(candidate.info, character).back());
    if (isPlayedInPicture) {
      if (canBeInPicture && (isInSameRoom || !candidate.info.Walks.empty()))
        candidates.onScreen.push_back(std::move(candidate));
      continue;
    }
    // This script is played where the player can't see it. The character goes to another room for such a
    // script only if it plays the script alone. Otherwise, the other characters would have to wait for its
    // arrival.
    const auto canChangeRoom = [&] {
      return !HasOtherCharacters(candidate.info) &&
             (isCrowded || Shared<Random>().Fraction() <= kChanceOfOtherRoom);
    };
    if (!candidate.info.IsSpoken && (isInSameRoom || canChangeRoom()))
      candidates.offScreen.push_back(std::move(candidate));
  }
  return candidates;
}

std::optional<ChatterId> ChatterChecker::PickPossibleChatterScript(std::vector<Candidate> candidates,
                                                                   const CharacterInstance& character) const {
  const std::vector<TaskId> tasks = TaskManager::GetCompletedTaskIds();
  const auto rank = [&](const Candidate& candidate) {
    const ChatterDefinition& chatter = *RenoDatabase::ChatterDefinition(candidate.chatterId);
    // The first condition of a script is usually the task after which the script becomes available.
    const auto& conditions = chatter.AvailabilityConditionals;
    const auto taskId = conditions.empty() ? std::nullopt : Parsing::TryParse<int>(conditions.front().Value);
    const auto task = std::ranges::find(tasks.rbegin(), tasks.rend(), TaskId(taskId.value_or(0)));
    const auto tasksSince = task - tasks.rbegin();
    return std::tuple(chatter.DisabledUntil, !HasOtherCharacters(candidate.info), tasksSince);
  };
  std::ranges::stable_sort(candidates, {}, rank);
  while (!candidates.empty()) {
    // Squaring the random number makes the first candidates more likely.
    const float fraction = Shared<Random>().Fraction();
    const auto index = static_cast<int>(fraction * fraction * static_cast<float>(candidates.size()));
    const auto candidate = candidates.begin() + index;
    if (IsChatterPossible(candidate->info, character)) return candidate->chatterId;
    candidates.erase(candidate);
  }
  return std::nullopt;
}

bool ChatterChecker::IsChatterPossible(const ChatterInfo& script, const CharacterInstance& character) const {
  const std::vector<Vec3> places = PlacesOf(script, character);
  return CanAllCharactersTakePart(script, character) && ArePlacesFree(script, places, character) &&
         (!CharacterInstance::IsInPicture(places.back()) || AreWalkPathsClear(script));
}

std::optional<WaypointId> ChatterChecker::PickWaypointForStroll(const CharacterInstance& character) const {
  constexpr float kChanceToStay = 0.3f;
  const Vec3 currentPosition = character.Self().WorldPosition();
  const bool wouldPlayerSeeStroll = IsVisible(&character);
  if (!wouldPlayerSeeStroll) return std::nullopt;
  const std::vector<CharacterId> ignoredCharacters{character.CharacterData.NumericId};
  const bool canStay = !IsCoveredOnScreen(character, currentPosition) &&
                       !WouldHideSittingCharacter(currentPosition, ignoredCharacters);
  if (canStay && Shared<Random>().Fraction() < kChanceToStay) return std::nullopt;

  auto nearbyWaypoints = FindVisibleWaypointsNear(currentPosition);
  Shared<Random>().Shuffle(nearbyWaypoints);
  return FindFreeWaypoint(character, nearbyWaypoints);
}

// Returns the first free waypoint, or nullopt if the character can't walk there. To save time, no paths to
// the other waypoints are searched.
std::optional<WaypointId> ChatterChecker::FindFreeWaypoint(
    const CharacterInstance& character, const std::vector<std::pair<WaypointId, Vec3>>& waypoints) const {
  const CharacterId id = character.CharacterData.NumericId;
  const auto isFree = [&](const std::pair<WaypointId, Vec3>& waypoint) {
    const auto& [waypointId, place] = waypoint;
    const ChatterInfo walk{.Characters = {id}, .Walks = {{id, waypointId}}};
    return CanStandAt(place) && ArePlacesFree(walk, {place}, character) && !IsBlockedByRunningChatter(walk);
  };
  const auto firstFree = std::ranges::find_if(waypoints, isFree);
  if (firstFree == waypoints.end()) return std::nullopt;
  const auto& [waypointId, place] = *firstFree;
  const bool canWalkThere = character.GetWalkPath(place) && character.Locomotion->HasClearPathTo(place);
  return canWalkThere ? std::optional(waypointId) : std::nullopt;
}

int ChatterChecker::CountCharactersInCameraView() const {
  const auto characters = SequenceExecutor->CharacterHandler->GetSpawnedCharacters();
  return static_cast<int>(std::ranges::count_if(characters, IsVisible));
}

bool ChatterChecker::CanAllCharactersTakePart(const ChatterInfo& script,
                                              const CharacterInstance& initiator) const {
  constexpr double kSecondsBetweenSeats = 100;
  const bool wouldInterruptSpeaker = script.IsSpoken && !IsNobodySpeaking();
  if (wouldInterruptSpeaker || IsBlockedByRunningChatter(script)) return false;
  const WorldCharacterManager& characters = *SequenceExecutor->CharacterHandler;
  const auto canSit = [&](CharacterId id) {
    const auto lastSitTime = lastSitTimes_.find(id);
    const bool hasSatRecently = lastSitTime != lastSitTimes_.end() &&
                                GameClock().IsInFuture(lastSitTime->second + kSecondsBetweenSeats);
    const CharacterInstance* sitter = characters.GetCharacterVisuals(id);
    return !hasSatRecently && (!sitter || !sitter->PropManager->HoldsLargeTool());
  };
  const auto canUseProp = [&](const auto& idAndName) {
    const auto& [id, propOrAnimation] = idAndName;
    const CharacterInstance* user = characters.GetCharacterVisuals(id);
    return !user || user->PropManager->CanTakePropIntoHand(propOrAnimation);
  };
  const auto isAvailableInSameRoom = [&](CharacterId id) {
    const CharacterInstance* other = characters.GetCharacterVisuals(id);
    return other && other->CurrentRoom() == initiator.CurrentRoom() && IsFreeForChatter(*other);
  };
  return std::ranges::all_of(script.Sitters, canSit) &&
         std::ranges::all_of(script.PropsAndAnimations, canUseProp) &&
         std::ranges::all_of(script.Characters, isAvailableInSameRoom);
}

bool ChatterChecker::IsFreeForChatter(const CharacterInstance& character) const {
  const bool isOnlyStanding = character.Locomotion->Idle() && character.Animation->Idle() &&
                              !character.Animation->IsSitting() && !character.PropManager->CurrentProp();
  const auto isNeededIn = [&](const Running& script) {
    const bool takesPart = script.coroutine.Running() &&
                           std::ranges::count(script.info.Characters, character.CharacterData.NumericId) > 0;
    const bool canBeStopped = isOnlyStanding && !HasOtherCharacters(script.info) && !script.info.IsSpoken;
    return takesPart && !canBeStopped;
  };
  return std::ranges::none_of(runningChatters_, isNeededIn);
}

bool ChatterChecker::IsNobodySpeaking() const {
  return !GameClock().IsInFuture(quietUntil_) &&
         std::ranges::none_of(runningChatters_, [](const Running& chatter) {
           return chatter.info.IsSpoken && chatter.coroutine.Running();
         });
}

bool ChatterChecker::ArePlacesFree(const ChatterInfo& script, const std::vector<Vec3>& places,
                                   const CharacterInstance& character) const {
  const WorldCharacterManager& characters = *SequenceExecutor->CharacterHandler;
  const auto isTaken = [&](Vec3 place) {
    return std::ranges::any_of(characters.GetSpawnedCharacterIds(), [&](CharacterId other) {
      return std::ranges::count(script.Characters, other) == 0 &&
             character.Locomotion->IsPlaceTakenBy(*characters.GetCharacterVisuals(other)->Locomotion, place,
                                                  CharacterLocomotion::kStandingSpacing);
    });
  };
  return std::ranges::none_of(places, [&](Vec3 place) {
    return isTaken(place) || WouldHideSittingCharacter(place, script.Characters) ||
           IsCoveredOnScreen(character, place, script.IsSpoken);
  });
}

// Checks the characters in the order in which they walk. A character's path must not cross the destination of
// an earlier one, so that it doesn't lead past a character who has already arrived.
bool ChatterChecker::AreWalkPathsClear(const ChatterInfo& script) const {
  std::set<CharacterId> checkedCharacters;
  std::vector<Vec3> earlierDestinations;
  for (const auto& [id, waypointId] : script.Walks) {
    const CharacterInstance* walker = SequenceExecutor->CharacterHandler->GetCharacterVisuals(id);
    const auto* waypoint = RenoDatabase::WaypointDefinition(waypointId);
    if (!walker || !waypoint) continue;
    // Only the first walk of a character starts at its current position, from which HasClearPathTo checks.
    const bool isFirstWalkOfCharacter = checkedCharacters.insert(id).second;
    if (!isFirstWalkOfCharacter) continue;
    const Vec3 destination = RenoDatabase::GlobalPosition(*waypoint);
    const std::vector<Vec3> placesToAvoid = PlacesToAvoidOnWayTo(destination, earlierDestinations);
    if (!walker->Locomotion->HasClearPathTo(destination, placesToAvoid)) return false;
    earlierDestinations.push_back(destination);
  }
  return true;
}

bool ChatterChecker::WouldHideSittingCharacter(Vec3 place, const std::vector<CharacterId>& except) const {
  const auto isHidden = [&](const CharacterInstance* other) {
    const bool isException = std::ranges::count(except, other->CharacterData.NumericId) > 0;
    return other->Animation->IsSitting() && !isException &&
           CanHideEachOtherOnScreen(place - other->Self().WorldPosition());
  };
  return std::ranges::any_of(SequenceExecutor->CharacterHandler->GetSpawnedCharacters(), isHidden);
}

bool ChatterChecker::IsBlockedByRunningChatter(const ChatterInfo& newChatterScript) const {
  const std::vector<Vec3> destinations = DestinationsOf(newChatterScript);
  const auto isTooNear = [&](Vec3 other) {
    return std::ranges::any_of(destinations, [&](Vec3 destination) {
      return CanHideEachOtherOnScreen((destination - other) / CharacterLocomotion::kStandingSpacing);
    });
  };
  return std::ranges::any_of(runningChatters_, [&](const Running& chatter) {
    return chatter.coroutine.Running() && std::ranges::any_of(DestinationsOf(chatter.info), isTooNear);
  });
}

}  // namespace Vantorel::Museum
