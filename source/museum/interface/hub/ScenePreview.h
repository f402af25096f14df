#pragma once

#include <filesystem>

#include "engine/canvas/Image.h"
#include "game-bridge/LevelConfigVO.h"

namespace Vantorel::Museum {

// Shows a small picture of a level. The picture is stored in a file, and downloaded if this file is missing.
// To add this widget to a screen, use the template "museum/hub/preview".
class ScenePreview : public Engine::Widget {
 public:
  Engine::Ref<Engine::Image> img;
  Engine::Ref<Engine::RectNode> blank;  // visible until the picture is loaded
  FIELDS(img, blank)

  // Shows the picture in `file`. If it has to be downloaded first, `outdatedFile` is deleted afterwards.
  void Show(const RenovationGame::UI_LevelConfigVO& scene, std::filesystem::path file,
            std::filesystem::path outdatedFile = {});

 private:
  void ShowPlaceholder();
  void DownloadAndShow(const std::string& address, std::filesystem::path file,
                       std::filesystem::path outdatedFile);
  void DecodeAndShow(std::filesystem::path file);

  int lastRequest_ = 0;  // number of the last call of Show; pictures for earlier calls are ignored
};

}  // namespace Vantorel::Museum
