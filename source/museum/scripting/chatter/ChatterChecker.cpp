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
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Vtui;
using Zelbrook::Utils::CoroutineDirector;
using Zelbrook::Utils::Parsing;

namespace {

constexpr float kLeastBetweenChecks = 3, kMostBetweenChecks = 5;
constexpr float kShortestRest = 25, kLongestRest = 45, kRestAfterInteraction = 1;
constexpr double kSecondsUntilBored = 3, kSecondsOfQuiet = 25;
constexpr float kChanceInAnotherRoom = 0.05f, kChanceToGoUnseen = 0.3f;
constexpr int kCompany = 2, kCrowd = 6;  // those in the picture, the cat too
constexpr float kChanceToFollow = 0.5f;  // for each who has just set out
constexpr int kNobody = 0;

// At the picture's edges. Words need room above her.
bool IsUnderButtons(Vec3 place, bool isSpoken = false) {
  constexpr Vec2 kMargin{0.08f, 0.18f};
  constexpr float kWords = 2;
  return CharacterInstance::IsInPicture(place) &&
         !(CharacterInstance::IsInPicture(place, kMargin) &&
           (!isSpoken || CharacterInstance::IsInPicture(place + kWords * kUp, kMargin)));
}

bool IsSeen(const CharacterInstance* character) {
  return character->Opacity() > 0 &&
         CharacterInstance::IsInPicture(character->Self().WorldPosition(), Vec2(0));
}

std::vector<Vec3> PlacesOf(const ChatterChecker::ChatterInfo& info) {
  std::vector<Vec3> places;
  for (const WaypointId id : info.Waypoints) {
    if (const auto* waypoint = RenoDatabase::WaypointDefinition(id))
      places.push_back(RenoDatabase::GlobalPosition(*waypoint));
  }
  return places;
}

bool HasCompany(const ChatterChecker::ChatterInfo& info) {
  return std::ranges::any_of(info.People, [&](CharacterId id) { return id != info.People.front(); });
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
  std::erase_if(running_, [](const auto& entry) { return !entry.second.coroutine.Running(); });
  if (TaskManager::HasQueuedTasks() || GlobalVariables::GetBool(SavedVariables::kAllChatterOff)) return;
  CheckForNewAvailableChatter(true);
  if (const auto queued = list_.TakeQueued(kNobody)) ExecuteChatter(*queued);

  WorldCharacterManager& characters = *SequenceExecutor->CharacterHandler;
  const auto comesBack = [&](CharacterId id) {  // from where the story had no need of her
    const CharacterInstance& character = *characters.GetCharacterVisuals(id);
    return character.IsOnHerWay() && CharacterInstance::IsInPicture(character.Home()) &&
           !IsCharacterRunningChatter(id);
  };
  if (std::ranges::any_of(characters.GetSpawnedCharacterIds(), comesBack)) return;
  const size_t busy = running_.size();
  for (const CharacterId id : characters.GetSpawnedCharacterIds()) {
    const auto haveSetOut = static_cast<float>(running_.size() - busy);
    if (Shared<Random>().Fraction() > std::pow(kChanceToFollow, haveSetOut)) continue;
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
  WorldCharacterManager& characters = *SequenceExecutor->CharacterHandler;
  if (const auto queued = list_.TakeQueued(id)) return ExecuteChatter(*queued);
  const Vec3 aside =
      character.Locomotion->FreePlace(character.Self().WorldPosition(), CharacterLocomotion::kElbowRoom);
  if (!character.IsVeryCloseTo(aside) && !IsCharacterRunningChatter(id)) {
    CoroutineDirector::StartCoroutine(characters.WalkToCoroutine(id, aside, -1, 1, 1, 1));
    return;
  }
  if (GameClock().now - character.LastActive < kSecondsUntilBored || IsCharacterRunningChatter(id)) return;
  const int company = Company();
  const bool isCrowded = company > kCrowd;
  const bool mayBeSeen = IsSeen(&character) || company < kCrowd;
  std::vector<ChatterId> shown, unseen;
  const RoomDefinition* room = character.CurrentRoom();
  for (const ChatterId chatterId : AvailableChatter()) {
    const auto* chatter = RenoDatabase::ChatterDefinition(chatterId);
    if (!chatter || chatter->CharacterId != id || !chatter->RandomTrigger) continue;
    const ChatterInfo info = GetChatterInfo(chatterId);
    std::vector<Vec3> places = PlacesOf(info);
    if (places.empty()) places.push_back(character.Self().WorldPosition());
    const auto isTaken = [&](Vec3 place) {
      return std::ranges::any_of(characters.GetSpawnedCharacterIds(), [&](CharacterId other) {
        return std::ranges::count(info.People, other) == 0 &&
               character.Locomotion->IsTakenBy(*characters.GetCharacterVisuals(other)->Locomotion, place,
                                               CharacterLocomotion::kElbowRoom);
      });
    };
    const auto isOutOfReach = [&](Vec3 place) {
      return isTaken(place) || IsUnderButtons(place, info.IsSpoken);
    };
    if (!Suits(info, character) || std::ranges::any_of(places, isOutOfReach)) continue;
    const bool isHere = !room || room->RoomId == chatter->RoomId;
    if (CharacterInstance::IsInPicture(places.back())) {
      if (mayBeSeen && (isHere || !info.Waypoints.empty())) shown.push_back(chatterId);
    } else if (!info.IsSpoken &&
               (isHere || isCrowded || Shared<Random>().Fraction() <= kChanceInAnotherRoom)) {
      unseen.push_back(chatterId);
    }
  }
  const bool wouldBeMissed = IsSeen(&character) && company <= kCompany;
  const bool goes = isCrowded || (shown.empty() && (IsUnderButtons(character.Self().WorldPosition()) ||
                                                    Shared<Random>().Fraction() < kChanceToGoUnseen));
  if (!unseen.empty() && goes && !wouldBeMissed) return ExecuteChatter(Choose(std::move(unseen)));
  if (!shown.empty()) return ExecuteChatter(Choose(std::move(shown)));
  if (character.Animation->CurrentAnimationState() != "sitting") LookAbout(character);
}

ChatterId ChatterChecker::Choose(std::vector<ChatterId> candidates) {
  const std::vector<TaskId> tasks = TaskManager::GetCompletedTaskIds();
  const auto rank = [&](ChatterId chatterId) {
    const ChatterDefinition& chatter = *RenoDatabase::ChatterDefinition(chatterId);
    const auto& conditions = chatter.AvailabilityConditionals;
    const auto asked = conditions.empty() ? std::nullopt : Parsing::TryParse<int>(conditions.front().Value);
    const auto age = std::ranges::find(tasks.rbegin(), tasks.rend(), TaskId(asked.value_or(0)));
    return std::tuple(chatter.DisabledUntil, !HasCompany(GetChatterInfo(chatterId)), age - tasks.rbegin());
  };
  std::ranges::stable_sort(candidates, {}, rank);
  const float share = Shared<Random>().Fraction();
  return candidates[static_cast<size_t>(share * share * static_cast<float>(candidates.size()))];
}

int ChatterChecker::Company() const {
  const auto people = SequenceExecutor->CharacterHandler->GetSpawnedCharacters();
  return static_cast<int>(std::ranges::count_if(people, IsSeen));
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
  character.FaceAudience();
}

bool ChatterChecker::Suits(const ChatterInfo& info, const CharacterInstance& character) const {
  if ((info.IsSpoken && !IsQuiet()) || IsBlocked(info)) return false;
  return std::ranges::all_of(info.People, [&](CharacterId id) {
    const CharacterInstance* other = SequenceExecutor->CharacterHandler->GetCharacterVisuals(id);
    return other && other->CurrentRoom() == character.CurrentRoom() && MayBeAsked(*other);
  });
}

bool ChatterChecker::MayBeAsked(const CharacterInstance& character) const {
  const bool standsAbout = character.Locomotion->Idle() && character.Animation->Idle() &&
                           character.Animation->CurrentAnimationState() != "sitting" &&
                           !character.PropManager->CurrentProp();
  return std::ranges::all_of(running_, [&](const auto& entry) {
    const ChatterInfo& info = entry.second.info;
    return !entry.second.coroutine.Running() ||
           std::ranges::count(info.People, character.CharacterData.NumericId()) == 0 ||
           (standsAbout && !info.IsSpoken && !HasCompany(info));
  });
}

bool ChatterChecker::IsQuiet() const {
  return !GameClock().IsBefore(quietUntil_) && std::ranges::none_of(running_, [](const auto& entry) {
    return entry.second.info.IsSpoken && entry.second.coroutine.Running();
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
  const ChatterInfo info = GetChatterInfo(chatterId);
  for (const auto& [id, other] : running_) {
    const std::vector<CharacterId>& busy = other.info.People;
    if (std::ranges::find_first_of(busy, info.People) != busy.end()) other.coroutine.Stop();
  }
  if (!isChatterEnabled_) return;
  const auto coroutine =
      CoroutineDirector::StartCoroutine(SequenceExecutor->ExecuteSequenceRoutine(chatter.SequenceId, false));
  if (info.IsSpoken) quietUntil_ = GameClock().now + kSecondsOfQuiet;
  running_[chatterId] = {info, coroutine};
}

bool ChatterChecker::IsCharacterRunningChatter(CharacterId characterId) const {
  return std::ranges::any_of(running_, [characterId](const auto& entry) {
    return std::ranges::count(entry.second.info.People, characterId) > 0 && entry.second.coroutine.Running();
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
    if (call.EngineId != "WalkTo" && call.EngineId != "TweenTo") continue;
    if (const auto waypoint = call.PeekAtId("waypoint")) info.Waypoints.emplace_back(*waypoint);
    if (const auto walker = call.PeekAtId("character")) info.People.emplace_back(*walker);
  }
  return info;
}

bool ChatterChecker::IsBlocked(const ChatterInfo& info) const {
  const std::vector<Vec3> places = PlacesOf(info);
  const auto isInTheWay = [&](Vec3 theirs) {
    return std::ranges::any_of(places, [&](Vec3 mine) { return HideEachOther(mine - theirs); });
  };
  return std::ranges::any_of(running_, [&](const auto& entry) {
    return entry.second.coroutine.Running() && std::ranges::any_of(PlacesOf(entry.second.info), isInTheWay);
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
