#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/text/FontFace.h"

namespace Engine {

// A font as texts name it: a face, and others that help out with the characters which it lacks.
//
// The content's "fonts/fonts.json" lists them: {"fonts": {"body": "Lato-Semibold.ttf", ...}, "fallbacks":
// [...]}. "body-bold", "body-italic" and "body-bold-italic" may have faces of their own; else they are made
// from "body".
class Font {
 public:
  static const Font& Get(const std::string& name, bool bold = false, bool italic = false);

  // A face, and what is done to it so that it looks like this font.
  struct Choice {
    const FontFace* face = nullptr;
    float scale = 1;
    uint8_t boldness = 0;
    bool slanted = false;
    friend bool operator==(const Choice&, const Choice&) = default;
  };
  // Its own face, which sets the height of lines; none when no font at all can be read.
  const Choice& Main() const { return main_; }
  bool HasAll(std::u32string_view characters) const;
  // The first face that has all of these characters, or none.
  std::optional<Choice> FindFor(std::u32string_view characters) const;

 private:
  Font(const std::string& name, bool bold, bool italic);

  Choice ChoiceOf(const FontFace& face) const;

  Choice main_;
  int weight_ = 400;
  bool slanted_ = false;
};

}  // namespace Engine
