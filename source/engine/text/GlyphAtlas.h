#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/render/Texture.h"
#include "engine/text/FontFace.h"

namespace Engine {

struct AtlasGlyph {
  Rect bounds;  // in pixels, relative to the start of the glyph on the baseline
  Rect uv;
  std::shared_ptr<Texture> page;  // null if the glyph is blank or too large for a page
};

// A cache of rendered glyphs, which lie side by side on a few textures (pages) that all texts share. If no
// further page is allowed and the newest one is full, the oldest page is removed from the cache. Texts that
// still show glyphs from it keep its texture in memory, and later texts render these glyphs again.
class GlyphAtlas {
 public:
  using Glyph = AtlasGlyph;

  GlyphAtlas(int pageSize, size_t maxPageCount);

  // Returns the atlas that all texts share.
  static GlyphAtlas& Shared();

  // Returns a glyph, which is rendered if it isn't in the cache. The reference is valid until the next call.
  const Glyph& Get(const FontFace& face, uint32_t glyph, const GlyphRenderOptions& options);

  size_t GlyphCount() const { return glyphs_.size(); }

 private:
  struct Key;
  struct KeyHash;
  struct Shelf;
  struct Page;
  struct Pages;

  bool HasLostTexture() const;
  Glyph Add(const GlyphPicture& drawn);
  // Returns the shelf on which a glyph wastes least space, or null.
  static Shelf* FindShelf(Page& page, int pageWidth, int glyphWidth, int glyphHeight);
  static std::optional<glm::ivec2> ReserveSpace(Pages& pages, int glyphWidth, int glyphHeight);
  void AddPage(Pages& pages);

  struct Key {
    const FontFace* face;
    uint32_t glyph;
    GlyphRenderOptions options;
    friend bool operator==(const Key&, const Key&) = default;
  };
  struct KeyHash {
    size_t operator()(const Key& key) const;
  };
  // A row of glyphs with similar heights.
  struct Shelf {
    int top, height, usedWidth;
  };
  struct Page {
    std::shared_ptr<Texture> texture;
    std::vector<Shelf> shelves;
    int usedHeight = 0;
  };
  // Normal glyphs need one byte per pixel and coloured ones four, so they have separate pages.
  struct Pages {
    int channels, sideLength;
    std::vector<Page> list;
  };

  size_t maxPageCount_;
  Pages coverage_, colors_;
  std::unordered_map<Key, Glyph, KeyHash> glyphs_;
};

}  // namespace Engine
