/*
 * Turns a sound's enum value into a path through SoundCatalogue and plays it on the audio source
 * of its group. SourceOf is the gateway to these sources: its first call creates them and looks up
 * the catalogued sounds, so nothing has to be loaded beforehand. sfxVolume is the shared base
 * volume, taken from the saved setting. Before loading, a change of the setting updates just that
 * number, and LoadAudioSourcesClips applies it to the sources at its end.
 */
#include "hidden-object/presentation/sound/AudioManager.h"

#include "engine/base/Random.h"
#include "engine/base/Report.h"
#include "engine/scene/Node.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/helpers/Extensions.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/state/GameSO.h"

namespace HiddenObject {

using namespace Engine;
using Vantorel::RenovationGame::RenovationGameApi;

// Updates the volume when the setting for sound effects changes. The player can change it in the museum. It
// also changes at the launch, because the saved setting is restored after these sounds have been loaded.
void AudioManager::OnCreate() {
  RenovationGameApi::Metagame().AudioSettings.SoundEffectsEnabled.Changed.Subscribe(
      *this, [this](const auto&, bool) { initSFX(); });
}

void AudioManager::LoadAudioSourcesClips() {
  if (clipsLoaded) return;
  for (size_t i = 0; i < kGroupCount; ++i) {
    sources_[i] = &Self().Add<AudioSource>();
    // The order of Group decides this: Voru, just before RewardLoop, plays once, while RewardLoop
    // and SfxLoop repeat. A new group must be placed on the right side of RewardLoop.
    sources_[i]->loop = static_cast<Group>(i) >= Group::RewardLoop;
  }
  for (const std::string& path : AllPaths()) FindSound(path);
  // The flag must be set before initSFX. Otherwise SetSoundEffectsEnabled would return early and
  // the new sources would not get their volume.
  clipsLoaded = true;
  initSFX();
}

AudioSource& AudioManager::SourceOf(Group group) {
  LoadAudioSourcesClips();
  return *sources_[static_cast<size_t>(group)];
}

void AudioManager::initSFX() {
  SetSoundEffectsEnabled(metagame::Api::GetAudioSFX());
}

void AudioManager::ToggleSFX(bool on) {
  SetSoundEffectsEnabled(on);
  metagame::Api::SetAudioSFX(on);
}

void AudioManager::SetSoundEffectsEnabled(bool enabled) {
  sfxVolume = enabled ? DEFAULT_VOLUME : 0;
  if (!clipsLoaded) return;
  for (const auto& source : sources_) source->SetVolume(sfxVolume);
  // Has to follow the loop above, which has just given this source 0.75 like the others. The score
  // loop is much quieter, at 0.1.
  SourceOf(Group::ScoreLoop).SetVolume(enabled ? scoreLoopVolume : 0);
}

void AudioManager::Play(Group group, const std::string& path) {
  SourceOf(group).Play(FindSound(path));
}

// Sets the volume at each call, because it stays on the group's source and a reduction would
// otherwise carry over to the next sound. With effects on, a reduction of 0.25 gives 0.75 - 0.25 =
// 0.5. With effects off, the result is 0 instead of a negative volume.
void AudioManager::PlayQuieter(Group group, const std::string& path, float volumeReduction) {
  AudioSource& source = SourceOf(group);
  source.SetVolume(sfxVolume > 0 ? sfxVolume - volumeReduction : 0);
  Play(group, path);
}

void AudioManager::playClick(CLICKS sound) {
  Play(Group::Clicks, SoundPathOf(sound));
}
void AudioManager::playSFX(SFX sound) {
  Play(Group::Sfx, SoundPathOf(sound));
}
void AudioManager::playSFX2(SFX2 sound, float volumeReduction) {
  PlayQuieter(Group::Sfx2, SoundPathOf(sound), volumeReduction);
}

void AudioManager::playPanelSFX(PANELS sound, float volumeReduction) {
  PlayQuieter(Group::Panels, SoundPathOf(sound), volumeReduction);
}

void AudioManager::PlayFireworksSFX(float volumeReduction) {
  PlayQuieter(Group::Fireworks, Shared<Random>().Pick(kFireworks), volumeReduction);
}

void AudioManager::playPowerSFX(PowerUpSound sound) {
  Play(Group::Power, SoundPathOf(sound));
}
void AudioManager::stopPowerSFX() {
  SourceOf(Group::Power).Stop();
}
void AudioManager::pausePowerSFX() {
  SourceOf(Group::Power).Pause();
}
void AudioManager::resumePowerSFX() {
  SourceOf(Group::Power).Resume();
}

// A volume of 0.4 is used as it is, and -1 gives 0.75 while effects are on. The volume is set even
// for -1, because the previous reward may have left another one on the source.
void AudioManager::playReward(REWARD sound, float volume) {
  AudioSource& source = SourceOf(Group::Reward);
  // If sound effects are switched off, the caller's volume is ignored.
  source.SetVolume(volume == -1 || sfxVolume == 0 ? sfxVolume : volume);
  Play(Group::Reward, SoundPathOf(sound));
}

void AudioManager::playRewardLoop(REWARD_LOOPS sound, float volumeReduction) {
  PlayQuieter(Group::RewardLoop, SoundPathOf(sound), volumeReduction);
}

void AudioManager::stopRewardLoop() {
  SourceOf(Group::RewardLoop).Stop();
}

void AudioManager::playSFXLoop(SFX_LOOPS sound) {
  Play(Group::SfxLoop, SoundPathOf(sound));
}
void AudioManager::stopSFXLoop() {
  SourceOf(Group::SfxLoop).Stop();
}
// Acts on the group SfxLoop, not on Power. It therefore pauses whatever playSFXLoop started last,
// and stopSFXLoop ends the same sound.
void AudioManager::PausePwrUpLoop() {
  SourceOf(Group::SfxLoop).Pause();
}
void AudioManager::resumePwrUpLoop() {
  SourceOf(Group::SfxLoop).Resume();
}

void AudioManager::playHintLoop() {
  Play(Group::HintLoop, kHintLoop);
}
void AudioManager::stopHintLoop() {
  SourceOf(Group::HintLoop).Stop();
}

void AudioManager::playScoreLoop() {
  if (!Shared<LoaderSO>().curtainClosed) Play(Group::ScoreLoop, kScoreLoop);
}

void AudioManager::stopScoreLoop() {
  SourceOf(Group::ScoreLoop).Stop();
}

void AudioManager::VoruSays(HostVoiceLine line) {
  ReportInformation("VoruSays: {}", NameOf(line));
  Play(Group::Voru, SoundPathOf(line));
}

// The line is picked even if it isn't played, so a caller can play or show the returned line
// later.
AudioManager::HostVoiceLine AudioManager::GetVoruPositiveFeedback(bool alsoPlayLine) {
  const HostVoiceLine line = Extensions::RandomElement(VoruPositiveFeedback_arr);
  if (alsoPlayLine) VoruSays(line);
  return line;
}

void AudioManager::PlayVoruWon(HostVoiceLineForPrize line) {
  LoadAndPlayVoice(FileOf(line));
}
void AudioManager::PlayVoruEOD(HostVoiceLineForEndOfDay line) {
  LoadAndPlayVoice(FileOf(line));
}

// The lines for prizes and for the end of the day are not in AllPaths, so they are first looked up
// here. They share the source of VoruSays and interrupt a line that is still being spoken.
void AudioManager::LoadAndPlayVoice(const std::string& file) {
  const SoundRef clip = FindSound(kVoiceFolder + file);
  if (!clip) return ReportError("Failed to load audio clip: {}", file);
  SourceOf(Group::Voru).Play(clip);
}

}  // namespace HiddenObject
