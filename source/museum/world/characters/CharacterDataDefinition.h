#pragma once

#include "game-bridge/Ids.h"

namespace Vantorel::Museum {

// Describes a character for the 3D museum: the template that creates it, and the height of its eyes.
struct CharacterDataDefinition {
  static constexpr char kPlaceholder[] = "placeholder";

  std::string EngineId, DefaultName;
  std::string CharacterTemplate;  // path of the template, whose root node has a CharacterInstance
  float EyeHeight = 1.5f;
  FIELDS(EngineId, DefaultName, CharacterTemplate, EyeHeight)

  // The character's id in the story. It is set when the character is spawned, because several characters can
  // share one definition.
  CharacterId NumericId;
  bool IsPlaceholder() const { return EngineId == kPlaceholder; }
};

}  // namespace Vantorel::Museum
