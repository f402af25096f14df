#pragma once

#include <string>
#include <vector>

#include "engine/text/Font.h"
#include "engine/text/Markup.h"

namespace Engine {

enum class HorizontalAlignment { Left, Centre, Right };
ENUM_NAMES(HorizontalAlignment, Left, Centre, Right)
enum class VerticalAlignment { Top, Middle, Bottom };
ENUM_NAMES(VerticalAlignment, Top, Middle, Bottom)

// How a text is set into its rectangle.
struct TextFormat {
  std::string font = "body";
  float size = 32;
  HorizontalAlignment horizontal = HorizontalAlignment::Centre;
  VerticalAlignment vertical = VerticalAlignment::Middle;
  // Goes on in a new line where the rectangle ends.
  bool wraps = true;
  // Times the font's own distance.
  float lineSpacing = 1;
  // Added after every letter, in parts of the size.
  float letterSpacing = 0;
  // Takes the largest size between these at which the text fits, in place of its own.
  bool autoSize = false;
  float minSize = 12, maxSize = 72;
  // Left, bottom, right, top.
  Vec4 margins{0};
  // Ends with "…" when it doesn't fit; otherwise it runs over the edge.
  bool ellipsis = false;
  // Reads the tags in Markup.h. Off, every character is shown as it is.
  bool markup = true;

  friend bool operator==(const TextFormat&, const TextFormat&) = default;
};

// A text broken into lines, with a place for every glyph. Characters are counted as a reader would: a letter
// with its accents, a joined emoji, an inline picture and a line break are one each.
class TextLayout {
 public:
  struct Glyph {
    Font::Choice font;  // its face is none for pictures and line breaks
    uint32_t glyph = 0;
    uint32_t character = 0;
    uint32_t stretch = 0;  // of Stretches(), which has its colour and picture
    char32_t codePoint = 0;
    enum class Kind : uint8_t { Letter, Blank, Hyphen, LineBreak } kind = Kind::Letter;
    bool isShown = false;  // not when it was cut off
    float scale = 1;       // of the text's size
    float advance = 0;     // in parts of the text's size, as the next
    Vec2 offset{0, 0};
    Vec2 pen{0, 0};  // on the base line, in units
  };

  // Takes the text's glyphs from its fonts. Only a change of the text, the font or the size asks for this
  // again.
  void Shape(const std::string& text, const TextFormat& format);
  // Finds the size, breaks lines and places them in the rectangle.
  void Arrange(const TextFormat& format, const Rect& area);

  // How large the text would be at its own size, in lines of at most that width.
  Vec2 Measure(const TextFormat& format, float maxWidth);

  const std::vector<Glyph>& Glyphs() const { return glyphs_; }
  const RichText::Stretch& StretchOf(const Glyph& glyph) const { return rich_.stretches[glyph.stretch]; }
  // The size that was found; the base line and the height of capitals are those of the text's own face.
  float Size() const { return size_; }
  const FontFace* Face() const { return main_.face; }

  int LineCount() const { return static_cast<int>(lines_.size()); }
  int CharacterCount() const { return characterCount_; }
  // Where a character stands, as high as its line. Past the last one is the place of the next to come.
  Rect CharacterRect(int index) const;
  // The character before which a caret comes to stand that is put there.
  int CharacterAt(Vec2 place) const;

 private:
  struct Line {
    size_t begin, end;    // of its glyphs
    float width = 0;      // without blanks at its end
    float scale = 0;      // of its largest letters
    size_t ellipsis = 0;  // the glyph that ends it when it was cut
    Vec2 start{0, 0};     // on the base line, in units
  };

  void CountCharacters();
  void ShapeStretch(size_t stretch, size_t begin, size_t end, const Font& font);
  void ShapeWord(size_t stretch, size_t begin, size_t end, const Font& font);
  void ShapeRun(size_t stretch, size_t begin, size_t end, const Font::Choice& choice);
  void AddGlyph(size_t stretch, size_t codePoint, Glyph glyph);

  // Widths and heights are in parts of the size. False when a word had to be cut.
  bool BreakLines(float width);
  void EndLine(size_t begin, size_t end);
  float Width() const;
  float Height(size_t lineCount) const;
  float FindSize(const TextFormat& format, Vec2 space);
  void CutToFit(Vec2 space);
  void CutLine(Line& line, float width);
  void PlaceLines(const TextFormat& format, const Rect& area);
  float SpaceAbove(VerticalAlignment alignment, const Rect& area) const;
  void PlaceGlyphs(const Line& line);
  Rect RectIn(const Line& line, float x, float width) const;

  RichText rich_;
  std::vector<uint32_t> characterOf_;  // by code point
  Font::Choice main_;
  std::vector<Glyph> glyphs_;
  size_t shapedCount_ = 0;  // of the glyphs; ellipses follow
  std::vector<Line> lines_, measured_;
  int characterCount_ = 0;
  float size_ = 0, lineSpacing_ = 1;
};

}  // namespace Engine
