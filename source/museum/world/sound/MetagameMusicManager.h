#pragma once

#include "museum/assets/sound/AudioCrossfader.h"
#include "museum/data/content/AssetRecords.h"

namespace Vantorel::Museum {

// Plays the museum's music: the tracks of one pool (a list of sounds), one after the other. The current pool
// is part of the save. Before the first pool is set, the title music plays. The music is silent while the
// player has switched it off or the museum has paused it.
// All public functions are static. The component is needed only at the start: it tells them which
// AudioCrossfader to use, begins the title music, and then destroys itself.
class MetagameMusicManager : public Engine::Component {
 public:
  Engine::Ref<AudioCrossfader> MusicCrossfader;
  Engine::SoundRef TitleMusic;
  FIELDS(MusicCrossfader, TitleMusic)

  // Sets the pool. Its first track is played next.
  static void SetCurrentMusicPool(const AssetGroupDefinition& pool, bool playNow, float crossfade);
  // Plays the next track, which fades in within one second. `crossfade` is only used if the pool is empty:
  // the music then fades out in this time.
  static bool NextTrack(float crossfade);

  // Return false if the asset isn't a sound, or if its id is unknown. With an unknown id, the music also
  // fades out.
  static bool PlayMusicTrackByAsset(AssetId assetId, float crossfade);
  static bool PlayMusicTrackByAsset(const AssetDefinition& asset, float crossfade);

  static bool IsPlaying();
  static void PauseMetagameMusic(float crossfade);
  // If music is already playing, this changes to the next track.
  static void ResumeMetagameMusic(float crossfade);
  static void UpdateMusicSetting(float crossfadeSeconds);
  static void UpdateMusicSetting(bool enabled, float crossfadeSeconds);

  // Returns the id of the current pool of tracks, or 0 if there is none.
  static int CurrentMusicPoolId();

  // Spare: not called in this repository, but code outside it may use these functions.
  // Returns the track that was requested last, even if it is still loading.
  static AssetDefinition& CurrentMusicTrack();
  // Pauses the music and forgets the current pool of tracks.
  static void ResetMusic();

 private:
  void OnCreate() override;
  void OnStart() override;
  void StartTitleMusic() const;
};

}  // namespace Vantorel::Museum
