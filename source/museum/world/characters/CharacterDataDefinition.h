#pragma once

#include "game-bridge/Ids.h"

namespace Vantorel::Museum {

// One of the cast, as the world knows her.
struct CharacterDataDefinition {
  static constexpr char kPlaceholder[] = "placeholder";

  std::string EngineId, DefaultName;
  std::string CharacterTemplate;  // its path; the root has a CharacterInstance
  float EyeHeight = 1.5f;
  FIELDS(EngineId, DefaultName, CharacterTemplate, EyeHeight)

  // As the story knows her. Others may share her figure, so it is known only once she is spawned.
  CharacterId NumericId;
  bool IsPlaceholder() const { return EngineId == kPlaceholder; }
};

}  // namespace Vantorel::Museum
