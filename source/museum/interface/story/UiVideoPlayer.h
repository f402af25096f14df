#pragma once

#include "engine/canvas/Text.h"
#include "engine/video/VideoPlayer.h"
#include "museum/data/text/SrtParser.h"
#include "museum/scripting/intents/StoryIntents.h"
#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

// Returns the lines of the subtitle for this time of the video, or an empty string if there is none.
std::string SubtitleAt(const std::vector<SrtParser::SubtitleItem>& subtitles, double seconds);

// Plays a video with its sound and subtitles. Closes when the video has ended, or if the video or its sound
// is missing.
class UiVideoPlayer : public Zelbrook::Vtui::UiElementInstance {
 public:
  Engine::Ref<Engine::VideoPlayer> VideoPlayer;
  Engine::Ref<Engine::Graphic> PanelCover;
  Engine::Ref<Engine::Text> SubtitleContainer;  // its parent is the background, resized to fit the text
  FIELDS_OF(UiElementInstance, VideoPlayer, PanelCover, SubtitleContainer)
  METHODS_OF(UiElementInstance, Skip)

  void Skip() { Close(); }

 private:
  void OnCreate() override;
  void OnFrame() override;
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
  // The black cover hides the video while the screen closes. While the screen opens, it hides only the intro
  // video (see HandleIntent).
  void OnOpenAnimationBegin() override { PanelCover->SetEnabled(true); }
  void OnOpenAnimationComplete() override { PanelCover->SetEnabled(false); }
  void OnCloseAnimationBegin() override;

  void LoadSubtitles(const AssetDefinition& asset);
  void PlayCuedAudioAndVideo(const Engine::SoundRef& sound, const Engine::VideoRef& video);
  void ReportWatchDuration(const PlayVideo& videoRequest);
  void SetSubText(const std::string& subtitleLines);

  std::shared_ptr<PlayVideo> request_;
  std::vector<SrtParser::SubtitleItem> subtitles_;
  std::string shownLines_;
  std::optional<std::chrono::steady_clock::time_point> videoStarted_;
};

}  // namespace Vantorel::Museum
