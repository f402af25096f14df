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

// The part of ChatterChecker that chooses what an idle character does. It also limits how many characters are
// visible at the same time.

namespace Vantorel::Museum {

using namespace Engine;
using Zelbrook::Utils::Parsing;

namespace {

constexpr float kChanceInAnotherRoom = 0.05f, kChanceToGoUnseen = 0.15f;
constexpr int kCompany = 2, kCrowd = 6;  // numbers of visible characters, including the cat

// Returns whether a character at this place would be covered by a button, the display of the balances,
// furniture or the edge of the picture. For a character who speaks, there must also be room for the speech
// bubble. Places outside the picture don't count as covered.
bool IsCovered(const CharacterInstance& character, Vec3 place, bool isSpoken = false) {
  constexpr Vec2 kEdge{0.06f, 0.1f}, kBalances{0, 0.08f}, kMargin{0.12f, 0.18f};
  constexpr float kHat = 0.9f, kWords = 2;  // heights above the middle of the character
  if (!CharacterInstance::IsInPicture(place)) return false;
  if (!CharacterInstance::IsInPicture(place, kEdge) ||
      !CharacterInstance::IsInPicture(place + kHat * kUp, kBalances) ||
      (isSpoken && !CharacterInstance::IsInPicture(place + kWords * kUp, kMargin)))
    return true;
  const Vec3 elbow = 0.4f * kViewRight;
  const auto isUnder = [&](Vec3 part) {
    return World::Current().Get<Canvases>().TopmostAt(Camera::Main()->WorldToScreen(place + part));
  };
  return std::ranges::any_of(std::array{Vec3(0), 0.8f * kUp - elbow, 0.8f * kUp + elbow, 1.6f * kUp},
                             isUnder) ||
         character.IsHiddenByFurnitureAt(place);
}

// Returns whether a character can stand at a waypoint's position. This isn't possible on seats, or where only
// the camera looks.
bool CanStandAt(Vec3 place) {
  constexpr float kBesideIt = 0.1f;
  return World::Current().Get<Navigation>().NearestPoint(place, kBesideIt).has_value();
}

bool IsSeen(const CharacterInstance* character) {
  return character->Opacity() > 0 &&
         CharacterInstance::IsInPicture(character->Self().WorldPosition(), Vec2(0));
}

std::vector<Vec3> PlacesOf(const ChatterChecker::ChatterInfo& info) {
  std::vector<Vec3> places;
  for (const auto& [walker, id] : info.Walks) {
    if (const auto* waypoint = RenoDatabase::WaypointDefinition(id))
      places.push_back(RenoDatabase::GlobalPosition(*waypoint));
  }
  return places;
}

// Returns the places to which characters walk in the chatter, or the character's own position if nobody
// walks. The chatter takes place at the last one.
std::vector<Vec3> PlacesFor(const ChatterChecker::ChatterInfo& info, const CharacterInstance& character) {
  std::vector<Vec3> places = PlacesOf(info);
  if (places.empty()) places.push_back(character.Self().WorldPosition());
  return places;
}

bool HasCompany(const ChatterChecker::ChatterInfo& info) {
  return std::ranges::any_of(info.People, [&](CharacterId id) { return id != info.People.front(); });
}

}  // namespace

std::optional<ChatterId> ChatterChecker::ChooseFor(const CharacterInstance& character) const {
  const int company = Company();
  const bool isSeen = IsSeen(&character), isCrowded = company > kCrowd;
  std::vector<Plan> shown, unseen;
  for (const ChatterId chatterId : AvailableChatter()) {
    const auto* chatter = RenoDatabase::ChatterDefinition(chatterId);
    if (!chatter || chatter->CharacterId != character.CharacterData.NumericId || !chatter->RandomTrigger)
      continue;
    Plan plan{chatterId, GetChatterInfo(chatterId)};
    const RoomDefinition* room = character.CurrentRoom();
    const bool isHere = !room || room->RoomId == chatter->RoomId;
    if (CharacterInstance::IsInPicture(PlacesFor(plan.info, character).back())) {
      if ((isSeen || company < kCrowd) && (isHere || !plan.info.Walks.empty()))
        shown.push_back(std::move(plan));
    } else if (!plan.info.IsSpoken &&
               // A chatter in another room is possible only for a single character, because others would have
               // to wait until the character is there.
               (isHere || (!HasCompany(plan.info) &&
                           (isCrowded || Shared<Random>().Fraction() <= kChanceInAnotherRoom)))) {
      unseen.push_back(std::move(plan));
    }
  }
  if (isCrowded) {
    const auto next = Draw(std::move(unseen), character);
    return next ? next : Draw(std::move(shown), character);
  }
  if (const auto next = Draw(std::move(shown), character)) return next;
  const bool wouldBeMissed = isSeen && company <= kCompany;
  const bool goes = !wouldBeMissed && !unseen.empty() &&
                    (Shared<Random>().Fraction() < kChanceToGoUnseen ||
                     IsCovered(character, character.Self().WorldPosition()));
  return goes ? Draw(std::move(unseen), character) : std::nullopt;
}

std::optional<ChatterId> ChatterChecker::Draw(std::vector<Plan> plans,
                                              const CharacterInstance& character) const {
  const std::vector<TaskId> tasks = TaskManager::GetCompletedTaskIds();
  const auto rank = [&](const Plan& plan) {
    const ChatterDefinition& chatter = *RenoDatabase::ChatterDefinition(plan.chatterId);
    const auto& conditions = chatter.AvailabilityConditionals;
    const auto asked = conditions.empty() ? std::nullopt : Parsing::TryParse<int>(conditions.front().Value);
    const auto age = std::ranges::find(tasks.rbegin(), tasks.rend(), TaskId(asked.value_or(0)));
    return std::tuple(chatter.DisabledUntil, !HasCompany(plan.info), age - tasks.rbegin());
  };
  std::ranges::stable_sort(plans, {}, rank);
  while (!plans.empty()) {
    const float share = Shared<Random>().Fraction();
    const auto next = plans.begin() + static_cast<int>(share * share * static_cast<float>(plans.size()));
    if (IsPossible(next->info, character)) return next->chatterId;
    plans.erase(next);
  }
  return std::nullopt;
}

bool ChatterChecker::IsPossible(const ChatterInfo& info, const CharacterInstance& character) const {
  const std::vector<Vec3> places = PlacesFor(info, character);
  return Suits(info, character) && HasRoom(info, places, character) &&
         (!CharacterInstance::IsInPicture(places.back()) || HasClearWays(info));
}

std::optional<WaypointId> ChatterChecker::PlaceToWanderTo(const CharacterInstance& character) const {
  constexpr float kNear = 5, kTooNear = 1, kChanceToStay = 0.3f;
  const Vec3 here = character.Self().WorldPosition();
  const CharacterId walker = character.CharacterData.NumericId;
  const bool mayStay = !IsCovered(character, here) && !HidesSitter(here, {walker});
  if (!IsSeen(&character) || (mayStay && Shared<Random>().Fraction() < kChanceToStay)) return std::nullopt;
  std::vector<std::pair<WaypointId, Vec3>> places;
  for (const auto& [id, waypoint] : RenoDatabase::Rows<WaypointDefinition>()) {
    const Vec3 place = RenoDatabase::GlobalPosition(waypoint);
    const float way = glm::distance(place, here);
    if (way > kTooNear && way < kNear && CharacterInstance::IsInPicture(place))
      places.emplace_back(id, place);
  }
  Shared<Random>().Shuffle(places);
  for (const auto& [id, place] : places) {
    const ChatterInfo walk{{walker}, {{walker, id}}};
    if (!CanStandAt(place) || !HasRoom(walk, {place}, character) || IsBlocked(walk)) continue;
    const bool isClear = character.GetWalkPath(place) && character.Locomotion->HasClearPathTo(place);
    return isClear ? std::optional(id) : std::nullopt;
  }
  return std::nullopt;
}

int ChatterChecker::Company() const {
  const auto people = SequenceExecutor->CharacterHandler->GetSpawnedCharacters();
  return static_cast<int>(std::ranges::count_if(people, IsSeen));
}

bool ChatterChecker::Suits(const ChatterInfo& info, const CharacterInstance& character) const {
  constexpr double kSecondsBetweenSeats = 100;
  const auto hasJustSat = [this](CharacterId id) {
    const auto sat = satAt_.find(id);
    return sat != satAt_.end() && GameClock().IsBefore(sat->second + kSecondsBetweenSeats);
  };
  if (std::ranges::any_of(info.Sitters, hasJustSat)) return false;
  if ((info.IsSpoken && !IsQuiet()) || IsBlocked(info)) return false;
  const auto& cast = *SequenceExecutor->CharacterHandler;
  const auto isReady = [&](const auto& deed) {
    const CharacterInstance* doer = cast.GetCharacterVisuals(deed.first);
    return !doer || doer->PropManager->CanSwitchPropFor(deed.second);
  };
  const auto hasRoomOnHerLap = [&](CharacterId id) {
    const CharacterInstance* sitter = cast.GetCharacterVisuals(id);
    return !sitter || !sitter->PropManager->HoldsLargeTool();
  };
  if (!std::ranges::all_of(info.Deeds, isReady) || !std::ranges::all_of(info.Sitters, hasRoomOnHerLap))
    return false;
  return std::ranges::all_of(info.People, [&](CharacterId id) {
    const CharacterInstance* other = SequenceExecutor->CharacterHandler->GetCharacterVisuals(id);
    return other && other->CurrentRoom() == character.CurrentRoom() && MayBeAsked(*other);
  });
}

bool ChatterChecker::MayBeAsked(const CharacterInstance& character) const {
  const bool standsAbout = character.Locomotion->Idle() && character.Animation->Idle() &&
                           !character.Animation->IsSitting() && !character.PropManager->CurrentProp();
  return std::ranges::all_of(running_, [&](const Running& chatter) {
    const ChatterInfo& info = chatter.info;
    return !chatter.coroutine.Running() ||
           std::ranges::count(info.People, character.CharacterData.NumericId) == 0 ||
           (standsAbout && !info.IsSpoken && !HasCompany(info));
  });
}

bool ChatterChecker::IsQuiet() const {
  return !GameClock().IsBefore(quietUntil_) && std::ranges::none_of(running_, [](const Running& chatter) {
    return chatter.info.IsSpoken && chatter.coroutine.Running();
  });
}

bool ChatterChecker::HasRoom(const ChatterInfo& info, const std::vector<Vec3>& places,
                             const CharacterInstance& character) const {
  const WorldCharacterManager& characters = *SequenceExecutor->CharacterHandler;
  const auto isTaken = [&](Vec3 place) {
    return std::ranges::any_of(characters.GetSpawnedCharacterIds(), [&](CharacterId other) {
      return std::ranges::count(info.People, other) == 0 &&
             character.Locomotion->IsPlaceTakenBy(*characters.GetCharacterVisuals(other)->Locomotion, place,
                                                  CharacterLocomotion::kStandingSpacing);
    });
  };
  return std::ranges::none_of(places, [&](Vec3 place) {
    return isTaken(place) || HidesSitter(place, info.People) || IsCovered(character, place, info.IsSpoken);
  });
}

// Checks the characters in the order in which they walk, so that a path mustn't cross the destination of an
// earlier one.
bool ChatterChecker::HasClearWays(const ChatterInfo& info) const {
  std::set<CharacterId> walkers;
  std::vector<Vec3> taken;
  for (const auto& [id, waypointId] : info.Walks) {
    const CharacterInstance* walker = SequenceExecutor->CharacterHandler->GetCharacterVisuals(id);
    const auto* waypoint = RenoDatabase::WaypointDefinition(waypointId);
    if (!walker || !waypoint || !walkers.insert(id).second) continue;
    const Vec3 place = RenoDatabase::GlobalPosition(*waypoint);
    // Several characters can walk to the same place: the cat sits down at another character's feet.
    const bool joinsHer = std::ranges::count(taken, place) > 0;
    if (!walker->Locomotion->HasClearPathTo(place, joinsHer ? std::vector<Vec3>() : taken)) return false;
    taken.push_back(place);
  }
  return true;
}

bool ChatterChecker::HidesSitter(Vec3 place, const std::vector<CharacterId>& except) const {
  return std::ranges::any_of(SequenceExecutor->CharacterHandler->GetSpawnedCharacters(),
                             [&](const CharacterInstance* other) {
                               return other->Animation->IsSitting() &&
                                      std::ranges::count(except, other->CharacterData.NumericId) == 0 &&
                                      HideEachOther(place - other->Self().WorldPosition());
                             });
}

bool ChatterChecker::IsBlocked(const ChatterInfo& info) const {
  const std::vector<Vec3> places = PlacesOf(info);
  const auto isInTheWay = [&](Vec3 theirs) {
    return std::ranges::any_of(places, [&](Vec3 mine) {
      return HideEachOther((mine - theirs) / CharacterLocomotion::kStandingSpacing);
    });
  };
  return std::ranges::any_of(running_, [&](const Running& chatter) {
    return chatter.coroutine.Running() && std::ranges::any_of(PlacesOf(chatter.info), isInTheWay);
  });
}

}  // namespace Vantorel::Museum
