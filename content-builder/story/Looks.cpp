#include "story/Looks.h"

#include "museum/data/text/Csv.h"

namespace ContentBuilder::Story {
namespace {

// The English titles of selectable furniture. The keys are names of 3D models.
using TitlesByModelName = std::map<std::string, std::string>;

TitlesByModelName ReadTitles(const SourceFile& table, StoryCompilerState& state) {
  TitlesByModelName titles;
  std::vector<CsvRow> rows = ReadCsv(table.text);
  for (size_t i = 1; i < rows.size(); ++i) {
    CsvRow& row = rows[i];
    row.resize(2 + kLanguages.size());
    Text text{row[1]};
    std::copy(row.begin() + 2, row.end(), text.translations.begin());
    titles[row[0]] = text.english;
    state.mistakes.RunAndCollectMistakes(fmt::format("{}:{}", table.name, i + 1),
                                         [&] { state.translations.Add(text); });
  }
  return titles;
}

}  // namespace

void AddTitlesOfFurnitureLooks(const SourceFile& table, StoryCompilerState& state) {
  TitlesByModelName titles = ReadTitles(table, state);
  std::map<ModelId, std::string> modelNames;
  for (ModelDefinition& model : state.content.Models) {
    modelNames[model.ModelId] = model.Name;
    // Only quest rewards keep a name, which is then the title from the table. The launch options for
    // developers list these models without their objects.
    const auto title = titles.find(model.Name);
    const bool needsTitle = model.QuestReward && title != titles.end();
    model.Name = needsTitle ? title->second : "";
  }
  for (ObjectDefinition& object : state.content.Objects) {
    for (PlacementDefinition& look : object.Placements) {
      const std::string& modelName = modelNames[look.ModelId];
      if (look.Selectable && !titles.contains(modelName))
        state.mistakes.Add(table.name, Mistake("the look '{}' has no row in this table", modelName));
      look.Name = look.Selectable ? titles[modelName] : "";
    }
  }
}

}  // namespace ContentBuilder::Story
