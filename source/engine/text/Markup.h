#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Sprite.h"

namespace Engine {

// A text taken apart into its code points and the looks of their stretches. A picture stands in it as one
// character of its own.
struct RichText {
  struct Stretch {
    size_t end = 0;  // the first code point after it
    bool bold = false, italic = false;
    float scale = 1;             // of the text's size
    float alpha = 1;             // times the text's own
    std::optional<Color> color;  // in place of the text's own
    SpriteRef sprite;
  };

  std::u32string codePoints;
  std::vector<Stretch> stretches;
};

// Reads the tags that a text may hold:
//
//   <b> </b>  <i> </i>                 bold and italic
//   <color=#rrggbb> </color>           also #rrggbbaa
//   <size=40> <size=80%> </size>       in units, or as a part of the text's size
//   <alpha=#80>                        opacity until the next such tag or the end
//   <br>                               a new line
//   <sprite=icons/coin>                a picture as high as the line
//
// What is none of these is shown as written.
RichText ReadMarkup(std::string_view text, float size);
// The whole text as it stands.
RichText ReadPlain(std::string_view text);

}  // namespace Engine
