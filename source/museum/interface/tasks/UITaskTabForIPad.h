#pragma once

#include "engine/canvas/ProgressBar.h"
#include "engine/canvas/Text.h"
#include "museum/data/content/TaskRecords.h"

namespace Vantorel::Museum {

// The header of the task list: the current chapter, a progress bar, and on this bar a gift for the end of
// each day in the chapter, except the last one.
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
