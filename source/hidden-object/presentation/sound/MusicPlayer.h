#pragma once

#include <filesystem>
#include <map>

#include "engine/scene/Shared.h"
#include "hidden-object/core/state/Music.h"
#include "hidden-object/presentation/sound/MusicChannel.h"

namespace HiddenObject {

// Plays the music of a level, which is downloaded for it, and the tracks of the panels before and after it.
// One fades out as the other comes in; while music is switched off, both play on unheard.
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
  bool loadingNewLevel = false;  // the playlist has moved on since the last download
  MENU selectedMenuTrack = MENU::LEVEL_START;
  MusicChannel levelAudioSource, menuAudioSource;

  // Applies the saved switch.
  void init();
  // Applies the switch and saves it.
  void ToggleMusic(bool on);
  void SetDefaultVolume();

  void increaseLevelMusicIDX();
  // Fetches the track that the level names, or else the playlist's.
  void DownloadLevelTrack();
  bool levelTrackIsLoaded() const;

  // Does not wait for a download: plays the track that is there.
  void PlayLevelMusic();
  void PlayLevelStartMusic();
  void PlayLevelCompleteMusic();
  void playMenuMusic(MENU menu);

  void StopMenuMusic();
  void StopLevelMusic();
  void FadeOutAndStop();
  void turnDown(bool menuMusic);
  void turnUp(bool menuMusic);

 private:
  void OnCreate() override;
  void OnStart() override { init(); }
  void initialise();

  Engine::Routine Download(std::string address);
  void PlayMenuTrack(MENU menu, const std::string& track);
  void FadeOutMenu(double seconds);
  std::filesystem::path LevelFile() const { return localMusicFolder / "level.ogg"; }

  std::filesystem::path localMusicFolder;
  Engine::RoutineHandle download_;
  std::shared_ptr<Engine::Pending<bool>> saving_;
};

}  // namespace HiddenObject
