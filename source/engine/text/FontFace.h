#pragma once

#include <memory>
#include <string>

#include "engine/base/Maths.h"
#include "engine/render/Picture.h"

struct FT_FaceRec_;
struct hb_font_t;

namespace Engine {

// How a glyph is to be drawn: its size on the screen and what is done to its shape. Lengths are quarters of a
// pixel, so that looks that can't be told apart are one.
struct GlyphLook {
  uint16_t size = 0;
  uint8_t shift = 0;    // to the right of a whole pixel
  uint8_t outline = 0;  // how far the shape is widened all round
  uint8_t blur = 0;
  uint8_t boldness = 0;  // how much heavier than the font is, in tenths of a weight of 1 to 1000
  bool slanted = false;

  friend bool operator==(const GlyphLook&, const GlyphLook&) = default;
};

// A drawn glyph: coverage, or a picture of its own colours.
struct GlyphPicture {
  Picture picture;
  Rect place;  // in pixels, from the pen on the base line
};

// One font file. All lengths are parts of the font size.
class FontFace {
 public:
  // Opened once and kept; null when the file is missing or no font.
  static FontFace* Load(const std::string& file);
  ~FontFace();

  bool Has(char32_t codePoint) const { return GlyphOf(codePoint) != 0; }
  // 0 stands for a character that the font lacks; it is drawn as a box.
  uint32_t GlyphOf(char32_t codePoint) const;
  float AdvanceOf(uint32_t glyph) const;
  // How much wider letters get that are made bolder, as GlyphLook has it.
  static float WidthOf(uint8_t boldness);

  float Ascent() const { return ascent_; }
  float Descent() const { return descent_; }  // downwards, above 0
  float LineHeight() const { return lineHeight_; }
  float CapitalHeight() const { return capitalHeight_; }
  // How high letters are on the whole, small and capital ones.
  float LetterHeight() const { return (capitalHeight_ + smallHeight_) / 2; }
  int Weight() const { return weight_; }  // 400 is regular, 700 bold
  bool HasColors() const { return hasColors_; }

  GlyphPicture Draw(uint32_t glyph, const GlyphLook& look) const;

  // For shaping, with positions in units of which UnitsPerSize make the font size.
  hb_font_t* Shaper() const { return shaper_; }
  float UnitsPerSize() const { return unitsPerSize_; }

 private:
  static std::unique_ptr<FontFace> Open(const std::string& file);
  FontFace(FT_FaceRec_* face, hb_font_t* shaper);

  GlyphPicture DrawCoverage(uint32_t glyph, const GlyphLook& look) const;
  GlyphPicture DrawColors(uint32_t glyph, const GlyphLook& look) const;

  FT_FaceRec_* face_;
  hb_font_t* shaper_;
  float unitsPerSize_, ascent_, descent_, lineHeight_, capitalHeight_ = 0.7f, smallHeight_ = 0.5f;
  int weight_ = 400;
  bool hasColors_;
};

}  // namespace Engine
