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
#include "ui/Turns.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Vtui;
using Zelbrook::Utils::CoroutineDirector;

namespace {

constexpr float kLeastBetweenChecks = 3, kMostBetweenChecks = 5;
constexpr float kShortestRest = 25, kLongestRest = 45, kRestAfterInteraction = 1;
constexpr double kSecondsUntilBored = 5, kSecondsUntilRestless = 9, kSecondsOfQuiet = 25;
// Chance to begin something, multiplied for each chatter that has just begun.
constexpr float kChanceToFollow = 0.5f;
constexpr int kNobody = 0;
constexpr float kStroll = 0.65f;  // fraction of the normal walking speed

// Returns the position of the nearest furniture, or nullopt if there is none near the place.
std::optional<Vec3> ThingAt(Vec3 place) {
  constexpr float kNear = 3;
  std::optional<Vec3> nearest;
  for (const auto& [id, object] : RenoDatabase::Rows<ObjectDefinition>()) {
    const PlacementDefinition* look = object.PlacementAt(object.CurrentPlacementIndex);
    const Vec3 thing(object.Position);
    if (!object.IsEngineObject() && look && look->ModelId > 0 &&
        glm::distance(thing, place) < (nearest ? glm::distance(*nearest, place) : kNear))
      nearest = thing;
  }
  return nearest;
}

// Returns the animation or the prop that the call gives to a character, or an empty string for other calls.
std::string DeedOf(const MethodCall& call) {
  if (call.EngineId == "SpawnProp") return call.Get<std::string>("prop", "");
  if (call.EngineId != "PlayAnimation") return "";
  const auto who = call.PeekAtId("character"), animation = call.PeekAtId("animation");
  const auto* character = who && animation ? RenoDatabase::CharacterDefinition(CharacterId(*who)) : nullptr;
  if (!character) return "";
  const auto found =
      std::ranges::find(character->Animations, *animation, &CharacterAnimationDefinition::AnimationId);
  return found == character->Animations.end() ? "" : found->Name;
}

// Returns a random pastime that is possible for the character, or an empty string. It is never `last`, which
// another character has just used.
std::string PastimeOf(const CharacterInstance& character, const std::string& last) {
  const auto* acts = character.Self().Get<Acts>();
  std::vector<std::string> hers;
  if (!acts) return "";
  for (const auto& [animationId, name] :
       RenoDatabase::CharacterDefinition(character.CharacterData.NumericId)->Animations) {
    if (name != last && std::ranges::count(acts->pastimes, name) > 0 &&
        character.PropManager->CanSwitchPropFor(name))
      hers.push_back(name);
  }
  return hers.empty() ? "" : Shared<Random>().Pick(hers);
}

Routine GoAndLook(Ref<WorldCharacterManager> cast, CharacterId id, Vec3 place, std::optional<Vec3> thing,
                  std::string pastime) {
  constexpr double kSecondsOfALook = 5;
  constexpr float kSecondsToTurn = 0.3f;
  if (CharacterInstance* character = cast->GetCharacterVisuals(id); character && !pastime.empty())
    character->PropManager->SpawnProp(pastime);
  co_await cast->WalkToCoroutine(id, place, -1, kStroll, 1, 1);
  if (cast && thing) co_await cast->LookTowards(id, *thing, kSecondsToTurn, /*clearLookTarget=*/true);
  if (cast && !pastime.empty()) co_await cast->PlayAnimation(id, pastime, /*skipIfNotIdle=*/true);
  co_await Seconds{kSecondsOfALook};
}

float RestAfter(const ChatterDefinition& chatter) {
  const float rest = chatter.DisableDurationAfterTrigger;
  return rest != 0 ? rest : Shared<Random>().Between(kShortestRest, kLongestRest);
}

}  // namespace

void ChatterChecker::OnFrame() {
  if (!Turns::Current().MayCome(Asker::Hint)) return;
  if (PostponeDuration > 0) {
    PostponeDuration -= static_cast<float>(GameClock().delta);
    return;
  }
  nextIdleCheck_ -= GameClock().delta;
  if (nextIdleCheck_ <= 0) {
    nextIdleCheck_ = Shared<Random>().Between(kLeastBetweenChecks, kMostBetweenChecks);
    CheckIdleCharacters();
  }
}

void ChatterChecker::CheckIdleCharacters() {
  std::erase_if(running_, [](const Running& chatter) { return !chatter.coroutine.Running(); });
  if (TaskManager::HasQueuedTasks() || GlobalVariables::GetBool(SavedVariables::kAllChatterOff)) return;
  CheckForNewAvailableChatter(true);
  if (const auto queued = list_.TakeQueued(kNobody)) ExecuteChatter(*queued);

  const std::vector<CharacterInstance*> idle = IdleCharacters();
  for (CharacterInstance* character : idle) StepAside(*character);
  const WorldCharacterManager& characters = *SequenceExecutor->CharacterHandler;
  const auto comesBack = [&](CharacterId id) {  // returns after a scene that didn't need the character
    const CharacterInstance& character = *characters.GetCharacterVisuals(id);
    return character.HasWalkOrder() && CharacterInstance::IsInPicture(character.Home()) &&
           !IsCharacterRunningChatter(id);
  };
  if (std::ranges::any_of(characters.GetSpawnedCharacterIds(), comesBack)) return;
  const size_t busy = running_.size();
  for (CharacterInstance* character : idle) {
    const auto haveSetOut = static_cast<float>(running_.size() - busy);
    const bool isRestless = GameClock().now - character->LastActive > kSecondsUntilRestless;
    if (character->Locomotion->Idle() &&
        (isRestless || Shared<Random>().Fraction() <= std::pow(kChanceToFollow, haveSetOut)))
      Occupy(*character);
  }
}

std::vector<CharacterInstance*> ChatterChecker::IdleCharacters() const {
  std::vector<CharacterInstance*> characters = SequenceExecutor->CharacterHandler->GetSpawnedCharacters();
  std::erase_if(characters, [](const CharacterInstance* character) {
    return character->CharacterData.IsPlaceholder() || !character->Locomotion->Idle() ||
           character->Locomotion->IsSteppingAside() || !character->Animation->Idle() ||
           GlobalVariables::GetBool(character->CharacterData.EngineId + SavedVariables::kChatterOff);
  });
  return characters;
}

void ChatterChecker::StepAside(CharacterInstance& character) {
  const CharacterId id = character.CharacterData.NumericId;
  const Vec3 aside = character.Locomotion->FindFreePlace(character.Self().WorldPosition(),
                                                         CharacterLocomotion::kStandingSpacing);
  if (character.Animation->IsSitting() || IsCharacterRunningChatter(id)) return;
  if (HidesSitter(character.Self().WorldPosition(), {id})) return PotterAbout(character);
  if (character.IsVeryCloseTo(aside)) return;
  if (CharacterInstance::IsInPicture(aside) && character.IsHiddenByFurnitureAt(aside))
    return PotterAbout(character);
  CoroutineDirector::StartCoroutine(
      SequenceExecutor->CharacterHandler->WalkToCoroutine(id, aside, -1, kStroll, 1, 1));
}

void ChatterChecker::Occupy(CharacterInstance& character) {
  const CharacterId id = character.CharacterData.NumericId;
  if (const auto queued = list_.TakeQueued(id)) return ExecuteChatter(*queued);
  if (IsCharacterRunningChatter(id) || GameClock().now - character.LastActive < kSecondsUntilBored) return;
  if (const auto chatter = ChooseFor(character)) return ExecuteChatter(*chatter);
  if (!character.Animation->IsSitting()) PotterAbout(character);
}

void ChatterChecker::PotterAbout(CharacterInstance& character) {
  const std::optional<WaypointId> waypoint = PlaceToWanderTo(character);
  if (!waypoint) return LookAbout(character);
  const CharacterId id = character.CharacterData.NumericId;
  const Vec3 place = RenoDatabase::GlobalPosition(*RenoDatabase::WaypointDefinition(*waypoint));
  const std::string pastime = PastimeOf(character, lastPastime_);
  if (!pastime.empty()) lastPastime_ = pastime;
  Begin({{id}, {{id, *waypoint}}},
        GoAndLook(*SequenceExecutor->CharacterHandler, id, place, ThingAt(place), pastime));
}

void ChatterChecker::LookAbout(CharacterInstance& character) {
  constexpr float kNear = 3, kSecondsOfALook = 4;
  const WorldCharacterManager& characters = *SequenceExecutor->CharacterHandler;
  const auto wayTo = [&](const CharacterInstance* other) {
    return glm::distance(other->Self().WorldPosition(), character.Self().WorldPosition());
  };
  std::vector<CharacterInstance*> others = characters.GetSpawnedCharacters();
  std::erase_if(others, [&](const CharacterInstance* other) {
    return other == &character || other->Opacity() == 0 || wayTo(other) > kNear;
  });
  if (!others.empty()) {
    const CharacterInstance& nearest = **std::ranges::min_element(others, {}, wayTo);
    character.Animation->GlanceAt(nearest.Self(), kUp * nearest.CharacterData.EyeHeight, kSecondsOfALook);
  }
  const double since = character.LastActive;
  character.TurnBodyToCamera();
  character.LastActive = since;  // looking about doesn't count as an activity
}

void ChatterChecker::CheckForNewAvailableChatter(bool executeTriggers) {
  list_.CheckForNewAvailableChatter(executeTriggers, GameClock().now, [this](const std::string& roomId) {
    const RoomDefinition* room = SequenceExecutor->BuildingManager->GetRoomById(roomId);
    return !room || room->Unlocked;
  });
}

void ChatterChecker::ExecuteChatter(ChatterId chatterId, bool testing, bool isObjectInteraction) {
  const auto* found = RenoDatabase::ChatterDefinition(chatterId, "ExecuteChatter");
  if (!found) return;
  ChatterDefinition chatter = *found;
  if (!testing) {
    chatter.DisabledUntil = static_cast<float>(GameClock().now) +
                            (isObjectInteraction ? kRestAfterInteraction : RestAfter(chatter));
    RenoDatabase::Store(chatter);
  }
  Begin(GetChatterInfo(chatterId), SequenceExecutor->ExecuteSequenceRoutine(chatter.SequenceId, false));
}

void ChatterChecker::Begin(ChatterInfo info, Routine routine) {
  for (const auto& [other, coroutine] : running_) {
    if (std::ranges::find_first_of(other.People, info.People) != other.People.end()) coroutine.Stop();
  }
  if (!isChatterEnabled_) return;
  for (const CharacterId sitter : info.Sitters) satAt_[sitter] = GameClock().now;
  if (info.IsSpoken) quietUntil_ = GameClock().now + kSecondsOfQuiet;
  running_.push_back({std::move(info), CoroutineDirector::StartCoroutine(std::move(routine))});
}

bool ChatterChecker::IsCharacterRunningChatter(CharacterId characterId) const {
  return std::ranges::any_of(running_, [characterId](const Running& chatter) {
    return std::ranges::count(chatter.info.People, characterId) > 0 && chatter.coroutine.Running();
  });
}

ChatterChecker::ChatterInfo ChatterChecker::GetChatterInfo(ChatterId chatterId) {
  constexpr char kWhy[] = "Could not find chatter info.";
  const auto* chatter = RenoDatabase::ChatterDefinition(chatterId, kWhy);
  const auto* sequence = chatter ? RenoDatabase::SequenceDefinition(chatter->SequenceId, kWhy) : nullptr;
  if (!sequence) return {};
  ChatterInfo info{.People = {chatter->CharacterId}};
  info.IsSpoken = std::ranges::any_of(sequence->ChildSequenceItemIds, [](const SequenceItemId& item) {
    return item.Type != SequenceItemId::kActionCall;
  });
  for (const MethodCall& call : CallsAmong(sequence->ChildSequenceItemIds)) {
    const auto* scope = FindScope(AllScopes(), call.EngineScope);
    const Staging stages = scope ? scope->StagingOf(call.EngineId) : Staging::Nothing;
    if (const auto sitter = call.PeekAtId("character"); sitter && stages == Staging::Sits)
      info.Sitters.emplace_back(*sitter);
    if (const std::string deed = DeedOf(call); !deed.empty())
      info.Deeds.emplace_back(call.PeekAtId("character").value_or(0), deed);
    if (stages != Staging::Walks && stages != Staging::Slides) continue;
    const auto walker = call.PeekAtId("character"), waypoint = call.PeekAtId("waypoint");
    if (walker) info.People.emplace_back(*walker);
    if (walker && waypoint) info.Walks.emplace_back(*walker, *waypoint);
  }
  return info;
}

void ChatterChecker::EndAllChatters(bool isCut) {
  isChatterEnabled_ = false;
  for (const Running& chatter : std::exchange(running_, {})) chatter.coroutine.Stop();
  WorldCharacterManager& characters = *SequenceExecutor->CharacterHandler;
  if (const auto& bubble = characters.ChatterDialogueHandler) bubble->HideMessage();
  for (CharacterInstance* character : characters.GetSpawnedCharacters()) {
    if (const auto special = std::exchange(character->runningSpecialChatter, std::nullopt)) special->End();
    character->Animation->ResetAnimator();
    if (isCut || !character->PropManager->HoldsLargeTool()) character->PropManager->DespawnCurrentProp();
    character->Halt();
    // Moves sitting characters back to the floor.
    if (characters.StaysOnWalkableArea(character->CharacterData.NumericId))
      character->MoveTo(character->Self().WorldPosition(), true);
  }
}

}  // namespace Vantorel::Museum
