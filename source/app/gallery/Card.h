#pragma once

#include <filesystem>

#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Template.h"

namespace App {

// One of many that differ only in data, such as tabs and rows: a caption, and perhaps a picture and a button.
class Card : public Engine::Widget {
 public:
  Engine::Ref<Engine::Text> caption;
  Engine::Ref<Engine::Image> picture;
  Engine::Ref<Engine::Button> button;
  FIELDS(caption, picture, button)

  // A copy of the template with that caption, which is also the copy's name.
  static Card& Make(const Engine::Template& design, Engine::Node& parent, const std::string& caption,
                    const Engine::SpriteRef& picture = nullptr);
};

// What players may read for a file of the content: "sounds/popup-open.ogg" is "Popup open".
std::string CaptionOf(const std::filesystem::path& file);

}  // namespace App
