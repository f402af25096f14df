/*
 * Gives the museum's characters something to do while the player isn't busy. OnFrame counts down
 * to a check every few seconds. A check starts queued chatter, moves crowded characters apart and
 * then offers idle ones a script or, failing that, a stroll or a look around. Scripts and strolls
 * to a waypoint go through PlayChatterScript, which stops running ones that share a character and
 * enters the new one in runningChatters_. Other methods read that list to see who is taken, and
 * EndAllChatters empties it and blocks further starts through isChatterEnabled_.
 */
#include "museum/scripting/chatter/ChatterChecker.h"

#include "engine/base/Random.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/SaveFile.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/data/variables/GlobalVariables.h"
#include "museum/scripting/scopes/Scopes.h"
#include "museum/world/characters/WorldCharacterManager.h"
#include "museum/world/characters/acting/Acts.h"
#include "museum/world/rooms/MuseumBuildingManager.h"
#include "ui/PlayerActivityStack.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Vtui;
using Zelbrook::Utils::CoroutineDirector;

namespace {

constexpr float kMinSecondsBetweenChecks = 3, kMaxSecondsBetweenChecks = 5;
constexpr float kMinSecondsOfRest = 25, kMaxSecondsOfRest = 45, kSecondsOfRestAfterInteraction = 1;
// Measured from a character's LastActive: before 5 seconds only a queued script can start, between
// 5 and 9 seconds chance plays a part, and after 9 seconds the roll is skipped.
constexpr double kSecondsUntilIdle = 5, kSecondsUntilCertainStart = 9, kSecondsOfQuiet = 25;
// The chance that an idle character begins an activity is multiplied by this number for each other character
// who has just begun one. So not all of them begin at once.
constexpr float kChanceAfterOthers = 0.5f;
constexpr int kNoParticularCharacter = 0;
constexpr float kStrollSpeed = 0.65f;  // fraction of the normal walking speed

// An object without a current placement, or with a ModelId of 0 or less, has nothing to look at
// and doesn't count.
bool IsVisibleFurniture(const ObjectDefinition& object) {
  const PlacementDefinition* currentDesign = object.TryGetPlacementByIndex(object.CurrentPlacementIndex);
  return !object.IsEngineObject() && currentDesign && currentDesign->ModelId > 0;
}

// Returns the position of the nearest furniture, or nullopt if there is none near the place.
std::optional<Vec3> FindFurnitureNear(Vec3 place) {
  constexpr float kMaxDistance = 3;
  std::optional<Vec3> nearest;
  float nearestDistance = kMaxDistance;
  for (const auto& [id, object] : RenoDatabase::Rows<ObjectDefinition>()) {
    const Vec3 position(object.Position);
    const float distance = glm::distance(position, place);
    // Each hit narrows the range. With furniture at distances 2.5, 1 and 2, in this order, the
    // first two are taken in turn and the third is skipped. Something exactly 3 away is not found.
    if (distance >= nearestDistance || !IsVisibleFurniture(object)) continue;
    nearest = position;
    nearestDistance = distance;
  }
  return nearest;
}

// Every item other than a method call counts as spoken. A script made of calls alone therefore
// begins no quiet time in PlayChatterScript.
bool HasSpokenLine(const SequenceDefinition& script) {
  const auto isSpokenLine = [](const SequenceItemId& item) {
    return item.Type != SequenceItemId::kActionCall;
  };
  return std::ranges::any_of(script.ChildSequenceItemIds, isSpokenLine);
}

// Returns the animation or the prop that the call gives to a character, or an empty string for other calls.
std::string PropOrAnimationOf(const MethodCall& call) {
  // SpawnProp names its prop directly. PlayAnimation gives only ids, so the name has to be looked
  // up among the animations of that very character.
  if (call.EngineId == "SpawnProp") return call.Get<std::string>("prop", "");
  if (call.EngineId != "PlayAnimation") return "";
  const auto characterId = call.TryGetId("character"), animationId = call.TryGetId("animation");
  if (!characterId || !animationId) return "";
  const auto* character = RenoDatabase::CharacterDefinition(CharacterId(*characterId));
  if (!character) return "";
  const auto found =
      std::ranges::find(character->Animations, *animationId, &CharacterAnimationDefinition::AnimationId);
  return found == character->Animations.end() ? "" : found->Name;
}

// Returns the names of the animations that the character can play to pass the time between tasks.
std::vector<std::string> PastimesOf(const CharacterInstance& character) {
  const auto* acts = character.Self().Get<Acts>();
  return acts ? acts->pastimes : std::vector<std::string>();
}

// Returns a random pastime that is possible for the character, or an empty string. It is never
// `lastPastime`, the one that was used last.
std::string PickPastime(const CharacterInstance& character, const std::string& lastPastime) {
  const std::vector<std::string> pastimes = PastimesOf(character);
  if (pastimes.empty()) return "";
  const auto* definition = RenoDatabase::CharacterDefinition(character.CharacterData.NumericId);
  std::vector<std::string> possible;
  for (const auto& [animationId, animation] : definition->Animations) {
    const bool isPastime = std::ranges::count(pastimes, animation) > 0;
    // Leaving out the last pastime can leave nothing: a character whose only possible pastime was
    // just used gets an empty string and walks without one.
    if (!isPastime || animation == lastPastime) continue;
    const bool canTakeItsProp = character.PropManager->CanTakePropIntoHand(animation);
    if (canTakeItsProp) possible.push_back(animation);
  }
  return possible.empty() ? "" : Shared<Random>().Pick(possible);
}

// Lets the character walk to another place at a slow pace.
Routine Stroll(WorldCharacterManager& characters, CharacterId id, Vec3 destination) {
  constexpr float kNoTimeLimit = -1;
  constexpr float kWalkSecondsBeforeTeleport = 1, kWalkSecondsAfterTeleport = 1;
  return characters.WalkToCoroutine(id, destination, kNoTimeLimit, kStrollSpeed, kWalkSecondsBeforeTeleport,
                                    kWalkSecondsAfterTeleport);
}

// Lets the character walk to the place. Then it looks at the furniture there and plays the animation
// `pastime`, if these are given.
Routine WalkAndLookAt(Ref<WorldCharacterManager> characters, CharacterId id, Vec3 place,
                      std::optional<Vec3> furniture, std::string pastime) {
  constexpr double kSecondsUndisturbed = 5;
  constexpr float kSecondsToTurn = 0.3f;
  // The pastime's name also serves as the name of its prop. The prop is taken up before the walk,
  // so the character carries it along.
  if (CharacterInstance* character = characters->GetCharacterVisuals(id); character && !pastime.empty())
    character->PropManager->SpawnProp(pastime);
  co_await Stroll(*characters, id, place);
  // The manager is tested again after each wait, because it may be gone by the time the routine
  // resumes.
  if (characters && furniture)
    co_await characters->LookTowards(id, *furniture, kSecondsToTurn, /*forgetPreviousLookTarget=*/true);
  if (characters && !pastime.empty()) co_await characters->PlayAnimation(id, pastime, /*skipIfNotIdle=*/true);
  // Keeps the routine running a little longer, so that IsCharacterRunningChatter still holds and,
  // apart from queued scripts, nothing new is chosen for this character.
  co_await Seconds{kSecondsUndisturbed};
}

// A duration of 0 in the data means that none is set, and a random one from 25 to 45 seconds is
// drawn. Any other value is used as it is.
float SecondsOfRestAfter(const ChatterDefinition& chatter) {
  const float rest = chatter.DisableDurationAfterTrigger;
  return rest != 0 ? rest : Shared<Random>().Between(kMinSecondsOfRest, kMaxSecondsOfRest);
}

// Prevents the script from being chosen again in the next `seconds`.
void DisableForSeconds(float seconds, ChatterDefinition chatter) {
  chatter.DisabledUntil = static_cast<float>(GameClock().now) + seconds;
  RenoDatabase::Store(chatter);
}

// A call whose scope is unknown counts as having no effect, so it adds neither a walk nor a seat
// to the script's data.
MethodEffect EffectOf(const MethodCall& scriptCall) {
  const auto* scope = FindMethodGroup(AllScriptMethodGroups(), scriptCall.EngineScope);
  return scope ? scope->FindEffectType(scriptCall.EngineId) : MethodEffect::Nothing;
}

// If the call lets a character walk, adds the character and the destination to the script's data.
void AddWalk(const MethodCall& scriptCall, MethodEffect effect, ChatterChecker::ChatterInfo& script) {
  const bool isWalk = effect == MethodEffect::Walks || effect == MethodEffect::Slides;
  const auto walker = scriptCall.TryGetId("character"), waypoint = scriptCall.TryGetId("waypoint");
  // A walk without a waypoint still claims its character, so that conflicting scripts are noticed,
  // but adds no destination.
  if (!isWalk || !walker) return;
  script.Characters.emplace_back(*walker);
  if (waypoint) script.Walks.emplace_back(*walker, *waypoint);
}

// If the call lets a character sit down, use a prop or play an animation, adds this to the script's data.
void AddSeatPropOrAnimation(const MethodCall& scriptCall, MethodEffect effect,
                            ChatterChecker::ChatterInfo& script) {
  const auto character = scriptCall.TryGetId("character");
  if (character && effect == MethodEffect::Sits) script.Sitters.emplace_back(*character);
  // A SpawnProp call may lack a character, and its prop is then entered under 0. PlayAnimation
  // without a character yields an empty name and adds nothing.
  if (const std::string name = PropOrAnimationOf(scriptCall); !name.empty())
    script.PropsAndAnimations.emplace_back(character.value_or(0), name);
}

// If the call gives a character something to do, adds this to the data of the script.
void AddCharacterAction(const MethodCall& scriptCall, ChatterChecker::ChatterInfo& script) {
  const MethodEffect effect = EffectOf(scriptCall);
  AddWalk(scriptCall, effect, script);
  AddSeatPropOrAnimation(scriptCall, effect, script);
}

void StopActivity(CharacterInstance& character, bool keepsLargeTool) {
  // The member is emptied before End() runs, so code that gets back here during that call finds
  // nothing to end a second time.
  if (const auto specialChatter = std::exchange(character.runningSpecialChatter, std::nullopt))
    specialChatter->End();
  character.Animation->ResetAnimator();
  // Both conditions are needed: a smaller prop is removed even if the caller wants tools kept.
  const bool keepsProp = keepsLargeTool && character.PropManager->HoldsLargeTool();
  if (!keepsProp) character.PropManager->DespawnCurrentProp();
  character.Halt();
}

// Moves the character to the nearest place where characters can walk. This is necessary if the character was
// sitting.
void MoveToNearestFloor(CharacterInstance& character) {
  character.MoveTo(character.Self().WorldPosition(), /*fixToNavmesh=*/true);
}

// While the player is busy, for example with a window or the story, idle characters begin nothing new.
bool IsPlayerBusy() {
  return !PlayerActivityStack::Current().CanBegin(PlayerActivity::Hint);
}

// Furniture matters only within the picture. A place outside it is never reported as hidden.
bool WouldBeHiddenByFurniture(const CharacterInstance& character, Vec3 place) {
  return CharacterInstance::IsInPicture(place) && character.IsHiddenByFurnitureAt(place);
}

// Returns a free place beside the character, or nullopt if the character can stay where it is.
std::optional<Vec3> FindPlaceAwayFromOthers(const CharacterInstance& character) {
  const Vec3 position = character.Self().WorldPosition();
  const Vec3 freePlace = character.Locomotion->FindFreePlace(position, CharacterLocomotion::kStandingSpacing);
  // A free place very close to the character counts as its own, which spares it tiny corrective
  // steps.
  const bool isOwnPlaceFree = character.IsVeryCloseTo(freePlace);
  return isOwnPlaceFree ? std::nullopt : std::optional(freePlace);
}

// Returns the nearest of the other characters, or null if none is near. Transparent characters don't count.
const CharacterInstance* FindNeighbour(const CharacterInstance& character,
                                       std::vector<CharacterInstance*> others) {
  constexpr float kMaxDistance = 3;
  const auto distanceTo = [&](const CharacterInstance* other) {
    return glm::distance(other->Self().WorldPosition(), character.Self().WorldPosition());
  };
  // The character itself has to go, since it would otherwise be its own nearest neighbour at
  // distance 0. The list is a copy, so the caller's list stays whole.
  std::erase_if(others, [&](const CharacterInstance* other) {
    const bool isInvisible = other->Opacity() == 0;
    return other == &character || isInvisible || distanceTo(other) > kMaxDistance;
  });
  return others.empty() ? nullptr : *std::ranges::min_element(others, {}, distanceTo);
}

}  // namespace

// The two countdowns run one after the other, and both stand still while the player is busy. With
// a PostponeDuration of 2 and 1.5 seconds left until the next check, that check comes after about
// 3.5 seconds.
void ChatterChecker::OnFrame() {
  if (IsPlayerBusy()) return;
  if (PostponeDuration > 0) {
    PostponeDuration -= static_cast<float>(GameClock().delta);
    return;
  }
  nextIdleCheck_ -= GameClock().delta;
  if (nextIdleCheck_ > 0) return;
  nextIdleCheck_ = Shared<Random>().Between(kMinSecondsBetweenChecks, kMaxSecondsBetweenChecks);
  CheckIdleCharacters();
}

void ChatterChecker::CheckIdleCharacters() {
  const auto hasEnded = [](const Running& script) { return !script.coroutine.Running(); };
  std::erase_if(runningChatters_, hasEnded);
  if (TaskManager::HasQueuedTasks() || GlobalVariables::GetBool(SavedVariables::kAllChatterOff)) return;
  CheckForNewAvailableChatter(/*mayAddNewChatterToQueue=*/true);
  StartQueuedChatter();
  const std::vector<CharacterInstance*> idleCharacters = IdleCharacters();
  for (CharacterInstance* character : idleCharacters) MoveAwayFromOthers(*character);
  if (!IsAnyoneWalkingHomeAfterScript()) GiveIdleCharactersSomethingToDo(idleCharacters);
}

void ChatterChecker::StartQueuedChatter() {
  if (const auto queuedScript = chatterList_.TakeQueuedChatter(kNoParticularCharacter))
    ExecuteChatter(*queuedScript);
}

void ChatterChecker::GiveIdleCharactersSomethingToDo(const std::vector<CharacterInstance*>& idleCharacters) {
  const size_t activitiesBefore = runningChatters_.size();
  for (CharacterInstance* character : idleCharacters) {
    // The list was made before MoveAwayFromOthers ran, and scripts started earlier in this loop
    // can move several characters. So this one may be walking by now.
    if (!character->Locomotion->Idle()) continue;
    const bool hasWaitedLong = GameClock().now - character->LastActive > kSecondsUntilCertainStart;
    // Counts what this loop has started so far, giving a chance of 1 at first, 0.5 after one start
    // and 0.25 after two. Scripts that PlayChatterScript stops keep their entries, so they don't
    // lower the count.
    const auto activitiesStartedNow = static_cast<float>(runningChatters_.size() - activitiesBefore);
    const float chance = std::pow(kChanceAfterOthers, activitiesStartedNow);
    if (hasWaitedLong || Shared<Random>().Fraction() <= chance) GiveIdleCharacterSomethingToDo(*character);
  }
}

// Any walk that belongs to no running chatter is taken for the way home, provided that the home
// lies in the picture. A sidestep from MoveAwayFromOthers isn't in the list either, so it may
// count too.
bool ChatterChecker::IsAnyoneWalkingHomeAfterScript() const {
  const WorldCharacterManager& characters = *SequenceExecutor->CharacterHandler;
  const auto isWalkingHome = [&](CharacterId id) {
    const CharacterInstance& character = *characters.GetCharacterVisuals(id);
    return character.HasWalkOrder() && CharacterInstance::IsInPicture(character.Home()) &&
           !IsCharacterRunningChatter(id);
  };
  return std::ranges::any_of(characters.GetSpawnedCharacterIds(), isWalkingHome);
}

std::vector<CharacterInstance*> ChatterChecker::IdleCharacters() const {
  std::vector<CharacterInstance*> characters = SequenceExecutor->CharacterHandler->GetSpawnedCharacters();
  // Standing still isn't enough: stepping aside, a busy animation or the character's own saved
  // switch also rules it out. Sitting characters may remain, which is why later steps ask
  // IsSitting().
  std::erase_if(characters, [](const CharacterInstance* character) {
    return character->CharacterData.IsPlaceholder() || !character->Locomotion->Idle() ||
           character->Locomotion->IsSteppingAside() || !character->Animation->Idle() ||
           GlobalVariables::GetBool(character->CharacterData.EngineId + SavedVariables::kChatterOff);
  });
  return characters;
}

void ChatterChecker::MoveAwayFromOthers(CharacterInstance& character) {
  if (IsSittingOrInChatterScript(character)) return;
  const CharacterId id = character.CharacterData.NumericId;
  const std::vector<CharacterId> ignoredCharacters{id};
  // Blocking the view of someone who sits is tested first, since it calls for leaving the spot
  // even if there is enough room around it.
  if (WouldHideSittingCharacter(character.Self().WorldPosition(), ignoredCharacters))
    return StrollOrLookAround(character);
  const std::optional<Vec3> freePlace = FindPlaceAwayFromOthers(character);
  if (!freePlace) return;
  if (WouldBeHiddenByFurniture(character, *freePlace)) return StrollOrLookAround(character);
  // Started directly and not through PlayChatterScript, so this sidestep stops no script, isn't
  // entered in runningChatters_ and doesn't lower the chance of the activities that follow.
  CoroutineDirector::StartCoroutine(Stroll(*SequenceExecutor->CharacterHandler, id, *freePlace));
}

bool ChatterChecker::IsSittingOrInChatterScript(const CharacterInstance& character) const {
  return character.Animation->IsSitting() || IsCharacterRunningChatter(character.CharacterData.NumericId);
}

// The order sets the priority. A queued script needs no waiting time and may replace a running
// one. After that come a chosen script and then a stroll, which is not for sitting characters:
// they stay seated if no script is found.
void ChatterChecker::GiveIdleCharacterSomethingToDo(CharacterInstance& character) {
  const CharacterId id = character.CharacterData.NumericId;
  if (const auto queued = chatterList_.TakeQueuedChatter(id)) return ExecuteChatter(*queued);
  if (IsCharacterRunningChatter(id) || GameClock().now - character.LastActive < kSecondsUntilIdle) return;
  if (const auto chatter = ChooseChatterScript(character)) return ExecuteChatter(*chatter);
  if (!character.Animation->IsSitting()) StrollOrLookAround(character);
}

void ChatterChecker::StrollOrLookAround(CharacterInstance& character) {
  const std::optional<WaypointId> waypoint = PickWaypointForStroll(character);
  if (!waypoint) return TurnToCameraAndGlanceAtNeighbour(character);
  const CharacterId id = character.CharacterData.NumericId;
  const Vec3 place = RenoDatabase::GlobalPosition(*RenoDatabase::WaypointDefinition(*waypoint));
  const std::string pastime = PickPastime(character, lastPastime_);
  // One value serves all characters, so the next one to stroll doesn't repeat this pastime either.
  // An empty pick leaves the old value in force.
  if (!pastime.empty()) lastPastime_ = pastime;
  // The data made up here names the character and the destination, so the stroll is tracked like a
  // script and a later script for the same character stops it.
  PlayChatterScript({{id}, {{id, *waypoint}}}, WalkAndLookAt(*SequenceExecutor->CharacterHandler, id, place,
                                                             FindFurnitureNear(place), pastime));
}

void ChatterChecker::TurnToCameraAndGlanceAtNeighbour(CharacterInstance& character) {
  constexpr float kGlanceSeconds = 4;
  const CharacterInstance* neighbour =
      FindNeighbour(character, SequenceExecutor->CharacterHandler->GetSpawnedCharacters());
  // The glance is aimed above the neighbour's position by that neighbour's own eye height, so it
  // meets the face and not the feet.
  if (neighbour)
    character.Animation->GlanceAt(neighbour->Self(), kUp * neighbour->CharacterData.EyeHeight,
                                  kGlanceSeconds);
  // If the turn renewed LastActive, each look around would start the waiting time afresh and put
  // off the next real activity.
  const double lastActiveIgnoringTurn = character.LastActive;
  character.TurnBodyToCamera();
  character.LastActive = lastActiveIgnoringTurn;  // looking about doesn't count as an activity
}

void ChatterChecker::CheckForNewAvailableChatter(bool mayAddNewChatterToQueue) {
  chatterList_.CheckForNewAvailableChatter(
      mayAddNewChatterToQueue, GameClock().now, [this](const std::string& roomId) {
        const RoomDefinition* room = SequenceExecutor->BuildingManager->GetRoomById(roomId);
        // An unknown room counts as open, so a script is held back only by a room that exists and
        // is still locked.
        return !room || room->Unlocked;
      });
}

void ChatterChecker::ExecuteChatter(ChatterId chatterId, bool mayRepeatAtOnce, bool isObjectInteraction) {
  const auto* found = RenoDatabase::ChatterDefinition(chatterId, "ExecuteChatter");
  if (!found) return;
  // A copy is needed because DisableForSeconds stores a changed record, after which `found` may no
  // longer be valid.
  const ChatterDefinition chatter = *found;
  // The rest counts from the start of the script, not from its end: with a rest of 30 seconds, a
  // script that takes 10 can be chosen again 20 seconds after it is over. An object interaction
  // ignores the duration in the data.
  if (!mayRepeatAtOnce)
    DisableForSeconds(isObjectInteraction ? kSecondsOfRestAfterInteraction : SecondsOfRestAfter(chatter),
                      chatter);
  PlayChatterScript(GetChatterInfo(chatterId),
                    SequenceExecutor->ExecuteSequenceRoutine(chatter.SequenceId, /*foregrounded=*/false));
}

// Conflicting scripts are stopped even while chatter is disabled; only the start of the new one is
// then left out. Stopped entries stay in the list until the next check removes them.
void ChatterChecker::PlayChatterScript(ChatterInfo scriptInfo, Routine scriptRoutine) {
  for (const auto& [other, coroutine] : runningChatters_) {
    const auto shared = std::ranges::find_first_of(other.Characters, scriptInfo.Characters);
    if (shared != other.Characters.end()) coroutine.Stop();
  }
  if (!isChatterEnabled_) return;
  for (const CharacterId sitter : scriptInfo.Sitters) lastSitTimes_[sitter] = GameClock().now;
  if (scriptInfo.IsSpoken) quietUntil_ = GameClock().now + kSecondsOfQuiet;
  // Has to come last, because the move empties scriptInfo, whose sitters and IsSpoken are read
  // above.
  runningChatters_.push_back(
      {std::move(scriptInfo), CoroutineDirector::StartCoroutine(std::move(scriptRoutine))});
}

bool ChatterChecker::IsCharacterRunningChatter(CharacterId characterId) const {
  return std::ranges::any_of(runningChatters_, [characterId](const Running& chatter) {
    // Being listed isn't enough, since a script that has ended or was stopped keeps its entry
    // until the next check.
    return std::ranges::count(chatter.info.Characters, characterId) > 0 && chatter.coroutine.Running();
  });
}

// The chatter's own character is always claimed, even if no call names it, and the calls add those
// who walk. An unknown chatter or script gives empty data, which conflicts with no one.
ChatterChecker::ChatterInfo ChatterChecker::GetChatterInfo(ChatterId chatterId) {
  constexpr char kErrorText[] = "Could not find chatter info.";
  const auto* chatter = RenoDatabase::ChatterDefinition(chatterId, kErrorText);
  const auto* script = chatter ? RenoDatabase::SequenceDefinition(chatter->SequenceId, kErrorText) : nullptr;
  if (!script) return {};
  ChatterInfo info{.Characters = {chatter->CharacterId}, .IsSpoken = HasSpokenLine(*script)};
  for (const MethodCall& call : MethodCallsIn(script->ChildSequenceItemIds)) AddCharacterAction(call, info);
  return info;
}

void ChatterChecker::EndAllChatters(bool removesLargeToolsFromHands) {
  // Comes first, so that a script started while the others are being stopped is turned away in
  // PlayChatterScript.
  isChatterEnabled_ = false;
  // The list is emptied before the first Stop(), so code that runs during it can't change the
  // entries that this loop goes through.
  for (const Running& chatter : std::exchange(runningChatters_, {})) chatter.coroutine.Stop();
  WorldCharacterManager& characters = *SequenceExecutor->CharacterHandler;
  if (const auto& bubble = characters.ChatterDialogueHandler) bubble->HideMessage();
  // Covers all spawned characters and not just those in the stopped scripts, because sidesteps and
  // special chatters aren't tracked in runningChatters_.
  for (CharacterInstance* character : characters.GetSpawnedCharacters()) {
    StopActivity(*character, /*keepsLargeTool=*/!removesLargeToolsFromHands);
    const bool mustStandOnFloor = characters.StaysOnWalkableArea(character->CharacterData.NumericId);
    if (mustStandOnFloor) MoveToNearestFloor(*character);
  }
}

}  // namespace Vantorel::Museum
