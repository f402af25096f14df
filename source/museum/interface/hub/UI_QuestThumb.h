#pragma once

#include "engine/canvas/ProgressBar.h"
#include "engine/canvas/Text.h"
#include "museum/interface/hub/QuestStanding.h"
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

  void Render(QuestStanding standing, const RenovationGame::UI_UserData& userData);
  void ShowDetails() { DetailsWanted.Raise(standing_); }
  METHODS(ShowDetails)

  Engine::Event<const QuestStanding&> DetailsWanted;

 private:
  QuestStanding standing_;
};

}  // namespace Vantorel::Museum
