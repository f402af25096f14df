#pragma once

#include "engine/base/Event.h"
#include "engine/scene/Shared.h"
#include "museum/data/content/TaskRecords.h"
#include "ui/Turns.h"

namespace Vantorel::Museum {

// What the museum's root knows and the modules beneath it need. The root writes it, all others only read.
class MetagameState {
 public:
  static MetagameState& Current() { return Engine::Shared<MetagameState>(); }

  // Not while a level or its curtain has the screen, which then has the player.
  bool IsShown() const { return !Zelbrook::Vtui::Turns::Current().Has(Zelbrook::Vtui::Asker::Level); }
  void SetIsShown(bool isShown) {
    isShown ? level_.reset() : void(level_.emplace(Zelbrook::Vtui::Asker::Level));
  }
  // The museum is back from a level, and no sequence holds the focus.
  Engine::Event<> MetagameTransitionFinished;

  std::vector<GameChapter> GameChapters;
  GameChapter currentGameChapter;

  // Spare: nothing calls these at present.
  static bool IsInTransition() {
    return Zelbrook::Vtui::Turns::Current().Has(Zelbrook::Vtui::Asker::Passage);
  }

 private:
  std::optional<Zelbrook::Vtui::Turn> level_;
};

}  // namespace Vantorel::Museum
