#include <regex>

#include "engine/files/Content.h"
#include "hidden-object/core/CoreTest.h"
#include "hidden-object/core/text/Workbook.h"
#include "support/WrittenTexts.h"

namespace HiddenObject {
namespace {

namespace fs = std::filesystem;
using namespace WrittenTexts;

Places TextsOfTheGame() {
  const fs::path content = FindContent("levels/levels.json")->parent_path().parent_path();
  Places texts;
  CollectTexts(content / "../source", "translate(", texts);
  for (const char* templates : {"templates/hidden-object", "templates/services",
                                "templates/scenes/start.json", "templates/scenes/level.json"}) {
    for (const char* mark : {"\"text\":", ".text\":"}) CollectTexts(content / templates, mark, texts);
  }
  CollectTexts(content / "scenes/things.json", "\"name\":", texts);
  CollectTexts(content / "levels/levels.json", "\"intro\":", texts);
  for (PlayMode mode{}; IsPlayable(mode); mode = static_cast<PlayMode>(static_cast<int>(mode) + 1)) {
    texts[DescriptionOf(mode).title] = texts[DescriptionOf(mode).subtitle] = "PlayMode.cpp";
  }
  // Leaves out texts that are the same in every language: numbers, signs and names.
  std::erase_if(texts, [word = std::regex("[A-Za-z]{2}")](const auto& entry) {
    return !std::regex_search(entry.first, word) || entry.first == "Quorvane" ||
           entry.second == "language-picker.json";
  });
  return texts;
}

using Translations = CoreTest;

TEST_F(Translations, NoneIsMissing) {
  const Places texts = TextsOfTheGame();
  ASSERT_THAT(texts, IsSupersetOf({testing::Key("Retry"), testing::Key("Game Configuration not loaded"),
                                   testing::Key("amphora")}));
  for (const Workbook::Sheet& sheet : Workbook::Read(FindContent("Localisation/trans.xlsx").value()).sheets) {
    Places missing = texts;
    for (const auto& [number, cells] : sheet.rows) missing.erase(cells[0]);
    std::string list;
    for (const auto& [text, file] : missing) list += fmt::format("{}  // {}\n", Json(text).dump(), file);
    ASSERT_TRUE(missing.empty()) << "Add these to content/translations:\n" << list;
  }
}

}  // namespace
}  // namespace HiddenObject
