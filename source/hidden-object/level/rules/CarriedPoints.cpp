#include "hidden-object/level/rules/CarriedPoints.h"

#include "engine/files/Preferences.h"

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

void Keep(const PlayContext& played, int points, float levelProgress, LevelTry& game) {
  const Slot& slot = SlotOf(played);
  Preferences::SetText(slot.level, played.Key());
  Preferences::SetInt(slot.points, points);
  Preferences::SetFloat(slot.progress, levelProgress);
  Restore(played, game);
}

void Restore(const PlayContext& level, LevelTry& game) {
  const Slot& slot = SlotOf(level);
  if (Preferences::GetText(slot.level) != level.Key()) Drop(level, game);
  game.CarryPoints(Preferences::GetInt(slot.points));
  game.SetStarProgress(Preferences::GetFloat(slot.progress));
}

void Drop(const PlayContext& played, LevelTry& game) {
  const Slot& slot = SlotOf(played);
  for (const char* key : {slot.level, slot.points, slot.progress}) Preferences::Delete(key);
  game.CarryPoints(0);
}

}  // namespace HiddenObject::CarriedPoints
