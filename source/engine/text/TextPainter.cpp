/*
 * Turns a laid-out text into textured quads. Paint goes through the glyphs once for each effect
 * that is switched on, then for the plain letters and for the pictures, and AddQuad appends the
 * results to the caller's lists. Letters are placed in screen pixels, fetched from the shared
 * GlyphAtlas and converted back to local units, while sprites stay in local units. The layout,
 * style, options and both lists are held by reference and must outlive the painter.
 */
#include "engine/text/TextPainter.h"

#include "engine/base/Utf8.h"

namespace Engine {
namespace {

// In pixels. Larger letters are rendered in this size, and the graphics card enlarges them.
constexpr float kMaxRenderedSize = 256;
// In pixels. Smaller letters can be placed between pixels, because their spacing would look uneven if each
// one started on a whole pixel.
constexpr float kMaxSizeForSubpixelPositions = 48;
// A text can be revealed letter by letter, and shows random letters in place of the others. This is how often
// they change until the whole text is visible.
constexpr float kLetterChangesUntilRevealed = 30;

// Must be a power of two, because RoundToQuarterOrWholePixel takes the remainder with a bit mask.
constexpr int kQuartersPerPixel = 4;

// The result has to fit into a byte, so lengths end at 63.75 pixels: a blur of 64 pixels would be
// 256 quarters and becomes 255.
uint8_t ToQuarterPixels(float pixels) {
  return static_cast<uint8_t>(std::clamp(RoundToInt(pixels * kQuartersPerPixel), 0, 255));
}

// The position of a letter on the screen: a whole pixel, and how many quarters of a pixel the letter is to
// the right of it.
struct SubpixelPosition {
  Vec2 wholePixel;
  uint8_t quarterPixelsToRight;
};

SubpixelPosition RoundToQuarterOrWholePixel(Vec2 pixels, bool allowsQuarterPixels) {
  const int quarters = allowsQuarterPixels ? RoundToInt(pixels.x * kQuartersPerPixel)
                                           : RoundToInt(pixels.x) * kQuartersPerPixel;
  // Rounding down keeps the remainder positive to the left of 0 too: -0.25 pixels are -1 quarter,
  // which gives the whole pixel -1 and 3 quarters to the right of it.
  const float wholePixels = std::floor(static_cast<float>(quarters) / kQuartersPerPixel);
  return {{wholePixels, std::round(pixels.y)}, static_cast<uint8_t>(quarters & (kQuartersPerPixel - 1))};
}

uint32_t Hash(uint32_t value) {
  value = (value ^ value >> 16) * 0x7feb352d;
  value = (value ^ value >> 15) * 0x846ca68b;
  return value ^ value >> 16;
}

}  // namespace

TextPainter::TextPainter(const TextLayout& layout, const TextStyle& style, const Options& options,
                         QuadList& quads, std::vector<TextureRun>& textures)
    : layout_(layout), style_(style), options_(options), quads_(quads), textures_(textures) {}

void TextPainter::Paint() {
  if (style_.shadowColor.a > 0) {
    PaintLetters({.borderWidth = style_.outlineWidth,
                  .blur = style_.shadowSoftness,
                  .shadowOffset = style_.shadowOffset,
                  .color = style_.shadowColor});
  }
  if (options_.glowStrength > 0) {
    const Color glow = style_.glowColor.WithAlpha(style_.glowColor.a * std::min(options_.glowStrength, 1.f));
    PaintLetters(
        {.borderWidth = style_.outlineWidth + style_.glowWidth / 4, .blur = style_.glowWidth, .color = glow});
  }
  if (style_.outlineWidth > 0)
    PaintLetters({.borderWidth = style_.outlineWidth, .color = style_.outlineColor});
  const LetterEffect noEffect;
  PaintLetters(noEffect);
  PaintEmojisAndSprites();
}

void TextPainter::PaintLetters(const LetterEffect& effect) {
  const float revealedCharacters = options_.revealedFraction * static_cast<float>(layout_.CharacterCount());
  for (const Glyph& glyph : layout_.Glyphs()) {
    // Glyphs without a face are sprites, and faces with colours hold emojis. Both are left to
    // PaintEmojisAndSprites and get no shadow, glow or outline.
    if (!IsVisible(glyph) || !glyph.font.face || glyph.font.face->HasColors()) continue;
    if (static_cast<float>(glyph.characterIndex) < revealedCharacters) {
      AddLetter(glyph, effect);
    } else {
      AddLetter(RandomLetterDuringReveal(glyph), effect);
    }
  }
}

void TextPainter::PaintEmojisAndSprites() {
  for (const Glyph& glyph : layout_.Glyphs()) {
    if (!IsVisible(glyph)) continue;
    if (!glyph.font.face) {
      AddSprite(glyph, *layout_.FormatOf(glyph).sprite);
    } else if (glyph.font.face->HasColors()) {
      // A given colour replaces that of the text and turns off the gradient, so that only the
      // alpha of the text reaches the emoji.
      AddLetter(glyph, {.color = Color()});
    }
  }
}

void TextPainter::AddLetter(const Glyph& glyph, const LetterEffect& effect) {
  const float fontPixels = layout_.FontSize() * glyph.scale * options_.pixelsPerUnit;
  // This also keeps a size of 0 out of the division below.
  if (fontPixels < 1) return;
  const float renderedFontPixels = std::min(fontPixels, kMaxRenderedSize),
              magnification = fontPixels / renderedFontPixels;
  const Vec2 penInPixels = (glyph.pen + glyph.offset * layout_.FontSize()) * options_.pixelsPerUnit;
  // Quarter pixels are used only below 48 pixels, where the magnification is 1, so a shift in the
  // rendered letter is equally large on the screen.
  const bool allowsQuarterPixels = fontPixels < kMaxSizeForSubpixelPositions && !glyph.font.face->HasColors();
  const auto [wholePixel, quarterPixelsToRight] =
      RoundToQuarterOrWholePixel(penInPixels, allowsQuarterPixels);
  const GlyphRenderOptions renderOptions =
      MakeRenderOptions(glyph, effect, renderedFontPixels, quarterPixelsToRight);
  const auto& [renderedRect, uv, atlasPage] =
      GlyphAtlas::Shared().Get(*glyph.font.face, glyph.glyphId, renderOptions);
  if (!atlasPage) return;

  const Vec2 shadowOffset = glm::round(effect.shadowOffset * fontPixels);
  // The quarter pixels aren't added here, because the letter was already requested with that
  // shift.
  const Vec2 corner = wholePixel + shadowOffset + Vec2(renderedRect.x, renderedRect.y) * magnification;
  const Vec2 size = renderedRect.Size() * magnification;
  AddLetterQuad(glyph, effect, PixelsToLocalUnits(corner, size), uv, atlasPage);
}

Rect TextPainter::PixelsToLocalUnits(Vec2 corner, Vec2 size) const {
  const float unitsPerPixel = 1 / options_.pixelsPerUnit;
  corner *= unitsPerPixel;
  size *= unitsPerPixel;
  return {corner.x, corner.y, size.x, size.y};
}

GlyphRenderOptions TextPainter::MakeRenderOptions(const Glyph& glyph, const LetterEffect& effect,
                                                  float renderedSize, uint8_t quarterPixelsToRight) {
  return {.size = static_cast<uint16_t>(RoundToInt(renderedSize * kQuartersPerPixel)),
          .shift = quarterPixelsToRight,
          .borderWidth = ToQuarterPixels(effect.borderWidth * renderedSize),
          .blur = ToQuarterPixels(effect.blur * renderedSize),
          .boldness = glyph.font.boldness,
          .slanted = glyph.font.slanted};
}

void TextPainter::AddLetterQuad(const Glyph& glyph, const LetterEffect& effect, const Rect& rect,
                                const Rect& uv, const std::shared_ptr<const Texture>& texture) {
  const Color letterColor = ColorOf(glyph);
  const bool hasLetterColor = !effect.color;
  // The alpha of the letter is multiplied in, so that shadow, glow and outline fade together with
  // the text.
  const Color color = hasLetterColor ? letterColor : effect.color->WithAlpha(effect.color->a * letterColor.a);
  Quad quad = Quad::Of(rect, uv, color);
  if (hasLetterColor) ApplyGradient(quad, glyph, color);
  AddQuad(quad, texture);
}

void TextPainter::ApplyGradient(Quad& quad, const Glyph& glyph, const Color& tint) const {
  if (style_.topColor == style_.bottomColor) return;
  const float capitalHeight = layout_.MainFace()->CapitalHeight() * layout_.FontSize() * glyph.scale;
  for (Vertex& corner : quad.corners) {
    // 0 at the baseline and 1 at the top of the capitals. If these are 10 units high, a corner 5
    // units above the baseline gives 0.5, and one below it a negative number.
    const float height = (corner.position.y - glyph.pen.y) / capitalHeight;
    corner.color = PackedColor(tint * Mix(style_.bottomColor, style_.topColor, height));
  }
}

void TextPainter::AddSprite(const Glyph& glyph, const Sprite& sprite) {
  const float size = layout_.FontSize() * glyph.scale;
  const float below = layout_.MainFace()->Descent() * size, above = layout_.MainFace()->Ascent() * size;
  // The advance already contains the glyph's scale, unlike the font size, so the width isn't
  // multiplied by it again.
  const Rect place{glyph.pen.x, glyph.pen.y - below, glyph.advance * layout_.FontSize(), below + above};
  AddQuad(Quad::Of(place, sprite.Uv(), Color().WithAlpha(ColorOf(glyph).a)), sprite.texture);
}

void TextPainter::AddQuad(const Quad& quad, const std::shared_ptr<const Texture>& texture) {
  quads_.push_back(quad);
  // A run starts where the previous one ends, so both lists must grow together. In empty lists,
  // quads with the textures A, A and B give runs that end at 2 and 3.
  if (textures_.empty() || textures_.back().texture != texture) textures_.push_back({texture, 0});
  textures_.back().end = quads_.size();
}

bool TextPainter::IsVisible(const Glyph& glyph) const {
  const bool isTyped =
      options_.visibleCharacters < 0 || static_cast<int>(glyph.characterIndex) < options_.visibleCharacters;
  return isTyped && glyph.isShown && (glyph.kind == Glyph::Kind::Letter || glyph.kind == Glyph::Kind::Hyphen);
}

Color TextPainter::ColorOf(const Glyph& glyph) const {
  const FormattedRun& run = layout_.FormatOf(glyph);
  // The fallback has an alpha of 1, because the alpha of the text is multiplied in below for both
  // cases and would otherwise count twice.
  const Color color = run.color.value_or(Color{options_.color.r, options_.color.g, options_.color.b, 1});
  return color.WithAlpha(color.a * options_.color.a * run.alpha);
}

// Returns a glyph with a random letter in the same place. Of a few random letters, it selects the one with
// the most similar width.
TextPainter::Glyph TextPainter::RandomLetterDuringReveal(const Glyph& glyph) const {
  constexpr uint32_t kCandidates = 6, kLettersInAlphabet = 26;
  Glyph best = glyph;
  float smallestDifference = 1e9f;
  const auto letterChangesSoFar =
      static_cast<uint32_t>(options_.revealedFraction * kLetterChangesUntilRevealed);
  // Characters without a lower case, such as digits, equal their own lower case and are replaced
  // by small letters.
  const char32_t firstLetter = ToLower(glyph.codePoint) == glyph.codePoint ? U'a' : U'A';
  for (uint32_t i = 0; i < kCandidates; ++i) {
    // The seed depends only on the character and the progress, so the shadow, the outline and the
    // letter itself get the same random letter in one Paint.
    const uint32_t seed = glyph.characterIndex * 1000 + letterChangesSoFar * kCandidates + i;
    const uint32_t letterIndex = Hash(seed) % kLettersInAlphabet;
    const uint32_t candidate = layout_.MainFace()->GlyphOf(firstLetter + letterIndex);
    const float widthDifference = glyph.advance - layout_.MainFace()->AdvanceOf(candidate) * glyph.scale;
    if (std::abs(widthDifference) >= smallestDifference) continue;
    smallestDifference = std::abs(widthDifference);
    best.font = {layout_.MainFace()};
    best.glyphId = candidate;
    const float offsetToCentre = widthDifference / 2;
    // A candidate that is 0.1 narrower moves 0.05 to the right, and a wider one moves to the left.
    // The advance stays that of the real letter.
    best.offset = {offsetToCentre, 0};
  }
  return best;
}

}  // namespace Engine
