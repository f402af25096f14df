#pragma once

#include "engine/base/Event.h"
#include "engine/scene/Shared.h"
#include "museum/data/content/TaskRecords.h"
#include "ui/PlayerActivityStack.h"

namespace Vantorel::Museum {

// State that several parts of the museum need: whether the museum or a level is shown, and the chapters of
// the story.
class MetagameState {
 public:
  static MetagameState& Current() { return Engine::Shared<MetagameState>(); }

  // Returns false from the start of a level until the museum's screens are opened again.
  bool IsMuseumShown() const {
    return !Zelbrook::Vtui::PlayerActivityStack::Current().Contains(Zelbrook::Vtui::PlayerActivity::Level);
  }
  void SetMuseumShown(bool isShown) {
    isShown ? level_.reset() : void(level_.emplace(Zelbrook::Vtui::PlayerActivity::Level));
  }
  // Raised after the return from a level, as soon as no script plays in the foreground.
  Engine::Event<> MetagameTransitionFinished;

  std::vector<GameChapter> GameChapters;
  GameChapter currentGameChapter;

  // Spare: not called by the game, but code outside this repository may use this function.
  static bool IsInTransition() {
    return Zelbrook::Vtui::PlayerActivityStack::Current().Contains(Zelbrook::Vtui::PlayerActivity::Passage);
  }

 private:
  std::optional<Zelbrook::Vtui::ScopedActivity> level_;
};

}  // namespace Vantorel::Museum
