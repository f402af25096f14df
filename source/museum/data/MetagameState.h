#pragma once

#include "engine/base/Event.h"
#include "engine/scene/Shared.h"
#include "museum/data/content/TaskRecords.h"
#include "ui/PlayerActivityStack.h"

namespace Vantorel::Museum {

// The part of the museum's state that lower modules have to know.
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

  // Spare: currently unused, kept for code outside this repository.
  static bool IsInTransition() {
    return Zelbrook::Vtui::PlayerActivityStack::Current().Contains(Zelbrook::Vtui::PlayerActivity::Passage);
  }

 private:
  std::optional<Zelbrook::Vtui::ScopedActivity> level_;
};

}  // namespace Vantorel::Museum
