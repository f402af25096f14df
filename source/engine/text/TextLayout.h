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

// The settings for the layout of a text in its rectangle.
struct TextFormat {
  std::string font = "body";
  float size = 32;
  HorizontalAlignment horizontal = HorizontalAlignment::Centre;
  VerticalAlignment vertical = VerticalAlignment::Middle;
  // If true, a line that is wider than the rectangle continues on the next line.
  bool wraps = true;
  // A factor for the font's own distance between lines.
  float lineSpacing = 1;
  // Additional space after every letter, as a fraction of the font size.
  float letterSpacing = 0;
  // If true, the text has the largest font size between minSize and maxSize at which it fits into the
  // rectangle, instead of `size`.
  bool autoSize = false;
  float minSize = 12, maxSize = 72;
  // The left, bottom, right and top margins.
  Vec4 margins{0};
  // If true, a text that doesn't fit is cut off and ends with "…". Otherwise it extends beyond the rectangle.
  bool ellipsis = false;
  // If true, the tags that Markup.h describes are interpreted. Otherwise every character is shown as it is.
  bool markup = true;

  friend bool operator==(const TextFormat&, const TextFormat&) = default;
};

struct TextGlyph {
  AdjustedFontFace font;  // font.face is null for pictures and line breaks
  uint32_t glyphId = 0;   // the number of the glyph in its font file
  uint32_t characterIndex = 0;
  uint32_t runIndex = 0;  // index of the FormattedRun to which the glyph belongs; see FormatOf
  char32_t codePoint = 0;
  enum class Kind : uint8_t { Letter, Blank, Hyphen, LineBreak } kind = Kind::Letter;
  bool isShown = false;  // false if the text was cut off before this glyph
  float scale = 1;       // relative to the text's font size
  float advance = 0;  // distance to the next glyph; this and `offset` are fractions of the text's font size
  Vec2 offset{0, 0};
  Vec2 pen{0, 0};  // start of the glyph on the baseline, in canvas units
};

// Breaks a text into lines and computes the position of every glyph. Characters are counted as a reader would
// count them: a letter with its accents, a joined emoji, a picture in the text and a line break are one
// character each.
class TextLayout {
 public:
  using Glyph = TextGlyph;

  // Selects the glyphs for a text from its fonts. This must be repeated only if the text or its format has
  // changed.
  void Shape(const std::string& text, const TextFormat& format);
  // Determines the font size, breaks the text into lines, and places them in the rectangle.
  void Arrange(const TextFormat& format, const Rect& area);

  // Returns the width and height that the text and its margins need in the font size `format.size`. If
  // `format.wraps` is true, lines are broken at maxWidth.
  Vec2 Measure(const TextFormat& format, float maxWidth);

  const std::vector<Glyph>& Glyphs() const { return glyphs_; }
  const FormattedRun& FormatOf(const Glyph& glyph) const { return richText_.formattedRuns[glyph.runIndex]; }
  // Returns the font size that Arrange has determined.
  float FontSize() const { return size_; }
  // Returns the main font, from which the baseline and the height of capitals are taken.
  const FontFace* MainFace() const { return mainFace_.face; }

  int LineCount() const { return static_cast<int>(lines_.size()); }
  int CharacterCount() const { return characterCount_; }
  // Returns the place of a character; its height is that of the line. After the last character, this is the
  // place of the next one to be typed.
  Rect CharacterRect(int index) const;
  // Returns the index of the character before which the caret should be placed after a tap at this point.
  int CaretIndexAt(Vec2 point) const;

 private:
  struct Line;

  void CountCharacters();
  // The Shape functions select the glyphs for a part of the text and add them to glyphs_. `begin` and `end`
  // are indices of code points. ShapeLinesOfRun continues to the end of the run, a part of the text with the
  // same format.
  void ShapeLinesOfRun(size_t runIndex, size_t beginInText, const Font& font);
  void ShapePartOfLine(size_t runIndex, size_t begin, size_t end, const Font& font);
  void ShapeWord(size_t runIndex, size_t begin, size_t end, const Font& font);
  void ShapeEachCharacter(size_t runIndex, size_t begin, size_t end, const Font& font);
  void ShapeWithFace(size_t runIndex, size_t begin, size_t end, const AdjustedFontFace& font);
  void AddGlyph(size_t runIndex, size_t codePointIndex, Glyph glyph);
  void AddLetterSpacing(float spacing);

  // BreakLinesAndCheckIfWordsStayWhole, Width, Height, CutOffOverflow and CutOffLine measure lengths as
  // fractions of the font size, the other functions in canvas units. BreakLinesAndCheckIfWordsStayWhole
  // returns false if it had to break a line within a word.
  bool BreakLinesAndCheckIfWordsStayWhole(float width);
  // A character can consist of several glyphs, such as a letter and its accent. Returns the index of the
  // first glyph of the character to which this glyph belongs, but at least `earliestIndex`.
  size_t FirstGlyphOfSameCharacter(size_t glyphIndex, size_t earliestIndex) const;
  void AddLine(size_t begin, size_t end);
  float Width() const;
  float Height(size_t lineCount) const;
  float FindLargestFittingSize(const TextFormat& format, Vec2 space);
  void CutOffOverflow(Vec2 space);
  void CutOffLine(Line& line, float width);
  // Returns an ellipsis in the font, size and colour of a glyph.
  Glyph EllipsisLike(const Glyph& glyph) const;
  void PlaceLines(const TextFormat& format, const Rect& area);
  float OffsetFromTop(VerticalAlignment alignment, const Rect& area) const;
  void PlaceGlyphs(const Line& line);
  Rect RectOnLine(const Line& line, float x, float width) const;
  // Returns the lowest line whose top is above this height, or the first line.
  const Line& LineAtHeight(float y) const;
  // Returns the index of the first character after those that the glyph shows. A ligature shows several.
  uint32_t CharacterIndexAfterGlyph(size_t glyphIndex) const;
  Rect RectAfterLastCharacter() const;

  struct Line {
    size_t begin, end;         // the range of its glyphs
    float width = 0;           // as a fraction of the font size, without the spaces at its end
    float scale = 0;           // the scale of its largest letters
    size_t ellipsisIndex = 0;  // index of the "…" at its end, or 0 if the line wasn't cut off
    Vec2 start{0, 0};          // start of the line on the baseline, in canvas units
  };

  RichText richText_;
  std::vector<uint32_t> characterOf_;  // the index of the character to which each code point belongs
  AdjustedFontFace mainFace_;
  std::vector<Glyph> glyphs_;
  // The number of glyphs that come from the text; the glyphs after them are ellipses.
  size_t glyphCountWithoutEllipses_ = 0;
  std::vector<Line> lines_, linesForMeasuring_;
  int characterCount_ = 0;
  float size_ = 0, lineSpacing_ = 1;
};

}  // namespace Engine
