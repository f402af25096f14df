#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

namespace Tools::DebugAdmin {

// The admin panel's choice of the configuration's branch.
class BranchControls : public Engine::Widget {
 public:
  Engine::Ref<Engine::Text> title, levelConfig, status;
  std::vector<Engine::Ref<Engine::Image>> buttons;  // named after their branches
  FIELDS(title, levelConfig, status, buttons)
  METHODS(Select, DownloadConfig)

  // Its values come with the next download.
  void Select(const std::string& branch);
  void DownloadConfig();

 private:
  void OnStart() override;
  void ShowBranch();
};

}  // namespace Tools::DebugAdmin
