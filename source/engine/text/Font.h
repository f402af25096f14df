#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/text/FontFace.h"

namespace Engine {

// A font file (face), and how its letters are changed so that they match the other letters of a text. For
// example, letters from a fallback font are scaled to the same height. If a font has no bold letters, its
// normal ones are made bold.
struct AdjustedFontFace {
  const FontFace* face = nullptr;
  float scale = 1;
  uint8_t boldness = 0;
  bool slanted = false;
  friend bool operator==(const AdjustedFontFace&, const AdjustedFontFace&) = default;
};

// A font with the name by which texts select it, such as "body". It consists of its own font file and of the
// fallback fonts, which provide the characters that this file lacks.
//
// The file content/fonts/fonts.json lists all fonts: {"fonts": {"body": "Lato-Semibold.ttf", ...},
// "fallbacks": [...]}. The fonts "body-bold", "body-italic" and "body-bold-italic" can have files of their
// own. Otherwise they are derived from the file with the most similar style.
class Font {
 public:
  static const Font& Get(const std::string& name, bool bold = false, bool italic = false);

  // Returns this font's own face, which also determines the height of lines. `face` is null if no font file
  // could be loaded.
  const AdjustedFontFace& Main() const { return mainFace_; }
  bool HasAllCharacters(std::u32string_view characters) const;
  // Returns the first face that has all of these characters, from this font or a fallback font, or nullopt.
  std::optional<AdjustedFontFace> FindFaceFor(std::u32string_view characters) const;

 private:
  Font(const std::string& name, bool bold, bool italic);

  AdjustedFontFace AdjustSizeAndStyle(const FontFace& face) const;

  AdjustedFontFace mainFace_;
  int weight_ = 400;
  bool isItalic_ = false;
};

}  // namespace Engine
