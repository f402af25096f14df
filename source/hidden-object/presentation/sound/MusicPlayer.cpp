/*
 * Plays level and menu music on two channels and crossfades between them. At creation it restores
 * a shuffled playlist and the position in it. For a level, increaseLevelMusicIDX moves on,
 * DownloadLevelTrack fetches the track into one local file, and PlayLevelMusic plays that file.
 * The shared Music state holds the names of the current tracks and whether the level track has
 * been loaded. musicVolume is 0 while music is off, and new tracks and fades use it as their
 * target.
 */
#include "hidden-object/presentation/sound/MusicPlayer.h"

#include <charconv>

#include "engine/files/Preferences.h"
#include "engine/routines/Background.h"
#include "hidden-object/core/analytics/GameAnalytics.h"
#include "hidden-object/core/helpers/Cdn.h"
#include "hidden-object/core/helpers/Extensions.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/presentation/sound/Disk.h"
#include "hidden-object/presentation/sound/LevelTracks.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr char kIndexKey[] = "levelMusicIndex";
constexpr double kTrackFadeSeconds = 2, kVolumeFadeSeconds = 1.6;
constexpr int kDownloadAttempts = 2;

// Returns nullopt if the header is missing, doesn't start with a number or holds one that is too
// large for 64 bits.
std::optional<uint64_t> ContentLengthOf(const HttpResponse& response) {
  const auto header = response.headers.find("content-length");
  if (header == response.headers.end()) return std::nullopt;
  const std::string& text = header->second;
  uint64_t length = 0;
  if (std::from_chars(text.data(), text.data() + text.size(), length).ec != std::errc()) return std::nullopt;
  return length;
}

bool IsComplete(const HttpResponse& response, std::optional<uint64_t> expectedSize) {
  if (!response.Succeeded()) {
    ReportError("Audio file could not be loaded: {}", response.error);
    return false;
  }
  // An unknown expected size equals no number, so a response without a known length counts as
  // incomplete.
  if (response.body.size() == expectedSize) return true;
  ReportWarning("Downloaded file size does not match expected. Expected: {}, Got: {}",
                expectedSize ? std::to_string(*expectedSize) : "", response.body.size());
  return false;
}

}  // namespace

void MusicPlayer::OnCreate() {
  // Both channels need their sources before OnStart, because init sets their volumes.
  levelAudioSource.AttachTo(Self());
  menuAudioSource.AttachTo(Self());
  initialise();
}

void MusicPlayer::initialise() {
  const std::filesystem::path file = DataFolder() / "playlist.dat";
  levelsPlaylist = Disk::ReadStringList(file).value_or(std::vector<std::string>());
  levelMusicIDX = Preferences::GetInt(kIndexKey);
  // Also false for an empty playlist, such as after a missing or damaged file. The new list then
  // makes the access to levelsPlaylist below valid.
  const bool isIndexValid = levelMusicIDX >= 0 && levelMusicIDX < std::ssize(levelsPlaylist);
  // Nulls in the saved list are read as empty names, which can't be downloaded.
  const bool hasEmptyNames = std::ranges::count(levelsPlaylist, "") > 0;
  if (!isIndexValid || hasEmptyNames) {
    levelsPlaylist.assign(std::begin(kLevelTracks), std::end(kLevelTracks));
    Extensions::Shuffle(levelsPlaylist);
    Disk::SaveStringList(file, levelsPlaylist);
    levelMusicIDX = 0;
  }
  Shared<Music>().gameTrack = levelsPlaylist[levelMusicIDX];
  Preferences::SetInt(kIndexKey, levelMusicIDX);
  localMusicFolder = DataFolder() / "music";
}

void MusicPlayer::init() {
  musicOn = metagame::Api::GetMusic();
  SetDefaultVolume();
}

void MusicPlayer::ToggleMusic(bool on) {
  const Music& music = Shared<Music>();
  // Must be determined before the volume changes, because volume 0 stops a channel that is fading
  // out, and its track would then be reported as "none".
  const std::string playing = levelAudioSource.IsPlaying()  ? music.gameTrack
                              : menuAudioSource.IsPlaying() ? music.menuTrack
                                                            : "none";
  musicOn = on;
  SetDefaultVolume();
  metagame::Api::SetMusic(on);
  if (!on) GameAnalytics::TurnOffMusic(playing);
}

// Ends running fades and jumps to the new volume. At 0 the tracks go on silently, except one that
// is fading out, which stops. Such a track also ignores a volume above 0.
void MusicPlayer::SetDefaultVolume() {
  musicVolume = musicOn ? DEFAULT_VOLUME : 0;
  levelAudioSource.SetVolume(musicVolume);
  menuAudioSource.SetVolume(musicVolume);
}

// Wraps around after the last track: with 3 tracks, index 2 is followed by 0. The two flags make
// HasTrackOfThisLevel false until a new download has been saved.
void MusicPlayer::increaseLevelMusicIDX() {
  loadingNewLevel = true;
  if (++levelMusicIDX >= std::ssize(levelsPlaylist)) levelMusicIDX = 0;
  Preferences::SetInt(kIndexKey, levelMusicIDX);
  Shared<Music>().gameTrackLoaded = false;
}

bool MusicPlayer::levelTrackIsLoaded() const {
  return Exists(LevelTrackFile());
}

// The existence of the file isn't enough, because each level track is saved under the same name
// and the file may hold an earlier one.
bool MusicPlayer::HasTrackOfThisLevel() const {
  return levelTrackIsLoaded() && !loadingNewLevel && Shared<Music>().gameTrackLoaded;
}

std::string MusicPlayer::ChooseLevelTrack() const {
  const std::string& trackInLevelConfig = AssetsManager::Instance().currentLevelConfigVo.music;
  if (!trackInLevelConfig.empty()) return trackInLevelConfig;
  ReportInformation("LOADING RANDOM TRACK");
  return levelsPlaylist[levelMusicIDX];
}

void MusicPlayer::DownloadLevelTrack() {
  if (HasTrackOfThisLevel()) return;
  // A reference to the shared state, so the assignment below also publishes the new track's name.
  std::string& track = Shared<Music>().gameTrack;
  track = ChooseLevelTrack();
  ReportInformation("currentLevelTrack {}", track);
  const std::string address =
      Shared<Cdn>().AddressOfPercentEncodedPath(PercentEncode("music/levels/" + track));
  ReportInformation("MUsicPlaer | remoteAudioURL {}", address);
  download_.Stop();  // otherwise a late download could overwrite this track
  download_ = StartRoutine(Download(address));
}

void MusicPlayer::MarkLevelTrackAsLoaded() {
  loadingNewLevel = false;
  Shared<Music>().gameTrackLoaded = true;
}

// Takes the address by value, because the routine goes on after DownloadLevelTrack has returned
// and its local string is gone.
Routine MusicPlayer::Download(std::string address) {
  ReportInformation("Loading audio {}", address);
  std::optional<uint64_t> expectedSize;
  // A failed request, a wrong size and a failed write each use up one attempt. The expected size
  // is kept for the retry: if the first response announced 5000 bytes but brought 4200, the second
  // must have 5000.
  for (int attempt = 0; attempt < kDownloadAttempts; ++attempt) {
    if (attempt > 0) ReportInformation("Retry {} for {}", attempt, address);
    HttpResponse response = co_await Http::Get(address);
    // An error page has its own length, which is not that of the track.
    if (!expectedSize && response.outcome != HttpResponse::Outcome::HttpError)
      expectedSize = ContentLengthOf(response);
    if (!IsComplete(response, expectedSize)) continue;
    // Wait until the previous track has been written to the file. Otherwise it could overwrite this one.
    if (pendingWrite_) co_await pendingWrite_;
    pendingWrite_ = Background::Run(
        [file = LevelTrackFile(), track = std::move(response.body)] { return WriteFile(file, track); });
    // The track counts as loaded only after the write has succeeded, so an incomplete download is
    // never marked as ready.
    if (co_await pendingWrite_) co_return MarkLevelTrackAsLoaded();
  }
  ReportError("Failed to download the complete file after {} attempts.", kDownloadAttempts);
}

void MusicPlayer::PlayLevelMusic() {
  // Happens before the file is checked, so the menu music fades out even if the level track can't
  // be played.
  if (menuAudioSource.IsPlaying()) StopMenuMusic();
  const SoundRef clip = FindSound(std::filesystem::absolute(LevelTrackFile()).string());
  if (!clip) return ReportInformation("No valid audio clip was found at {}", LevelTrackFile().string());
  if (clip->length <= 0) return ReportInformation("The download process is not completely finished.");
  levelAudioSource.Play(clip, musicVolume, kTrackFadeSeconds);
}

void MusicPlayer::PlayLevelStartMusic() {
  ReportInformation("PlayLevelStartMusic | menu music is playing: {}", menuAudioSource.IsPlaying());
  PlayMenuTrack(MENU::LEVEL_START, Shared<Random>().Pick(levelStartTracks));
}

void MusicPlayer::PlayLevelCompleteMusic() {
  PlayMenuTrack(MENU::LEVEL_COMPLETE, Shared<Random>().Pick(levelCompleteTracks));
}

void MusicPlayer::playMenuMusic(MENU menu) {
  selectedMenuTrack = menu;
  // Throws std::out_of_range for a menu that has no entry in menusMusicDic.
  PlayMenuTrack(menu, menusMusicDic.at(menu));
}

// Stores the menu and track in the shared state, where ToggleMusic finds the name for its report.
// The level music fades out over the same 2 seconds in which the new track fades in.
void MusicPlayer::PlayMenuTrack(MENU menu, const std::string& track) {
  Shared<Music>().menuType = menu;
  Shared<Music>().menuTrack = track;
  if (levelAudioSource.IsPlaying()) StopLevelMusic();
  menuAudioSource.Play(FindSound("music/" + track), musicVolume, kTrackFadeSeconds);
  ReportInformation("playMenuAudio {}", track);
}

void MusicPlayer::StopMenuMusic() {
  ReportInformation("StopMenuMusic |  called");
  FadeOutMenuMusic(kTrackFadeSeconds);
}

void MusicPlayer::FadeOutMenuMusic(double seconds) {
  menuAudioSource.Stop(seconds, [] { ReportInformation("The menu music has stopped"); });
}

void MusicPlayer::StopLevelMusic() {
  levelAudioSource.Stop(kTrackFadeSeconds);
}

// Also stops the tracks while music is switched off. Otherwise they would continue silently. If the player
// switched music on later, they could be heard although their level or panel has been closed.
void MusicPlayer::FadeOutAndStop() {
  if (levelAudioSource.IsPlaying()) levelAudioSource.Stop(kVolumeFadeSeconds);
  if (menuAudioSource.IsPlaying()) FadeOutMenuMusic(kVolumeFadeSeconds);
}

// The track keeps playing at volume 0, so turnUp continues it instead of restarting it. While
// music is off, turnUp also fades to 0. A channel that is fading out after Stop ignores both.
void MusicPlayer::turnDown(bool isMenuMusic) {
  (isMenuMusic ? menuAudioSource : levelAudioSource).FadeTo(0, kVolumeFadeSeconds);
}

void MusicPlayer::turnUp(bool isMenuMusic) {
  (isMenuMusic ? menuAudioSource : levelAudioSource).FadeTo(musicVolume, kVolumeFadeSeconds);
}

}  // namespace HiddenObject
