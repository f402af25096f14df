#include "pictures/Emoji.h"

#include <fmt/format.h>
#include <ft2build.h>
#include FT_FREETYPE_H

#include <memory>
#include <stdexcept>

namespace ContentBuilder {

namespace fs = std::filesystem;

namespace {

// Searches the folders above this program for the emoji font. The path of the font is not compiled into the
// program, because it would make the program different in each checkout. Two checkouts can only share a cache
// of built files if their programs are identical.
fs::path FindEmojiFont() {
  for (fs::path folder = fs::canonical("/proc/self/exe"); folder.has_relative_path();
       folder = folder.parent_path()) {
    fs::path font = folder / "content/authored/fonts/NotoColorEmoji.ttf";
    if (fs::exists(font)) return font;
  }
  throw std::runtime_error("there is no emoji font in the build's folder \"content/authored/fonts\"");
}

// The opened emoji font. Each thread has its own object, because FreeType fonts can't be shared between
// threads.
class EmojiFont {
 public:
  EmojiFont() {
    if (FT_Init_FreeType(&library_) != 0 || FT_New_Face(library_, EmojiFontFile().c_str(), 0, &face_) != 0 ||
        FT_Select_Size(face_, 0) != 0) {
      throw std::runtime_error(fmt::format("can't read {}", EmojiFontFile().string()));
    }
  }
  ~EmojiFont() { FT_Done_FreeType(library_); }
  EmojiFont(const EmojiFont&) = delete;
  EmojiFont& operator=(const EmojiFont&) = delete;

  const FT_Bitmap& Paint(char32_t character) {
    const FT_UInt glyph = FT_Get_Char_Index(face_, character);
    if (glyph == 0 || FT_Load_Glyph(face_, glyph, FT_LOAD_COLOR) != 0) {
      throw std::runtime_error(fmt::format("the emoji font has no picture of U+{:X}", uint32_t{character}));
    }
    return face_->glyph->bitmap;
  }

 private:
  FT_Library library_ = nullptr;
  FT_Face face_ = nullptr;
};

}  // namespace

const fs::path& EmojiFontFile() {
  static const fs::path file = FindEmojiFont();
  return file;
}

Picture PaintEmoji(char32_t character) {
  thread_local EmojiFont font;
  const FT_Bitmap& bitmap = font.Paint(character);
  return Picture::FromPremultiplied({static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows)},
                                    bitmap.buffer, bitmap.pitch);
}

char32_t FirstCharacter(const std::string& text) {
  const auto byte = [&](size_t i) { return static_cast<unsigned char>(i < text.size() ? text[i] : 0); };
  const auto lastSixBits = [&](size_t i) { return static_cast<char32_t>(byte(i) & 0x3F); };
  if (byte(0) < 0x80) return byte(0);
  if (byte(0) < 0xE0) return (byte(0) & 0x1Fu) << 6 | lastSixBits(1);
  if (byte(0) < 0xF0) return (byte(0) & 0x0Fu) << 12 | lastSixBits(1) << 6 | lastSixBits(2);
  return (byte(0) & 0x07u) << 18 | lastSixBits(1) << 12 | lastSixBits(2) << 6 | lastSixBits(3);
}

}  // namespace ContentBuilder
