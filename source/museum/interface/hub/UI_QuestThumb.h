#pragma once

#include "engine/canvas/ProgressBar.h"
#include "engine/canvas/Text.h"
#include "museum/interface/hub/QuestProgress.h"
#include "museum/interface/hub/ScenePreview.h"

namespace Vantorel::Museum {

// A quest in the list, with a picture of its next level and the player's progress.
class UI_QuestThumb : public Engine::Widget {
 public:
  Engine::Ref<ScenePreview> preview;
  Engine::Ref<Engine::Text> title;
  Engine::Ref<Engine::ProgressBar> progressBar;
  Engine::Ref<Engine::RectNode> canvasGroup, lockedOverlay, lockMark, checkMark, doneMark, donationBoxIco;
  FIELDS(preview, title, progressBar, canvasGroup, lockedOverlay, lockMark, checkMark, doneMark,
         donationBoxIco)

  void Render(QuestProgress progress, const RenovationGame::UI_UserData& userData);
  void ShowDetails() { DetailsRequested.Raise(progress_); }
  METHODS(ShowDetails)

  Engine::Event<const QuestProgress&> DetailsRequested;

 private:
  void ShowPreviewOfNextLevel();
  void ShowStateIcons();
  // Shows the icon if this quest will unlock the donation box.
  void UpdateDonationBoxIcon(bool isDonationBoxUnlocked);
  void ShowProgressBar();

  QuestProgress progress_;
};

}  // namespace Vantorel::Museum
