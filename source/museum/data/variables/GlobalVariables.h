#pragma once

#include "museum/data/content/SequenceRecords.h"

namespace Vantorel::Museum {

// What scripts know of the game: named texts and named sets of texts. Names are the same in any letter case;
// numbers always have a point.
//
//   GlobalVariables::SetVariable("Player.Name", "Ada");
//   GlobalVariables::UnTemplate("Hello, {player.name}!");
class GlobalVariables {
 public:
  static void SetVariable(std::string_view name, std::string value);
  // The default stands for a variable that was never set, and for a number that can't be read.
  static std::string GetString(std::string_view name, const std::string& defaultValue = "");
  static int GetInt(std::string_view name, int defaultValue = 0);
  static float GetFloat(std::string_view name, float defaultValue = 0);
  static bool GetBool(std::string_view name, bool defaultValue = false);
  static std::vector<std::string> GetKeys();

  static void AddToList(std::string_view listId, std::string value);
  static void AddToList(std::string_view listId, const std::vector<std::string>& values);
  static void RemoveFromList(std::string_view listId, const std::string& value);
  static void ClearList(std::string_view listId);
  static void SetList(std::string_view listId, const std::vector<std::string>& newContents);
  static bool ListContains(std::string_view listId, const std::string& value);

  // Puts each variable's value in the place of its {name}; a name that is unknown stays as it is.
  static std::string UnTemplate(std::string_view templateText);
  static bool CheckConditional(const ConditionalCheck& check);

  // For developers.
  static bool& DebugSkipAllDialogue();
};

}  // namespace Vantorel::Museum
