#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

namespace Tools::DebugAdmin {

// The part of the admin panel that selects the branch of the remote configuration, such as the development
// branch.
class BranchControls : public Engine::Widget {
 public:
  Engine::Ref<Engine::Text> title, levelConfig, status;
  // The name of each button's node is the name of its branch.
  std::vector<Engine::Ref<Engine::Image>> buttons;
  FIELDS(title, levelConfig, status, buttons)
  METHODS(Select, DownloadConfig)

  // Selects the branch. Its values are used after the next download.
  void Select(const std::string& branch);
  void DownloadConfig();

 private:
  void OnStart() override;
  void ShowBranch();
};

}  // namespace Tools::DebugAdmin
