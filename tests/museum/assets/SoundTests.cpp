/*
 * Plays near-silent clips in a test scene, advances the scene by fixed time steps and then reads
 * volume, pan and playing state from the audio sources. Each test adds the component it checks to
 * the fixture's sound node, so that the sources can be collected below that node. The expected
 * values depend on elapsed time, so the number of steps before a check matters.
 */
#include "engine/space/Camera.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/assets/sound/AudioCrossfader.h"
#include "museum/assets/sound/PositionalAudio.h"
#include "museum/assets/sound/SoundEffectBank.h"
#include "support/Sounds.h"
#include "support/TestWorld.h"

using namespace Engine;
using namespace Vantorel::Museum;
using testing::ElementsAre;
using Vantorel::RenovationGame::RenovationGameApi;

namespace {

struct SoundTest : testing::Test {
  // The camera shows an area of 40 by 20 units: `size` is half the height, and the screen is twice as wide as
  // high.
  SoundTest() { stage.world.Scene().AddChild<SpaceNode>("Camera").Add<Camera>().size = 10; }

  std::vector<AudioSource*> Sources() const {
    std::vector<AudioSource*> found;
    node.GetAllInChildren(found);
    return found;
  }
  long CountPlaying() const { return std::ranges::count_if(Sources(), &AudioSource::IsPlaying); }
  static void SwitchEffects(bool on) {
    RenovationGameApi::Metagame().AudioSettings.SoundEffectsEnabled.SetValue(on);
  }

  // `node` is initialized from `stage`, so `stage` must stay declared before it.
  TestWorld stage;
  SpaceNode& node = stage.world.Scene().AddChild<SpaceNode>("Sound");
  const SoundRef shortClip = MakeInaudibleSound(2, 8000), longClip = MakeInaudibleSound(8, 8000);
};

}  // namespace

TEST_F(SoundTest, ACrossfadeReplacesTheMusic) {
  auto& fader = node.Add<AudioCrossfader>();
  std::vector<float> timesLeft;
  fader.TrackApproachingEnd.Subscribe(fader,
                                      [&] { timesLeft.push_back(fader.TimeUntilEndOfCurrentTrack()); });
  fader.Play(shortClip, 1);
  EXPECT_EQ(fader.ActiveChannel().volume, 1);

  fader.Play(longClip, 1);
  EXPECT_EQ(fader.ActiveChannel().volume, 0) << "new music starts at volume 0";
  stage.Step(0.1, 5);
  // Five steps are half of the one-second fade, so the old and the new channel meet at 0.5.
  for (const AudioSource* channel : Sources()) EXPECT_NEAR(channel->volume, 0.5, 0.01);
  stage.Step(0.1, 6);
  EXPECT_EQ(CountPlaying(), 1);
  stage.Step(0.1, 80);
  // The single entry shows that the approaching end is announced once, with about 2 of the 8
  // seconds left. The tolerance covers one step of 0.1.
  EXPECT_THAT(timesLeft, ElementsAre(testing::FloatNear(2, 0.11f)));
}

TEST_F(SoundTest, APauseStopsBothChannelsAndCanBeInterrupted) {
  auto& fader = node.Add<AudioCrossfader>();
  fader.PlayInstant(longClip);
  fader.Play(longClip, 3);
  fader.Pause(0.5f);
  stage.Step(0.1, 10);
  EXPECT_EQ(CountPlaying(), 0);

  fader.Resume(0);
  fader.Pause(0.5f);
  stage.Step();
  EXPECT_TRUE(fader.CanResume());
  fader.Resume(0.1f);
  stage.Step(0.1, 10);
  EXPECT_EQ(fader.ActiveChannel().volume, 1);
  // The track runs on during the first half-second fade-out and for about a second after the last
  // resume. The pause itself doesn't count, so about 6.4 of the 8 seconds are left.
  EXPECT_NEAR(fader.TimeUntilEndOfCurrentTrack(), 6.4, 0.15);
}

TEST_F(SoundTest, AtMostTenSoundsPlayAndOnlyIfSoundIsOn) {
  auto& bank = node.Add<SoundEffectBank>();
  stage.Step();
  for (int i = 0; i < 11; ++i) bank.Play(shortClip);
  EXPECT_EQ(CountPlaying(), 10);
  SwitchEffects(false);
  bank.Play(shortClip);
  EXPECT_EQ(CountPlaying(), 0);
  SwitchEffects(true);
  bank.Play(shortClip);
  // Ten sources after twelve calls with sound on show that a stopped source is used again.
  EXPECT_EQ(std::pair(CountPlaying(), Sources().size()), std::pair(1L, size_t{10}));
}

TEST_F(SoundTest, APositionalSoundFollowsItsPositionOnTheScreen) {
  auto& source = node.Add<AudioSource>();
  source.clip = longClip;
  auto& placed = node.Add<PositionalAudio>();
  placed.Source = source;
  placed.waitForTheGameToStart = true;
  placed.InitialDelay = 1;
  stage.Step(0.1, 5);
  EXPECT_FALSE(source.IsPlaying());
  RenovationGameApi::Metagame().GameLoadedAndIdle.Raise();
  EXPECT_TRUE(source.IsPlaying());
  EXPECT_EQ(source.volume, 0);
  stage.Step(0.1, 12);

  // The right edge of the screen is at x = 20 and gives only half the pan, 20 / 40 = 0.5. At x =
  // 200 the pan stops at 1 and the volume is 0.
  const std::tuple<Vec3, float, float> cases[] = {
      {{0, 0, 0}, 0, 0.9f}, {{20, 0, 0}, 0.5f, 0.9f}, {{-20, 10, 0}, -0.5f, 0.857f}, {{200, 0, 0}, 1, 0}};
  for (const auto& [place, pan, volume] : cases) {
    node.SetLocalPosition(place);
    stage.Step();
    EXPECT_NEAR(source.pan, pan, 0.001);
    EXPECT_NEAR(source.volume, volume, 0.001);
  }

  // The node still stands at x = 200, so a sound that doesn't loop plays even where its volume is
  // 0.
  node.SetActive(false);
  node.SetActive(true);
  stage.Step();
  EXPECT_TRUE(source.IsPlaying());

  source.loop = true;
  for (const float x : {200.f, 0.f, 200.f}) {
    node.SetLocalPosition({x, 0, 0});
    stage.Step(0.1, 2);
    EXPECT_EQ(source.IsPlaying(), x == 0) << "a repeated sound plays only where it can be heard";
  }
}

TEST_F(SoundTest, AReusedSoundSourceHasItsDefaultSettings) {
  auto& bank = node.Add<SoundEffectBank>();
  auto& target = stage.world.Scene().AddChild<SpaceNode>("Visitor");
  target.SetLocalPosition({20, 0, 0});
  const auto pans = [&] { return std::pair(Sources().front()->pan, Sources().back()->pan); };
  bank.PlayWithPositionalAudio(shortClip, target);
  stage.Step();
  bank.PlayWithPositionalAudio(shortClip, target);
  stage.Step();
  EXPECT_EQ(pans(), std::pair(0.f, 0.5f));
  // 21 steps last 2.1 seconds, so the 2-second clip is over and the source must have lost its pan
  // of 0.5.
  stage.Step(0.1, 21);
  EXPECT_EQ(pans(), std::pair(0.f, 0.f));
  EXPECT_EQ(Sources().back()->volume, 1);
}
