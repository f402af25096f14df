#pragma once

#include "engine/base/Fields.h"

namespace Vantorel::Museum {

// The cast as tools are told of it.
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
