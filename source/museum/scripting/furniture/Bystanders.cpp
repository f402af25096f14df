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
#include "museum/world/rooms/SurfaceId.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum::Bystanders {

using namespace Engine;
using namespace ScriptContext;
using Zelbrook::Utils::CoroutineDirector;

namespace {

// Returns the visible characters who stand idle.
std::vector<CharacterId> IdleCharacters() {
  std::vector<CharacterId> ids = Characters().GetSpawnedCharacterIds();
  std::erase_if(ids, [](CharacterId id) {
    const CharacterInstance& character = *Characters().GetCharacterVisuals(id);
    return character.IsToggledHidden() || !Characters().IsCharacterIdle(id) ||
           character.Animation->IsSitting();
  });
  return ids;
}

// Returns the centres of the furniture. Walls and floors are left out, because they have no single place to
// look at.
std::vector<Vec3> CentresOf(const std::vector<ObjectDefinition>& objects) {
  std::vector<Vec3> centres;
  for (const ObjectDefinition& object : objects)
    if (!object.IsEngineObject()) centres.push_back(Executor().Furnisher->GetBounds(object).Centre());
  return centres;
}

// Returns null for characters that can't work, such as a cat.
AtWork* AtWorkOf(const CharacterInstance& character) {
  return character.Self().Get<AtWork>();
}

// If a character stands this much higher in the picture than another one, the other one hides only the legs.
constexpr float kHidesLegsOnly = 1.4f;

struct Candidate {
  CharacterId id;
  // Where the character would stand, and the direction from there to the furniture.
  Vec3 place{0}, towards{0};
  float seconds = 0;  // until the character is there, plus a penalty if the camera would see its back
  std::vector<CharacterId> blockers;

  // Returns whether one of the two characters would hide the other, or the tool would hit the other one's
  // face.
  bool IsBlockedBy(Vec3 other) const {
    constexpr float kToolLength = 0.9f;
    const Vec3 apart = other - place;
    return HideEachOther(apart, kHidesLegsOnly) ||
           HideEachOther(apart - kToolLength * towards, kHidesLegsOnly);
  }
};

// Returns the characters who can work on the furniture that they look at, the fastest first. Left out are
// characters who already work, who hold a large tool, or whose hands or face furniture would hide. A cat
// never blocks anybody.
std::vector<Candidate> FindCandidates(const std::vector<std::pair<CharacterId, Vec3>>& targets,
                                      const std::string& work) {
  constexpr float kHands = 0.5f, kPenaltyFromBehind = 0.6f;
  std::vector<Candidate> candidates;
  for (const auto& [id, thing] : targets) {
    const CharacterInstance& character = *Characters().GetCharacterVisuals(id);
    const auto* atWork = AtWorkOf(character);
    const auto approach = atWork && !atWork->IsAtWork() ? atWork->PlanApproach(thing, work) : std::nullopt;
    if (!approach || character.PropManager->HoldsLargeTool()) continue;
    const Vec3 place = character.Self().WorldPosition() + approach->step;
    if (character.IsHiddenByFurnitureAt(place, kHands)) continue;
    Candidate& candidate =
        candidates.emplace_back(id, place, approach->direction,
                                approach->seconds + (approach->HasBackToCamera() ? kPenaltyFromBehind : 0));
    for (const auto& [other, target] : targets) {
      if (other != id && AtWorkOf(*Characters().GetCharacterVisuals(other)) &&
          candidate.IsBlockedBy(Characters().GetPosition(other)))
        candidate.blockers.push_back(other);
    }
  }
  std::ranges::sort(candidates, {}, &Candidate::seconds);
  return candidates;
}

// Returns a step to the left or right in the picture, with which the character gets out of the helper's way
// while the helper works. Returns nullopt if there is no room.
std::optional<Vec3> FindStepAside(CharacterId id, const Candidate& helper) {
  constexpr float kStep = 0.2f, kFarthest = 1.8f, kMaxCorrection = 0.1f;
  constexpr float kStepBack = 0.5f;  // the helper steps back this far before the new furniture appears
  const CharacterInstance& character = *Characters().GetCharacterVisuals(id);
  const auto isFree = [&](Vec3 place) {
    const bool blocksHelper =
        helper.IsBlockedBy(place) || helper.IsBlockedBy(place + kStepBack * helper.towards);
    return !blocksHelper && World::Current().Get<Navigation>().NearestPoint(place, kMaxCorrection) &&
           !character.Locomotion->FindCharacterAt(place) && !character.IsHiddenByFurnitureAt(place);
  };
  for (float distance = kStep; distance < kFarthest; distance += kStep) {
    for (const Vec3 step : {distance * kViewRight, -distance * kViewRight}) {
      if (isFree(character.Self().WorldPosition() + step)) return step;
    }
  }
  return std::nullopt;
}

struct Helpers {
  std::vector<CharacterId> ids;
  std::vector<Vec3> places;  // where they stand while they work
  double wait = 0;           // seconds until other characters have stepped aside
};

// Finds the first candidate for whom all blocking characters can step aside, and lets them do so. Returns an
// empty list if there is none.
std::vector<Candidate> MakeRoomForOne(const std::vector<Candidate>& candidates) {
  const auto canGetRoom = [](const Candidate& candidate) {
    const auto canStepAside = [&](CharacterId id) { return FindStepAside(id, candidate).has_value(); };
    return std::ranges::all_of(candidate.blockers, canStepAside);
  };
  const auto helper = std::ranges::find_if(candidates, canGetRoom);
  if (helper == candidates.end()) return {};
  const AtWork& helperAtWork = *AtWorkOf(*Characters().GetCharacterVisuals(helper->id));
  for (const CharacterId blocker : helper->blockers) {
    const Vec3 stepAside = *FindStepAside(blocker, *helper);
    AtWorkOf(*Characters().GetCharacterVisuals(blocker))->MakeRoomFor(helperAtWork, stepAside);
  }
  return {*helper};
}

// Chooses the characters who work on the furniture. Those who are blocked by others are left out. If
// everybody is blocked, the others step aside for one character.
Helpers ChooseHelpers(const std::vector<std::pair<CharacterId, Vec3>>& targets, const std::string& work) {
  constexpr float kElbowRoom = 1.8f, kMaxDelay = 0.5f;
  constexpr double kSecondsToMakeRoom = 0.5;
  Helpers chosen;
  std::vector<Candidate> candidates = FindCandidates(targets, work);
  const auto hasRoom = [](const Candidate& candidate) { return candidate.blockers.empty(); };
  if (std::ranges::any_of(candidates, hasRoom)) {
    std::erase_if(candidates, std::not_fn(hasRoom));
  } else {
    candidates = MakeRoomForOne(candidates);
    chosen.wait = kSecondsToMakeRoom;
  }
  for (const Candidate& helper : candidates) {
    const bool arrivesTooLate = helper.seconds > candidates.front().seconds + kMaxDelay;
    if (arrivesTooLate) break;
    const auto wouldHideHelper = [&](Vec3 otherPlace) {
      return HideEachOther((otherPlace - helper.place) / kElbowRoom, kHidesLegsOnly);
    };
    if (std::ranges::any_of(chosen.places, wouldHideHelper)) continue;
    chosen.ids.push_back(helper.id);
    chosen.places.push_back(helper.place);
  }
  return chosen;
}

Routine PlayWork(CharacterId id, std::string animation, double wait) {
  co_await Seconds{wait};
  co_await Characters().PlayAnimation(id, animation, /*skipIfNotIdle=*/false);
}

void StartWorking(const std::vector<CharacterId>& helpers, const std::string& animation, double wait = 0) {
  constexpr double kSecondsBetweenTwo = 0.3;
  for (const CharacterId id : helpers) {
    CoroutineDirector::StartCoroutine(PlayWork(id, animation, wait));
    wait += kSecondsBetweenTwo;
  }
}

bool HasStartedWorking(CharacterId id) {
  const CharacterInstance* helper = Characters().GetCharacterVisuals(id);
  return !helper || AtWorkOf(*helper)->IsAtWork();
}

bool HasFinishedWorking(CharacterId id) {
  const CharacterInstance* helper = Characters().GetCharacterVisuals(id);
  return !helper || AtWorkOf(*helper)->HasFinished();
}

// Returns a closer view of the working characters and as much of the furniture as fits beside them. The view
// stays within the area that the camera shows now. Returns nullopt if it would hardly be closer.
std::optional<CameraState> FindCloseUp(const std::vector<Vec3>& people, Vec3 thing,
                                       const CameraState& currentView) {
  constexpr float kMinSize = 2.7f, kMaxSizeRatio = 0.9f;
  // Half the width and the full height of a character, and the space around all of them.
  constexpr Vec2 kBody{0.35f, 1.85f}, kRoom{0.8f, 0.5f};
  Vec2 low = ScreenOffset(people.front()), high = low;
  for (const Vec3 feet : people) {
    low = glm::min(low, ScreenOffset(feet) - Vec2(kBody.x, 0));
    high = glm::max(high, ScreenOffset(feet) + kBody);
  }
  const Vec2 screen(TheCamera().Cam->Aspect(), 1), half = (high - low) / 2.f + kRoom,
                                                   peopleCentre = (low + high) / 2.f;
  const float size = std::max({kMinSize, half.x / screen.x, half.y});
  if (size > kMaxSizeRatio * currentView.CameraSize) return std::nullopt;
  const Vec2 reach = size * screen - half, margin = (currentView.CameraSize - size) * screen,
             centre = ScreenOffset(currentView.CameraPosition);
  const Vec2 middle =
      glm::clamp(peopleCentre + glm::clamp((ScreenOffset(thing) - peopleCentre) / 2.f, -reach, reach),
                 centre - margin, centre + margin);
  const Vec3 target = middle.x * kViewRight + middle.y / ScreenOffset(kUp).y * kUp;
  return CameraState{size, SimpleCameraMovement::PositionToCameraTarget(target)};
}

// If the surface is a floor, all idle characters who can work do so where they stand.
void LayFloor(const ObjectDefinition& surface) {
  const auto id = SurfaceId::Parse(surface.EngineId);
  if (!id || id->kind != SurfaceId::Kind::Floor) return;
  std::vector<CharacterId> helpers = IdleCharacters();
  std::erase_if(helpers, [](CharacterId who) { return !AtWorkOf(*Characters().GetCharacterVisuals(who)); });
  StartWorking(helpers, "Lay");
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

// Each idle character looks at the nearest of these points. Returns the characters with their points.
std::vector<std::pair<CharacterId, Vec3>> LookAtNearest(const std::vector<Vec3>& points) {
  std::vector<std::pair<CharacterId, Vec3>> targets;
  for (const CharacterId id : IdleCharacters()) {
    const auto distance = [place = Characters().GetPosition(id)](Vec3 point) {
      return glm::distance(place, point);
    };
    targets.emplace_back(id, std::ranges::min(points, {}, distance));
    CoroutineDirector::StartCoroutine(
        Characters().LookTowards(id, targets.back().second, 0, /*clearLookTarget=*/true));
  }
  return targets;
}

}  // namespace

Routine LetIdleCharactersWorkOn(std::vector<ObjectDefinition> objects, int look) {
  constexpr double kMaxSecondsUntilStart = 1.3, kMaxSecondsOfWork = 2.7;
  constexpr float kCameraSeconds = 0.2f;
  const std::vector<Vec3> centres = CentresOf(objects);
  const bool isWallOrFloor = centres.empty();
  if (isWallOrFloor) co_return LayFloor(objects.front());
  const auto charactersAndTargets = LookAtNearest(centres);

  const ObjectVisuals* visuals = Executor().Furnisher->FindVisuals(objects.front().ObjectId);
  const std::string workAnimation = visuals ? visuals->WorkAnimationBefore(look) : "";
  const auto [helpers, helperPlaces, secondsUntilStart] =
      workAnimation.empty() ? Helpers() : ChooseHelpers(charactersAndTargets, workAnimation);
  if (helpers.empty()) co_return;
  StartWorking(helpers, workAnimation, secondsUntilStart);
  const double startDeadline = GameClock().now + secondsUntilStart + kMaxSecondsUntilStart;
  co_await Until([&] { return !TheCamera().Locked() || !GameClock().IsBefore(startDeadline); });
  const CameraState viewBefore = TheCamera().GetCurrentState();
  const auto closeUp = FindCloseUp(helperPlaces, centres.front(), viewBefore);
  if (closeUp) TheCamera().RestoreStateTween(*closeUp, kCameraSeconds);
  co_await Until([&] { return HasStartedWorking(helpers.front()) || !GameClock().IsBefore(startDeadline); });
  const double workDeadline = GameClock().now + kMaxSecondsOfWork;
  co_await Until([&] {
    return std::ranges::all_of(helpers, HasFinishedWorking) || !GameClock().IsBefore(workDeadline);
  });
  const auto isCloseUpUnchanged = [&] {
    constexpr float kTolerance = 0.01f;
    return std::abs(TheCamera().GetCurrentState().CameraSize - closeUp->CameraSize) < kTolerance;
  };
  if (closeUp && isCloseUpUnchanged()) TheCamera().RestoreStateTween(viewBefore, kCameraSeconds);
}

void CheerForNewFurniture() {
  std::set<std::string> taken;
  for (const CharacterId id : IdleCharacters()) Cheer(id, taken);
}

}  // namespace Vantorel::Museum::Bystanders
