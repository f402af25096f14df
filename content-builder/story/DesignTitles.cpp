#include "story/DesignTitles.h"

#include "museum/data/text/Csv.h"

namespace ContentBuilder::Story {
namespace {

// The English titles of selectable designs of furniture. The keys are the designs' internal names, such as
// "lobby/bench/shell".
using TitlesByDesignName = std::map<std::string, std::string>;

TitlesByDesignName ReadTitles(const SourceFile& table, StoryCompilerState& state) {
  constexpr size_t kDesignNameColumn = 0, kEnglishColumn = 1, kFirstTranslationColumn = 2;
  TitlesByDesignName titles;
  std::vector<CsvRow> rows = ReadCsv(table.text);
  constexpr size_t kFirstRowBelowHeader = 1;
  for (size_t i = kFirstRowBelowHeader; i < rows.size(); ++i) {
    CsvRow& row = rows[i];
    row.resize(kFirstTranslationColumn + kLanguages.size());
    Text title{.english = row[kEnglishColumn]};
    std::copy(row.begin() + kFirstTranslationColumn, row.end(), title.translations.begin());
    titles[row[kDesignNameColumn]] = title.english;
    const size_t lineNumber = i + 1;
    state.mistakes.RunAndCollectMistakes(fmt::format("{}:{}", table.name, lineNumber),
                                         [&] { state.translations.Add(title); });
  }
  return titles;
}

// In the game's database, the appearance of each design is stored as a model with the design's name.
std::map<ModelId, std::string> DesignNamesByModelId(const std::vector<ModelDefinition>& models) {
  std::map<ModelId, std::string> names;
  for (const ModelDefinition& model : models) names[model.ModelId] = model.Name;
  return names;
}

// Removes the internal names of all models, such as "lobby/bench/shell". Models that are rewards for quests
// get the title that players see instead.
void ReplaceModelNamesWithTitles(const TitlesByDesignName& titles, std::vector<ModelDefinition>& models) {
  for (ModelDefinition& model : models) {
    const auto title = titles.find(model.Name);
    // Models that are rewards need a title, because a launch option for developers lists them.
    const bool isListedInLaunchOptions = model.QuestReward;
    model.Name = isListedInLaunchOptions && title != titles.end() ? title->second : "";
  }
}

// Returns the title that players see, or "" if the table has none for this design. Reports a missing title
// only once for each design.
std::string FindTitle(const std::string& designName, TitlesByDesignName& titles, const std::string& tableName,
                      MistakeList& mistakes) {
  const auto [title, isMissing] = titles.try_emplace(designName);
  if (isMissing) mistakes.Add(tableName, Mistake("the look '{}' has no row in this table", designName));
  return title->second;
}

}  // namespace

void AddTitlesOfSelectableFurniture(const SourceFile& table, StoryCompilerState& state) {
  TitlesByDesignName titles = ReadTitles(table, state);
  std::map<ModelId, std::string> designNames = DesignNamesByModelId(state.content.Models);
  for (ObjectDefinition& object : state.content.Objects) {
    for (PlacementDefinition& design : object.Placements) {
      const std::string& designName = designNames[design.ModelId];
      design.Name = design.Selectable ? FindTitle(designName, titles, table.name, state.mistakes) : "";
    }
  }
  ReplaceModelNamesWithTitles(titles, state.content.Models);
}

}  // namespace ContentBuilder::Story
