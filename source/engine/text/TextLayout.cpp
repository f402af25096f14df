/*
 * Turns a text into positioned glyphs in two stages. Shape interprets the tags, assigns code
 * points to characters and fills glyphs_ with advances that are fractions of the font size.
 * Arrange then chooses the size, divides the glyphs into lines, cuts them off if the format asks
 * for it, and sets the pens. It can try many sizes without shaping again, because the advances
 * don't depend on the size it chooses. CharacterRect and CaretIndexAt read the pens, so Arrange
 * must have run after the last Shape.
 */
#include "engine/text/TextLayout.h"

#include <hb.h>
#include <utf8proc.h>

#include "engine/base/Utf8.h"

namespace Engine {
namespace {

using Kind = TextLayout::Glyph::Kind;

constexpr float kUnlimited = 1e9f;
// Allows for rounding errors, so that a text fits into the size that Measure has returned.
constexpr float kTolerance = 1e-3f;
constexpr char32_t kEllipsis = 0x2026;

// Returns the minimum width of a character. Only spaces in bold fonts have one: between bold letters, which
// usually have outlines, the fonts' own spaces are too narrow.
float MinAdvance(char32_t c, const FontFace& face) {
  constexpr int kBold = 700;
  return (c == ' ' || c == 0xa0) && face.Weight() >= kBold ? 0.32f : 0;
}

// Returns how much more space a letter gets in its line if it is made bold. This is only half of the width
// that boldness adds to the letter, so the gaps between bold letters are smaller.
float AddedAdvance(uint8_t boldness) {
  return FontFace::AddedWidth(boldness) / 2;
}

bool IsBlank(char32_t c) {
  return c == ' ' || c == '\t' || c == 0x200b || c == 0x3000 || (c >= 0x2000 && c <= 0x200a && c != 0x2007);
}

Kind KindOf(char32_t c) {
  if (c == '\n') return Kind::LineBreak;
  if (IsBlank(c)) return Kind::Blank;
  return c == '-' || c == 0x2010 || c == 0x2013 || c == 0x2014 ? Kind::Hyphen : Kind::Letter;
}

bool IsLetter(char32_t c) {
  const auto category = utf8proc_category(static_cast<utf8proc_int32_t>(c));
  return category >= UTF8PROC_CATEGORY_LU && category <= UTF8PROC_CATEGORY_LO;
}

// Selects and positions the glyphs for a part of a text. The result is valid until the next call.
hb_buffer_t* ShapeWithHarfBuzz(const std::u32string& text, size_t begin, size_t end, const FontFace& face) {
  static hb_buffer_t* const buffer = hb_buffer_create();
  hb_buffer_clear_contents(buffer);
  // HarfBuzz gets the whole text and a range in it, so it sees the neighbouring letters, which
  // matters for scripts whose letters join. Clusters thus are indices into the whole text, as
  // ShapeWithFace expects.
  hb_buffer_add_codepoints(buffer, reinterpret_cast<const hb_codepoint_t*>(text.data()),
                           static_cast<int>(text.size()), static_cast<unsigned>(begin),
                           static_cast<int>(end - begin));
  hb_buffer_guess_segment_properties(buffer);
  // Selects digits that are as high as capitals. Some fonts contain them, but use others by default.
  constexpr hb_feature_t digitsOfEqualHeight{HB_TAG('l', 'n', 'u', 'm'), 1, HB_FEATURE_GLOBAL_START,
                                             HB_FEATURE_GLOBAL_END};
  hb_shape(face.Shaper(), buffer, &digitsOfEqualHeight, 1);
  return buffer;
}

}  // namespace

void TextLayout::Shape(const std::string& text, const TextFormat& format) {
  richText_ = format.markup ? ReadMarkup(text, format.size) : ReadPlainText(text);
  // Must come before shaping, since it replaces tabs in the text and fills characterOf_, which
  // AddGlyph and ShapeEachCharacter read.
  CountCharacters();
  glyphs_.clear();
  mainFace_ = Font::Get(format.font).Main();
  // Without a main font no glyphs are made, and the later steps return before they would
  // dereference the null face.
  const size_t runCount = mainFace_.face ? richText_.formattedRuns.size() : 0;
  for (size_t runIndex = 0, begin = 0; runIndex < runCount; ++runIndex) {
    const FormattedRun& run = richText_.formattedRuns[runIndex];
    ShapeLinesOfRun(runIndex, begin, Font::Get(format.font, run.bold, run.italic));
    begin = run.end;
  }
  glyphCountWithoutEllipses_ = glyphs_.size();
  if (format.letterSpacing != 0) AddLetterSpacing(format.letterSpacing);
}

void TextLayout::ShapeLinesOfRun(size_t runIndex, size_t beginInText, const Font& font) {
  const size_t runEnd = richText_.formattedRuns[runIndex].end;
  while (beginInText < runEnd) {
    // Without a further line break, find returns npos and the run's end is used. If "ab\ncd" is
    // one run, the parts are 0 to 2 and 3 to 5, with a glyph for the line break between them.
    const size_t lineEnd = std::min(richText_.codePoints.find('\n', beginInText), runEnd);
    ShapePartOfLine(runIndex, beginInText, lineEnd, font);
    const bool endsWithLineBreak = lineEnd < runEnd;
    if (endsWithLineBreak) AddGlyph(runIndex, lineEnd, {});
    beginInText = lineEnd + 1;
  }
}

void TextLayout::AddLetterSpacing(float spacing) {
  for (size_t i = 0; i < glyphCountWithoutEllipses_; ++i) {
    // Only the last glyph of a character gets the space, so that an accent isn't moved away from
    // its letter.
    const bool endsCharacter =
        i + 1 == glyphCountWithoutEllipses_ || glyphs_[i + 1].characterIndex != glyphs_[i].characterIndex;
    if (endsCharacter) glyphs_[i].advance += spacing * glyphs_[i].scale;
  }
}

void TextLayout::CountCharacters() {
  characterOf_.clear();
  CharacterBreaks breaks;
  uint32_t count = 0;
  for (char32_t& codePoint : richText_.codePoints) {
    // ShapeWithFace drops control characters, so a tab would disappear if it didn't become a space
    // here.
    if (codePoint == '\t') codePoint = ' ';
    count += breaks.StartsNewCharacter(codePoint);
    characterOf_.push_back(count - 1);
  }
  characterCount_ = static_cast<int>(count);
}

// Skips the word at `index` and the blanks after it. Returns the index of the next word, but at most `end`.
static size_t FindNextWord(std::u32string_view text, size_t index, size_t end) {
  while (index < end && !IsBlank(text[index])) ++index;
  while (index < end && IsBlank(text[index])) ++index;
  return index;
}

void TextLayout::ShapePartOfLine(size_t runIndex, size_t begin, size_t end, const Font& font) {
  if (begin == end) return;
  if (const SpriteRef& sprite = richText_.formattedRuns[runIndex].sprite) {
    // The minimum of 1 prevents a division by zero. If ascent and descent add up to 1.2, a picture
    // of 64 by 32 gets the advance 2.4.
    const Vec2 size = glm::max(sprite->Size(), Vec2(1));
    const float drawnHeight = mainFace_.face->Ascent() + mainFace_.face->Descent();
    AddGlyph(runIndex, begin, {.advance = size.x / size.y * drawnHeight});
    return;
  }
  const std::u32string_view letters = std::u32string_view(richText_.codePoints).substr(begin, end - begin);
  if (font.HasAllCharacters(letters)) return ShapeWithFace(runIndex, begin, end, font.Main());
  while (begin < end) {
    const size_t nextWord = FindNextWord(richText_.codePoints, begin, end);
    ShapeWord(runIndex, begin, nextWord, font);
    begin = nextWord;
  }
}

// If the font lacks a letter of a word, the whole word is taken from another font that has all its
// characters, because that looks better. If there is no such font, or if the font lacks only a symbol, just
// the missing characters are taken from other fonts.
void TextLayout::ShapeWord(size_t runIndex, size_t begin, size_t end, const Font& font) {
  const std::u32string_view word = std::u32string_view(richText_.codePoints).substr(begin, end - begin);
  const auto isMissingLetter = [&](char32_t c) { return IsLetter(c) && !font.HasAllCharacters({&c, 1}); };
  // If a word lacks just a star, this is true and the word is split. If it lacks a letter, this is
  // false and one font is sought for the whole word.
  const bool lacksOnlySymbols = std::ranges::none_of(word, isMissingLetter) && !font.HasAllCharacters(word);
  const auto faceForWholeWord = lacksOnlySymbols ? std::nullopt : font.FindFaceFor(word);
  if (faceForWholeWord) return ShapeWithFace(runIndex, begin, end, *faceForWholeWord);
  ShapeEachCharacter(runIndex, begin, end, font);
}

// Goes by characters instead of code points, because the parts of a joined emoji must be shaped
// together to be combined.
void TextLayout::ShapeEachCharacter(size_t runIndex, size_t begin, size_t end, const Font& font) {
  while (begin < end) {
    size_t nextCharacter = begin + 1;
    while (nextCharacter < end && characterOf_[nextCharacter] == characterOf_[begin]) ++nextCharacter;
    const auto character = std::u32string_view(richText_.codePoints).substr(begin, nextCharacter - begin);
    ShapeWithFace(runIndex, begin, nextCharacter, font.FindFaceFor(character).value_or(font.Main()));
    begin = nextCharacter;
  }
}

void TextLayout::ShapeWithFace(size_t runIndex, size_t begin, size_t end, const AdjustedFontFace& font) {
  hb_buffer_t* const shapedText = ShapeWithHarfBuzz(richText_.codePoints, begin, end, *font.face);
  unsigned glyphCount = 0;
  const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(shapedText, &glyphCount);
  const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(shapedText, &glyphCount);
  const float emPerFontUnit = 1 / font.face->FontUnitsPerEm();
  for (unsigned i = 0; i < glyphCount; ++i) {
    // The cluster is the index of the first code point that the glyph shows. A ligature of "ffi"
    // at 4 is one glyph with cluster 4, and CharacterIndexAfterGlyph later infers the other two
    // characters from the next glyph.
    const size_t codePointIndex = infos[i].cluster;
    const char32_t codePoint = richText_.codePoints[codePointIndex];
    const bool isControlCharacter = codePoint < ' ';
    if (isControlCharacter) continue;
    const uint32_t glyphId = infos[i].codepoint;
    const bool isMissing = glyphId == 0;
    float advance =
        isMissing ? font.face->AdvanceOf(0) : static_cast<float>(positions[i].x_advance) * emPerFontUnit;
    // Accents drawn over the preceding letter have no advance and must not get one, or the next
    // letter would move away.
    if (advance > 0) {
      advance = std::max(advance, MinAdvance(codePoint, *font.face));
      advance += AddedAdvance(font.boldness);
    }
    const Vec2 offset = Vec2(positions[i].x_offset, positions[i].y_offset) * emPerFontUnit;
    AddGlyph(runIndex, codePointIndex,
             {.font = font, .glyphId = glyphId, .advance = advance, .offset = offset});
  }
}

void TextLayout::AddGlyph(size_t runIndex, size_t codePointIndex, Glyph glyph) {
  glyph.runIndex = static_cast<uint32_t>(runIndex);
  glyph.characterIndex = characterOf_[codePointIndex];
  glyph.codePoint = richText_.codePoints[codePointIndex];
  glyph.kind = KindOf(glyph.codePoint);
  // Callers pass unscaled values. With a run scale of 0.5 and a font scale of 1.2, an advance of
  // 0.5 becomes 0.3 of the text's font size.
  glyph.scale = richText_.formattedRuns[runIndex].scale * glyph.font.scale;
  glyph.advance *= glyph.scale;
  glyph.offset *= glyph.scale;
  glyphs_.push_back(glyph);
}

void TextLayout::Arrange(const TextFormat& format, const Rect& area) {
  const Vec4 margins = format.margins;
  const Rect inner{area.x + margins.x, area.y + margins.y, std::max(0.f, area.width - margins.x - margins.z),
                   std::max(0.f, area.height - margins.y - margins.w)};
  // Removes the ellipses that an earlier Arrange has appended; otherwise they would accumulate.
  glyphs_.resize(glyphCountWithoutEllipses_);
  lineSpacing_ = format.lineSpacing;
  size_ = format.autoSize ? FindLargestFittingSize(format, inner.Size()) : format.size;
  // Needed even after the search for a size, because lines_ then belongs to the last size tried,
  // not necessarily the chosen one.
  BreakLinesAndCheckIfWordsStayWhole(format.wraps ? inner.width / size_ : kUnlimited);
  if (format.ellipsis) CutOffOverflow(inner.Size() / size_);
  PlaceLines(format, inner);
}

Vec2 TextLayout::Measure(const TextFormat& format, float maxWidth) {
  const Vec2 margins{format.margins.x + format.margins.z, format.margins.y + format.margins.w};
  // The functions below work on lines_, so the arranged lines are set aside and restored
  // afterwards. With a maxWidth of 300, side margins of 10 each and size 20, a line can be 14 font
  // sizes wide.
  std::swap(lines_, linesForMeasuring_);
  lineSpacing_ = format.lineSpacing;
  BreakLinesAndCheckIfWordsStayWhole(format.wraps ? (maxWidth - margins.x) / format.size : kUnlimited);
  const Vec2 size = Vec2(Width(), Height(lines_.size())) * format.size;
  std::swap(lines_, linesForMeasuring_);
  return size + margins;
}

// Fills each line as far as possible, and returns to the last possible break when a glyph is too
// wide. If the glyphs of "abc defg" have the advance 1 and the width is 5, "e" is too wide, so the
// first line ends after the space and the loop resumes at "d".
bool TextLayout::BreakLinesAndCheckIfWordsStayWhole(float width) {
  lines_.clear();
  bool hasOnlyWholeWords = true;
  size_t lineBegin = 0, nextGlyph = 0, lastPossibleBreak = 0;
  float lineWidth = 0;
  const auto continueOnNewLineFrom = [&](size_t glyphIndex) {
    AddLine(lineBegin, glyphIndex);
    lineBegin = nextGlyph = lastPossibleBreak = glyphIndex;
    lineWidth = 0;
  };
  while (nextGlyph < glyphCountWithoutEllipses_) {
    const size_t i = nextGlyph++;
    const Glyph& glyph = glyphs_[i];
    lineWidth += glyph.advance;
    const bool isFirstOfLine = i == lineBegin;
    // The first glyph of a line is accepted at any width, so the loop makes progress even if the
    // width is zero or negative.
    const bool isTooWide = lineWidth > width + kTolerance && !isFirstOfLine;
    // The minus of "-5" follows no letter and stays with its number, whereas "well-known" can be
    // broken after its hyphen.
    const bool isHyphenAfterLetter =
        glyph.kind == Kind::Hyphen && !isFirstOfLine && glyphs_[i - 1].kind == Kind::Letter;
    // Blanks are handled before the width is checked, so they may extend beyond the line instead
    // of starting the next one.
    if (glyph.kind == Kind::Blank) {
      lastPossibleBreak = i + 1;
    } else if (glyph.kind == Kind::LineBreak) {
      continueOnNewLineFrom(i + 1);
    } else if (isTooWide) {
      const bool isWordLongerThanLine = lastPossibleBreak == lineBegin;
      if (isWordLongerThanLine) {
        hasOnlyWholeWords = false;
        // Breaks before the character that doesn't fit. At least one glyph must stay on the line,
        // or the loop would start again at the same place forever.
        lastPossibleBreak = FirstGlyphOfSameCharacter(i, /*earliestIndex=*/lineBegin + 1);
      }
      continueOnNewLineFrom(lastPossibleBreak);
    } else if (isHyphenAfterLetter) {
      lastPossibleBreak = i + 1;
    }
  }
  // Added even if it's empty, so lines_ has at least one line, and a text that ends with a line
  // break gets an empty last line.
  AddLine(lineBegin, glyphCountWithoutEllipses_);
  return hasOnlyWholeWords;
}

size_t TextLayout::FirstGlyphOfSameCharacter(size_t glyphIndex, size_t earliestIndex) const {
  while (glyphIndex > earliestIndex &&
         glyphs_[glyphIndex - 1].characterIndex == glyphs_[glyphIndex].characterIndex)
    --glyphIndex;
  return glyphIndex;
}

void TextLayout::AddLine(size_t begin, size_t end) {
  Line line{begin, end};
  float lineWidth = 0;
  for (size_t i = begin; i < end; ++i) {
    const Glyph& glyph = glyphs_[i];
    lineWidth += glyph.advance;
    line.scale = std::max(line.scale, FormatOf(glyph).scale);
    const bool isVisible = glyph.kind == Kind::Letter || glyph.kind == Kind::Hyphen;
    // Blanks count only once a visible glyph follows them: "a b " with advances of 1 has the width
    // 3.
    if (isVisible) line.width = lineWidth;
  }
  if (begin == end) line.scale = 1;
  lines_.push_back(line);
}

float TextLayout::Width() const {
  float widest = 0;
  for (const Line& line : lines_) widest = std::max(widest, line.width);
  return widest;
}

float TextLayout::Height(size_t lineCount) const {
  if (!mainFace_.face || lineCount == 0) return 0;
  // For an ascent of 0.9, a descent of 0.3 and a line distance of 1.2, three lines of scale 1 need
  // 3.6. PlaceLines must use the same distances, or the vertical alignment would be wrong.
  float height =
      mainFace_.face->Ascent() * lines_[0].scale + mainFace_.face->Descent() * lines_[lineCount - 1].scale;
  for (size_t i = 1; i < lineCount; ++i)
    height += mainFace_.face->LineHeight() * lineSpacing_ * lines_[i].scale;
  return height;
}

float TextLayout::FindLargestFittingSize(const TextFormat& format, Vec2 space) {
  const auto fits = [&](float size) {
    const Vec2 available = space / size;
    return BreakLinesAndCheckIfWordsStayWhole(format.wraps ? available.x : kUnlimited) &&
           Width() <= available.x + kTolerance && Height(lines_.size()) <= available.y + kTolerance;
  };
  if (fits(format.maxSize)) return format.maxSize;
  // Steps of half a unit are accurate enough, and limit the number of different font sizes.
  constexpr float kStepsPerUnit = 2;
  // A binary search between a size that is taken to fit and one that doesn't. With 12 and 72, the
  // bounds are 24 and 144 steps, and 42 units are tried first. minSize isn't tested; it's
  // returned, rounded down to half a unit, if no larger size tried fits.
  int fittingSteps = static_cast<int>(format.minSize * kStepsPerUnit),
      tooLargeSteps = static_cast<int>(format.maxSize * kStepsPerUnit);
  while (tooLargeSteps - fittingSteps > 1) {
    const int middle = (fittingSteps + tooLargeSteps) / 2;
    if (fits(static_cast<float>(middle) / kStepsPerUnit)) {
      fittingSteps = middle;
    } else {
      tooLargeSteps = middle;
    }
  }
  return static_cast<float>(fittingSteps) / kStepsPerUnit;
}

void TextLayout::CutOffOverflow(Vec2 space) {
  size_t count = 1;
  while (count < lines_.size() && Height(count + 1) <= space.y + kTolerance) ++count;
  const bool isTooTall = count < lines_.size();
  lines_.resize(count);
  for (Line& line : lines_) {
    const bool endsText = isTooTall && &line == &lines_.back();
    if (endsText || line.width > space.x + kTolerance) CutOffLine(line, space.x);
  }
}

void TextLayout::CutOffLine(Line& line, float width) {
  if (line.begin == line.end) return;
  Glyph ellipsis = EllipsisLike(glyphs_[line.begin]);
  float lineWidth = 0;
  size_t end = line.begin;
  for (; end < line.end && glyphs_[end].kind != Kind::LineBreak; ++end) {
    // Reserves room for the ellipsis: with advances of 1 and a width of 5, four glyphs are kept.
    // If none fits beside it, the line shows the ellipsis alone.
    if (lineWidth + glyphs_[end].advance + ellipsis.advance > width) break;
    lineWidth += glyphs_[end].advance;
  }
  while (end > line.begin && glyphs_[end - 1].kind == Kind::Blank) lineWidth -= glyphs_[--end].advance;
  const bool isAnyGlyphKept = end > line.begin;
  const size_t lastKeptOrFirstCutGlyph = isAnyGlyphKept ? end - 1 : line.begin;
  ellipsis.characterIndex = glyphs_[lastKeptOrFirstCutGlyph].characterIndex;
  line.end = end;
  line.width = lineWidth + ellipsis.advance;
  // The index can't be 0, which stands for no ellipsis, because the glyphs of this line come
  // before it.
  line.ellipsisIndex = glyphs_.size();
  glyphs_.push_back(ellipsis);
}

TextLayout::Glyph TextLayout::EllipsisLike(const Glyph& glyph) const {
  Glyph ellipsis = glyph;
  if (!ellipsis.font.face || !ellipsis.font.face->Has(kEllipsis)) ellipsis.font = mainFace_;
  ellipsis.codePoint = kEllipsis;
  ellipsis.kind = Kind::Letter;
  ellipsis.glyphId = ellipsis.font.face->GlyphOf(kEllipsis);
  ellipsis.scale = FormatOf(ellipsis).scale * ellipsis.font.scale;
  ellipsis.advance = ellipsis.font.face->AdvanceOf(ellipsis.glyphId) * ellipsis.scale;
  ellipsis.offset = {0, 0};
  return ellipsis;
}

static float FractionOfFreeSpaceOnLeft(HorizontalAlignment alignment) {
  if (alignment == HorizontalAlignment::Left) return 0;
  return alignment == HorizontalAlignment::Centre ? 0.5f : 1;
}

void TextLayout::PlaceLines(const TextFormat& format, const Rect& area) {
  // PlaceGlyphs sets this again for the glyphs that are still in a line, so those cut off stay
  // hidden.
  for (Glyph& glyph : glyphs_) glyph.isShown = false;
  if (!mainFace_.face) return;
  float baseline =
      area.Top() - mainFace_.face->Ascent() * lines_[0].scale * size_ - OffsetFromTop(format.vertical, area);
  for (Line& line : lines_) {
    const bool isFirstLine = &line == &lines_[0];
    if (!isFirstLine) baseline -= mainFace_.face->LineHeight() * lineSpacing_ * line.scale * size_;
    // Negative if the line is too wide: with -20, a centred line extends 10 units beyond the area
    // on both sides.
    const float freeSpace = area.width - line.width * size_;
    line.start = {area.x + freeSpace * FractionOfFreeSpaceOnLeft(format.horizontal), baseline};
    PlaceGlyphs(line);
  }
}

float TextLayout::OffsetFromTop(VerticalAlignment alignment, const Rect& area) const {
  const float freeSpace = area.height - Height(lines_.size()) * size_;
  if (alignment == VerticalAlignment::Top) return 0;
  if (alignment == VerticalAlignment::Bottom) return freeSpace;
  // A text that is too high extends equally far beyond top and bottom. Returning here also keeps
  // the clamp's range valid.
  if (freeSpace <= 0) return freeSpace / 2;
  // A text looks vertically centred if the part from the top of its capitals to its last baseline is in the
  // middle.
  const float spaceAboveCapitals =
      (mainFace_.face->Ascent() - mainFace_.face->CapitalHeight()) * lines_[0].scale * size_;
  const float spaceBelowLastBaseline = mainFace_.face->Descent() * lines_.back().scale * size_;
  // With a free space of 40, 10 above the capitals and 14 below the baseline, the offset is 22,
  // which leaves 32 on either side of the visible letters.
  const float offsetThatCentresVisibleLetters = (freeSpace + spaceBelowLastBaseline - spaceAboveCapitals) / 2;
  return std::clamp(offsetThatCentresVisibleLetters, 0.f, freeSpace);
}

void TextLayout::PlaceGlyphs(const Line& line) {
  Vec2 pen = line.start;
  const auto place = [&](Glyph& glyph) {
    glyph.pen = pen;
    glyph.isShown = true;
    pen.x += glyph.advance * size_;
  };
  for (size_t i = line.begin; i < line.end; ++i) place(glyphs_[i]);
  if (line.ellipsisIndex) place(glyphs_[line.ellipsisIndex]);
}

Rect TextLayout::RectOnLine(const Line& line, float x, float width) const {
  const float scale = line.scale * size_;
  const float below = mainFace_.face->Descent() * scale, above = mainFace_.face->Ascent() * scale;
  return {x, line.start.y - below, width, below + above};
}

Rect TextLayout::CharacterRect(int index) const {
  if (!mainFace_.face || lines_.empty()) return {};
  const auto wanted = static_cast<uint32_t>(std::max(index, 0));
  for (const Line& line : lines_) {
    for (size_t i = line.begin; i < line.end; ++i) {
      const uint32_t firstCharacter = glyphs_[i].characterIndex, endCharacter = CharacterIndexAfterGlyph(i);
      const bool containsWanted = firstCharacter <= wanted && wanted < endCharacter;
      if (!containsWanted) continue;
      // The characters of a ligature have equal parts of its width.
      const float characterWidth =
          glyphs_[i].advance * size_ / static_cast<float>(endCharacter - firstCharacter);
      // If a ligature of the characters 4 to 6 is 30 units wide, character 5 starts 10 units after
      // its pen.
      const auto charactersBefore = static_cast<float>(wanted - firstCharacter);
      return RectOnLine(line, glyphs_[i].pen.x + characterWidth * charactersBefore, characterWidth);
    }
  }
  return RectAfterLastCharacter();
}

uint32_t TextLayout::CharacterIndexAfterGlyph(size_t glyphIndex) const {
  const bool isLastGlyphOfText = glyphIndex + 1 >= glyphCountWithoutEllipses_;
  return isLastGlyphOfText ? characterCount_ : glyphs_[glyphIndex + 1].characterIndex;
}

Rect TextLayout::RectAfterLastCharacter() const {
  const Line& last = lines_.back();
  // In an empty line, last.end - 1 would be a glyph of another line, or none at all.
  const bool isEmpty = last.begin == last.end;
  const float end =
      isEmpty ? last.start.x : glyphs_[last.end - 1].pen.x + glyphs_[last.end - 1].advance * size_;
  return RectOnLine(last, end, 0);
}

int TextLayout::CaretIndexAt(Vec2 point) const {
  if (lines_.empty() || !mainFace_.face) return 0;
  const Line& line = LineAtHeight(point.y);
  for (size_t i = line.begin; i < line.end; ++i) {
    const Glyph& glyph = glyphs_[i];
    const float middleOfGlyph = glyph.pen.x + glyph.advance * size_ / 2;
    // The caret position after the last glyph of a line is the start of the next line, so a tap
    // beyond the end puts the caret before that glyph.
    const bool wouldCaretMoveToNextLine = i + 1 == line.end && &line != &lines_.back();
    if (point.x < middleOfGlyph || wouldCaretMoveToNextLine) return static_cast<int>(glyph.characterIndex);
  }
  return characterCount_;
}

const TextLayout::Line& TextLayout::LineAtHeight(float y) const {
  const Line* lineAtHeight = &lines_[0];
  for (const Line& line : lines_) {
    const bool isBelowTopOfLine = y < RectOnLine(line, 0, 0).Top();
    // Lines are stored from top to bottom, so the last match is the lowest. A point above the text
    // matches none and gets the first line.
    if (isBelowTopOfLine) lineAtHeight = &line;
  }
  return *lineAtHeight;
}

}  // namespace Engine
