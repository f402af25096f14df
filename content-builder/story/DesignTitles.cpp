#include "story/DesignTitles.h"

#include "museum/data/text/Csv.h"

namespace ContentBuilder::Story {
namespace {

// The English titles of selectable furniture. The keys are names of 3D models.
using TitlesByModelName = std::map<std::string, std::string>;

TitlesByModelName ReadTitles(const SourceFile& table, StoryCompilerState& state) {
  constexpr size_t kModelNameColumn = 0, kEnglishColumn = 1, kFirstTranslationColumn = 2;
  TitlesByModelName titles;
  std::vector<CsvRow> rows = ReadCsv(table.text);
  constexpr size_t kFirstRowBelowHeader = 1;
  for (size_t i = kFirstRowBelowHeader; i < rows.size(); ++i) {
    CsvRow& row = rows[i];
    row.resize(kFirstTranslationColumn + kLanguages.size());
    Text title{.english = row[kEnglishColumn]};
    std::copy(row.begin() + kFirstTranslationColumn, row.end(), title.translations.begin());
    titles[row[kModelNameColumn]] = title.english;
    const size_t lineNumber = i + 1;
    state.mistakes.RunAndCollectMistakes(fmt::format("{}:{}", table.name, lineNumber),
                                         [&] { state.translations.Add(title); });
  }
  return titles;
}

std::map<ModelId, std::string> NamesById(const std::vector<ModelDefinition>& models) {
  std::map<ModelId, std::string> names;
  for (const ModelDefinition& model : models) names[model.ModelId] = model.Name;
  return names;
}

// Replaces the internal names of models with the titles that players see.
void ReplaceModelNamesWithTitles(const TitlesByModelName& titles, std::vector<ModelDefinition>& models) {
  for (ModelDefinition& model : models) {
    const auto title = titles.find(model.Name);
    // The launch options for developers list these models without their objects, so they need a title.
    const bool isListedInLaunchOptions = model.QuestReward;
    model.Name = isListedInLaunchOptions && title != titles.end() ? title->second : "";
  }
}

}  // namespace

void AddTitlesOfSelectableFurniture(const SourceFile& table, StoryCompilerState& state) {
  TitlesByModelName titlesShownToPlayer = ReadTitles(table, state);
  std::map<ModelId, std::string> modelNames = NamesById(state.content.Models);
  for (ObjectDefinition& object : state.content.Objects) {
    std::vector<PlacementDefinition>& designs = object.Placements;
    for (PlacementDefinition& design : designs) {
      const std::string& modelName = modelNames[design.ModelId];
      if (design.Selectable && !titlesShownToPlayer.contains(modelName))
        state.mistakes.Add(table.name, Mistake("the look '{}' has no row in this table", modelName));
      design.Name = design.Selectable ? titlesShownToPlayer[modelName] : "";
    }
  }
  ReplaceModelNamesWithTitles(titlesShownToPlayer, state.content.Models);
}

}  // namespace ContentBuilder::Story
