/*
 * Follows text from markup to drawn quads and checks each stage by a result that is easy to read.
 * Parsed markup is turned back into a short notation, line breaks are worked out from the
 * positions of characters, and drawing is checked by counting quads, where a space draws none.
 * Texts live on the canvas of a test world, while the parser, the glyph atlas, the UTF-8 functions
 * and the number format are tested without one.
 */
#include "engine/base/Utf8.h"
#include "engine/canvas/Canvases.h"
#include "engine/canvas/Text.h"
#include "engine/text/Markup.h"
#include "engine/text/Numbers.h"
#include "support/TestWorld.h"

using namespace Engine;
using testing::ElementsAre;

namespace {

// Describes formatted text, for example "plain{b bold}{i x0.5 small slanted}".
std::string Describe(const RichText& rich) {
  std::string text;
  // A run stores only its exclusive end, so it begins where the one before it ended. Formats at
  // their default value are left out.
  size_t begin = 0;
  for (const auto& run : rich.formattedRuns) {
    std::string format;
    if (run.bold) format += "b ";
    if (run.italic) format += "i ";
    if (run.scale != 1) format += fmt::format("x{} ", run.scale);
    if (run.alpha != 1) format += fmt::format("a{:.1f} ", run.alpha);
    if (run.color) format += ToJson(*run.color).get<std::string>() + " ";
    const std::string textOfRun = ToUtf8(rich.codePoints.substr(begin, run.end - begin));
    text += format.empty() ? textOfRun : "{" + format + textOfRun + "}";
    begin = run.end;
  }
  return text;
}

struct TextTest : testing::Test {
  TestWorld stage;

  Text& Make(const std::string& text, Vec2 size = {400, 200}) {
    auto& node = static_cast<RectNode&>(stage.Canvas().AddChild("text"));
    node.SetSize(size);
    auto& made = node.Add<Text>();
    made.text = text;
    return made;
  }

  static std::vector<std::string> LinesOf(Text& text) {
    std::vector<std::string> lines;
    // The y axis points up, so a character with a smaller y starts a new line. The huge first
    // value makes the first character start one too, without which lines.back() would have no
    // element. An empty text gives no lines.
    float previousY = 1e9f;
    const auto characters = Characters(text.text);
    for (size_t i = 0; i < characters.size(); ++i) {
      const float y = text.CharacterRect(static_cast<int>(i)).y;
      const bool isBelowPreviousCharacter = y < previousY;
      if (isBelowPreviousCharacter) lines.emplace_back();
      previousY = y;
      lines.back() += characters[i];
    }
    return lines;
  }

  // Steps first, so that the list shows the latest changes. The result refers to the live draw
  // list, so tests that compare two states must copy it.
  const std::vector<Quad>& Quads() {
    stage.Step();
    return stage.world.Get<Canvases>().GetDrawList().Quads();
  }
};

}  // namespace

TEST(MarkupTest, TagsFormatTextAndUnknownTagsStayAsWritten) {
  // Sizes are relative to the base size of 30, so 60 gives x2. A closing tag returns to the outer
  // value, as after "green", where the text is red again. Opening tags that can't be read stay as
  // text, but a closing tag without a partner disappears.
  const std::vector<std::pair<const char*, const char*>> cases{
      {"a <b>bold <i>both</i></b> z", "a {b bold }{b i both} z"},
      {"<size=50%>half</size> <size=60>double</size>", "{x0.5 half} {x2 double}"},
      {"<color=#ff0000>red <color=#00ff0080>green</color> red</color>.",
       "{#ff0000ff red }{#00ff0080 green}{#ff0000ff  red}."},
      {"<alpha=#00>hid<alpha=#FF>den", "{a0.0 hid}den"},
      {"one<br>two", "one\ntwo"},
      {"1 < 2 > 0 <tag> <color=red> <size=x> </b>", "1 < 2 > 0 <tag> <color=red> <size=x> "},
      {"<", "<"},
  };
  for (const auto& [text, expected] : cases) EXPECT_EQ(Describe(ReadMarkup(text, 30)), expected);
  EXPECT_EQ(Describe(ReadPlainText("<b>typed")), "<b>typed");
}

TEST_F(TextTest, LinesBreakBetweenWordsAndOnlyThenWithinThem) {
  struct Case {
    const char* text;
    float width;
    std::vector<std::string> lines;
  };
  // A space or hyphen stays on the line that it ends. A no-break space allows no break, so at a
  // width of 50 only the c moves down. "amphora" offers no place for a break and is therefore
  // split within the word.
  const std::vector<Case> cases{
      {"one two three", 1000, {"one two three"}},
      {"one two three", 130, {"one two ", "three"}},
      {"one\n\ntwo", 110, {"one\n", "\n", "two"}},
      {"half-hidden", 110, {"half-", "hidden"}},
      {"a\u00a0b c", 50, {"a\u00a0b ", "c"}},
      {"amphora", 70, {"amp", "hora"}},
      {"", 100, {}},
  };
  for (const Case& c : cases) EXPECT_EQ(LinesOf(Make(c.text, {c.width, 400})), c.lines) << c.text;
}

TEST_F(TextTest, EveryCharacterIsFoundInSomeFont) {
  TextLayout layout;
  // Glyph 0 is what a font shows for a character it lacks, so this counts the characters that no
  // font could supply.
  const auto boxes = [&](const std::string& text) {
    layout.Shape(text, {});
    return std::ranges::count_if(layout.Glyphs(), [](const auto& glyph) { return glyph.glyphId == 0; });
  };
  EXPECT_EQ(boxes("Łódź Győr Iași İstanbul ß Ångström Ελληνικά Музей Їжак e\u0301"), 0);
  EXPECT_EQ(boxes("𓀕𓂀𓃤 ←→⇒ ★✓ 🏺👩‍🚀🇪🇬❤️ 1️⃣"), 0);
  EXPECT_EQ(boxes("no font has \ue000"), 1);
  layout.Shape("👩‍🚀🇪🇬e\u0301", {});
  EXPECT_EQ(layout.CharacterCount(), 3);
}

TEST_F(TextTest, AutoSizeTakesTheLargestSizeThatFits) {
  Text& small = Make("OK");
  small.SetAutoSize(true);
  EXPECT_EQ(small.FontSize(), small.maxSize);
  for (const char* words : {"Benachrichtigungseinstellungen", "Energie auffüllen und sofort weiterspielen"}) {
    Text& text = Make(words, {260, 80});
    text.autoSize = true;
    const float found = text.FontSize();
    text.autoSize = false;
    const auto fits = [&](float size) {
      text.SetFontSize(size);
      const Vec2 needed = text.PreferredSize(260);
      const auto lines = LinesOf(text);
      // Each line that ends at a word gap keeps its space, and only the last line has none, which
      // the -1 takes away. A word split over two lines adds one more line without a space.
      const auto brokenWords =
          std::ranges::count_if(lines, [](auto& line) { return !line.ends_with(' '); }) - 1;
      return brokenWords == 0 && needed.x <= 260 && needed.y <= 80;
    };
    EXPECT_TRUE(fits(found)) << words;
    EXPECT_FALSE(fits(found + 0.5f)) << words;
  }
}

TEST_F(TextTest, TextThatIsTooLongEndsWithAnEllipsis) {
  Text& text = Make("one two three four five six", {130, 80});
  EXPECT_EQ(text.LineCount(), 4);
  text.ellipsis = true;
  text.MarkChanged();
  EXPECT_EQ(text.LineCount(), 2);
  EXPECT_EQ(Quads().size(), 6u + 5u + 1u) << "\"one two\", \"three\" and the dots";

  text.Self().SetSize({130, 40});
  text.SetText("<sprite=coin>one two three");
  EXPECT_EQ(Quads().size(), 1u + 3u + 1u) << "the coin, \"one\" and the dots";
}

TEST_F(TextTest, CharactersAppearOneByOneAndSettleFromLeftToRight) {
  Text& text = Make("Golden Key");
  const auto all = Quads();
  ASSERT_EQ(all.size(), 9u);
  // Spaces count as characters but draw nothing: "Golden K" has eight characters and seven quads.
  text.SetVisibleCharacters(8);
  EXPECT_EQ(Quads().size(), 7u);
  text.SetVisibleCharacters(99999);
  EXPECT_EQ(Quads().size(), 9u);

  text.SetReveal(0.5f);
  const auto half = Quads();
  ASSERT_EQ(half.size(), 9u);
  const auto isSettled = [&](size_t i) { return half[i].corners[0].uv == all[i].corners[0].uv; };
  for (size_t i = 0; i < 5; ++i) EXPECT_TRUE(isSettled(i)) << i;
  // A letter that hasn't settled may show its final glyph by chance, so the test fails only if all
  // of the last three match.
  EXPECT_FALSE(isSettled(6) && isSettled(7) && isSettled(8));
}

TEST_F(TextTest, TextsShareADrawCallAndAlignWithPixels) {
  Text& first = Make("left <color=#ff0000>red</color>");
  Make("right").SetStyle("");
  first.Self().SetPosition({-200.3f, 10.7f});
  stage.Step(0.1, 5);
  EXPECT_EQ(stage.world.Get<Canvases>().GetDrawList().Calls().size(), 1u);
  for (const Quad& quad : Quads()) {
    const Vec2 corner = quad.corners[0].position;
    EXPECT_NEAR(corner.x, std::round(corner.x), 1e-2);
    EXPECT_NEAR(corner.y, std::round(corner.y), 1e-2);
  }
}

TEST(GlyphAtlasTest, AFullAtlasReplacesPagesButKeepsGlyphsInUse) {
  const FontFace& face = *Font::Get("body").Main().face;
  GlyphAtlas atlas(64, 2);
  const auto get = [&](char32_t letter) { return atlas.Get(face, face.GlyphOf(letter), {.size = 24 * 4}); };
  const auto first = get('!');
  // Holding the textures keeps replaced pages alive, so a new page can't get the address of an old
  // one and be mistaken for it. There are 58 letters and signs from A to z, so fewer than 30
  // glyphs at the end means that earlier ones were dropped.
  std::map<std::shared_ptr<Texture>, std::vector<Rect>> taken;
  for (char32_t letter = 'A'; letter <= 'z'; ++letter) {
    const auto glyph = get(letter);
    ASSERT_TRUE(glyph.page);
    for (const Rect& other : taken[glyph.page]) EXPECT_FALSE(other.Overlaps(glyph.uv));
    taken[glyph.page].push_back(glyph.uv);
  }
  EXPECT_LT(atlas.GlyphCount(), 30u);
  EXPECT_GT(taken.size(), 2u);
  EXPECT_NE(get('!').page, first.page) << "the first page was replaced";
}

TEST(Utf8Test, ConvertsCaseAndMarksInvalidBytes) {
  EXPECT_EQ(ToUpper("straße élan мир"), "STRASSE ÉLAN МИР");
  EXPECT_EQ(ToLower("ÄΩŁ"), "äωł");
  EXPECT_EQ(CodePoints("𓀕a"), U"𓀕a");
  // The byte ff is never valid in UTF-8, and c3 lacks the byte that must follow it, so each
  // becomes one replacement character.
  EXPECT_EQ(ToUtf8(CodePoints("a\xff\xc3")), "a\ufffd\ufffd");
  EXPECT_THAT(Characters("e\u0301👨‍👩‍👧!"), ElementsAre("e\u0301", "👨‍👩‍👧", "!"));
}

TEST(NumbersTest, ThousandsAreGrouped) {
  EXPECT_EQ(WithThousandsSeparators(0), "0");
  EXPECT_EQ(WithThousandsSeparators(-999), "-999");
  EXPECT_EQ(WithThousandsSeparators(1234567), "1,234,567");
  EXPECT_EQ(WithThousandsSeparators(-123456), "-123,456");
  SetThousandsSeparator(".");
  EXPECT_EQ(WithThousandsSeparators(100000), "100.000");
  // The separator is shared by the whole program, so the comma must return before other tests
  // format numbers.
  SetThousandsSeparator(",");
}
