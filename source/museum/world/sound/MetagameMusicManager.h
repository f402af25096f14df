#pragma once

#include "museum/assets/sound/AudioCrossfader.h"
#include "museum/data/content/AssetRecords.h"

namespace Vantorel::Museum {

// The museum's music: the tracks of one pool in turn, heard while the player's switch is on and the museum
// has not paused it. The pool is a part of the save, and until there is one, the title's music plays. As a
// component it hands over the crossfader, and then goes.
class MetagameMusicManager : public Engine::Component {
 public:
  Engine::Ref<AudioCrossfader> MusicCrossfader;
  Engine::SoundRef TitleMusic;
  FIELDS(MusicCrossfader, TitleMusic)

  // Its first track is the next one.
  static void SetCurrentMusicPool(const AssetGroupDefinition& pool, bool playNow, float crossfade);
  // A track always comes in over one second; the time is that in which an empty pool falls silent.
  static bool NextTrack(float crossfade);

  // False for an asset that is no sound, and for an unknown id, which also fades the music out.
  static bool PlayMusicTrackByAsset(AssetId assetId, float crossfade);
  static bool PlayMusicTrackByAsset(const AssetDefinition& asset, float crossfade);

  static bool IsPlaying();
  static void PauseMetagameMusic(float crossfade);
  // Music that plays already goes on to the next track.
  static void ResumeMetagameMusic(float crossfade);
  static void UpdateMusicSetting(float crossfade);
  static void UpdateMusicSetting(bool enabled, float crossfade);

  // Spare: nothing calls these at present.
  // 0 without a pool.
  static int CurrentMusicPoolId();
  // The one last asked for, though it may still be on its way.
  static AssetDefinition& CurrentMusicTrack();
  // Paused, and without a pool.
  static void ResetMusic();

 private:
  void OnCreate() override;
  void OnStart() override;
};

}  // namespace Vantorel::Museum
