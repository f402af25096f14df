#include "museum/scripting/furniture/Bystanders.h"

#include "engine/base/Random.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/Shared.h"
#include "engine/scene/World.h"
#include "museum/scripting/ScriptContext.h"
#include "museum/world/Axes.h"
#include "museum/world/characters/acting/Acts.h"
#include "museum/world/characters/work/AtWork.h"
#include "museum/world/furnishing/MuseumFurnisher.h"
#include "museum/world/rooms/WallOrFloorGroup.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum::Bystanders {

using namespace Engine;
using namespace ScriptContext;
using Zelbrook::Utils::CoroutineDirector;

namespace {

// Returns the characters who stand idle, except those who are hidden because the script doesn't need them.
std::vector<CharacterId> IdleCharacters() {
  std::vector<CharacterId> ids = Characters().GetSpawnedCharacterIds();
  std::erase_if(ids, [](CharacterId id) {
    const CharacterInstance& character = *Characters().GetCharacterVisuals(id);
    return character.IsHiddenForStoryScene() || !Characters().IsCharacterIdle(id) ||
           character.Animation->IsSitting();
  });
  return ids;
}

// Returns the centres of the furniture. Walls and floors are left out, because they have no single place to
// look at.
std::vector<Vec3> CentresOfFurniture(const std::vector<ObjectDefinition>& objects) {
  std::vector<Vec3> centres;
  for (const ObjectDefinition& object : objects)
    if (!object.IsEngineObject()) centres.push_back(Executor().Furnisher->GetBounds(object).Centre());
  return centres;
}

// Returns null for characters that can't work, such as a cat.
AtWork* WorkBehaviourOf(const CharacterInstance& character) {
  return character.Self().Get<AtWork>();
}

// If one character stands higher up on the screen than another by more than this distance (in world units),
// the lower one hides at most the legs of the other one.
constexpr float kMaxHeightDifference = 1.4f;

// An idle character, and the centre of the nearest furniture, at which the character looks.
struct CharacterNearFurniture {
  CharacterId id;
  Vec3 furniture{0};
};

struct FurnitureWorker {
  CharacterId id;
  Vec3 workplace{0};             // where the character would stand
  Vec3 directionToFurniture{0};  // from the workplace
  // Seconds until the character is at the workplace, plus a penalty if the camera would see its back.
  float secondsUntilReady = 0;
  std::vector<CharacterId> blockers;  // characters who stand in the way

  // Returns whether this worker and a character at another place would hide each other, or the worker's tool
  // would hit the other character's face.
  bool IsBlockedBy(Vec3 otherPlace) const {
    constexpr float kToolLength = 0.9f;
    const Vec3 offsetFromWorker = otherPlace - workplace;
    const Vec3 offsetFromTool = offsetFromWorker - kToolLength * directionToFurniture;
    return CanHideEachOtherOnScreen(offsetFromWorker, kMaxHeightDifference) ||
           CanHideEachOtherOnScreen(offsetFromTool, kMaxHeightDifference);
  }

  // Like IsBlockedBy, but also checks the worker's position after stepping back, which happens before the new
  // furniture appears.
  bool IsInWorkersWay(Vec3 otherPlace) const {
    constexpr float kStepBack = 0.5f;
    const bool isBlockedAfterStepBack = IsBlockedBy(otherPlace + kStepBack * directionToFurniture);
    return IsBlockedBy(otherPlace) || isBlockedAfterStepBack;
  }

  // Returns whether two characters can work at the same time without hiding each other.
  bool HasElbowRoomBeside(Vec3 otherWorkplace) const {
    constexpr float kElbowRoom = 1.8f;
    return !CanHideEachOtherOnScreen((otherWorkplace - workplace) / kElbowRoom, kMaxHeightDifference);
  }
};

// Returns nullopt if the character can't work on the furniture, for example because it is too far away, is
// already working, holds a large tool, or would stand where furniture hides its hands or face.
std::optional<FurnitureWorker> PlanWork(const CharacterNearFurniture& candidate,
                                        const std::string& workAnimation) {
  constexpr float kHandsHeight = 0.5f, kPenaltyFromBehind = 0.6f;
  const CharacterInstance& character = *Characters().GetCharacterVisuals(candidate.id);
  const auto* work = WorkBehaviourOf(character);
  const bool isAvailable = work && !work->IsAtWork() && !character.PropManager->HoldsLargeTool();
  const auto approach = isAvailable ? work->PlanApproach(candidate.furniture, workAnimation) : std::nullopt;
  if (!approach) return std::nullopt;
  const Vec3 workplace = character.Self().WorldPosition() + approach->step;
  if (character.IsHiddenByFurnitureAt(workplace, kHandsHeight)) return std::nullopt;
  const float penalty = approach->IsCharacterSeenFromBehind() ? kPenaltyFromBehind : 0;
  return FurnitureWorker{candidate.id, workplace, approach->direction, approach->seconds + penalty};
}

// Returns the characters who stand in the worker's way. Only characters who can work themselves count, so a
// cat is never in the way.
std::vector<CharacterId> FindBlockers(const FurnitureWorker& worker,
                                      const std::vector<CharacterNearFurniture>& others) {
  std::vector<CharacterId> blockers;
  for (const CharacterNearFurniture& other : others) {
    const bool canWork = WorkBehaviourOf(*Characters().GetCharacterVisuals(other.id)) != nullptr;
    if (other.id != worker.id && canWork && worker.IsBlockedBy(Characters().GetPosition(other.id)))
      blockers.push_back(other.id);
  }
  return blockers;
}

// Returns the characters who can work on the furniture that they look at, sorted by `secondsUntilReady`.
std::vector<FurnitureWorker> FindWorkers(const std::vector<CharacterNearFurniture>& candidates,
                                         const std::string& workAnimation) {
  std::vector<FurnitureWorker> possibleWorkers;
  for (const CharacterNearFurniture& candidate : candidates) {
    auto worker = PlanWork(candidate, workAnimation);
    if (!worker) continue;
    worker->blockers = FindBlockers(*worker, candidates);
    possibleWorkers.push_back(std::move(*worker));
  }
  std::ranges::sort(possibleWorkers, {}, &FurnitureWorker::secondsUntilReady);
  return possibleWorkers;
}

// Returns a step with which the character `blocker` gets out of the worker's way. The step leads to the left
// or right, as seen by the camera. Returns nullopt if there is no room.
std::optional<Vec3> FindStepAside(CharacterId blocker, const FurnitureWorker& worker) {
  constexpr float kDistanceIncrement = 0.2f, kMaxDistance = 1.8f, kMaxDistanceToWalkableArea = 0.1f;
  const CharacterInstance& blockingCharacter = *Characters().GetCharacterVisuals(blocker);
  const auto isFree = [&](Vec3 place) {
    return !worker.IsInWorkersWay(place) &&
           World::Current().Get<Navigation>().NearestPoint(place, kMaxDistanceToWalkableArea) &&
           !blockingCharacter.Locomotion->FindCharacterAt(place) &&
           !blockingCharacter.IsHiddenByFurnitureAt(place);
  };
  for (float distance = kDistanceIncrement; distance < kMaxDistance; distance += kDistanceIncrement) {
    for (const Vec3 step : {distance * kViewRight, -distance * kViewRight}) {
      if (isFree(blockingCharacter.Self().WorldPosition() + step)) return step;
    }
  }
  return std::nullopt;
}

struct ChosenWorkers {
  std::vector<CharacterId> ids;
  std::vector<Vec3> workplaces;
  double secondsUntilStart = 0;  // delay that gives other characters time to step aside
};

bool CanBlockersStepAside(const FurnitureWorker& worker) {
  const auto canStepAside = [&](CharacterId blocker) { return FindStepAside(blocker, worker).has_value(); };
  return std::ranges::all_of(worker.blockers, canStepAside);
}

void LetBlockersStepAside(const FurnitureWorker& worker) {
  const AtWork& work = *WorkBehaviourOf(*Characters().GetCharacterVisuals(worker.id));
  for (const CharacterId blockerId : worker.blockers) {
    const Vec3 stepAside = *FindStepAside(blockerId, worker);
    const CharacterInstance& blocker = *Characters().GetCharacterVisuals(blockerId);
    WorkBehaviourOf(blocker)->MakeRoomFor(work, stepAside);
  }
}

// Chooses a worker for the furniture, and makes the characters in the worker's way step aside. This is used
// if every worker is blocked by other characters. The function chooses the first worker whose blockers can
// all step aside. If there is no such worker, the result is empty.
ChosenWorkers ChooseWorkerAndMakeRoom(const std::vector<FurnitureWorker>& blockedWorkers) {
  constexpr double kSecondsToMakeRoom = 0.5;
  const auto worker = std::ranges::find_if(blockedWorkers, CanBlockersStepAside);
  if (worker == blockedWorkers.end()) return {};
  LetBlockersStepAside(*worker);
  return {.ids = {worker->id}, .workplaces = {worker->workplace}, .secondsUntilStart = kSecondsToMakeRoom};
}

// Returns the worker with the lowest `secondsUntilReady`, and all others who are ready almost as early and
// have enough space.
ChosenWorkers ChooseFastestWorkers(const std::vector<FurnitureWorker>& workersFastestFirst) {
  constexpr float kMaxDelay = 0.5f;
  ChosenWorkers chosen;
  for (const FurnitureWorker& worker : workersFastestFirst) {
    const FurnitureWorker& fastest = workersFastestFirst.front();
    const bool isReadyTooLate = worker.secondsUntilReady > fastest.secondsUntilReady + kMaxDelay;
    if (isReadyTooLate) break;
    const auto isTooNear = [&](Vec3 otherWorkplace) { return !worker.HasElbowRoomBeside(otherWorkplace); };
    if (std::ranges::any_of(chosen.workplaces, isTooNear)) continue;
    chosen.ids.push_back(worker.id);
    chosen.workplaces.push_back(worker.workplace);
  }
  return chosen;
}

// Chooses the characters who work on the furniture. Characters who are blocked by others are left out. If all
// of them are blocked, the others step aside for one character.
ChosenWorkers ChooseWorkers(const std::vector<CharacterNearFurniture>& candidates,
                            const std::string& workAnimation) {
  std::vector<FurnitureWorker> possibleWorkers = FindWorkers(candidates, workAnimation);
  const auto hasRoom = [](const FurnitureWorker& possibleWorker) { return possibleWorker.blockers.empty(); };
  const bool areAllBlocked = std::ranges::none_of(possibleWorkers, hasRoom);
  if (areAllBlocked) return ChooseWorkerAndMakeRoom(possibleWorkers);
  std::erase_if(possibleWorkers, std::not_fn(hasRoom));
  return ChooseFastestWorkers(possibleWorkers);
}

Routine PlayWork(CharacterId id, std::string animation, double secondsToWait) {
  co_await Seconds{secondsToWait};
  co_await Characters().PlayAnimation(id, animation, /*skipIfNotIdle=*/false);
}

void StartWorking(const std::vector<CharacterId>& workers, const std::string& animation,
                  double secondsToWait = 0) {
  constexpr double kSecondsBetweenTwo = 0.3;
  for (const CharacterId id : workers) {
    CoroutineDirector::StartCoroutine(PlayWork(id, animation, secondsToWait));
    secondsToWait += kSecondsBetweenTwo;
  }
}

bool HasStartedWorking(CharacterId id) {
  const CharacterInstance* worker = Characters().GetCharacterVisuals(id);
  return !worker || WorkBehaviourOf(*worker)->IsAtWork();
}

bool HasFinishedWorking(CharacterId id) {
  const CharacterInstance* worker = Characters().GetCharacterVisuals(id);
  return !worker || WorkBehaviourOf(*worker)->HasFinishedWork();
}

// A rectangle on the screen, in units of the 3D world and not in pixels. The point (0, 0) is where the
// world's origin appears on the screen.
struct ScreenArea {
  Vec2 centre{0}, halfSize{0};
};

// Returns the area that contains all people who stand at these positions, and some space around them.
ScreenArea AreaAround(const std::vector<Vec3>& people) {
  constexpr float kHalfBodyWidth = 0.35f, kBodyHeight = 1.85f;
  constexpr Vec2 kSpaceAround{0.8f, 0.5f};
  Vec2 lowerLeft = ScreenOffset(people.front()), upperRight = lowerLeft;
  for (const Vec3 feet : people) {
    lowerLeft = glm::min(lowerLeft, ScreenOffset(feet) - Vec2(kHalfBodyWidth, 0));
    upperRight = glm::max(upperRight, ScreenOffset(feet) + Vec2(kHalfBodyWidth, kBodyHeight));
  }
  return {.centre = (lowerLeft + upperRight) / 2.f,
          .halfSize = (upperRight - lowerLeft) / 2.f + kSpaceAround};
}

// Returns a closer view of the working characters and as much of the furniture as fits beside them. The view
// stays within the area that the camera shows now. Returns nullopt if it would hardly be closer.
std::optional<CameraState> FindCloseUp(const std::vector<Vec3>& people, Vec3 furniture,
                                       const CameraState& currentView) {
  constexpr float kMinSize = 2.7f, kMaxSizeRatio = 0.9f;
  const ScreenArea peopleArea = AreaAround(people);
  const Vec2 screenShape(CameraMovement().Cam->Aspect(), 1);
  const float size = std::max({kMinSize, peopleArea.halfSize.x / screenShape.x, peopleArea.halfSize.y});
  if (size > kMaxSizeRatio * currentView.CameraSize) return std::nullopt;

  const Vec2 halfWayToFurniture = (ScreenOffset(furniture) - peopleArea.centre) / 2.f;
  const Vec2 freeSpace = size * screenShape - peopleArea.halfSize;
  const Vec2 wantedCentre = peopleArea.centre + glm::clamp(halfWayToFurniture, -freeSpace, freeSpace);
  const Vec2 currentCentre = ScreenOffset(currentView.CameraPosition);
  const Vec2 maxShift = (currentView.CameraSize - size) * screenShape;
  const Vec2 centre = glm::clamp(wantedCentre, currentCentre - maxShift, currentCentre + maxShift);
  const Vec3 target = centre.x * kViewRight + centre.y / ScreenOffset(kUp).y * kUp;
  return CameraState{size, SimpleCameraMovement::PositionToCameraTarget(target)};
}

bool IsCloseUpStillShown(const CameraState& closeUp) {
  constexpr float kTolerance = 0.01f;
  return std::abs(CameraMovement().GetCurrentState().CameraSize - closeUp.CameraSize) < kTolerance;
}

bool IsFloor(const ObjectDefinition& object) {
  const auto group = WallOrFloorGroup::Parse(object.EngineId);
  return group && group->kind == WallOrFloorGroup::Kind::Floor;
}

// All idle characters who can work lay the new floor where they stand.
void LetIdleCharactersLayFloor() {
  std::vector<CharacterId> workers = IdleCharacters();
  std::erase_if(workers,
                [](CharacterId who) { return !WorkBehaviourOf(*Characters().GetCharacterVisuals(who)); });
  StartWorking(workers, "Lay");
}

// Counts how often each character has cheered, starting at a random number. The count selects the next
// animation.
struct CheerCounts {
  std::map<CharacterId, size_t> times;
};

// Returns the character's next cheering animation. Animations in `taken` are used by other characters at the
// moment and are skipped, if possible.
std::string NextCheer(CharacterId id, const std::vector<std::string>& joys, std::set<std::string>& taken) {
  size_t& times = Shared<CheerCounts>()
                      .times.try_emplace(id, Shared<Random>().Below(static_cast<int>(joys.size())))
                      .first->second;
  const size_t first = times;
  do {
    const std::string& joy = joys[times++ % joys.size()];
    if (taken.insert(joy).second) return joy;
  } while (times < first + joys.size());
  return joys[first % joys.size()];
}

bool HasFullHands(const CharacterInstance& character) {
  const Animator& body = *character.Animation->Animator;
  if (character.PropManager->HoldsLargeTool()) return true;
  return body.Flag("holding") || body.Flag("reading") || body.Flag("showing");
}

// The character smiles for a while, and cheers or nods.
void Cheer(CharacterId id, std::set<std::string>& taken) {
  CharacterInstance& character = *Characters().GetCharacterVisuals(id);
  if (const auto& face = character.FacialExpressions) face->Feel("happy");
  const auto* acts = character.Self().Get<Acts>();
  if (!acts || acts->joys.empty() || HasFullHands(character)) return character.Animation->PlayReaction("Nod");
  character.TurnBodyToCamera();  // after pushing furniture, a character still has the back to the camera
  CoroutineDirector::StartCoroutine(
      character.PlayAnimation(NextCheer(id, acts->joys, taken), /*skipIfNotIdle=*/true));
}

Vec3 FindFurnitureNearest(CharacterId id, const std::vector<Vec3>& furnitureCentres) {
  const auto distance = [place = Characters().GetPosition(id)](Vec3 furniture) {
    return glm::distance(place, furniture);
  };
  return std::ranges::min(furnitureCentres, {}, distance);
}

// Each idle character looks at the nearest furniture. Returns these characters.
std::vector<CharacterNearFurniture> TurnIdleCharactersToFurniture(const std::vector<Vec3>& furnitureCentres) {
  std::vector<CharacterNearFurniture> characters;
  for (const CharacterId id : IdleCharacters()) {
    const Vec3 nearestFurniture = FindFurnitureNearest(id, furnitureCentres);
    characters.push_back({id, nearestFurniture});
    CoroutineDirector::StartCoroutine(
        Characters().LookTowards(id, nearestFurniture, 0, /*forgetPreviousLookTarget=*/true));
  }
  return characters;
}

// Returns the animation with which characters work on the object before it changes to the new design, or an
// empty string if there is none.
std::string FindWorkAnimation(const ObjectDefinition& object, int newDesignIndex) {
  const ObjectVisuals* visuals = Executor().Furnisher->FindVisuals(object.ObjectId);
  return visuals ? visuals->WorkAnimationBeforeChangeTo(newDesignIndex) : "";
}

template <std::predicate Condition>
auto UntilTrueOrDeadline(Condition condition, double deadline) {
  return Until([=] { return condition() || !GameClock().IsInFuture(deadline); });
}

void MoveCameraTo(const CameraState& view) {
  constexpr float kSeconds = 0.2f;
  CameraMovement().RestoreStateTween(view, kSeconds);
}

// Moves the camera closer to the workers until they have finished, and then back.
Routine ShowWorkInCloseUp(ChosenWorkers workers, Vec3 furniture) {
  constexpr double kMaxSecondsUntilStart = 1.3, kMaxSecondsOfWork = 2.7;
  const double startDeadline = GameClock().now + workers.secondsUntilStart + kMaxSecondsUntilStart;
  co_await UntilTrueOrDeadline([] { return !CameraMovement().Locked(); }, startDeadline);
  const CameraState viewBefore = CameraMovement().GetCurrentState();
  const auto closeUp = FindCloseUp(workers.workplaces, furniture, viewBefore);
  if (closeUp) MoveCameraTo(*closeUp);
  const auto hasFirstWorkerStarted = [&] { return HasStartedWorking(workers.ids.front()); };
  co_await UntilTrueOrDeadline(hasFirstWorkerStarted, startDeadline);

  const double workDeadline = GameClock().now + kMaxSecondsOfWork;
  const auto haveAllFinished = [&] { return std::ranges::all_of(workers.ids, HasFinishedWorking); };
  co_await UntilTrueOrDeadline(haveAllFinished, workDeadline);
  if (closeUp && IsCloseUpStillShown(*closeUp)) MoveCameraTo(viewBefore);
}

}  // namespace

Routine LetIdleCharactersWorkOn(std::vector<ObjectDefinition> objects, int newDesignIndex) {
  const std::vector<Vec3> furnitureCentres = CentresOfFurniture(objects);
  const bool isWallOrFloor = furnitureCentres.empty();
  if (isWallOrFloor) {
    if (IsFloor(objects.front())) LetIdleCharactersLayFloor();
    co_return;
  }
  const std::vector<CharacterNearFurniture> candidates = TurnIdleCharactersToFurniture(furnitureCentres);
  const std::string workAnimation = FindWorkAnimation(objects.front(), newDesignIndex);
  if (workAnimation.empty()) co_return;
  const ChosenWorkers workers = ChooseWorkers(candidates, workAnimation);
  if (workers.ids.empty()) co_return;
  StartWorking(workers.ids, workAnimation, workers.secondsUntilStart);
  co_await ShowWorkInCloseUp(workers, furnitureCentres.front());
}

void CheerForNewFurniture() {
  std::set<std::string> taken;
  for (const CharacterId id : IdleCharacters()) Cheer(id, taken);
}

}  // namespace Vantorel::Museum::Bystanders
