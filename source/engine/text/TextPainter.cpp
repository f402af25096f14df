#include "engine/text/TextPainter.h"

#include "engine/base/Utf8.h"

namespace Engine {
namespace {

// In pixels. Larger letters are rendered in this size, and the graphics card enlarges them.
constexpr float kLargestDrawn = 256;
// In pixels. Smaller letters can be placed between pixels, because their spacing would look uneven if each
// one started on a whole pixel.
constexpr float kFinelyPlaced = 48;
// How often the random letters change while a text is revealed.
constexpr float kScrambles = 30;

uint8_t Quarters(float pixels) {
  return static_cast<uint8_t>(std::clamp(RoundToInt(pixels * 4), 0, 255));
}

uint32_t Hash(uint32_t value) {
  value = (value ^ value >> 16) * 0x7feb352d;
  value = (value ^ value >> 15) * 0x846ca68b;
  return value ^ value >> 16;
}

}  // namespace

TextPainter::TextPainter(const TextLayout& layout, const TextStyle& style, const Look& look, QuadList& quads,
                         std::vector<TextureRun>& textures)
    : layout_(layout), style_(style), look_(look), quads_(quads), textures_(textures) {}

void TextPainter::Paint() {
  if (style_.shadowColor.a > 0) {
    PaintLetters({style_.outlineWidth, style_.shadowSoftness, style_.shadowOffset, style_.shadowColor});
  }
  if (look_.glowStrength > 0) {
    const Color glow = style_.glowColor.WithAlpha(style_.glowColor.a * std::min(look_.glowStrength, 1.f));
    PaintLetters({style_.outlineWidth + style_.glowWidth / 4, style_.glowWidth, {0, 0}, glow});
  }
  if (style_.outlineWidth > 0) PaintLetters({style_.outlineWidth, 0, {0, 0}, style_.outlineColor});
  PaintLetters({});
  PaintPictures();
}

void TextPainter::PaintLetters(const Layer& layer) {
  const float settled = look_.reveal * static_cast<float>(layout_.CharacterCount());
  for (const Glyph& glyph : layout_.Glyphs()) {
    if (!IsVisible(glyph) || !glyph.font.face || glyph.font.face->HasColors()) continue;
    if (static_cast<float>(glyph.character) < settled) {
      AddLetter(glyph, layer);
    } else {
      AddLetter(Scrambled(glyph), layer);
    }
  }
}

void TextPainter::PaintPictures() {
  for (const Glyph& glyph : layout_.Glyphs()) {
    if (!IsVisible(glyph)) continue;
    if (!glyph.font.face) {
      AddSprite(glyph, *layout_.StretchOf(glyph).sprite);
    } else if (glyph.font.face->HasColors()) {
      AddLetter(glyph, {.color = Color()});
    }
  }
}

void TextPainter::AddLetter(const Glyph& glyph, const Layer& layer) {
  const float wantedSize = layout_.Size() * glyph.scale * look_.pixelsPerUnit;
  if (wantedSize < 1) return;
  const float size = std::min(wantedSize, kLargestDrawn), enlarged = wantedSize / size;
  const Vec2 pen = (glyph.pen + glyph.offset * layout_.Size()) * look_.pixelsPerUnit;
  const Vec2 offset = glm::round(layer.offset * wantedSize);
  const bool isFinelyPlaced = wantedSize < kFinelyPlaced && !glyph.font.face->HasColors();
  const int quarters = isFinelyPlaced ? RoundToInt(pen.x * 4) : RoundToInt(pen.x) * 4;
  const Vec2 start = Vec2(std::floor(static_cast<float>(quarters) / 4), std::round(pen.y)) + offset;

  const GlyphLook drawn{.size = static_cast<uint16_t>(RoundToInt(size * 4)),
                        .shift = static_cast<uint8_t>(quarters & 3),
                        .outline = Quarters(layer.widening * size),
                        .blur = Quarters(layer.blur * size),
                        .boldness = glyph.font.boldness,
                        .slanted = glyph.font.slanted};
  const auto& [place, uv, page] = GlyphAtlas::Shared().Get(*glyph.font.face, glyph.glyph, drawn);
  if (!page) return;

  const float units = 1 / look_.pixelsPerUnit;
  const Vec2 corner = (start + Vec2(place.x, place.y) * enlarged) * units,
             extent = place.Size() * enlarged * units;
  const Color color = ColorOf(glyph);
  const Color own = layer.color ? layer.color->WithAlpha(layer.color->a * color.a) : color;
  Quad quad = Quad::Of({corner.x, corner.y, extent.x, extent.y}, uv, own);
  if (!layer.color && style_.topColor != style_.bottomColor) {
    const float capitals = layout_.Face()->CapitalHeight() * layout_.Size() * glyph.scale;
    const auto at = [&](float y) {
      return PackedColor(own * Mix(style_.bottomColor, style_.topColor, (y - glyph.pen.y) / capitals));
    };
    quad.corners[0].color = quad.corners[3].color = at(corner.y);
    quad.corners[1].color = quad.corners[2].color = at(corner.y + extent.y);
  }
  Add(quad, page);
}

void TextPainter::AddSprite(const Glyph& glyph, const Sprite& sprite) {
  const float size = layout_.Size() * glyph.scale;
  const float below = layout_.Face()->Descent() * size, above = layout_.Face()->Ascent() * size;
  const Rect place{glyph.pen.x, glyph.pen.y - below, glyph.advance * layout_.Size(), below + above};
  Add(Quad::Of(place, sprite.Uv(), Color().WithAlpha(ColorOf(glyph).a)), sprite.texture);
}

void TextPainter::Add(const Quad& quad, const std::shared_ptr<const Texture>& texture) {
  quads_.push_back(quad);
  if (textures_.empty() || textures_.back().texture != texture) textures_.push_back({texture, 0});
  textures_.back().end = quads_.size();
}

bool TextPainter::IsVisible(const Glyph& glyph) const {
  const bool isTyped =
      look_.visibleCharacters < 0 || static_cast<int>(glyph.character) < look_.visibleCharacters;
  return isTyped && glyph.isShown && (glyph.kind == Glyph::Kind::Letter || glyph.kind == Glyph::Kind::Hyphen);
}

Color TextPainter::ColorOf(const Glyph& glyph) const {
  const auto& stretch = layout_.StretchOf(glyph);
  const Color color = stretch.color.value_or(Color{look_.color.r, look_.color.g, look_.color.b, 1});
  return color.WithAlpha(color.a * look_.color.a * stretch.alpha);
}

// Returns a glyph with a random letter in the same place. Of a few random letters, it selects the one with
// the most similar width.
TextPainter::Glyph TextPainter::Scrambled(const Glyph& glyph) const {
  Glyph best = glyph;
  float smallestGap = 1e9f;
  const auto step = static_cast<uint32_t>(look_.reveal * kScrambles);
  const char32_t first = ToLower(glyph.codePoint) == glyph.codePoint ? U'a' : U'A';
  for (uint32_t attempt = 0; attempt < 6; ++attempt) {
    const char32_t letter = first + Hash(glyph.character * 1000 + step * 6 + attempt) % 26;
    const uint32_t other = layout_.Face()->GlyphOf(letter);
    const float gap = glyph.advance - layout_.Face()->AdvanceOf(other) * glyph.scale;
    if (std::abs(gap) >= smallestGap) continue;
    smallestGap = std::abs(gap);
    best.font = {layout_.Face()};
    best.glyph = other;
    best.offset = {gap / 2, 0};
  }
  return best;
}

}  // namespace Engine
