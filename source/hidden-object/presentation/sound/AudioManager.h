#pragma once

#include <array>

#include "engine/audio/AudioSource.h"
#include "engine/scene/Shared.h"
#include "hidden-object/presentation/sound/SoundCatalogue.h"

namespace HiddenObject {

// Plays the short sounds and the host's voice: AudioManager::Instance()->playSFX(AudioManager::SFX::POP).
// Each group of sounds has a source of its own, so a sound cuts off only the one before it in its group.
class AudioManager : public Engine::Component, public Engine::Single<AudioManager>, public SoundCatalogue {
 public:
  static constexpr float DEFAULT_VOLUME = 0.75f;
  static constexpr float scoreLoopVolume = 0.1f;
  static constexpr std::array VoruPositiveFeedback_arr = {
      VORU::AMAZING,          VORU::EXCELLENT, VORU::GREAT_WORK, VORU::PERFECT,
      VORU::THAT_WAS_PERFECT, VORU::WELL_DONE, VORU::VERY_NICE,  VORU::VERY_GOOD};

  float sfxVolume = 1;  // once loaded, the default volume, or 0 while effects are off
  bool clipsLoaded = false;

  // Only the first call does anything. Playing a sound before it loads them too.
  void LoadAudioSourcesClips();
  // Applies the saved switch.
  void initSFX();
  // Applies the switch and saves it.
  void ToggleSFX(bool on);

  void playClick(CLICKS sound = CLICKS::CLICK);
  void playVolumePreview() { playSFX(SFX::POP); }
  void playSFX(SFX sound);
  void playSFX2(SFX2 sound, float decVol = 0);
  void playPanelSFX(PANELS sound, float volDecrease = 0);
  void PlayFireworksSFX(float volumeReduction = 0);

  void playPowerSFX(PW_SFX sound);
  void stopPowerSFX();
  void pausePowerSFX();
  void resumePowerSFX();

  // A volume of -1 is that of all effects.
  void playReward(REWARD sound, float volume = -1);
  void playRewardLoop(REWARD_LOOPS sound, float volReduction = 0);
  void stopRewardLoop();

  void playSFXLoop(SFX_LOOPS sound);
  void stopSFXLoop();
  void PausePwrUpLoop();
  void resumePwrUpLoop();

  void playHintLoop();
  void stopHintLoop();
  // Not behind the closed curtain.
  void playScoreLoop();
  void stopScoreLoop();

  void VoruSays(VORU line);
  VORU GetVoruPositiveFeedback(bool autoPlay = true);
  void PlayVoruWon(VORU_WON_FEEDBACK line);
  void PlayVoruEOD(VORU_END_OF_DAY line);

  // Those from RewardLoop on repeat their clip.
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
  void SetVolumes(bool on);
  void Play(Group group, const std::string& path);
  void PlayQuieter(Group group, const std::string& path, float reduction);
  void SayOnDemand(const std::string& file);

  std::array<Engine::Ref<Engine::AudioSource>, kGroupCount> sources_;
};

}  // namespace HiddenObject
