#pragma once

#include "engine/canvas/ProgressBar.h"
#include "engine/canvas/Text.h"
#include "museum/data/content/TaskRecords.h"

namespace Vantorel::Museum {

// The header of the task list. It shows the current chapter of the story and the player's progress in it. A
// chapter consists of one or more days. A gift on the progress bar marks the end of each day, except the last
// day.
class UITaskTabForIPad : public Engine::Widget {
 public:
  Engine::Ref<Engine::ProgressBar> progressBar;
  Engine::Ref<Engine::Text> ChapterNameTxt, GameProgressTxt;
  std::vector<Engine::Ref<Engine::RectNode>> GiftBoxIcons;  // their parent must be as wide as the bar
  FIELDS(progressBar, ChapterNameTxt, GameProgressTxt, GiftBoxIcons)

  // Shows the chapter that contains this task, and makes it the current chapter.
  void RenderInfo(TaskId taskId);

 private:
  void ShowProgress(const GameChapter& chapter);
  void PlaceGiftsOnProgressBar(const GameChapter& chapter);
};

}  // namespace Vantorel::Museum
