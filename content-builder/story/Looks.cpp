#include "story/Looks.h"

#include "museum/data/text/Csv.h"

namespace ContentBuilder::Story {
namespace {

using Titles = std::map<std::string, std::string>;  // English titles by the name of the look's model

Titles ReadTitles(const SourceFile& table, CompilerState& state) {
  Titles titles;
  std::vector<CsvRow> rows = ReadCsv(table.text);
  for (size_t i = 1; i < rows.size(); ++i) {
    CsvRow& row = rows[i];
    row.resize(2 + kLanguages.size());
    Text text{row[1]};
    std::copy(row.begin() + 2, row.end(), text.translations.begin());
    titles[row[0]] = text.english;
    state.mistakes.CollectFrom(fmt::format("{}:{}", table.name, i + 1),
                               [&] { state.translations.Add(text); });
  }
  return titles;
}

}  // namespace

void AddLookTitles(const SourceFile& table, CompilerState& state) {
  Titles titles = ReadTitles(table, state);
  std::map<ModelId, std::string> names;
  // Players may see the name of a model. Only the models of quest rewards need one, because the game also
  // lists them apart from their objects.
  for (ModelDefinition& model : state.content.Models) {
    const auto title = titles.find(model.Name);
    const bool isNamed = model.QuestReward && title != titles.end();
    names[model.ModelId] = std::exchange(model.Name, isNamed ? title->second : "");
  }
  for (ObjectDefinition& object : state.content.Objects) {
    for (PlacementDefinition& look : object.Placements) {
      const std::string& name = names[look.ModelId];
      if (look.Selectable && !titles.contains(name))
        state.mistakes.Add(table.name, Mistake("the look '{}' has no row in this table", name));
      look.Name = look.Selectable ? titles[name] : "";
    }
  }
}

}  // namespace ContentBuilder::Story
