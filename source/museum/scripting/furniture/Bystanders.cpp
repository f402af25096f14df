#include "museum/scripting/furniture/Bystanders.h"

#include "engine/base/Random.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/scripting/Stagecraft.h"
#include "museum/world/characters/animation/ArmsLength.h"
#include "museum/world/furnishing/MuseumFurnisher.h"
#include "utils/CoroutineDirector.h"

namespace Vantorel::Museum::Bystanders {

using namespace Engine;
using namespace Stagecraft;
using Zelbrook::Utils::CoroutineDirector;

namespace {

std::vector<CharacterId> All() {
  std::vector<CharacterId> ids = Characters().GetSpawnedCharacterIds();
  std::erase_if(ids, [](CharacterId id) {
    return !Characters().IsCharacterIdle(id) || Characters().GetCharacterVisuals(id)->Animation->IsSitting();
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

struct Helper {
  CharacterId id;
  Vec3 place;
  float seconds;  // until she is there
};

// The nearest first, and none where there is no room for her arms.
std::vector<Helper> HelpersAt(const std::vector<std::pair<CharacterId, Vec3>>& sights,
                              const std::string& work) {
  constexpr float kElbowRoom = 1.1f;
  std::vector<Helper> able, chosen;
  for (const auto& [id, thing] : sights) {
    const auto* arms = Characters().GetCharacterVisuals(id)->Self().Get<ArmsLength>();
    const auto approach = arms && !arms->IsAtWork() ? arms->ApproachTo(thing, work) : std::nullopt;
    if (approach) able.push_back({id, Characters().GetPosition(id) + approach->step, approach->seconds});
  }
  std::ranges::sort(able, {}, &Helper::seconds);
  for (const Helper& helper : able) {
    const auto isInHerWay = [&](const Helper& other) {
      return glm::distance(other.place, helper.place) < kElbowRoom;
    };
    if (std::ranges::none_of(chosen, isInHerWay)) chosen.push_back(helper);
  }
  return chosen;
}

Routine Work(CharacterId id, std::string animation, double wait) {
  co_await Seconds{wait};
  co_await Characters().PlayAnimation(id, animation, /*skipIfNotIdle=*/false);
}

// Some jump for joy or clap, the others nod, and all smile until somebody speaks.
void Cheer(CharacterId id) {
  constexpr std::array kJoys{"Excited", "Clap"};
  if (const auto& face = Characters().GetCharacterVisuals(id)->FacialExpressions) face->Feel("Smiling");
  const auto& character = *RenoDatabase::CharacterDefinition(id);
  const auto isExcitable = [&](const CharacterAnimationDefinition& its) { return its.Name == kJoys.front(); };
  if (std::ranges::any_of(character.Animations, isExcitable)) {
    CoroutineDirector::StartCoroutine(
        Characters().PlayAnimation(id, Shared<Random>().Pick(kJoys), /*skipIfNotIdle=*/true));
    return;
  }
  Characters().GetCharacterVisuals(id)->Animation->Hear(CharacterAnimationManager::Reaction::Nod);
}

}  // namespace

double TakePart(const std::vector<ObjectDefinition>& objects, int look) {
  constexpr double kSecondsToTakeHold = 0.35, kSecondsBetweenTwo = 0.3;
  const std::vector<Vec3> middles = MiddlesOf(objects);
  if (middles.empty()) return 0;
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
  const std::vector helpers = work.empty() ? std::vector<Helper>() : HelpersAt(sights, work);
  for (double wait = 0; const Helper& helper : helpers) {
    CoroutineDirector::StartCoroutine(Work(helper.id, work, wait));
    wait += kSecondsBetweenTwo;
  }
  return helpers.empty() ? 0 : kSecondsToTakeHold + helpers.front().seconds;
}

void Rejoice() {
  std::ranges::for_each(All(), Cheer);
}

}  // namespace Vantorel::Museum::Bystanders
