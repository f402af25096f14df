#include "hidden-object/level/rules/CarriedPoints.h"

#include "engine/files/Preferences.h"
#include "hidden-object/core/state/GameSO.h"

namespace HiddenObject::CarriedPoints {

using namespace Engine;

namespace {

constexpr char kLevelKey[] = "carriedLevel", kPointsKey[] = "carriedPoints",
               kProgressKey[] = "carriedProgress";

}  // namespace

void Keep(const PlayContext& played, int points, float levelProgress) {
  Preferences::SetText(kLevelKey, played.Key());
  Preferences::SetInt(kPointsKey, points);
  Preferences::SetFloat(kProgressKey, levelProgress);
  Restore(played);
}

void Restore(const PlayContext& level) {
  if (Preferences::GetText(kLevelKey) != level.Key()) Drop();
  Shared<GameSO>().CarryPoints(Preferences::GetInt(kPointsKey));
  Shared<GameSO>().SetStarProgress(Preferences::GetFloat(kProgressKey));
}

void Drop() {
  for (const char* key : {kLevelKey, kPointsKey, kProgressKey}) Preferences::Delete(key);
  Shared<GameSO>().CarryPoints(0);
}

}  // namespace HiddenObject::CarriedPoints
