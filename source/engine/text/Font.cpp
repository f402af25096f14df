#include "engine/text/Font.h"

#include "engine/base/Assets.h"
#include "engine/base/Json.h"
#include "engine/base/Report.h"
#include "engine/files/Content.h"

namespace Engine {
namespace {

constexpr char32_t kEmojiSelector = 0xfe0f;
constexpr int kBoldWeightDifference = 250;  // the difference between the weights of a regular and a bold font

struct FontList {
  std::map<std::string, std::string> fonts;
  std::vector<std::string> fallbacks;
  FIELDS(fonts, fallbacks)
};

FontList ReadFontList() {
  constexpr const char* file = "fonts/fonts.json";
  FontList list;
  if (const auto text = ReadContentText(file)) FromJsonText(*text, list, file);
  // If the fallback fonts lack a character, all other fonts in the list are tried, too.
  for (const auto& [name, fontFile] : list.fonts) list.fallbacks.push_back(fontFile);
  return list;
}

const FontList& ListedFonts() {
  static const FontList list = ReadFontList();
  return list;
}

struct FontStyle {
  bool bold, italic;
};

const FontFace* LoadFace(const std::string& file) {
  const auto found = FindContent("fonts/" + file);
  return FontFace::Load(found ? found->string() : file);
}

// Returns null if there is no file for this style of the font.
const FontFace* LoadFaceOfStyle(const std::string& fontName, FontStyle style) {
  const auto& fonts = ListedFonts().fonts;
  const auto file = fonts.find(fontName + (style.bold ? "-bold" : "") + (style.italic ? "-italic" : ""));
  return file == fonts.end() ? nullptr : LoadFace(file->second);
}

struct FaceWithStyle {
  const FontFace* face = nullptr;
  FontStyle style{};
};

// Loads the font's file whose style is most similar to the wanted one. The face is null if no file of the
// font can be loaded.
FaceWithStyle LoadMostSimilarFace(const std::string& fontName, FontStyle wanted) {
  const std::array<FontStyle, 4> stylesBySimilarity{
      {wanted, {wanted.bold, false}, {false, wanted.italic}, {false, false}}};
  for (const FontStyle style : stylesBySimilarity) {
    if (const FontFace* face = LoadFaceOfStyle(fontName, style)) return {face, style};
  }
  return {};
}

// Loads a fallback font when it is first needed, because most texts don't need any.
const FontFace* Fallback(size_t index) {
  static std::vector<const FontFace*> faces;
  while (faces.size() <= index) faces.push_back(LoadFace(ListedFonts().fallbacks[faces.size()]));
  return faces[index];
}

// Returns null if no fallback font can be loaded.
const FontFace* FirstUsableFallback() {
  for (size_t i = 0; i < ListedFonts().fallbacks.size(); ++i) {
    if (const FontFace* face = Fallback(i)) return face;
  }
  return nullptr;
}

// Returns whether a code point has no visible glyph of its own, such as a joiner or a variation selector.
bool IsInvisible(char32_t codePoint) {
  return (codePoint >= 0x200b && codePoint <= 0x200f) || (codePoint >= 0xfe00 && codePoint <= 0xfe0f) ||
         (codePoint >= 0xe0000 && codePoint < 0xe1000) || codePoint == 0xad || codePoint == 0x2060 ||
         codePoint == 0xfeff;
}

bool HasAllGlyphs(const FontFace* face, std::u32string_view characters) {
  return face &&
         std::ranges::all_of(characters, [face](char32_t c) { return face->Has(c) || IsInvisible(c); });
}

}  // namespace

const Font& Font::Get(const std::string& name, bool bold, bool italic) {
  const std::string key = name + (bold ? "*" : "") + (italic ? "/" : "");
  return *Assets::Load<const Font>(key, Assets::Keep::Forever,
                                   [&] { return std::shared_ptr<Font>(new Font(name, bold, italic)); });
}

Font::Font(const std::string& name, bool bold, bool italic) : isItalic_(italic) {
  const auto [face, availableStyle] = LoadMostSimilarFace(name, {bold, italic});
  if (!face) {
    ReportError("There is no font \"{}\"", name);
    mainFace_.face = FirstUsableFallback();
    return;
  }
  // If the font file lacks bold or italic letters, they are created from its normal ones when they are drawn.
  const bool mustMakeBold = bold && !availableStyle.bold, mustSlant = italic && !availableStyle.italic;
  weight_ = face->Weight() + (mustMakeBold ? kBoldWeightDifference : 0);
  mainFace_ = AdjustSizeAndStyle(*face);
  mainFace_.slanted = mustSlant;
}

AdjustedFontFace Font::AdjustSizeAndStyle(const FontFace& face) const {
  if (face.HasColors()) return {&face};
  const float scale = mainFace_.face ? mainFace_.face->LetterHeight() / face.LetterHeight() : 1;
  return {&face, scale, static_cast<uint8_t>(std::max(0, weight_ - face.Weight()) / 10), isItalic_};
}

bool Font::HasAllCharacters(std::u32string_view characters) const {
  return characters.find(kEmojiSelector) == std::u32string_view::npos &&
         HasAllGlyphs(mainFace_.face, characters);
}

std::optional<AdjustedFontFace> Font::FindFaceFor(std::u32string_view characters) const {
  if (HasAllCharacters(characters)) return mainFace_;
  const bool asEmoji = characters.find(kEmojiSelector) != std::u32string_view::npos;
  for (const bool onlyColors : {asEmoji, false}) {
    for (size_t i = 0; i < ListedFonts().fallbacks.size(); ++i) {
      const FontFace* face = Fallback(i);
      if (HasAllGlyphs(face, characters) && face->HasColors() >= onlyColors) return AdjustSizeAndStyle(*face);
    }
  }
  return std::nullopt;
}

}  // namespace Engine
