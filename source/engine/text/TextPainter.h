#pragma once

#include "engine/render/DrawList.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/TextLayout.h"
#include "engine/text/TextStyle.h"

namespace Engine {

struct TextPaintOptions {
  Color color;
  float glowStrength = 0;
  float pixelsPerUnit = 1;
  int visibleCharacters = -1;  // -1 for all
  float revealedFraction = 1;  // letters after this fraction of the text are replaced by random ones
};

// A texture for several consecutive quads, and the index of the first quad after them.
struct GlyphTextureRun {
  std::shared_ptr<const Texture> texture;
  size_t end;
};

// Creates the quads of a text from its layout, from back to front: shadow, glow, outline, letters, then
// pictures. Letters are rendered in the size that they have on the screen, so that they are sharp.
class TextPainter {
 public:
  using Options = TextPaintOptions;
  using TextureRun = GlyphTextureRun;

  TextPainter(const TextLayout& layout, const TextStyle& style, const Options& options, QuadList& quads,
              std::vector<TextureRun>& textures);

  void Paint();

 private:
  using Glyph = TextLayout::Glyph;
  struct LetterEffect;

  void PaintLetters(const LetterEffect& effect);
  void PaintEmojisAndSprites();
  void AddLetter(const Glyph& glyph, const LetterEffect& effect);
  static GlyphRenderOptions MakeRenderOptions(const Glyph& glyph, const LetterEffect& effect,
                                              float renderedSize, uint8_t quarterPixelsToRight);
  Rect PixelsToLocalUnits(Vec2 corner, Vec2 size) const;
  void AddLetterQuad(const Glyph& glyph, const LetterEffect& effect, const Rect& rect, const Rect& uv,
                     const std::shared_ptr<const Texture>& texture);
  void ApplyGradient(Quad& quad, const Glyph& glyph, const Color& tint) const;
  void AddSprite(const Glyph& glyph, const Sprite& sprite);
  void AddQuad(const Quad& quad, const std::shared_ptr<const Texture>& texture);

  bool IsVisible(const Glyph& glyph) const;
  Color ColorOf(const Glyph& glyph) const;
  Glyph RandomLetterDuringReveal(const Glyph& glyph) const;

  // The letters are painted several times: first with the effects of the style, which are a shadow, a glow
  // and an outline, and finally without an effect, in their own colours.
  struct LetterEffect {
    // These lengths are fractions of the font size.
    float borderWidth = 0, blur = 0;
    Vec2 shadowOffset{0, 0};
    std::optional<Color> color;  // replaces the colours of the letters
  };

  const TextLayout& layout_;
  const TextStyle& style_;
  const Options& options_;
  QuadList& quads_;
  std::vector<TextureRun>& textures_;
};

}  // namespace Engine
