#include "museum/scripting/chatter/ChatterChecker.h"

#include "engine/base/Random.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/SaveFile.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/data/variables/GlobalVariables.h"
#include "museum/world/Axes.h"
#include "museum/world/characters/WorldCharacterManager.h"
#include "museum/world/rooms/MuseumBuildingManager.h"
#include "ui/Turns.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Vtui;

namespace {

constexpr float kLeastBetweenChecks = 3, kMostBetweenChecks = 5;
constexpr float kShortestRest = 25, kLongestRest = 45, kRestAfterInteraction = 1;
constexpr double kSecondsUntilBored = 5, kSecondsOfQuiet = 14;
constexpr float kChanceInAnotherRoom = 0.05f, kChanceToComeIntoPicture = 0.5f, kChanceToLeavePicture = 0.1f;
constexpr float kChanceToFollow = 0.5f;  // when somebody else has just set out
constexpr int kNobody = 0;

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
  std::erase_if(running_, [](const auto& entry) { return !entry.second.coroutine.Running(); });
  if (TaskManager::HasQueuedTasks() || GlobalVariables::GetBool(SavedVariables::kAllChatterOff)) return;
  CheckForNewAvailableChatter(true);
  if (const auto queued = list_.TakeQueued(kNobody)) ExecuteChatter(*queued);

  WorldCharacterManager& characters = *SequenceExecutor->CharacterHandler;
  const size_t busy = running_.size();
  for (const CharacterId id : characters.GetSpawnedCharacterIds()) {
    if (running_.size() > busy && Shared<Random>().Fraction() > kChanceToFollow) continue;
    CharacterInstance* character = characters.GetCharacterVisuals(id);
    if (!character || character->CharacterData.NumericId() == kNobody || !character->Locomotion->Idle() ||
        !character->Animation->Idle())
      continue;
    if (!GlobalVariables::GetBool(character->CharacterData.EngineId + SavedVariables::kChatterOff))
      Occupy(*character);
  }
}

void ChatterChecker::Occupy(CharacterInstance& character) {
  const CharacterId id = character.CharacterData.NumericId();
  if (const auto queued = list_.TakeQueued(id)) return ExecuteChatter(*queued);
  if (GameClock().now - character.LastActive < kSecondsUntilBored || IsCharacterRunningChatter(id)) return;
  std::vector<ChatterId> candidates = AvailableChatter();
  std::erase_if(candidates, [&](ChatterId chatterId) { return !Suits(chatterId, character); });
  const auto isUnseen = [](ChatterId chatterId) {
    const ChatterInfo info = GetChatterInfo(chatterId);
    return !info.Waypoints.empty() && !IsInPicture(info.Waypoints.back());
  };
  if (CharacterInstance::IsInPicture(character.Self().WorldPosition()) &&
      Shared<Random>().Fraction() > kChanceToLeavePicture)
    std::erase_if(candidates, isUnseen);
  if (!candidates.empty()) return ExecuteChatter(Shared<Random>().Pick(candidates));
  const bool looksAway = glm::dot(character.Self().Forward(), kViewAxis) > 0;
  if (looksAway && character.Animation->CurrentAnimationState() != "sitting") character.FaceAudience();
}

bool ChatterChecker::Suits(ChatterId chatterId, const CharacterInstance& character) const {
  const auto* chatter = RenoDatabase::ChatterDefinition(chatterId);
  if (!chatter || chatter->CharacterId != character.CharacterData.NumericId() || !chatter->RandomTrigger)
    return false;
  const ChatterInfo info = GetChatterInfo(chatterId);
  if (info.IsSpoken && !IsQuiet()) return false;
  if (AreChatterWaypointsBlocked(chatterId)) return false;
  if (!info.Waypoints.empty() && IsTaken(info.Waypoints.back(), character)) return false;
  const RoomDefinition* room = character.CurrentRoom();
  if (!room || room->RoomId == chatter->RoomId) return true;
  const bool leadsIntoPicture = !info.Waypoints.empty() && IsInPicture(info.Waypoints.back());
  return Shared<Random>().Fraction() <= (leadsIntoPicture ? kChanceToComeIntoPicture : kChanceInAnotherRoom);
}

bool ChatterChecker::IsInPicture(WaypointId waypointId) {
  const auto* waypoint = RenoDatabase::WaypointDefinition(waypointId);
  return waypoint && CharacterInstance::IsInPicture(RenoDatabase::GlobalPosition(*waypoint));
}

bool ChatterChecker::IsQuiet() const {
  return !GameClock().IsBefore(quietUntil_) && std::ranges::none_of(running_, [](const auto& entry) {
    return entry.second.isSpoken && entry.second.coroutine.Running();
  });
}

bool ChatterChecker::IsTaken(WaypointId waypointId, const CharacterInstance& character) const {
  const auto* waypoint = RenoDatabase::WaypointDefinition(waypointId);
  if (!waypoint) return false;
  constexpr float kHeadAbove = 0.8f;
  const Vec3 place = RenoDatabase::GlobalPosition(*waypoint);
  return std::ranges::any_of(
      SequenceExecutor->CharacterHandler->GetSpawnedCharacters(), [&](const CharacterInstance* other) {
        const bool isThere = other->Locomotion->Idle() && !other->IsOnHerWay();
        const Vec3 theirs = isThere ? other->Home() : other->Locomotion->CurrentDestination;
        return other != &character && HideEachOther(place - theirs, kHeadAbove);
      });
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
  running_[chatterId].coroutine.Stop();
  if (!isChatterEnabled_) return;
  const auto coroutine = Zelbrook::Utils::CoroutineDirector::StartCoroutine(
      SequenceExecutor->ExecuteSequenceRoutine(chatter.SequenceId, false));
  const ChatterInfo info = GetChatterInfo(chatterId);
  if (info.IsSpoken) quietUntil_ = GameClock().now + kSecondsOfQuiet;
  running_[chatterId] = {chatter.CharacterId, info.Waypoints, info.IsSpoken, coroutine};
}

bool ChatterChecker::IsCharacterRunningChatter(CharacterId characterId) const {
  return std::ranges::any_of(running_, [characterId](const auto& entry) {
    return entry.second.characterId == characterId && entry.second.coroutine.Running();
  });
}

ChatterChecker::ChatterInfo ChatterChecker::GetChatterInfo(ChatterId chatterId) {
  constexpr char kWhy[] = "Could not find chatter info.";
  const auto* chatter = RenoDatabase::ChatterDefinition(chatterId, kWhy);
  const auto* sequence = chatter ? RenoDatabase::SequenceDefinition(chatter->SequenceId, kWhy) : nullptr;
  if (!sequence) return {};
  ChatterInfo info;
  info.IsSpoken = std::ranges::any_of(sequence->ChildSequenceItemIds, [](const SequenceItemId& item) {
    return item.Type != SequenceItemId::kActionCall;
  });
  for (const MethodCall& call : CallsAmong(sequence->ChildSequenceItemIds)) {
    if (call.EngineId != "WalkTo") continue;
    if (const auto waypoint = call.PeekAtId("waypoint")) info.Waypoints.emplace_back(*waypoint);
  }
  return info;
}

bool ChatterChecker::AreChatterWaypointsBlocked(ChatterId chatterId) const {
  const std::vector<WaypointId> wanted = GetChatterInfo(chatterId).Waypoints;
  return std::ranges::any_of(running_, [&](const auto& entry) {
    const Running& other = entry.second;
    return other.coroutine.Running() &&
           std::ranges::find_first_of(other.waypoints, wanted) != other.waypoints.end();
  });
}

void ChatterChecker::EndAllChatters() {
  isChatterEnabled_ = false;
  for (const auto& [id, chatter] : std::exchange(running_, {})) chatter.coroutine.Stop();
  WorldCharacterManager& characters = *SequenceExecutor->CharacterHandler;
  if (const auto& bubble = characters.ChatterDialogueHandler) bubble->Hush();
  for (CharacterInstance* character : characters.GetSpawnedCharacters()) {
    if (const auto special = std::exchange(character->runningSpecialChatter, std::nullopt)) special->End();
    character->Animation->ResetAnimator();
    character->PropManager->DespawnCurrentProp();
    character->Halt();
    // Who sat stands up.
    if (characters.KeepsToTheFloor(character->CharacterData.NumericId()))
      character->MoveTo(character->Self().WorldPosition(), true);
  }
}

}  // namespace Vantorel::Museum
