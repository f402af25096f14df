#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/render/Texture.h"
#include "engine/text/FontFace.h"

namespace Engine {

// Glyphs as they are drawn, side by side on a few textures that all texts share. When the last page is full,
// the oldest one is given up: texts that still show glyphs from it keep it alive, and later ones draw theirs
// anew.
class GlyphAtlas {
 public:
  struct Glyph {
    Rect place;  // in pixels, from the pen on the base line
    Rect uv;
    std::shared_ptr<Texture> page;  // none when there is nothing to see, as for a blank
  };

  GlyphAtlas(int pageSize, size_t largestPageCount);

  // The one that all texts share.
  static GlyphAtlas& Shared();

  // Valid until the next call.
  const Glyph& Get(const FontFace& face, uint32_t glyph, const GlyphLook& look);

  size_t GlyphCount() const { return glyphs_.size(); }

 private:
  struct Key {
    const FontFace* face;
    uint32_t glyph;
    GlyphLook look;
    friend bool operator==(const Key&, const Key&) = default;
  };
  struct KeyHash {
    size_t operator()(const Key& key) const;
  };
  // A row of glyphs of about the same height.
  struct Shelf {
    int top, height, used;
  };
  struct Page {
    std::shared_ptr<Texture> texture;
    std::vector<Shelf> shelves;
    int used = 0;
  };
  // Coverage takes a byte for each pixel and colours four, so they have pages of their own.
  struct Pages {
    int channels, size;
    std::vector<Page> list;
  };

  bool IsLost() const;
  Glyph Add(const GlyphPicture& drawn);
  static std::optional<glm::ivec2> FindPlace(Pages& pages, int width, int height);
  void OpenPage(Pages& pages);

  size_t largestPageCount_;
  Pages coverage_, colors_;
  std::unordered_map<Key, Glyph, KeyHash> glyphs_;
};

}  // namespace Engine
