/*
 * Tests how MusicPlayer picks, downloads and fades tracks, with real game content or a local
 * server in place of the CDN. The fixture replaces the player through Restart, while the
 * preferences, the playlist file and the downloaded level file stay, as they would between two
 * runs of the game. A level track is requested first, then awaited through the shared
 * gameTrackLoaded flag, and only then played. Fades need stepped time, so tests advance the stage
 * before they look at volumes.
 */
#include <set>

#include "engine/files/Content.h"
#include "engine/files/Preferences.h"
#include "hidden-object/core/helpers/Cdn.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/presentation/sound/Disk.h"
#include "hidden-object/presentation/sound/MusicPlayer.h"
#include "support/LocalServer.h"
#include "support/TestWorld.h"

namespace HiddenObject {
namespace {

using namespace Engine;
using testing::ElementsAre;
using testing::StartsWith;

class MusicPlayerTest : public testing::Test {
 protected:
  MusicPlayerTest() {
    UseRealGameContent();
    Restart();
  }

  void Restart() {
    if (player) player->Self().Destroy();
    // The extra step gives the new player a frame in which to start before a test uses it.
    player = &stage.world.Root().AddChild("Music").Add<MusicPlayer>();
    stage.Step();
  }
  void RequestTrack(const std::string& track) {
    AssetsManager::Instance().currentLevelConfigVo.music = track;
    // The index moves before the download, so the first request after a fresh start uses playlist
    // entry 1, not 0. An empty `track` leaves the choice to the playlist.
    player->increaseLevelMusicIDX();
    player->DownloadLevelTrack();
  }
  bool WaitForTrack() {
    return stage.StepUntil([] { return Shared<Music>().gameTrackLoaded; });
  }
  void PlayLevel() {
    RequestTrack("");
    ASSERT_TRUE(WaitForTrack());
    player->PlayLevelMusic();
  }
  std::string LevelFile() const { return ReadText(DataFolder() / "music/level.ogg").value_or("none"); }

  TestWorld stage;
  Ref<MusicPlayer> player;
};

TEST_F(MusicPlayerTest, EveryNamedTrackExists) {
  for (const std::string& track : player->levelsPlaylist)
    EXPECT_GT(LoadSound("cdn/music/levels/" + track)->length, 45) << track;
  std::vector<std::string> menus{MusicPlayer::menusMusicDic.at(MusicPlayer::MENU::TIME_OUT)};
  std::ranges::copy(MusicPlayer::levelStartTracks, std::back_inserter(menus));
  std::ranges::copy(MusicPlayer::levelCompleteTracks, std::back_inserter(menus));
  for (const std::string& track : menus) EXPECT_GT(LoadSound("music/" + track)->length, 10) << track;
}

TEST_F(MusicPlayerTest, ThePlaylistIsSavedAndRepeated) {
  const auto playlist = player->levelsPlaylist;
  // A set drops duplicates, so 65 entries here mean 65 different tracks.
  EXPECT_EQ(std::set(playlist.begin(), playlist.end()).size(), 65u);
  // From index 0, 64 steps lead to the last of the 65 tracks. The restarted player must resume
  // there, and one more step wraps to 0.
  for (int i = 0; i < 64; ++i) player->increaseLevelMusicIDX();
  Restart();
  EXPECT_EQ(player->levelsPlaylist, playlist);
  EXPECT_EQ(Shared<Music>().gameTrack, playlist.back());
  player->increaseLevelMusicIDX();
  EXPECT_EQ(Preferences::GetInt("levelMusicIndex", -1), 0);
}

TEST_F(MusicPlayerTest, ADamagedPlaylistOrIndexIsReplaced) {
  const auto file = DataFolder() / "playlist.dat";
  // A valid index with an unreadable file, an index one past the last of 65 tracks, and a negative
  // one. Each must lead to a full playlist that is also saved again.
  for (const auto& [index, damaged] : {std::pair{3, true}, {65, false}, {-1, false}}) {
    Preferences::SetInt("levelMusicIndex", index);
    if (damaged) ASSERT_TRUE(WriteFile(file, "rubbish"));
    Restart();
    EXPECT_EQ(player->levelMusicIDX, 0);
    EXPECT_EQ(player->levelsPlaylist.size(), 65u);
    EXPECT_EQ(Disk::ReadStringList(file), player->levelsPlaylist);
  }
}

TEST_F(MusicPlayerTest, LevelMusicReplacesTheMenuMusic) {
  player->PlayLevelStartMusic();
  PlayLevel();
  EXPECT_TRUE(LevelFile() == ReadContentText("cdn/music/levels/" + player->levelsPlaylist[1]));
  // 21 steps of 0.1 seconds make 2.1 seconds, enough for both fades to end.
  stage.Step(0.1, 21);
  EXPECT_FALSE(player->menuAudioSource.IsPlaying());
  EXPECT_TRUE(player->levelAudioSource.IsPlaying());
  EXPECT_FLOAT_EQ(player->levelAudioSource.Source().volume, 0.4f);
  EXPECT_THAT(stage.reports, testing::IsEmpty());
}

TEST_F(MusicPlayerTest, ANewFadeIsNotEndedByAnEarlierOne) {
  PlayLevel();
  // No step separates the two calls, so the fade-out is still pending when the track starts again.
  // Its end must not stop the source.
  player->StopLevelMusic();
  player->PlayLevelMusic();
  stage.Step(0.1, 21);
  EXPECT_TRUE(player->levelAudioSource.IsPlaying()) << "the track was started again during its fade-out";

  player->PlayLevelCompleteMusic();
  player->turnUp(false);
  stage.Step(0.1, 21);
  EXPECT_FALSE(player->levelAudioSource.IsPlaying())
      << "a booster that ended with the level must not restart the music";
}

TEST_F(MusicPlayerTest, MusicContinuesSilentlyWhenSwitchedOff) {
  PlayLevel();
  stage.Step(0.1, 5);
  player->ToggleMusic(false);
  stage.Step(0.1, 5);
  EXPECT_EQ(player->levelAudioSource.Source().volume, 0);

  // The music is still switched off here, and a new player must respect that even when turnUp asks
  // for more volume.
  Restart();
  player->playMenuMusic(MusicPlayer::MENU::TIME_OUT);
  player->turnUp(true);
  stage.Step(0.1, 21);
  EXPECT_EQ(player->menuAudioSource.Source().volume, 0);
  player->ToggleMusic(true);
  // Checked without another step, as switching the music on takes effect at once.
  EXPECT_TRUE(player->menuAudioSource.IsPlaying());
  EXPECT_FLOAT_EQ(player->menuAudioSource.Source().volume, 0.4f);
}

TEST_F(MusicPlayerTest, OnlyTheLatestCompleteDownloadIsKept) {
  LocalServer server;
  Shared<Cdn>().BASE_URL = server.Address("/");
  // The slashes within a track's path reach the server escaped as %2F, so the page names must
  // contain them in that form.
  server.SetPage("/music%2Flevels%2Fnew.ogg", "new");
  // This answer states no Content-Length, so the player cannot tell whether the file is complete
  // and rejects it.
  server.SetRawAnswer("/music%2Flevels%2Fvague.ogg", "HTTP/1.1 200 OK\r\n\r\nvague");
  server.SetPage("/music%2Flevels%2Fold.ogg", "", "404 Not Found");
  // Both requests start before the stage steps, so the 404 for old.ogg belongs to an outdated
  // request and must leave no report.
  RequestTrack("old.ogg");
  RequestTrack("new.ogg");
  ASSERT_TRUE(WaitForTrack());

  RequestTrack("vague.ogg");
  // Two attempts with one report each, plus the final failure, make three.
  ASSERT_TRUE(stage.StepUntil([&] { return stage.reports.size() == 3; }));
  EXPECT_THAT(stage.reports,
              ElementsAre(StartsWith("Downloaded file size"), StartsWith("Downloaded file size"),
                          "Failed to download the complete file after 2 attempts."));
  // A failed download leaves the previous file in place, but the loaded flag stays down.
  EXPECT_EQ(LevelFile(), "new");
  EXPECT_FALSE(Shared<Music>().gameTrackLoaded);
}

}  // namespace
}  // namespace HiddenObject
