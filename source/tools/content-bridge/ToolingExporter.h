#pragma once

#include <filesystem>

#include "engine/scene/Template.h"
#include "museum/launch/MuseumSystems.h"
#include "museum/world/characters/CharacterListContainer.h"
#include "tools/content-bridge/ExportRecords.h"

namespace Vantorel::Tooling {

// Describes the running museum to the content tool, with a JSON file for each kind of record.
class ToolingExporter : public Engine::Component {
 public:
  std::shared_ptr<const Engine::Template> PropsContainerPrefab;
  std::vector<std::string> Lists;  // the variables that are lists of ids; the others are found by themselves
  FIELDS(PropsContainerPrefab, Lists)

  // False when a file could not be written.
  bool Export(const Museum::MuseumSystems& museum, const std::filesystem::path& outputPath);

  // A method for each variable, so that the tool can offer it as a condition.
  static Museum::ScriptableMethodScope VariablesScope(const std::vector<VariableDefinition>& vars);

 private:
  VariableList Variables() const;
  PropContainer Props();
  Museum::CharacterListContainer Cast(const Museum::WorldCharacterManager& characters);
};

}  // namespace Vantorel::Tooling
