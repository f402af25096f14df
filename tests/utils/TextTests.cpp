/*
 * Checks the conversion of text to values and back: query strings, numbers and flags, literals for
 * scripts and tables, and log lines. Most cases are pairs of input and expected output. The log
 * keeps its state in static members, so its fixture resets them before each test.
 */
#include "support/TestWorld.h"
#include "utils/Encoding.h"
#include "utils/Log.h"
#include "utils/Parsing.h"
#include "utils/QueryString.h"

using namespace Zelbrook::Utils;
using testing::ElementsAre;
using testing::Pair;

TEST(QueryStringTest, Parses) {
  // A part is split at its first equals sign, so "b=x=y" gives "x=y". A part without one gets the
  // value "1", even an empty part, and a repeated key keeps its last value.
  const struct {
    const char* text;
    QueryArguments expected;
  } cases[] = {
      {"a=1&b=x=y", {{"a", "1"}, {"b", "x=y"}}},
      {"?data=a+b%21", {{"data", "a b!"}}},
      {"data", {{"data", "1"}}},
      {"data=x&data=y", {{"data", "y"}}},
      {"=x", {{"", "x"}}},
      {"", {{"", "1"}}},
      {"a=1&&b+c=2", {{"a", "1"}, {"", "1"}, {"b c", "2"}}},
  };
  for (const auto& [text, expected] : cases) EXPECT_EQ(QueryString::Parse(text), expected) << text;
}

TEST(QueryStringTest, DecodesValidEscapesAndKeepsOtherText) {
  // Incomplete or invalid escapes stay as they are: in "%%41" the first percent sign is kept and
  // the rest becomes "A". Bytes that aren't valid UTF-8 and lone surrogates become U+FFFD.
  const std::pair<const char*, const char*> cases[] = {
      {"%C3%A9", "é"},  {"%u00E9", "é"},  {"%4", "%4"},          {"%%41", "%A"},       {"%u00G9", "%u00G9"},
      {"%-1+", "%-1 "}, {"100%", "100%"}, {"a%FFb", "a\uFFFDb"}, {"%uD800", "\uFFFD"}, {"é+", "é "},
  };
  for (const auto& [text, expected] : cases) EXPECT_EQ(QueryString::UrlDecode(text), expected) << text;
}

TEST(ParsingTest, ReadsValuesWhateverTheDevicesLanguage) {
  for (const char* text : {"1", "true", " True "}) EXPECT_TRUE(Parsing::BoolParse(text)) << text;
  // Spaces are accepted around "True" but not around "1".
  for (const char* text : {"0", "false", "yes", "", " 1 "}) EXPECT_FALSE(Parsing::BoolParse(text)) << text;
  EXPECT_EQ(Parsing::TryParse<double>(" +2.5 "), 2.5);
  EXPECT_EQ(Parsing::TryParse<int>("-12"), -12);
  for (const char* text : {"2,5", "2.5s", "", "+-1"})
    EXPECT_EQ(Parsing::TryParse<double>(text), std::nullopt) << text;
}

TEST(EncodingTest, WritesLiteralsForScriptsAndTables) {
  EXPECT_EQ(Encoding::JavascriptEncode("a'b", true), R"("a\u0027b")");
  EXPECT_EQ(Encoding::JavascriptEncode("abc", false), "abc");
  // The "<" is escaped so that the text can't end a script element, while "é" passes unchanged.
  EXPECT_EQ(Encoding::JavascriptEncode("\"\\\n\x01<é", false), R"(\"\\\n\u0001\u003cé)");
  // Integer keys are written without quotes, which JavaScript accepts but JSON doesn't.
  EXPECT_EQ(Encoding::JavascriptSerialize(std::map<int, const char*>{{1, "x"}}), R"({1:"x"})");
  EXPECT_EQ(Encoding::JavascriptSerialize(std::vector<std::optional<double>>{1.5, {}}), "[1.5,null]");
  EXPECT_EQ(Encoding::JavascriptSerialize(Engine::Vec2(1, 2.5f)), "[1.0,2.5]");
  EXPECT_EQ(Encoding::JavascriptSerialize(nullptr), "null");
  EXPECT_EQ(Encoding::CsvEncode("a,\"b\""), R"("a,""b""")");
  EXPECT_EQ(Encoding::CsvEncode("plain"), "plain");
}

namespace {

struct Settings {
  int level = 3;
  FIELDS(level)
};

struct LogTest : testing::Test {
  LogTest() {
    Log::LogHistory.clear();
    Log::FailedAssertionCount = 0;
    Log::MinLevel = LogLevel::Debug;
  }
  TestWorld stage;
};

}  // namespace

TEST_F(LogTest, ProductionLinesAreAlwaysWritten) {
  Log::MinLevel = LogLevel::None;
  stage.Step(3.5);
  Log::Production("Loaded", Settings());
  // This must stay directly below the Production call, because the log line contains the number of
  // the line that wrote it.
  const int line = __LINE__ - 1;
  EXPECT_THAT(Log::LogHistory,
              ElementsAre(fmt::format("L 3.5000: [TextTests:{}] Loaded{{\n    \"level\": 3\n}}", line)));
  // That makes 1001 lines in total, but the history is limited and ends up with 401.
  for (int i = 0; i < 1000; ++i) Log::Production("again");
  EXPECT_EQ(Log::LogHistory.size(), 401u);
  EXPECT_EQ(Log::PathToTag("C:\\game/source\\TaskManager.cpp", 107), "TaskManager:107");
}

#ifdef QUORVANE_DEVELOPMENT
TEST_F(LogTest, DevelopersSeeWhatTheLevelLetsThrough) {
  LOG(Message, "seen");
  Log::MinLevel = LogLevel::Error;
  LOG(Message, "hidden");
  LOG(Warning, "hidden");
  LOG(Error, "bad");
  Log::MinLevel = LogLevel::Assert;
  LOG(AssertMessage, 1 > 2, "odd");
  Log::MinLevel = LogLevel::None;
  // The level hides this line, but the failed condition is still counted, together with the one of
  // "odd".
  LOG(AssertError, false, "hidden");
  LOG(Assert, true, "fine");
  EXPECT_EQ(Log::FailedAssertionCount, 2);
  ASSERT_EQ(Log::LogHistory.size(), 3u);
  EXPECT_THAT(Log::LogHistory[1], testing::StartsWith("E 0.0000: [TextTests:"));
  EXPECT_THAT(Log::LogHistory[2], testing::MatchesRegex("L 0.0000: \\[TextTests:[0-9]+.Assert\\] odd"));
}
#else
TEST_F(LogTest, ReleaseBuildsDontEvenLookAtTheArguments) {
  int looks = 0;
  // If the macro evaluated its condition, looks would become 1 and the assertion would fail.
  LOG(AssertError, ++looks == 0, "never");
  EXPECT_EQ(looks, 0);
  EXPECT_EQ(Log::FailedAssertionCount, 0);
}
#endif
