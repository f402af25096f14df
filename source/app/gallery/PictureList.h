#pragma once

#include "engine/canvas/Image.h"
#include "engine/scene/Template.h"

namespace App {

// Creates one copy of a template for each picture in a list.
class PictureList : public Engine::Widget {
 public:
  std::shared_ptr<const Engine::Template> design;
  std::vector<Engine::SpriteRef> pictures;
  FIELDS(design, pictures)

 private:
  void OnCreate() override {
    for (const auto& picture : pictures) design->Copy<Engine::Image>(Self()).SetSprite(picture);
  }
};

}  // namespace App
