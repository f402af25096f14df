#pragma once

#include "engine/base/Fields.h"

namespace Vantorel::Museum {

// The list of all characters in the format of the content tool.
struct CharacterListContainer {
  struct CharacterData {
    std::string EngineId, DefaultName;
    bool IsPlaceholder = false;
    std::vector<std::string> Skins, Animations;
    FIELDS(EngineId, DefaultName, IsPlaceholder, Skins, Animations)
  };

  std::vector<CharacterData> Characters;
  FIELDS(Characters)
};

}  // namespace Vantorel::Museum
