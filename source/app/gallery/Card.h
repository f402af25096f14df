#pragma once

#include <filesystem>

#include "engine/canvas/Button.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/scene/Template.h"

namespace App {

// A widget with a text, and optionally a picture and a button. Pages use it for elements that they create
// many times, such as tabs and rows.
class Card : public Engine::Widget {
 public:
  Engine::Ref<Engine::Text> caption;
  Engine::Ref<Engine::Image> picture;
  Engine::Ref<Engine::Button> button;
  FIELDS(caption, picture, button)

  // Creates a copy of the template with this text. The text is also the name of the new node.
  static Card& Make(const Engine::Template& design, Engine::Node& parent, const std::string& caption,
                    const Engine::SpriteRef& picture = nullptr);
};

// Returns a readable name for a content file: "sounds/popup-open.ogg" becomes "Popup open".
std::string ReadableNameOf(const std::filesystem::path& file);

}  // namespace App
