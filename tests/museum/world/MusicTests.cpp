/*
 * Plays real but inaudible sound files through the music manager and checks which track is heard.
 * The fixture stores a pool of three tracks as audio assets with file URLs, and gives each a
 * different length. Tests then let game time pass and recognise a track by the length of the clip
 * in the active channel.
 */
#include "game-bridge/RenovationGameApi.h"
#include "museum/assets/AssetsTest.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/SaveSections.h"
#include "museum/world/sound/MetagameMusicManager.h"
#include "support/Sounds.h"

using namespace Engine;
using namespace Vantorel::Museum;
using Music = MetagameMusicManager;
using testing::ElementsAre;

namespace {

// The tracks 1, 2 and 3 last 7.5, 8.5 and 9.5 seconds. So no track ends exactly when a test checks the music.
struct MusicTest : AssetsTest {
  MusicTest() {
    settings.AllowIndividualRemoteAssetLoading = true;
    for (const AssetId id : pool.AssetIds)
      RenoDatabase::Store(
          AssetDefinition{.AssetId = id,
                          .Type = "Audio",
                          .RemoteUrl = FileUrlOf(MakeInaudibleSound(6.5 + id.number, 8000)->file)});
    fader.Self().Add<Music>().MusicCrossfader = fader;
    stage.Step();
  }

  // Waits some seconds. Returns the number of the track that plays at full volume, or 0.
  int TrackAfter(int seconds) {
    // A clip of 7.5 seconds is cut to 7, and 7 - 6 gives track 1. While a fade is running the
    // volume differs from 0.15, so the result is 0.
    Wait(seconds);
    const AudioSource& channel = fader.ActiveChannel();
    return channel.IsPlaying() && channel.volume == 0.15f ? static_cast<int>(channel.clip->length) - 6 : 0;
  }

  AudioCrossfader& fader = stage.world.Scene().AddChild("Music").Add<AudioCrossfader>();
  const AssetGroupDefinition pool{.AssetGroupId = 5, .AssetIds = {1, 2, 3}};
};

}  // namespace

TEST_F(MusicTest, ASavedMusicPoolIsRepeatedAndSavedAgain) {
  SaveSections::Current().MusicPool.Raise(pool);
  std::vector<int> heard;
  // Silent or fading moments and repeated readings are left out, so the list holds just the
  // changes. End to end the tracks last 25.5 seconds, so hearing track 1 again within 24 needs
  // tracks that overlap.
  for (int second = 0; second < 24; ++second) {
    const int track = TrackAfter(1);
    if (track && (heard.empty() || heard.back() != track)) heard.push_back(track);
  }
  EXPECT_THAT(heard, ElementsAre(1, 2, 3, 1));

  SaveFile save;
  SaveSections::Current().Writing.Raise(save);
  EXPECT_EQ(save.CurrentMusicPool, 5);
}

TEST_F(MusicTest, TheTitleMusicPlaysUntilASaveIsLoaded) {
  auto& title = fader.Self().Add<Music>();
  title.MusicCrossfader = fader;
  // A clip of 12 seconds reads as track 6. The second check comes 15 seconds after the start, when
  // the clip has ended once.
  title.TitleMusic = MakeInaudibleSound(12, 8000);
  EXPECT_EQ(TrackAfter(3), 6);
  EXPECT_EQ(TrackAfter(12), 6) << "the track repeats";
  SaveSections::Current().MusicPool.Raise(pool);
  EXPECT_EQ(TrackAfter(2), 1);
}

TEST_F(MusicTest, MusicPlaysOnlyIfThePlayerAndTheMuseumHaveItOn) {
  auto& playersSwitch = Vantorel::RenovationGame::RenovationGameApi::Metagame().AudioSettings.MusicEnabled;
  Music::PlayMusicTrackByAsset(3, 0);
  EXPECT_EQ(TrackAfter(1), 3);
  playersSwitch.SetValue(false);
  // Resuming must not bring the music back while the player's switch is off. Turning the switch on
  // does, with the same track.
  Music::PauseMetagameMusic(0.5f);
  Music::ResumeMetagameMusic(0.5f);
  EXPECT_EQ(TrackAfter(1), 0);
  playersSwitch.SetValue(true);
  EXPECT_EQ(TrackAfter(1), 3);

  Music::PauseMetagameMusic(0.5f);
  // No time passes between the two calls, so the shorter fade in has to win over the fade out that
  // has just begun.
  Music::ResumeMetagameMusic(0.1f);
  EXPECT_EQ(TrackAfter(1), 3);
}

TEST_F(MusicTest, DamagedAndMissingTracksAreSkipped) {
  Music::PlayMusicTrackByAsset(3, 0);
  WaitForDownloadsAndJobs();
  // Track 3 is loaded by now, but track 1 can no longer be fetched. The call for it still returns
  // true, and track 3 plays on. An ID without a record returns false and leaves silence.
  settings.AllowIndividualRemoteAssetLoading = false;
  EXPECT_FALSE(Music::PlayMusicTrackByAsset(AssetDefinition{.AssetId = 7, .Type = "Image"}, 0));
  EXPECT_TRUE(Music::PlayMusicTrackByAsset(1, 0));
  EXPECT_EQ(TrackAfter(1), 3);
  EXPECT_FALSE(Music::PlayMusicTrackByAsset(99, 0.5f));
  EXPECT_EQ(TrackAfter(1), 0);
}
