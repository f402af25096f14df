#include "hidden-object/level/rules/CarriedPoints.h"

#include "engine/files/Preferences.h"

namespace HiddenObject::CarriedPoints {

using namespace Engine;

namespace {

struct PreferenceKeys {
  const char *level, *points, *progress;
};

constexpr PreferenceKeys kMainTrackKeys{"carriedLevel", "carriedPoints", "carriedProgress"};
constexpr PreferenceKeys kSideTrackKeys{"carriedLevelAside", "carriedPointsAside", "carriedProgressAside"};

const PreferenceKeys& PreferenceKeysFor(const PlayContext& level) {
  return level.IsMainTrack() ? kMainTrackKeys : kSideTrackKeys;
}

}  // namespace

void SavePointsForNextAttempt(const PlayContext& played, int points, float levelProgress,
                              LevelAttempt& game) {
  const PreferenceKeys& keys = PreferenceKeysFor(played);
  Preferences::SetText(keys.level, played.Key());
  Preferences::SetInt(keys.points, points);
  Preferences::SetFloat(keys.progress, levelProgress);
  RestorePointsOfEarlierAttempts(played, game);
}

void RestorePointsOfEarlierAttempts(const PlayContext& level, LevelAttempt& game) {
  const PreferenceKeys& keys = PreferenceKeysFor(level);
  if (Preferences::GetText(keys.level) != level.Key()) DeletePointsOfEarlierAttempts(level, game);
  game.SetCarriedPoints(Preferences::GetInt(keys.points));
  game.SetStarProgress(Preferences::GetFloat(keys.progress));
}

void DeletePointsOfEarlierAttempts(const PlayContext& played, LevelAttempt& game) {
  const PreferenceKeys& keys = PreferenceKeysFor(played);
  for (const char* key : {keys.level, keys.points, keys.progress}) Preferences::Delete(key);
  game.SetCarriedPoints(0);
}

}  // namespace HiddenObject::CarriedPoints
