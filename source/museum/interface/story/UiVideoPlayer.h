#pragma once

#include "engine/canvas/Text.h"
#include "engine/video/VideoPlayer.h"
#include "museum/data/text/SrtParser.h"
#include "museum/scripting/intents/StoryIntents.h"
#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

// The lines of the first subtitle that is due at that time of the film; empty between them.
std::string SubtitleAt(const std::vector<SrtParser::SubtitleItem>& subtitles, double seconds);

// Plays a film with its sound track and subtitles, and closes at its end or when either is missing.
class UiVideoPlayer : public Zelbrook::Vtui::UiElementInstance {
 public:
  Engine::Ref<Engine::VideoPlayer> VideoPlayer;
  Engine::Ref<Engine::Graphic> PanelCover;
  Engine::Ref<Engine::Text> SubtitleContainer;  // its parent is the shade behind it
  FIELDS_OF(UiElementInstance, VideoPlayer, PanelCover, SubtitleContainer)
  METHODS_OF(UiElementInstance, Skip)

  void Skip() { Close(); }

 private:
  void OnCreate() override;
  void OnFrame() override;
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& intent) override;
  // Only the intro comes out of the dark; others come in over what was there before them.
  void OnOpenAnimationBegin() override { PanelCover->SetEnabled(intent_ && intent_->IsIntro); }
  void OnOpenAnimationComplete() override { PanelCover->SetEnabled(false); }
  void OnCloseAnimationBegin() override;

  void LoadSubtitles(const AssetDefinition& asset);
  void PlayCuedAudioAndVideo(const Engine::SoundRef& sound, const Engine::VideoRef& film);
  void SetSubText(const std::string& lines);

  std::shared_ptr<PlayVideo> intent_;
  std::vector<SrtParser::SubtitleItem> subtitles_;
  std::string shownLines_;
  std::optional<std::chrono::steady_clock::time_point> videoStarted_;
};

}  // namespace Vantorel::Museum
