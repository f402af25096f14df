#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"

namespace Tools::DebugAdmin {

// The configuration that the game downloads has several variants, called branches, such as one for
// development. This part of the admin panel selects one of them.
class BranchControls : public Engine::Widget {
 public:
  Engine::Ref<Engine::Text> title, levelConfig, status;
  // One button for each branch (variant) of the remote configuration. The button's node has the name of the
  // branch.
  std::vector<Engine::Ref<Engine::Image>> buttons;
  FIELDS(title, levelConfig, status, buttons)
  METHODS(Select, DownloadConfig)

  // Selects a branch (variant) of the remote configuration. The game uses its values after the next download.
  void Select(const std::string& branchOfRemoteConfig);
  void DownloadConfig();

 private:
  void OnStart() override;
  void ShowSelectedBranchOfRemoteConfig();
};

}  // namespace Tools::DebugAdmin
