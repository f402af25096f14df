#include "hidden-object/level/rules/CarriedPoints.h"

#include "engine/files/Preferences.h"
#include "hidden-object/core/state/GameSO.h"

namespace HiddenObject::CarriedPoints {

using namespace Engine;

namespace {

struct Slot {
  const char *level, *points, *progress;
};

constexpr Slot kMain{"carriedLevel", "carriedPoints", "carriedProgress"};
constexpr Slot kAside{"carriedLevelAside", "carriedPointsAside", "carriedProgressAside"};

const Slot& SlotOf(const PlayContext& level) {
  return level.IsMainTrack() ? kMain : kAside;
}

}  // namespace

void Keep(const PlayContext& played, int points, float levelProgress) {
  const Slot& slot = SlotOf(played);
  Preferences::SetText(slot.level, played.Key());
  Preferences::SetInt(slot.points, points);
  Preferences::SetFloat(slot.progress, levelProgress);
  Restore(played);
}

void Restore(const PlayContext& level) {
  const Slot& slot = SlotOf(level);
  if (Preferences::GetText(slot.level) != level.Key()) Drop(level);
  Shared<GameSO>().CarryPoints(Preferences::GetInt(slot.points));
  Shared<GameSO>().SetStarProgress(Preferences::GetFloat(slot.progress));
}

void Drop(const PlayContext& played) {
  const Slot& slot = SlotOf(played);
  for (const char* key : {slot.level, slot.points, slot.progress}) Preferences::Delete(key);
  Shared<GameSO>().CarryPoints(0);
}

}  // namespace HiddenObject::CarriedPoints
