#pragma once

#include <memory>
#include <string>

#include "engine/base/Maths.h"
#include "engine/render/Picture.h"

struct FT_FaceRec_;
struct hb_font_t;

namespace Engine {

// The size of a glyph on the screen and the changes to its shape. Lengths are in quarters of a pixel, so that
// glyphs that look the same share one picture.
struct GlyphRenderOptions {
  uint16_t size = 0;
  uint8_t shift = 0;        // offset to the right within a pixel, from 0 to 3 quarters
  uint8_t borderWidth = 0;  // width of a border that is added around the shape
  uint8_t blur = 0;
  uint8_t boldness = 0;  // the additional font weight divided by 10
  bool slanted = false;

  friend bool operator==(const GlyphRenderOptions&, const GlyphRenderOptions&) = default;
};

// A rendered glyph. Its picture has one channel for the opacity or, if the glyph has its own colours, four.
struct GlyphPicture {
  Picture picture;
  Rect bounds;  // in pixels, relative to the glyph's start on the baseline
};

// One font file. All lengths are fractions of the font size.
class FontFace {
 public:
  // Returns the face for a font file, which is opened only once. Returns null if the file is missing or
  // invalid.
  static FontFace* Load(const std::string& file);
  ~FontFace();

  bool Has(char32_t codePoint) const { return GlyphOf(codePoint) != 0; }
  // Returns the number of the glyph for a character. It is 0 if the font lacks this character; the glyph 0 is
  // drawn as a box.
  uint32_t GlyphOf(char32_t codePoint) const;
  float AdvanceOf(uint32_t glyph) const;
  // Returns by how much a letter gets wider with this value of GlyphRenderOptions::boldness.
  static float AddedWidth(uint8_t boldness);

  float Ascent() const { return ascent_; }
  float Descent() const { return descent_; }  // distance below the baseline; positive
  float LineHeight() const { return lineHeight_; }
  float CapitalHeight() const { return capitalHeight_; }
  // The average height of small and capital letters.
  float LetterHeight() const { return (capitalHeight_ + smallHeight_) / 2; }
  int Weight() const { return weight_; }  // 400 is regular, 700 bold
  bool HasColors() const { return hasColors_; }

  GlyphPicture Draw(uint32_t glyph, const GlyphRenderOptions& options) const;

  // The HarfBuzz font that selects and places the glyphs of a text. Its positions are in font units;
  // FontUnitsPerEm is the number of font units in the font size.
  hb_font_t* Shaper() const { return shaper_; }
  float FontUnitsPerEm() const { return fontUnitsPerEm_; }

 private:
  static std::unique_ptr<FontFace> Open(const std::string& file);
  FontFace(FT_FaceRec_* face, hb_font_t* shaper);

  GlyphPicture DrawCoverage(uint32_t glyph, const GlyphRenderOptions& options) const;
  GlyphPicture DrawColorGlyph(uint32_t glyph, const GlyphRenderOptions& options) const;

  FT_FaceRec_* face_;
  hb_font_t* shaper_;
  float fontUnitsPerEm_, ascent_, descent_, lineHeight_, capitalHeight_ = 0.7f, smallHeight_ = 0.5f;
  int weight_ = 400;
  bool hasColors_;
};

}  // namespace Engine
