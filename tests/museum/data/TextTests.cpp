/*
 * Checks how the museum reads tables, translations and subtitles, and that its real content is
 * fully translated. The first tests feed small texts with typical mistakes to the parsers and
 * compare the results. The last two walk through the real files: one looks for English texts that
 * are translated twice, and the other collects texts from the source, the templates and the story
 * and asks LocalizationDatabase for each in German, Spanish and French.
 */
#include <regex>

#include "engine/files/Content.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "game-bridge/CoreGame.h"
#include "museum/data/Components.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/text/Csv.h"
#include "museum/data/text/Localization.h"
#include "museum/data/text/LocalizationExporter.h"
#include "museum/data/text/SrtParser.h"
#include "support/TestWorld.h"
#include "support/WrittenTexts.h"

namespace Vantorel::Museum {
namespace {

using namespace Engine;
using namespace testing;
using RenovationGame::CoreGame;

struct Texts : Test, TestWorld {
  Texts() { UseRealGameContent(); }
};

TEST_F(Texts, TablesOfSpreadsheetProgramsCanBeRead) {
  // The cases cover a blank line, which gives no row, quotes inside and outside a quoted cell, a
  // byte order mark, which is skipped, and a quote that is still open at the end. The mark is a
  // separate literal because the "e" of "en" would otherwise be read as another digit of its last
  // hexadecimal escape.
  const std::pair<const char*, std::vector<CsvRow>> cases[] = {
      {"a,\r\n\r\n,b", {{"a", ""}, {"", "b"}}},
      {"\"a,\n\"\"b\"\"\"c,d\"e", {{"a,\n\"b\"c", "d\"e"}}},
      {"\xEF\xBB\xBF"
       "en\n\"open",
       {{"en"}, {"open"}}},
      {"", {}}};
  for (const auto& [text, rows] : cases) EXPECT_EQ(ReadCsv(text), rows) << text;
}

TEST_F(Texts, TranslationTablesAreMergedAndMissingTextsStayEnglish) {
  // A table without a header row that names the languages is refused.
  EXPECT_FALSE(LocalizationImporter::ImportTextAsset("Urn,Urne"));
  // Jug stands above the header and is ignored. Two columns are German, and the later "Urne" wins
  // over "?". The blank French cell counts as missing, and so does the whole row of Jar.
  EXPECT_TRUE(LocalizationImporter::ImportTextAsset("Jug,Krug\nen,de,fr,de\nUrn,?, ,Urne\n Pot ,Topf\nJar"));
  // The empty German cell at the end must not erase the "Urne" of the table before.
  EXPECT_TRUE(LocalizationImporter::ImportTextAsset("en,es,de\nUrn,Urna,"));
  // Spaces around a text are ignored in the search, so " Urn\n" finds "Urn". A key that has spaces
  // itself is found just with them: " Pot " gives "Topf", but "Pot" stays as it is.
  const std::tuple<const char*, const char*, const char*> cases[] = {
      {" Urn\n", "de", "Urne"}, {"Urn", "es", "Urna"}, {"Urn ", "fr", "Urn"}, {" Jug", "de", "Jug"},
      {" Pot ", "de", "Topf"},  {"Pot", "de", "Pot"},  {"Jar", "de", "Jar"}};
  for (const auto& [text, language, shown] : cases) EXPECT_EQ(Localized(text, language), shown);
}

TEST_F(Texts, LabelsAreTranslatedUnlessCodeHasChangedThem) {
  // The language is set before the nodes are made, since Localize translates the labels as they
  // appear.
  Preferences::SetText(CoreGame::LanguageKey, "de");
  RegisterDataComponents();
  std::vector<Text*> labels;
  Make(R"({"components": [{"type": "Text"}, {"type": "Localize"}], "children": [
            {"name": "A", "components": [{"type": "Text", "text": "Yes"}]},
            {"name": "B", "components": [{"type": "Text", "text": "No"}]}]})")
      .GetAllInChildren(labels);
  EXPECT_EQ(labels[1]->text, "Ja");

  // The first label is on the same node as Localize and was blank. Such a label is translated even if its
  // text is set later.
  labels[0]->SetText("No");
  // This label had the text "No" at first. Code has replaced it, so it must stay "Yes" in French,
  // although a translation exists.
  labels[2]->SetText("Yes");
  CoreGame::Instance().LanguageChanged.Raise("fr");
  EXPECT_EQ(labels[0]->text, "Non");
  EXPECT_EQ(labels[1]->text, "Oui");
  EXPECT_EQ(labels[2]->text, "Yes");
}

TEST_F(Texts, TheTemplateForTranslatorsListsEachTextOnce) {
  // Blank names are left out, and texts that differ just in outer spaces count as one. The line
  // with a comma and quotes has to be quoted, with each inner quote doubled, so that ReadCsv can
  // read it back.
  const RenoJsonContainer content{.Objects = {{.Placements = {{.Name = " "}, {.Name = "Oak bench "}}}},
                                  .Tasks = {{.Name = "Oak bench"}, {.Name = "Sweep"}},
                                  .SequenceData = {.DialogueSlides = {{.DialogueText = "Hi, \"you\""},
                                                                      {.DialogueText = " Hi, \"you\""}}}};
  EXPECT_EQ(LocalizationExporter::ExportJsonStrings(content), "\"Hi, \"\"you\"\"\"\nOak bench\nSweep");
}

TEST_F(Texts, SubtitlesWithSmallMistakesCanBeRead) {
  // In the first block, ",5" means 500 ms, and the second line with times is text because the
  // block already has its times. The next three blocks give nothing: one has no duration, one no
  // text and one two arrows. The last has no number, an unreadable start, which becomes -1, and an
  // end that is cut to 1234 ms.
  const auto items = SrtParser::Parse(
      "\n1\r\n00:00:01,5 --> 00:01:02.500\r\n  Hello,  you \r\n0:0:3 -> 0:0:4\r\n \r\n"
      "2\n0:0:0 --> 0:0:0\nNo time\n\n0:0:5 - > 0:0:6\n\n0:0:1 -> 0:0:2 -> 0:0:3\nTwo arrows\n\n"
      "99:00:00,000 - > 00:00:01.2345\rLast");
  EXPECT_THAT(items, ElementsAre(FieldsAre(1500, 62500, ElementsAre("Hello,  you", "0:0:3 -> 0:0:4")),
                                 FieldsAre(-1, 1234, ElementsAre("Last"))));
  // These fail because of 60 minutes, eight decimals, a number of hours that is too large, and a
  // missing part.
  for (const char* unreadable : {"0:60:0", "0:0:1.12345678", "99999999999:0:0", "1:2"})
    EXPECT_EQ(SrtParser::ParseSrtTimecode(unreadable), -1) << unreadable;
  EXPECT_THAT(SrtParser::Parse(" \n"), IsEmpty());
  EXPECT_THROW(SrtParser::Parse("1\nWords alone"), std::invalid_argument);
}

// A text needs a translation as soon as two Latin letters stand side by side. So "OK" needs one,
// but "3 x 5" doesn't.
bool IsSameInEveryLanguage(const std::string& text) {
  static const std::regex word("[A-Za-z]{2}");
  const bool isNameOfGame = text == "Quorvane";
  return isNameOfGame || !std::regex_search(text, word);
}

void CollectTextsOfStory(WrittenTexts::FilesByText& texts) {
  const std::string placeForMessages = "the story";
  const RenoJsonContainer& story = *MetagameSettings::Current().RenovationGameData();
  // The export is a table with one column, so reading it back gives each text in row[0] without
  // its quotes.
  for (const CsvRow& row : ReadCsv(LocalizationExporter::ExportJsonStrings(story))) {
    const std::string& englishText = row[0];
    texts[englishText] = placeForMessages;
  }
  for (const auto& line : story.SequenceData.ChatterDialogue) texts[line.DialogueText] = placeForMessages;
}

// Returns all texts of the museum that need a translation, and the files that contain them.
WrittenTexts::FilesByText CollectTextsToTranslate() {
  using WrittenTexts::CollectTextsMarkedBy;
  const std::filesystem::path museumFolder = FindContent("museum/settings.json")->parent_path();
  const std::filesystem::path content = museumFolder.parent_path();
  WrittenTexts::FilesByText texts;
  CollectTextsMarkedBy("Localized(", content / "../source", texts);
  if (const auto templates = content / "templates/museum"; Exists(templates)) {
    // The first marker begins with a quote and therefore misses keys such as "Title.text", which
    // set the text of a child node. The second marker finds those.
    constexpr char kMarkerOfText[] = "\"text\":", kMarkerOfTextInChildNode[] = ".text\":";
    CollectTextsMarkedBy(kMarkerOfText, templates, texts);
    CollectTextsMarkedBy(kMarkerOfTextInChildNode, templates, texts);
  }
  CollectTextsOfStory(texts);
  // This has to come last, so that it filters the texts of all sources.
  std::erase_if(texts, [](const auto& textAndFile) { return IsSameInEveryLanguage(textAndFile.first); });
  return texts;
}

TEST_F(Texts, NoTextIsTranslatedInTwoFiles) {
  std::map<std::string, std::string> places;
  const auto note = [&](const std::string& english, const std::string& file) {
    // If the text is already in the map, emplace changes nothing, and place points to the entry
    // with the first file.
    const auto& [place, isNew] = places.emplace(english, file);
    EXPECT_TRUE(isNew) << '"' << english << "\" stands in " << place->second << " and in " << file;
  };
  for (const std::string& file : ListContent("translations")) {
    const Json texts = ParseJson(ReadContentText(file).value());
    for (const auto& [english, translations] : texts.items()) note(english, file);
  }
  for (const std::string& file : ListContent("museum/translations")) {
    for (const CsvRow& row : ReadCsv(ReadContentText(file).value())) {
      // Each table begins with "en", which would otherwise count as a repeated text. A row whose
      // cells are all equal holds a name, and names may stand in several tables.
      const bool isHeader = row[0] == "en", isName = std::ranges::count(row, row[0]) == std::ssize(row);
      if (!isHeader && !isName) note(row[0], file);
    }
  }
}

TEST_F(Texts, NoTranslationIsMissing) {
  // The gaps are collected first, so that one run lists all of them, quoted and escaped.
  std::string missing;
  for (const auto& [text, file] : CollectTextsToTranslate()) {
    const auto has = [&text = text](const char* language) {
      return LocalizationDatabase::HasLocalization(text, language);
    };
    if (!has("de") || !has("es") || !has("fr"))
      missing += fmt::format("{}  // {}\n", Json(text).dump(), file);
  }
  EXPECT_TRUE(missing.empty()) << "Add these to a table in content/museum/translations:\n" << missing;
  EXPECT_THAT(reports, IsEmpty());
}

}  // namespace
}  // namespace Vantorel::Museum
