#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Sprite.h"

namespace Engine {

// A part of a text whose characters have the same format, or a picture in the text.
struct FormattedRun {
  size_t end = 0;  // index of the first code point after this run
  bool bold = false, italic = false;
  float scale = 1;             // relative to the text's font size
  float alpha = 1;             // multiplied with the opacity of the text
  std::optional<Color> color;  // replaces the colour of the text
  SpriteRef sprite;
};

// A text whose tags have been interpreted. A picture in the text counts as one character.
struct RichText {
  std::u32string codePoints;
  std::vector<FormattedRun> formattedRuns;
};

// Interprets the tags of a text whose font size is `size`. It can contain these tags:
//
//   <b> </b>  <i> </i>                 bold and italic
//   <color=#rrggbb> </color>           also #rrggbbaa
//   <size=40> <size=80%> </size>       in units, or relative to the text's font size
//   <alpha=#80>                        opacity until the next such tag or the end
//   <br>                               a new line
//   <sprite=icons/coin>                a picture as high as the line
//
// Everything else is shown as it is.
RichText ReadMarkup(std::string_view text, float size);
// Returns a text without interpreting any tags.
RichText ReadPlainText(std::string_view text);

}  // namespace Engine
