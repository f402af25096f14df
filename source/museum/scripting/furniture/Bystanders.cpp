#include "museum/scripting/furniture/Bystanders.h"

#include "engine/base/Random.h"
#include "engine/navigation/Navigation.h"
#include "engine/scene/Shared.h"
#include "engine/scene/World.h"
#include "museum/scripting/Stagecraft.h"
#include "museum/world/Axes.h"
#include "museum/world/characters/acting/Acts.h"
#include "museum/world/characters/work/AtWork.h"
#include "museum/world/furnishing/MuseumFurnisher.h"
#include "museum/world/rooms/SurfaceId.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum::Bystanders {

using namespace Engine;
using namespace Stagecraft;
using Zelbrook::Utils::CoroutineDirector;

namespace {

std::vector<CharacterId> All() {
  std::vector<CharacterId> ids = Characters().GetSpawnedCharacterIds();
  std::erase_if(ids, [](CharacterId id) {
    const CharacterInstance& character = *Characters().GetCharacterVisuals(id);
    return character.IsHiddenForNow() || !Characters().IsCharacterIdle(id) ||
           character.Animation->IsSitting();
  });
  return ids;
}

// Floors and walls are all round them.
std::vector<Vec3> MiddlesOf(const std::vector<ObjectDefinition>& objects) {
  std::vector<Vec3> middles;
  for (const ObjectDefinition& object : objects)
    if (!object.IsEngineObject()) middles.push_back(Executor().Furnisher->GetBounds(object).Centre());
  return middles;
}

// None for a cat.
AtWork* HandsOf(const CharacterInstance& character) {
  return character.Self().Get<AtWork>();
}

constexpr float kHeadAbove = 1.4f;  // of whom another hides no more than the legs

struct Able {
  CharacterId id;
  Vec3 place{0}, towards{0};  // where she works, and the direction from there to the thing
  float seconds = 0;          // the sooner she is there, the better
  std::vector<CharacterId> inHerWay;

  // Whether one would hide the other, or have her tool in his face.
  bool IsInHerWay(Vec3 other) const {
    constexpr float kTool = 0.9f;
    const Vec3 apart = other - place;
    return HideEachOther(apart, kHeadAbove) || HideEachOther(apart - kTool * towards, kHeadAbove);
  }
};

// The nearest first, and none where there is no room for her arms or we don't see them. The cat is in
// nobody's way.
std::vector<Able> WhoIsAble(const std::vector<std::pair<CharacterId, Vec3>>& sights,
                            const std::string& work) {
  constexpr float kHands = 0.5f, kRatherNot = 0.6f;
  std::vector<Able> able;
  for (const auto& [id, thing] : sights) {
    const CharacterInstance& character = *Characters().GetCharacterVisuals(id);
    const auto* arms = HandsOf(character);
    const auto approach = arms && !arms->IsAtWork() ? arms->ApproachTo(thing, work) : std::nullopt;
    if (!approach || character.PropManager->HoldsLargeTool()) continue;
    const Vec3 place = character.Self().WorldPosition() + approach->step;
    if (character.IsHiddenAt(place, kHands)) continue;
    Able& her = able.emplace_back(id, place, approach->towards,
                                  approach->seconds + (approach->FromBehind() ? kRatherNot : 0));
    for (const auto& [other, sight] : sights) {
      if (other != id && HandsOf(*Characters().GetCharacterVisuals(other)) &&
          her.IsInHerWay(Characters().GetPosition(other)))
        her.inHerWay.push_back(other);
    }
  }
  std::ranges::sort(able, {}, &Able::seconds);
  return able;
}

// To the left or the right in the picture, as long as the other works. None where there is no room.
std::optional<Vec3> WayAside(CharacterId id, const Able& helper) {
  constexpr float kStep = 0.2f, kFarthest = 1.8f, kBeside = 0.1f;
  constexpr float kBack = 0.5f;  // she makes room for the new look in her turn
  const CharacterInstance& character = *Characters().GetCharacterVisuals(id);
  const auto isFree = [&](Vec3 place) {
    return !helper.IsInHerWay(place) && !helper.IsInHerWay(place + kBack * helper.towards) &&
           World::Current().Get<Navigation>().NearestPoint(place, kBeside) &&
           !character.Locomotion->WhoIsAt(place) && !character.IsHiddenAt(place);
  };
  for (float way = kStep; way < kFarthest; way += kStep) {
    for (const Vec3 step : {way * kViewRight, -way * kViewRight}) {
      if (isFree(character.Self().WorldPosition() + step)) return step;
    }
  }
  return std::nullopt;
}

struct Helpers {
  std::vector<CharacterId> ids;
  std::vector<Vec3> places;  // from which they work
  double wait = 0;           // until others have made room
};

// Nobody who has another in her way. If that leaves nobody, the others step aside for one.
Helpers HelpersAt(const std::vector<std::pair<CharacterId, Vec3>>& sights, const std::string& work) {
  constexpr float kElbowRoom = 1.8f, kTooLate = 0.5f;
  constexpr double kSecondsToMakeRoom = 0.5;
  Helpers chosen;
  std::vector<Able> able = WhoIsAble(sights, work);
  const auto hasRoom = [](const Able& her) { return her.inHerWay.empty(); };
  if (std::ranges::any_of(able, hasRoom)) {
    std::erase_if(able, std::not_fn(hasRoom));
  } else {
    const auto helper = std::ranges::find_if(able, [](const Able& her) {
      return std::ranges::all_of(her.inHerWay,
                                 [&](CharacterId other) { return WayAside(other, her).has_value(); });
    });
    able = helper == able.end() ? std::vector<Able>() : std::vector{*helper};
    for (const Able& her : able) {
      const AtWork& arms = *HandsOf(*Characters().GetCharacterVisuals(her.id));
      for (const CharacterId other : her.inHerWay)
        HandsOf(*Characters().GetCharacterVisuals(other))->MakeRoomFor(arms, *WayAside(other, her));
    }
    chosen.wait = kSecondsToMakeRoom;
  }
  for (const Able& helper : able) {
    if (helper.seconds > able.front().seconds + kTooLate) break;
    const auto isInHerWay = [&](Vec3 other) {
      return HideEachOther((other - helper.place) / kElbowRoom, kHeadAbove);
    };
    if (std::ranges::any_of(chosen.places, isInHerWay)) continue;
    chosen.ids.push_back(helper.id);
    chosen.places.push_back(helper.place);
  }
  return chosen;
}

Routine Work(CharacterId id, std::string animation, double wait) {
  co_await Seconds{wait};
  co_await Characters().PlayAnimation(id, animation, /*skipIfNotIdle=*/false);
}

void WorkInTurn(const std::vector<CharacterId>& helpers, const std::string& animation, double wait = 0) {
  constexpr double kSecondsBetweenTwo = 0.3;
  for (const CharacterId id : helpers) {
    CoroutineDirector::StartCoroutine(Work(id, animation, wait));
    wait += kSecondsBetweenTwo;
  }
}

// Within what the camera shows, whoever works and as much of the thing as finds room beside them. None when
// that is hardly nearer.
std::optional<CameraState> NearTo(const std::vector<Vec3>& people, Vec3 thing, const CameraState& whole) {
  constexpr float kNearest = 2.7f, kHardlyNearer = 0.9f;
  constexpr Vec2 kBody{0.35f, 1.85f}, kRoom{0.8f, 0.5f};  // from the feet to each side and up; and around it
  Vec2 low = InPicture(people.front()), high = low;
  for (const Vec3 feet : people) {
    low = glm::min(low, InPicture(feet) - Vec2(kBody.x, 0));
    high = glm::max(high, InPicture(feet) + kBody);
  }
  const Vec2 screen(TheCamera().Cam->Aspect(), 1), half = (high - low) / 2.f + kRoom,
                                                   theirs = (low + high) / 2.f;
  const float size = std::max({kNearest, half.x / screen.x, half.y});
  if (size > kHardlyNearer * whole.CameraSize) return std::nullopt;
  const Vec2 reach = size * screen - half, play = (whole.CameraSize - size) * screen,
             centre = InPicture(whole.CameraPosition);
  const Vec2 middle = glm::clamp(theirs + glm::clamp((InPicture(thing) - theirs) / 2.f, -reach, reach),
                                 centre - play, centre + play);
  const Vec3 target = middle.x * kViewRight + middle.y / InPicture(kUp).y * kUp;
  return CameraState{size, SimpleCameraMovement::PositionToCameraTarget(target)};
}

// Each where she stands.
void LayFloor(const ObjectDefinition& surface) {
  const auto id = SurfaceId::Parse(surface.EngineId);
  if (!id || id->kind != SurfaceId::Kind::Floor) return;
  std::vector<CharacterId> helpers = All();
  std::erase_if(helpers, [](CharacterId who) { return !HandsOf(*Characters().GetCharacterVisuals(who)); });
  WorkInTurn(helpers, "Lay");
}

// How often each has been glad, from any number on.
struct Gladness {
  std::map<CharacterId, size_t> times;
};

// One of her own ways in its turn, but none that another has just now.
std::string NextJoyOf(CharacterId id, const std::vector<std::string>& joys, std::set<std::string>& taken) {
  size_t& times = Shared<Gladness>()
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

// All smile until somebody speaks.
void Cheer(CharacterId id, std::set<std::string>& taken) {
  CharacterInstance& character = *Characters().GetCharacterVisuals(id);
  if (const auto& face = character.FacialExpressions) face->Feel("happy");
  const auto* acts = character.Self().Get<Acts>();
  if (!acts || acts->joys.empty() || HasFullHands(character)) return character.Animation->Answer("Nod");
  character.FaceAudience();  // whoever has pushed something has her back to us
  CoroutineDirector::StartCoroutine(
      character.PlayAnimation(NextJoyOf(id, acts->joys, taken), /*skipIfNotIdle=*/true));
}

}  // namespace

Routine TakePart(std::vector<ObjectDefinition> objects, int look) {
  constexpr double kLongestWait = 1.3, kLongestWork = 2.7;
  constexpr float kCameraSeconds = 0.2f;
  const std::vector<Vec3> middles = MiddlesOf(objects);
  if (middles.empty()) co_return LayFloor(objects.front());
  std::vector<std::pair<CharacterId, Vec3>> sights;
  for (const CharacterId id : All()) {
    const auto distance = [place = Characters().GetPosition(id)](Vec3 middle) {
      return glm::distance(place, middle);
    };
    sights.emplace_back(id, std::ranges::min(middles, {}, distance));
    CoroutineDirector::StartCoroutine(
        Characters().LookTowards(id, sights.back().second, 0, /*clearLookTarget=*/true));
  }

  const ObjectVisuals* visuals = Executor().Furnisher->VisualsOf(objects.front().ObjectId);
  const std::string work = visuals ? visuals->WorkBefore(look) : "";
  const auto [helpers, places, wait] = work.empty() ? Helpers() : HelpersAt(sights, work);
  if (helpers.empty()) co_return;
  WorkInTurn(helpers, work, wait);
  const double patientUntil = GameClock().now + wait + kLongestWait;
  co_await Until([&] { return !TheCamera().Locked() || !GameClock().IsBefore(patientUntil); });
  const CameraState whole = TheCamera().GetCurrentState();
  const auto near = NearTo(places, middles.front(), whole);
  if (near) TheCamera().RestoreStateTween(*near, kCameraSeconds);
  co_await Until([&] {
    const CharacterInstance* first = Characters().GetCharacterVisuals(helpers.front());
    return !first || HandsOf(*first)->IsAtWork() || !GameClock().IsBefore(patientUntil);
  });
  const double doneUntil = GameClock().now + kLongestWork;
  co_await Until([&] {
    const auto hasFinished = [](CharacterId id) {
      const CharacterInstance* helper = Characters().GetCharacterVisuals(id);
      return !helper || HandsOf(*helper)->HasFinished();
    };
    return std::ranges::all_of(helpers, hasFinished) || !GameClock().IsBefore(doneUntil);
  });
  const auto isStillThere = [&] {
    constexpr float kHardly = 0.01f;
    return std::abs(TheCamera().GetCurrentState().CameraSize - near->CameraSize) < kHardly;
  };
  if (near && isStillThere()) TheCamera().RestoreStateTween(whole, kCameraSeconds);
}

void Rejoice() {
  std::set<std::string> taken;
  for (const CharacterId id : All()) Cheer(id, taken);
}

}  // namespace Vantorel::Museum::Bystanders
