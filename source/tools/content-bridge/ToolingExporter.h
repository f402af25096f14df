#pragma once

#include <filesystem>

#include "engine/scene/Template.h"
#include "museum/launch/MuseumSystems.h"
#include "museum/world/characters/CharacterListContainer.h"
#include "tools/content-bridge/ExportRecords.h"

namespace Vantorel::Tooling {

// Writes JSON files for the content tool, a web page for designers. They list what the scripts of the story
// can use, such as rooms, characters and script methods. Each kind of record has its own file.
class ToolingExporter : public Engine::Component {
 public:
  std::shared_ptr<const Engine::Template> PropsContainerPrefab;
  // Names of the script variables that contain lists of ids. All other variables are found automatically.
  std::vector<std::string> Lists;
  FIELDS(PropsContainerPrefab, Lists)

  // Returns false if a file could not be written.
  bool ExportRecordsForContentTool(const Museum::MuseumSystems& museum,
                                   const std::filesystem::path& outputFolder);

  // Describes a condition for each variable, so that designers can use it in the content tool. The condition
  // compares the variable with a value. The description has the format of a script method, whose arguments
  // are the operator and the value.
  static Museum::ScriptableMethodScope VariablesScope(
      const std::vector<VariableDefinition>& variablesToDescribeAsMethods);

 private:
  VariableList DescribeScriptVariables() const;
  PropContainer DescribePropsHeldByCharacters();
  Museum::CharacterListContainer DescribeCharacters(const Museum::WorldCharacterManager& characters);
};

}  // namespace Vantorel::Tooling
