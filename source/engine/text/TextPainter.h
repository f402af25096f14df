#pragma once

#include "engine/render/DrawList.h"
#include "engine/text/GlyphAtlas.h"
#include "engine/text/TextLayout.h"
#include "engine/text/TextStyle.h"

namespace Engine {

// Turns a laid-out text into quads, back to front: shadow, glow, outline, letters, then pictures. Letters are
// drawn at the size that they have on the screen, and start on whole pixels of it.
class TextPainter {
 public:
  struct Look {
    Color color;
    float glowStrength = 0;
    float pixelsPerUnit = 1;
    int visibleCharacters = -1;  // all
    float reveal = 1;            // letters after this part of the text are still random ones
  };
  // A texture and the first quad after those that need it.
  struct TextureRun {
    std::shared_ptr<const Texture> texture;
    size_t end;
  };

  TextPainter(const TextLayout& layout, const TextStyle& style, const Look& look, QuadList& quads,
              std::vector<TextureRun>& textures);

  void Paint();

 private:
  using Glyph = TextLayout::Glyph;
  struct Layer {
    float widening = 0, blur = 0;  // in parts of the size
    Vec2 offset{0, 0};
    std::optional<Color> color;  // in place of the letters' own
  };

  void PaintLetters(const Layer& layer);
  void PaintPictures();
  void AddLetter(const Glyph& glyph, const Layer& layer);
  void AddSprite(const Glyph& glyph, const Sprite& sprite);
  void Add(const Quad& quad, const std::shared_ptr<const Texture>& texture);

  bool IsVisible(const Glyph& glyph) const;
  Color ColorOf(const Glyph& glyph) const;
  Glyph Scrambled(const Glyph& glyph) const;

  const TextLayout& layout_;
  const TextStyle& style_;
  const Look& look_;
  QuadList& quads_;
  std::vector<TextureRun>& textures_;
};

}  // namespace Engine
