#pragma once

#include <filesystem>

#include "engine/canvas/Image.h"
#include "game-bridge/LevelConfigVO.h"

namespace Vantorel::Museum {

// The picture of a hidden-object scene, which is kept in a file and fetched when that is missing:
// "museum/hub/preview".
class ScenePreview : public Engine::Widget {
 public:
  Engine::Ref<Engine::Image> img;
  Engine::Ref<Engine::RectNode> blank;  // shown until there is a picture
  FIELDS(img, blank)

  // `superseded` is a file that is deleted once this one has been fetched.
  void Show(const RenovationGame::UI_LevelConfigVO& scene, std::filesystem::path file,
            std::filesystem::path superseded = {});

 private:
  void Decode(std::filesystem::path file);

  int request_ = 0;  // tells a late picture from the one that is wanted
};

}  // namespace Vantorel::Museum
