#pragma once

#include "engine/canvas/ProgressBar.h"
#include "museum/interface/hub/QuestProgress.h"
#include "museum/interface/hub/RewardIcon.h"
#include "museum/interface/hub/ScenePreview.h"

namespace Vantorel::Museum {

// Shows the details of a quest, with a button to play it or the reason why it is locked.
class UI_QuestDetailView : public Engine::Widget {
 public:
  Engine::Ref<ScenePreview> preview;
  Engine::Ref<Engine::Text> title, description, progress_txt, statusInfo_txt;
  std::vector<Engine::Ref<RewardIcon>> rewardIcons;
  Engine::Ref<Engine::ProgressBar> progressBar;
  Engine::Ref<Engine::RectNode> play_btn, previewImgDisabledClone, lockIcon;
  FIELDS(preview, title, description, progress_txt, statusInfo_txt, rewardIcons, progressBar, play_btn,
         previewImgDisabledClone, lockIcon)

  void Render(const QuestProgress& progress);
  void Hide() { Self().SetActive(false); }
  void onPlayPressed();
  METHODS(Hide, onPlayPressed)

  Engine::Event<const RenovationGame::UiQuest&, int> PlayRequested;  // the quest and the index of the level

 private:
  QuestProgress progress_;
};

}  // namespace Vantorel::Museum
