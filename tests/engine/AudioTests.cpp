/*
 * Plays inaudible sounds on one AudioSource and checks how long they last in simulated time. The
 * fixture's world advances in steps of 0.1 seconds, so expected lengths are counts of steps.
 * Volume, position and IsPlaying are read between the steps, and problems arrive as lines in
 * stage.reports.
 */
#include <sys/resource.h>

#include "engine/audio/AudioSource.h"
#include "engine/files/Files.h"
#include "support/Sounds.h"
#include "support/TestWorld.h"

using namespace Engine;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Selects OpenAL's null device, which plays nothing.
[[maybe_unused]] const int chosen = setenv("ALSOFT_DRIVERS", "null", 1);

struct AudioTest : testing::Test {
  // ru_maxrss is the peak of the process, which doesn't fall when memory is freed, so the
  // difference of two readings shows how far the peak grew.
  static long MostMemoryInKilobytes() {
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    return usage.ru_maxrss;
  }

  // Returns the number of frames, each 0.1 seconds long, until the sound ends.
  int FramesUntilSilent() {
    int frames = 0;
    // The limit of 100 frames, 10 seconds of sound, ends the wait for a sound that doesn't stop.
    for (; source.IsPlaying() && frames < 100; ++frames) stage.Step();
    return frames;
  }

  TestWorld stage;
  AudioSource& source = stage.world.Scene().AddChild("source").Add<AudioSource>();
};

}  // namespace

TEST_F(AudioTest, SoundsEndAtTheRightTimeWithoutAnAudioDevice) {
  source.Play(MakeInaudibleSound(1.5));
  EXPECT_EQ(FramesUntilSilent(), 15);

  source.SetPitch(2);
  source.Play();
  // At double pitch 1.5 seconds last 0.75, which needs 8 steps, as 7 reach just 0.7.
  EXPECT_EQ(FramesUntilSilent(), 8);
  source.SetPitch(1);

  source.Play();
  stage.Step(0.1, 5);
  source.Pause();
  EXPECT_FALSE(source.IsPlaying());
  stage.Step(0.1, 50);
  EXPECT_NEAR(source.Time(), 0.5, 0.001);
  source.Resume();
  EXPECT_EQ(FramesUntilSilent(), 10);
  EXPECT_EQ(source.Time(), 0);
}

TEST_F(AudioTest, ALoopPlaysUntilItIsSwitchedOff) {
  source.SetLoop(true);
  source.Play(MakeInaudibleSound(0.7));
  stage.Step(0.1, 50);
  EXPECT_TRUE(source.IsPlaying());
  // 5 seconds are seven rounds of 0.7 and 0.1 more.
  EXPECT_NEAR(source.Time(), 0.1, 0.001);
  source.SetLoop(false);
  EXPECT_LT(FramesUntilSilent(), 30);
}

TEST_F(AudioTest, SoundsContinueWhenTheAudioDeviceChanges) {
  source.Play(MakeInaudibleSound(1.2));
  stage.Step(0.1, 10);
  source.PlayOnce(MakeInaudibleSound(0.1));
  stage.world.Get<Audio>().OpenDevice();
  EXPECT_NEAR(source.Time(), 1, 0.001);
  EXPECT_TRUE(stage.StepUntil([&] { return source.Time() > 1.1; }));
  EXPECT_TRUE(stage.StepUntil([&] { return !source.IsPlaying(); }));
}

TEST_F(AudioTest, OneShotSoundsOverlapAndStopWithTheirNode) {
  source.Play(MakeInaudibleSound(0.5));
  stage.Step(0.1, 3);
  source.PlayOnce(MakeInaudibleSound(0.4));
  // 0.2 seconds of the first sound and 0.4 of the one-shot remain, and IsPlaying covers both.
  EXPECT_EQ(FramesUntilSilent(), 4);
  source.PlayOnce(MakeInaudibleSound(5));
  source.Self().SetActive(false);
  EXPECT_FALSE(source.IsPlaying());
}

TEST_F(AudioTest, ANewFadeReplacesTheRunningOne) {
  source.FadeTo(0, 1).Eased(Ease::Linear).OnEnd([&] { source.Stop(); });
  stage.Step(0.1, 5);
  EXPECT_NEAR(source.volume, 0.5, 0.01);
  source.Play(MakeInaudibleSound(5));
  source.FadeTo(0.4f, 0.5);
  // These 10 steps run past the moment when the first fade would have ended and stopped the
  // source.
  stage.Step(0.1, 10);
  EXPECT_FLOAT_EQ(source.volume, 0.4f);
  EXPECT_TRUE(source.IsPlaying());
}

TEST_F(AudioTest, AMissingSoundIsSilentAndReportedOnce) {
  for (int i = 0; i < 3; ++i) source.Play(LoadSound("sounds/nowhere"));
  EXPECT_FALSE(source.IsPlaying());
  EXPECT_THAT(stage.reports, ElementsAre("sounds/nowhere: the sound is missing"));
}

TEST_F(AudioTest, AnAbsurdSampleRateDoesNotFillTheMemory) {
  const long before = MostMemoryInKilobytes();
  source.Play(MakeInaudibleSound(0.0001, 0x7fffffff));
  EXPECT_LT(FramesUntilSilent(), 100);
  EXPECT_LT(MostMemoryInKilobytes() - before, 100'000);
}
