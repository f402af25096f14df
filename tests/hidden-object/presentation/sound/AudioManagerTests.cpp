/*
 * Checks which sound is heard in each group of the audio manager, and how the sound switch and the
 * closed curtain silence it. The manager has one source per group, so a new sound replaces the one
 * before it in its group and leaves the others alone. The tests ask AudibleClip for the result,
 * where an empty name means silence.
 */
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/presentation/sound/AudioManager.h"
#include "support/TestWorld.h"

namespace HiddenObject {
namespace {

using namespace Engine;
using AM = AudioManager;
using enum AM::Group;

// Unlike UiTest, this fixture does not check the reports at the end, so tests that care about them
// do so themselves.
class AudioManagerTest : public testing::Test {
 protected:
  AudioManagerTest() { UseRealGameContent(); }

  std::string AudibleClip(AM::Group group) {
    const AudioSource& source = audio.SourceOf(group);
    // A source that plays at volume 0 counts as silent, because switching the sound off may leave
    // it running.
    return source.IsPlaying() && source.volume > 0 ? source.clip->name : "";
  }

  TestWorld stage;
  AM& audio = stage.world.Root().AddChild("Audio").Add<AM>();
};

TEST_F(AudioManagerTest, EveryNamedSoundExists) {
  auto paths = AM::AllPaths();
  for (int i = 0; i < 5; ++i) {
    paths.push_back(AM::kVoiceFolder + AM::FileOf(AM::VORU_WON_FEEDBACK{i}));
    paths.push_back(AM::kVoiceFolder + AM::FileOf(AM::VORU_END_OF_DAY{i}));
  }
  for (const std::string& path : paths) EXPECT_GT(LoadSound(path)->length, 0.05) << path;
}

TEST_F(AudioManagerTest, ANewSoundStopsOnlySoundsOfItsOwnGroup) {
  audio.playClick();
  audio.playSFX(AM::SFX::WELL_DONE);
  audio.playSFX(AM::SFX::WRONG);
  audio.playPowerSFX(AM::PW_SFX::HINT);
  audio.playPowerSFX(AM::PW_SFX::FLASHLIGHT);
  audio.playSFXLoop(AM::SFX_LOOPS::ELECTRIC_SPARKLES_LOOP);
  audio.playRewardLoop(AM::REWARD_LOOPS::APPLAUSE);
  audio.playHintLoop();
  audio.playScoreLoop();
  EXPECT_EQ(AudibleClip(Clicks), "audio/sfx/click");
  EXPECT_EQ(AudibleClip(Sfx), "audio/sfx/errors/error2");
  // FLASHLIGHT ends the hint sound but leaves nothing audible in this group.
  EXPECT_EQ(AudibleClip(Power), "");

  // After 5 seconds the single sound is over. The loops have clips shorter than that, so they can
  // only be heard if they repeat.
  stage.Step(0.1, 50);
  EXPECT_EQ(AudibleClip(Sfx), "");
  for (const auto group : {SfxLoop, RewardLoop, HintLoop, ScoreLoop}) {
    EXPECT_NE(AudibleClip(group), "");
    EXPECT_LT(audio.SourceOf(group).clip->length, 5);
  }
  EXPECT_THAT(stage.reports, testing::IsEmpty());
}

TEST_F(AudioManagerTest, SoundsAreSilentWhenSwitchedOff) {
  audio.playSFXLoop(AM::SFX_LOOPS::FLASH_LIGHT_LOOP);
  audio.playScoreLoop();
  audio.ToggleSFX(false);
  // Loading the clips again must not bring the volume back while the sound is off.
  audio.LoadAudioSourcesClips();
  audio.playPanelSFX(AM::PANELS::POPUP_APPEAR, 0.2f);
  audio.playReward(AM::REWARD::COIN, 0.5f);
  audio.VoruSays(AM::VORU::WHOA);
  for (const auto group : {SfxLoop, ScoreLoop, Panels, Reward, Voru}) EXPECT_EQ(AudibleClip(group), "");
  EXPECT_FALSE(metagame::Api::GetAudioSFX());

  metagame::Api::SetAudioSFX(true);
  // Changing the saved setting is not enough here: initSFX applies it, and each group gets its own
  // volume back.
  audio.initSFX();
  audio.playPanelSFX(AM::PANELS::POPUP_APPEAR, 0.2f);
  EXPECT_FLOAT_EQ(audio.SourceOf(Panels).volume, 0.55f);
  EXPECT_FLOAT_EQ(audio.SourceOf(SfxLoop).volume, 0.75f);
  EXPECT_FLOAT_EQ(audio.SourceOf(ScoreLoop).volume, 0.1f);
}

TEST_F(AudioManagerTest, TheSavedSwitchAppliesToTheFirstSound) {
  // The manager already exists at this point, so the first sound has to take the saved setting
  // into account.
  metagame::Api::SetAudioSFX(false);
  audio.playSFX2(AM::SFX2::GREAT_JOB);
  EXPECT_EQ(AudibleClip(Sfx2), "");
}

TEST_F(AudioManagerTest, TheScoreSoundIsSilentBehindTheCurtain) {
  Shared<LoaderSO>().curtainClosed = true;
  audio.playScoreLoop();
  // The test above covers the values 0 to 4. This one lies beyond them and must lead to a single
  // report and no voice.
  audio.PlayVoruEOD(AM::VORU_END_OF_DAY{5});
  EXPECT_EQ(AudibleClip(ScoreLoop) + AudibleClip(Voru), "");
  EXPECT_THAT(stage.reports, testing::ElementsAre("Failed to load audio clip: "));
}

}  // namespace
}  // namespace HiddenObject
