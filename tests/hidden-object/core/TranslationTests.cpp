/*
 * Fails if a text that the player can see has no row in one of the sheets of the translation
 * workbook. The texts are gathered from the source code, the templates, the content files and the
 * play modes into a map from text to file, and those that need no translation are removed. The
 * file name serves the exceptions and the message about missing texts.
 */
#include <regex>

#include "engine/files/Content.h"
#include "hidden-object/core/CoreTest.h"
#include "hidden-object/core/text/Workbook.h"
#include "support/WrittenTexts.h"

namespace HiddenObject {
namespace {

namespace fs = std::filesystem;
using namespace WrittenTexts;

void AddTextsOfPlayModes(FilesByText& texts) {
  // The playable modes have the numbers from 0 on, without gaps.
  for (PlayMode mode{}; IsPlayable(mode); mode = static_cast<PlayMode>(static_cast<int>(mode) + 1)) {
    texts[DescriptionOf(mode).title] = texts[DescriptionOf(mode).subtitle] = "PlayMode.cpp";
  }
}

// A text needs translating only if two ASCII letters stand side by side: "12" and "x3" don't, "OK"
// does. The game's name is exempt only as the whole text, not inside a sentence.
bool IsSameInEveryLanguage(const std::string& text, const std::string& file) {
  static const std::regex word("[A-Za-z]{2}");
  const bool isNumberOrSign = !std::regex_search(text, word);
  const bool isNameOfGame = text == "Quorvane", isNameOfLanguage = file == "language-picker.json";
  return isNumberOrSign || isNameOfGame || isNameOfLanguage;
}

FilesByText CollectTextsToTranslate() {
  const fs::path content = FindContent("levels/levels.json")->parent_path().parent_path();
  FilesByText texts;
  CollectTextsMarkedBy("translate(", content / "../source", texts);
  for (const char* templates : {"templates/hidden-object", "templates/services",
                                "templates/scenes/start.json", "templates/scenes/level.json"}) {
    // The second key finds names that end in .text, such as "Title.text", which the first can't
    // match because it needs a quote right before the word.
    for (const char* jsonKey : {"\"text\":", ".text\":"})
      CollectTextsMarkedBy(jsonKey, content / templates, texts);
  }
  CollectTextsMarkedBy("\"name\":", content / "scenes/things.json", texts);
  CollectTextsMarkedBy("\"intro\":", content / "levels/levels.json", texts);
  // This assigns the file name anew for texts that were already collected, so it has to come
  // before the removal, which looks at the file.
  AddTextsOfPlayModes(texts);
  std::erase_if(texts, [](const auto& textAndFile) {
    const auto& [text, file] = textAndFile;
    return IsSameInEveryLanguage(text, file);
  });
  return texts;
}

using Translations = CoreTest;

TEST_F(Translations, NoneIsMissing) {
  const FilesByText texts = CollectTextsToTranslate();
  // If the search found nothing, nothing could be missing and the test would pass; these known
  // texts rule that out.
  ASSERT_THAT(texts, IsSupersetOf({testing::Key("Retry"), testing::Key("Game Configuration not loaded"),
                                   testing::Key("amphora")}));
  for (const Workbook::Sheet& sheet : Workbook::Read(FindContent("Localisation/trans.xlsx").value()).sheets) {
    // Each sheet starts from a full copy, since a text found in one language may be absent in
    // another.
    FilesByText missing = texts;
    for (const auto& [number, cells] : sheet.rows) missing.erase(cells[0]);
    std::string list;
    for (const auto& [text, file] : missing) list += fmt::format("{}  // {}\n", Json(text).dump(), file);
    ASSERT_TRUE(missing.empty()) << "Add these to content/translations:\n" << list;
  }
}

}  // namespace
}  // namespace HiddenObject
