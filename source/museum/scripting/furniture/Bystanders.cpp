#include "museum/scripting/furniture/Bystanders.h"

#include "engine/base/Random.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/scripting/Stagecraft.h"
#include "museum/world/Axes.h"
#include "museum/world/characters/animation/ArmsLength.h"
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
const ArmsLength* HandsOf(const CharacterInstance& character) {
  return character.Self().Get<ArmsLength>();
}

// The nearest first, and none where there is no room for her arms or we don't see them.
std::vector<CharacterId> HelpersAt(const std::vector<std::pair<CharacterId, Vec3>>& sights,
                                   const std::string& work) {
  constexpr float kElbowRoom = 1.8f, kHeadAbove = 1.4f, kHands = 0.5f, kRatherNot = 0.6f, kHardly = 2,
                  kTooLate = 0.5f;
  struct Helper {
    CharacterId id;
    Vec3 place;
    float seconds;
  };
  std::vector<Helper> able;
  for (const auto& [id, thing] : sights) {
    const CharacterInstance& character = *Characters().GetCharacterVisuals(id);
    const auto* arms = HandsOf(character);
    const auto approach = arms && !arms->IsAtWork() ? arms->ApproachTo(thing, work) : std::nullopt;
    if (!approach) continue;
    const Vec3 place = character.Self().WorldPosition() + approach->step;
    if (character.IsHiddenAt(place, kHands)) continue;
    const bool crowds = std::ranges::any_of(sights, [&](const auto& other) {
      return other.first != id && HideEachOther(Characters().GetPosition(other.first) - place, kHeadAbove);
    });
    able.push_back(
        {id, place, approach->seconds + (approach->FromBehind() ? kRatherNot : 0) + (crowds ? kHardly : 0)});
  }
  std::ranges::sort(able, {}, &Helper::seconds);
  std::vector<CharacterId> chosen;
  std::vector<Vec3> places;
  for (const Helper& helper : able) {
    if (helper.seconds > able.front().seconds + kTooLate) break;
    const auto isInHerWay = [&](Vec3 other) {
      return HideEachOther((other - helper.place) / kElbowRoom, kHeadAbove);
    };
    if (std::ranges::any_of(places, isInHerWay)) continue;
    chosen.push_back(helper.id);
    places.push_back(helper.place);
  }
  return chosen;
}

Routine Work(CharacterId id, std::string animation, double wait) {
  co_await Seconds{wait};
  co_await Characters().PlayAnimation(id, animation, /*skipIfNotIdle=*/false);
}

void WorkInTurn(const std::vector<CharacterId>& helpers, const std::string& animation) {
  constexpr double kSecondsBetweenTwo = 0.3;
  for (double wait = 0; const CharacterId id : helpers) {
    CoroutineDirector::StartCoroutine(Work(id, animation, wait));
    wait += kSecondsBetweenTwo;
  }
}

// Each where she stands.
void LayFloor(const ObjectDefinition& surface) {
  const auto id = SurfaceId::Parse(surface.EngineId);
  if (!id || id->kind != SurfaceId::Kind::Floor) return;
  std::vector<CharacterId> helpers = All();
  std::erase_if(helpers, [](CharacterId who) { return !HandsOf(*Characters().GetCharacterVisuals(who)); });
  WorkInTurn(helpers, "Lay");
}

// Some jump for joy or clap, the others nod, and all smile until somebody speaks.
void Cheer(CharacterId id) {
  constexpr std::array kJoys{"Excited", "Clap"};
  CharacterInstance& character = *Characters().GetCharacterVisuals(id);
  if (const auto& face = character.FacialExpressions) face->Feel("Smiling");
  const auto& record = *RenoDatabase::CharacterDefinition(id);
  const auto isExcitable = [&](const CharacterAnimationDefinition& its) { return its.Name == kJoys.front(); };
  if (std::ranges::any_of(record.Animations, isExcitable)) {
    character.FaceAudience();  // whoever has pushed something has her back to us
    CoroutineDirector::StartCoroutine(
        character.PlayAnimation(Shared<Random>().Pick(kJoys), /*skipIfNotIdle=*/true));
    return;
  }
  character.Animation->Answer("Nod");
}

}  // namespace

Routine TakePart(std::vector<ObjectDefinition> objects, int look) {
  constexpr double kLongestWait = 1.3, kLongestWork = 2.2;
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
  const std::vector helpers = work.empty() ? std::vector<CharacterId>() : HelpersAt(sights, work);
  if (helpers.empty()) co_return;
  WorkInTurn(helpers, work);
  const double patientUntil = GameClock().now + kLongestWait;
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
}

void Rejoice() {
  std::ranges::for_each(All(), Cheer);
}

}  // namespace Vantorel::Museum::Bystanders
