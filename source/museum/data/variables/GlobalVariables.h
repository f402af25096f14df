#pragma once

#include "museum/data/content/SequenceRecords.h"

namespace Vantorel::Museum {

// The variables and lists that the story's scripts can use. Both contain texts; a list contains each text
// only once. Names are not case-sensitive. Numbers have a decimal point, whatever the language is.
//
//   GlobalVariables::SetVariable("Player.Name", "Ada");
//   GlobalVariables::UnTemplate("Hello, {player.name}!");
class GlobalVariables {
 public:
  static void SetVariable(std::string_view name, std::string value);
  // These return the default value if the variable was never set, or if it should be a number and is not.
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

  // Replaces each {name} in the text by the value of that variable. Unknown names stay as they are.
  static std::string UnTemplate(std::string_view textWithVariablesToReplace);
  static bool CheckConditional(const ConditionalCheck& check);

  // For developers: if true, dialogues are skipped.
  static bool& DebugSkipAllDialogue();
};

}  // namespace Vantorel::Museum
