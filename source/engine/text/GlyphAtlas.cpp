/*
 * Draws a glyph on its first request and packs it onto a texture, so that later requests with the
 * same face, glyph number and options reuse it. On a miss, Get passes the drawn picture to Add,
 * which chooses between one-channel and four-channel pages. ReserveSpace looks for room on the
 * newest page, and if there is none, AddPage starts another one. Cached glyphs and pages share
 * ownership of the textures.
 */
#include "engine/text/GlyphAtlas.h"

namespace Engine {

// Pages of both kinds take the same memory: 2048 * 2048 * 1 bytes equal 1024 * 1024 * 4. The
// maximum count applies to each kind separately.
GlyphAtlas::GlyphAtlas(int pageSize, size_t maxPageCount)
    : maxPageCount_(maxPageCount), coverage_{1, pageSize, {}}, colors_{4, pageSize / 2, {}} {}

GlyphAtlas& GlyphAtlas::Shared() {
  static GlyphAtlas atlas(2048, 3);
  // This also drops the cached glyphs, whose UVs refer to the lost textures.
  if (atlas.HasLostTexture()) atlas = GlyphAtlas(2048, 3);
  return atlas;
}

bool GlyphAtlas::HasLostTexture() const {
  const auto isLost = [](const Page& page) { return page.texture->WasLostWhenWindowClosed(); };
  return std::ranges::any_of(coverage_.list, isLost) || std::ranges::any_of(colors_.list, isLost);
}

size_t GlyphAtlas::KeyHash::operator()(const Key& key) const {
  const GlyphRenderOptions& options = key.options;
  uint64_t hash = key.glyph | uint64_t{options.size} << 16 | uint64_t{options.shift} << 32 |
                  uint64_t{options.borderWidth} << 40 | uint64_t{options.blur} << 48 |
                  uint64_t{options.boldness} << 56;
  // The product carries differences into the upper bits, and the shift below brings them back to
  // the lower ones. Keys with equal hashes are still told apart by operator==.
  hash = (hash ^ reinterpret_cast<uintptr_t>(key.face) ^ options.slanted) * 0x9e3779b97f4a7c15;
  return hash ^ hash >> 32;
}

const GlyphAtlas::Glyph& GlyphAtlas::Get(const FontFace& face, uint32_t glyph,
                                         const GlyphRenderOptions& options) {
  const Key key{&face, glyph, options};
  const auto known = glyphs_.find(key);
  if (known != glyphs_.end()) return known->second;
  // Add can erase entries from glyphs_, so the new one is inserted afterwards. Blank and too large
  // glyphs are stored as well, so that they aren't drawn again.
  Glyph added = Add(face.Draw(glyph, options));
  return glyphs_[key] = std::move(added);
}

GlyphAtlas::Glyph GlyphAtlas::Add(const GlyphPicture& drawn) {
  const Picture& picture = drawn.picture;
  const bool hasOwnColors = picture.channels > 1;
  Pages& pages = hasOwnColors ? colors_ : coverage_;
  // A side of 2048 is already too large for a page of 2048, because the gap needs one more pixel.
  // Whatever passes fits on an empty page, so the second ReserveSpace below succeeds.
  const bool isTooLarge = std::max(picture.width, picture.height) >= pages.sideLength;
  if (picture.IsEmpty() || isTooLarge) return {};
  auto positionOnPage = ReserveSpace(pages, picture.width, picture.height);
  if (!positionOnPage) {
    AddPage(pages);
    positionOnPage = ReserveSpace(pages, picture.width, picture.height);
  }
  const auto& newestPage = pages.list.back().texture;
  newestPage->Update(positionOnPage->x, positionOnPage->y, picture);
  const float uvPerPixel = 1 / static_cast<float>(pages.sideLength);
  const Vec2 uvCorner = Vec2(*positionOnPage) * uvPerPixel;
  const Vec2 uvSize = Vec2(picture.width, picture.height) * uvPerPixel;
  return {drawn.bounds, {uvCorner.x, uvCorner.y, uvSize.x, uvSize.y}, newestPage};
}

GlyphAtlas::Shelf* GlyphAtlas::FindShelf(Page& page, int pageWidth, int glyphWidth, int glyphHeight) {
  // For example, a height of 21 accepts shelves from 21 to 28.
  const int maxShelfHeightWithLittleWaste = glyphHeight * 5 / 4 + 2;
  Shelf* best = nullptr;
  for (Shelf& shelf : page.shelves) {
    const bool hasSuitableHeight =
        shelf.height >= glyphHeight && shelf.height <= maxShelfHeightWithLittleWaste;
    const bool hasSpace = shelf.usedWidth + glyphWidth <= pageWidth;
    const bool isBetter = !best || shelf.height < best->height;
    if (hasSuitableHeight && hasSpace && isBetter) best = &shelf;
  }
  return best;
}

// Finds a free place on the newest page, because the older ones are full.
std::optional<glm::ivec2> GlyphAtlas::ReserveSpace(Pages& pages, int glyphWidth, int glyphHeight) {
  if (pages.list.empty()) return std::nullopt;
  Page& page = pages.list.back();
  // Leave one free pixel between glyphs. Otherwise parts of a neighbour could be visible when a text is drawn
  // smaller or between pixels.
  constexpr int kGap = 1;
  const int width = glyphWidth + kGap, height = glyphHeight + kGap;
  Shelf* shelf = FindShelf(page, pages.sideLength, width, height);
  if (!shelf) {
    const bool isPageFull = page.usedHeight + height > pages.sideLength;
    if (isPageFull) return std::nullopt;
    shelf = &page.shelves.emplace_back(Shelf{.top = page.usedHeight, .height = height, .usedWidth = 0});
    page.usedHeight += height;
  }
  const glm::ivec2 corner{shelf->usedWidth, shelf->top};
  shelf->usedWidth += width;
  return corner;
}

void GlyphAtlas::AddPage(Pages& pages) {
  if (pages.list.size() == maxPageCount_) {
    const auto oldest = pages.list.front().texture;
    // Entries left here would keep the removed texture in memory.
    std::erase_if(glyphs_, [&](const auto& entry) { return entry.second.page == oldest; });
    pages.list.erase(pages.list.begin());
  }
  pages.list.push_back(
      {std::make_shared<Texture>(Picture(pages.sideLength, pages.sideLength, pages.channels)), {}, 0});
}

}  // namespace Engine
