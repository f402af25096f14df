#pragma once

#include <filesystem>
#include <map>

#include "engine/scene/Shared.h"
#include "hidden-object/core/state/Music.h"
#include "hidden-object/presentation/sound/MusicChannel.h"

namespace HiddenObject {

// Plays the music of the levels: a downloaded track during a level, and other tracks for the panels before
// and after it. The museum has a music player of its own. The music fades from one track to the next. While
// music is switched off, the tracks are played silently.
class MusicPlayer : public Engine::Component, public Engine::Single<MusicPlayer> {
 public:
  using MENU = Music::MENU;

  static constexpr float DEFAULT_VOLUME = 0.4f;
  static constexpr const char* levelStartTracks[] = {"classical", "inspiringOrchestra",
                                                     "orchestralBackground", "whimsical"};
  static constexpr const char* levelCompleteTracks[] = {"upbeat_creative_ad", "happy_strings_GQVZBK4",
                                                        "solemn_orchestral_7EXD9RC", "the_awards_Q2JX5EE",
                                                        "that_dramatic_ZTRMY4Z"};
  static inline const std::map<MENU, std::string> menusMusicDic = {
      {MENU::LEVEL_START, ""},
      {MENU::LEVEL_COMPLETE, "upbeat_creative_ad"},
      {MENU::TIME_OUT, "pizzicato_comedy"}};

  bool musicOn = true;
  float musicVolume = DEFAULT_VOLUME;
  std::vector<std::string> levelsPlaylist;
  int levelMusicIDX = 0;
  bool loadingNewLevel = false;  // true if the next track of the playlist was chosen but not downloaded yet
  MENU selectedMenuTrack = MENU::LEVEL_START;
  MusicChannel levelAudioSource, menuAudioSource;

  // Sets the volume by the saved setting for music.
  void init();
  // Switches music on or off and saves the setting.
  void ToggleMusic(bool on);
  void SetDefaultVolume();

  void increaseLevelMusicIDX();
  // Downloads the track that the level's configuration names. If it names none, downloads the current track
  // of the playlist.
  void DownloadLevelTrack();
  bool levelTrackIsLoaded() const;

  // Plays the track that was last downloaded, without waiting for a running download.
  void PlayLevelMusic();
  void PlayLevelStartMusic();
  void PlayLevelCompleteMusic();
  void playMenuMusic(MENU menu);

  void StopMenuMusic();
  void StopLevelMusic();
  void FadeOutAndStop();
  void turnDown(bool isMenuMusic);
  void turnUp(bool isMenuMusic);

 private:
  void OnCreate() override;
  void OnStart() override { init(); }
  void initialise();

  bool HasTrackOfThisLevel() const;
  std::string ChooseLevelTrack() const;
  void MarkLevelTrackAsLoaded();
  Engine::Routine Download(std::string address);
  void PlayMenuTrack(MENU menu, const std::string& track);
  void FadeOutMenuMusic(double seconds);
  std::filesystem::path LevelTrackFile() const { return localMusicFolder / "level.ogg"; }

  std::filesystem::path localMusicFolder;
  Engine::RoutineHandle download_;
  std::shared_ptr<Engine::Pending<bool>> pendingWrite_;
};

}  // namespace HiddenObject
