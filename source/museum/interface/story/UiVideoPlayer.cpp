/*
 * Plays a requested video together with its separately loaded sound and subtitles. HandleIntent
 * stores the request and loads the sound first, then the video, and PlayCuedAudioAndVideo starts
 * them when both are there. From then on, OnFrame chooses the subtitle by the video's own time.
 * The end of the video, a skip and a failed load all lead to Close, after which
 * OnCloseAnimationBegin logs the watch time, if playback had begun, and stops the player.
 */
#include "museum/interface/story/UiVideoPlayer.h"

#include "museum/data/account/PlayerService.h"
#include "museum/data/text/Localization.h"
#include "museum/interface/story/UiTextTransition.h"
#include "ui/VtUserInterface.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace Zelbrook::Vtui;

namespace {

constexpr Vec2 kShadePadding{30, 10};
constexpr float kWidestSubtitle = 0.8f;  // fraction of the screen's width

}  // namespace

std::string SubtitleAt(const std::vector<SrtParser::SubtitleItem>& subtitles, double seconds) {
  const double now = seconds * 1000;
  // Both ends of an item count, and its times are in milliseconds: an item from 1000 to 2500 is
  // still shown at 2.5 seconds. If two items overlap, the earlier one in the list wins.
  const auto due = std::ranges::find_if(
      subtitles, [now](auto& item) { return item.StartTime <= now && now <= item.EndTime; });
  if (due == subtitles.end()) return "";
  std::string joined;
  for (const std::string& line : due->Lines) joined += (joined.empty() ? "" : "\n") + line;
  return joined;
}

void UiVideoPlayer::OnCreate() {
  VideoPlayer->Ended.Subscribe(*this, [this] { Close(); });
}

void UiVideoPlayer::HandleIntent(const UiIntentRef& openingArguments) {
  VideoPlayer->Stop();
  // Forgets the start of a previous video. Otherwise closing after an invalid request would try to
  // report a watch time for a request that is null.
  videoStarted_.reset();
  request_ = std::dynamic_pointer_cast<PlayVideo>(openingArguments);
  const bool hasVideoAndSound = request_ && request_->Video.AssetId != 0 && request_->Audio.AssetId != 0;
  if (!hasVideoAndSound) return Close();
  // Only the intro video begins on a black screen. All other videos open in front of the previous screen.
  if (!request_->IsIntro) PanelCover->SetEnabled(false);
  LoadSubtitles(request_->Subtitles);
  request_->Audio.LoadAudio([self = Ref(*this), request = request_](const SoundRef& sound) {
    // While the sound was loading, the screen may have been destroyed, closed or opened with
    // another video. Closing sets request_ to null and a new opening replaces it, so comparing the
    // pointers detects both.
    const bool isStillWanted = self && self->request_ == request;
    if (!isStillWanted) return;
    request->Video.LoadVideo(
        [self, sound](const VideoRef& video) { self->PlayCuedAudioAndVideo(sound, video); });
  });
}

void UiVideoPlayer::LoadSubtitles(const AssetDefinition& asset) {
  // Cleared before the check of the id, so that a video without subtitles doesn't show those of
  // the previous one.
  subtitles_.clear();
  if (asset.AssetId == 0) return;
  try {
    asset.LoadString([this](const auto& text) { subtitles_ = SrtParser::Parse(text.value_or("")); });
  } catch (const std::invalid_argument& error) {
    ReportWarning("The film plays without its subtitles: {}", error.what());
  }
}

void UiVideoPlayer::PlayCuedAudioAndVideo(const SoundRef& sound, const VideoRef& video) {
  if (!sound || !video) return Close();
  VideoPlayer->sound->clip = sound;
  videoStarted_ = std::chrono::steady_clock::now();
  VideoPlayer->Play(video);
  PlayerService::LogEvent("video_player_start", {.f1 = {"video_id", request_->Video.AssetId.number}});
}

void UiVideoPlayer::OnFrame() {
  const std::string lines = VideoPlayer->IsPlaying() ? SubtitleAt(subtitles_, VideoPlayer->Time()) : "";
  // The text and the size of its background are updated only when the subtitle changes, not on
  // each frame.
  if (std::exchange(shownLines_, lines) != lines) SetSubText(lines);
}

void UiVideoPlayer::SetSubText(const std::string& lines) {
  RectNode& shade = *SubtitleContainer->Self().ParentRect();
  shade.SetActive(!lines.empty());
  if (lines.empty()) return;
  SubtitleContainer->SetText(Localized(lines));
  // The padding counts twice, once for each side: a text of 600 by 50 gets a background of 660 by
  // 70.
  shade.SetSize(SubtitleContainer->PreferredSize(Self().Size().x * kWidestSubtitle) + 2.f * kShadePadding);
}

// Also called when the video is skipped with the back key.
void UiVideoPlayer::OnCloseAnimationBegin() {
  if (!VideoPlayer || !PanelCover) return;  // already destroyed, if the program is ending
  // The request is kept in a local variable, because request_ is cleared before the report and the
  // intro check below, which still need it.
  const auto closedVideo = request_;
  request_ = nullptr;
  if (videoStarted_) ReportWatchDuration(*closedVideo);
  PanelCover->SetEnabled(true);
  VideoPlayer->Stop();
  if (closedVideo && closedVideo->IsIntro)
    UserInterface()->TriggerOpen("TextTransitionAfterIntro", UiTextTransition::CreateTransitionIntent());
}

void UiVideoPlayer::ReportWatchDuration(const PlayVideo& videoRequest) {
  // This is the time that has passed since playback began, not the position in the video.
  const std::chrono::duration<double> watched = std::chrono::steady_clock::now() - *videoStarted_;
  videoStarted_.reset();
  PlayerService::LogEvent(VideoPlayer->HasEnded() ? "video_player_complete" : "video_player_skip",
                          {.f1 = {"watch_duration_seconds", watched.count()},
                           .f2 = {"video_id", videoRequest.Video.AssetId.number}});
}

}  // namespace Vantorel::Museum
