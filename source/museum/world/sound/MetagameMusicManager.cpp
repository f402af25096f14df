/*
 * Keeps the state of the music in one shared Music object and drives the AudioCrossfader that was
 * handed over last. Creating that object subscribes it to the save and to the player's music
 * switch; OnStart then attaches the crossfader, applies the setting and may begin the title music.
 * After that, a loaded playlist, a track near its end or a change of the switch leads into the
 * static functions, which play, pause or resume the crossfader. Clips arrive through a callback,
 * so the wanted track is remembered and compared on arrival.
 */
#include "museum/world/sound/MetagameMusicManager.h"

#include "engine/files/Preferences.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Progression.h"
#include "museum/data/save/SaveSections.h"

namespace Vantorel::Museum {

using namespace Engine;
using RenovationGame::RenovationGameApi;

namespace {

constexpr float kVolume = 0.15f;
constexpr float kTrackFadeSeconds = 1, kSettingFadeSeconds = 0.5f, kTitleFadeSeconds = 2, kWithoutFade = 0;
// The title music starts before the save with the music setting is loaded, so the setting is also stored in
// the preferences.
constexpr char kPreferenceForSilentTitleMusic[] = "titleIsSilent";

auto& MusicSwitch() {
  return RenovationGameApi::Metagame().AudioSettings.MusicEnabled;
}

// The state of the music, such as the playlist. It is kept when the AudioCrossfader, which plays the tracks,
// is replaced by another.
struct Music : Object {
  Music() {
    FollowMusicSetting();
    KeepPlaylistInSave();
  }

  void FollowMusicSetting() {
    MusicSwitch().Changed.Subscribe(*this, [](const auto& isOn, bool) {
      // Stores the opposite of the switch: 1 keeps the title silent, 0 lets it play. Pauses by the
      // museum go through `enabled` instead and don't change this preference.
      Preferences::SetInt(kPreferenceForSilentTitleMusic, !isOn.Value());
      MetagameMusicManager::UpdateMusicSetting(kSettingFadeSeconds);
    });
  }

  void KeepPlaylistInSave() {
    constexpr bool kPlayNow = true;
    SaveSections& save = SaveSections::Current();
    save.Writing.Subscribe(
        *this, [](SaveFile& file) { file.CurrentMusicPool = MetagameMusicManager::CurrentMusicPoolId(); });
    save.MusicPool.Subscribe(*this, [](const AssetGroupDefinition& savedPlaylist) {
      MetagameMusicManager::SetCurrentMusicPool(savedPlaylist, kPlayNow, kTrackFadeSeconds);
    });
  }

  void Pause(float fadeSeconds) const {
    if (crossfader) crossfader->Pause(fadeSeconds);
  }

  // Null until the first OnStart, so code that uses it has to check, as a save can be loaded
  // before that.
  Ref<AudioCrossfader> crossfader;
  Subscription trackEndSubscription;
  // The museum's own switch. UpdateMusicSetting(float) combines it with the player's, and both
  // must be on for music.
  bool enabled = true;
  std::optional<AssetGroupDefinition> playlist;
  // Keeps growing while a pool is in use; NextTrack wraps it with a modulo. Three tracks play as
  // 0, 1, 2, 0.
  size_t nextTrackIndex = 0;
  AssetDefinition track;
};

void UseCrossfader(Music& music, const Ref<AudioCrossfader>& crossfader) {
  // The old crossfader must be silenced before its reference is overwritten, or its music would go
  // on beneath that of the new one.
  if (music.crossfader != crossfader) music.Pause(kWithoutFade);
  music.crossfader = crossfader;
  music.trackEndSubscription = crossfader->TrackApproachingEnd.Subscribe([&music] {
    if (!music.enabled) return;
    if (music.playlist) {
      MetagameMusicManager::NextTrack(kTrackFadeSeconds);
    } else {
      // Without a playlist, such as during the title music, the current clip is faded into itself
      // and so loops.
      const SoundRef trackToRepeat = music.crossfader->ActiveChannel().clip;
      music.crossfader->Play(trackToRepeat, kTrackFadeSeconds);
    }
  });
}

}  // namespace

// Creates the Music object, which reads the playlist from the save and writes it there. This can't wait until
// OnStart, because the save may be loaded or written earlier.
void MetagameMusicManager::OnCreate() {
  Shared<Music>();
}

void MetagameMusicManager::OnStart() {
  // The crossfader has to be attached first, because UpdateMusicSetting returns at once without
  // one. That call also starts a playlist that was loaded before this point, through NextTrack.
  UseCrossfader(Shared<Music>(), MusicCrossfader);
  UpdateMusicSetting(kSettingFadeSeconds);
  StartTitleMusic();
  Destroy();  // the music continues without this component
}

void MetagameMusicManager::StartTitleMusic() const {
  const bool isPlaylistPlaying = Shared<Music>().playlist.has_value();
  const bool isTitleSilent = Preferences::GetInt(kPreferenceForSilentTitleMusic) != 0;
  if (isPlaylistPlaying || !TitleMusic || isTitleSilent) return;
  MusicCrossfader->PlayInstant(TitleMusic);
  MusicCrossfader->Resume(kTitleFadeSeconds);
}

void MetagameMusicManager::SetCurrentMusicPool(const AssetGroupDefinition& pool, bool playNow,
                                               float crossfade) {
  Shared<Music>().playlist = pool;
  // A new pool starts from its first track. If `playNow` is false, the current track keeps playing
  // and the new pool takes over at the next call of NextTrack.
  Shared<Music>().nextTrackIndex = 0;
  if (playNow) NextTrack(crossfade);
  Progression::SetDirty();
}

int MetagameMusicManager::CurrentMusicPoolId() {
  const auto& pool = Shared<Music>().playlist;
  return pool ? pool->AssetGroupId : 0;
}

bool MetagameMusicManager::NextTrack(float crossfade) {
  Music& music = Shared<Music>();
  if (!music.playlist) return false;
  const std::vector<AssetId>& tracks = music.playlist->AssetIds;
  if (tracks.empty()) {
    music.Pause(crossfade);
    return false;
  }
  // The index moves on even if the track can't be played, so the next call tries the following one
  // instead of getting stuck.
  return PlayMusicTrackByAsset(tracks[music.nextTrackIndex++ % tracks.size()], kTrackFadeSeconds);
}

bool MetagameMusicManager::PlayMusicTrackByAsset(AssetId assetId, float crossfade) {
  const auto* asset = RenoDatabase::AssetDefinition(assetId, "Loading audio track from asset pool");
  if (asset) return PlayMusicTrackByAsset(*asset, crossfade);
  Shared<Music>().Pause(crossfade);
  return false;
}

bool MetagameMusicManager::PlayMusicTrackByAsset(const AssetDefinition& asset, float crossfade) {
  if (asset.Type != "Audio") return false;
  Music& music = Shared<Music>();
  // Set before loading starts, because the callback compares against it. If track 7 is requested
  // while track 5 is still loading, the clip of track 5 is dropped when it arrives.
  music.track = asset;
  asset.LoadAudio([&music, id = asset.AssetId, crossfade](const SoundRef& clip) {
    const bool isStillWanted = music.track.AssetId == id;
    if (clip && isStillWanted && music.crossfader) music.crossfader->Play(clip, crossfade);
  });
  // Means that loading was requested, not that the clip is already playing.
  return true;
}

AssetDefinition& MetagameMusicManager::CurrentMusicTrack() {
  return Shared<Music>().track;
}

bool MetagameMusicManager::IsPlaying() {
  const Ref<AudioCrossfader> crossfader = Shared<Music>().crossfader;
  return crossfader && crossfader->ActiveChannel().IsPlaying();
}

void MetagameMusicManager::PauseMetagameMusic(float crossfade) {
  // Must be set before UpdateMusicSetting, which reads it.
  Shared<Music>().enabled = false;
  UpdateMusicSetting(crossfade);
}

void MetagameMusicManager::ResumeMetagameMusic(float crossfade) {
  Shared<Music>().enabled = true;
  UpdateMusicSetting(crossfade);
}

void MetagameMusicManager::UpdateMusicSetting(float crossfadeSeconds) {
  UpdateMusicSetting(MusicSwitch().Value() && Shared<Music>().enabled, crossfadeSeconds);
}

void MetagameMusicManager::UpdateMusicSetting(bool enabled, float crossfadeSeconds) {
  const Ref<AudioCrossfader> crossfader = Shared<Music>().crossfader;
  if (!crossfader) return;
  crossfader->MaxVolume = enabled ? kVolume : 0;
  if (!enabled) {
    crossfader->Pause(crossfadeSeconds);
  } else if (crossfader->CanResume()) {
    crossfader->Resume(crossfadeSeconds);
  } else {
    // Nothing is left to resume, so the playlist goes on with its next track. Without a playlist
    // this does nothing.
    NextTrack(kWithoutFade);
  }
}

void MetagameMusicManager::ResetMusic() {
  // Pausing this way leaves `enabled` false until ResumeMetagameMusic is called.
  PauseMetagameMusic(kSettingFadeSeconds);
  Music& music = Shared<Music>();
  if (music.crossfader) music.crossfader->UnloadClips();
  music.playlist.reset();
}

}  // namespace Vantorel::Museum
