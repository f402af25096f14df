/*
 * Keeps the points of an incomplete level in the preferences as three values: level id, points and
 * progress. The main track has other keys than challenges and quests, so playing one doesn't
 * overwrite the points of the other. Saving ends with a restore, so that the attempt holds the
 * same values as the preferences.
 */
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
  return level.IsOnMainLevelTrack() ? kMainTrackKeys : kSideTrackKeys;
}

}  // namespace

void SavePointsForNextAttempt(const PlayContext& playedLevel, int points, float levelProgress,
                              LevelAttempt& attempt) {
  const PreferenceKeys& keys = PreferenceKeysFor(playedLevel);
  Preferences::SetText(keys.level, playedLevel.UniqueLevelId());
  Preferences::SetInt(keys.points, points);
  Preferences::SetFloat(keys.progress, levelProgress);
  // The id has just been written, so the comparison succeeds, nothing is deleted, and the new
  // total reaches the attempt.
  RestorePointsOfEarlierAttempts(playedLevel, attempt);
}

void RestorePointsOfEarlierAttempts(const PlayContext& levelToPlay, LevelAttempt& attempt) {
  const PreferenceKeys& keys = PreferenceKeysFor(levelToPlay);
  if (Preferences::GetText(keys.level) != levelToPlay.UniqueLevelId())
    DeleteSavedPoints(levelToPlay, attempt);
  attempt.SetPointsOfEarlierAttempts(Preferences::GetInt(keys.points));
  attempt.SetStarProgress(Preferences::GetFloat(keys.progress));
}

void DeleteSavedPoints(const PlayContext& level, LevelAttempt& attemptToUpdate) {
  const PreferenceKeys& keys = PreferenceKeysFor(level);
  for (const char* key : {keys.level, keys.points, keys.progress}) Preferences::Delete(key);
  // The attempt's star progress stays unchanged here, so callers set it themselves.
  attemptToUpdate.SetPointsOfEarlierAttempts(0);
}

}  // namespace HiddenObject::CarriedPoints
