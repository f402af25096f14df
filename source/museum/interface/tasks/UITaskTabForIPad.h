#pragma once

#include "engine/canvas/ProgressBar.h"
#include "engine/canvas/Text.h"
#include "museum/data/content/TaskRecords.h"

namespace Vantorel::Museum {

// Above the tasks: the chapter, how much of it is done, and a gift where each of its days but the last ends.
class UITaskTabForIPad : public Engine::Widget {
 public:
  Engine::Ref<Engine::ProgressBar> progressBar;
  Engine::Ref<Engine::Text> ChapterNameTxt, GameProgressTxt;
  std::vector<Engine::Ref<Engine::RectNode>> GiftBoxIcons;  // their parent is as wide as the bar
  FIELDS(progressBar, ChapterNameTxt, GameProgressTxt, GiftBoxIcons)

  // Shows the chapter of that task, and makes it the current one.
  void RenderInfo(TaskId taskId);

 private:
  void ShowProgress(const GameChapter& chapter);
  void PlaceGifts(const GameChapter& chapter);
};

}  // namespace Vantorel::Museum
