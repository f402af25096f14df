#pragma once

#include <array>

#include "engine/audio/AudioSource.h"
#include "engine/scene/Shared.h"
#include "hidden-object/presentation/sound/SoundCatalogue.h"

namespace HiddenObject {

// Plays sound effects and the voice of Voru, the character who explains the game. Sounds are divided into
// groups, and each group plays one sound at a time: a new sound stops only the previous one of its group.
//
//   AudioManager::Instance()->playSFX(AudioManager::SFX::POP);
class AudioManager : public Engine::Component, public Engine::Single<AudioManager>, public SoundCatalogue {
 public:
  static constexpr float DEFAULT_VOLUME = 0.75f;
  static constexpr float scoreLoopVolume = 0.1f;
  static constexpr std::array VoruPositiveFeedback_arr = {
      VORU::AMAZING,          VORU::EXCELLENT, VORU::GREAT_WORK, VORU::PERFECT,
      VORU::THAT_WAS_PERFECT, VORU::WELL_DONE, VORU::VERY_NICE,  VORU::VERY_GOOD};

  float sfxVolume = 1;  // after loading: DEFAULT_VOLUME, or 0 if sound effects are switched off
  bool clipsLoaded = false;

  // Loads the sounds that AllPaths() lists; later calls do nothing. The first sound that is played also loads
  // them.
  void LoadAudioSourcesClips();
  // Sets the volume by the saved setting for sound effects.
  void initSFX();
  // Switches sound effects on or off and saves the setting.
  void ToggleSFX(bool on);

  void playClick(CLICKS sound = CLICKS::CLICK);
  void playVolumePreview() { playSFX(SFX::POP); }
  void playSFX(SFX sound);
  void playSFX2(SFX2 soundEffect, float volumeReduction = 0);
  void playPanelSFX(PANELS sound, float volumeReduction = 0);
  void PlayFireworksSFX(float volumeReduction = 0);

  void playPowerSFX(PowerUpSound sound);
  void stopPowerSFX();
  void pausePowerSFX();
  void resumePowerSFX();

  // With a volume of -1, the sound has the same volume as all effects.
  void playReward(REWARD sound, float volume = -1);
  void playRewardLoop(REWARD_LOOPS sound, float volumeReduction = 0);
  void stopRewardLoop();

  void playSFXLoop(SFX_LOOPS sound);
  void stopSFXLoop();
  void PausePwrUpLoop();
  void resumePwrUpLoop();

  void playHintLoop();
  void stopHintLoop();
  // Plays the sound for a number, such as the score, that counts up on the screen. Does nothing while the
  // loading screen covers everything, because the player can't see the number then.
  void playScoreLoop();
  void stopScoreLoop();

  // Plays a voice line of Voru, the character who explains the game.
  void VoruSays(HostVoiceLine line);
  // Returns a random voice line with which Voru praises the player. Also plays it if `alsoPlayLine` is true.
  HostVoiceLine GetVoruPositiveFeedback(bool alsoPlayLine = true);
  void PlayVoruWon(HostVoiceLineForPrize line);
  void PlayVoruEOD(HostVoiceLineForEndOfDay line);

  // Sounds in RewardLoop and the groups after it are played in a loop.
  enum class Group {
    Clicks,
    Power,
    Sfx2,
    Sfx,
    Reward,
    Panels,
    Fireworks,
    Voru,
    RewardLoop,
    ScoreLoop,
    HintLoop,
    SfxLoop
  };
  Engine::AudioSource& SourceOf(Group group);

 private:
  static constexpr size_t kGroupCount = static_cast<size_t>(Group::SfxLoop) + 1;

  void OnCreate() override;
  void SetSoundEffectsEnabled(bool enabled);
  void Play(Group group, const std::string& path);
  void PlayQuieter(Group group, const std::string& path, float volumeReduction);
  void LoadAndPlayVoice(const std::string& file);

  std::array<Engine::Ref<Engine::AudioSource>, kGroupCount> sources_;
};

}  // namespace HiddenObject
