#pragma once

#include "museum/scripting/methods/ScriptableMethodScope.h"
#include "story/StoryCompilerState.h"

// Compiles the lines of a script that call a method of the game, and checks them against the game's tables of
// methods. For example:
//
//   Character.WalkTo character=voru waypoint=lobby/door timeout=0
namespace ContentBuilder::Story {

// A category of names in the symbol table. It contains the names of groups of objects, and each of them
// stands for a single object of the group. Script methods that need a single object, such as
// Character.LookAtObject, use this object if a script gives them the name of a group.
inline constexpr char kSingleObjectOfGroup[] = "one object of the group";

std::vector<ActionMetadata> DescribeScriptMethods();

// Each line of a script is either a command or text that a character speaks.
inline bool IsSpoken(const ScriptLine& scriptLine) {
  return scriptLine.text.has_value();
}
// Returns MethodEffect::Nothing for a spoken line.
MethodEffect EffectOnScene(const ScriptLine& scriptLine);
// Returns whether the line lets the player choose the design of an object.
bool LetsPlayerChooseFurniture(const ScriptLine& scriptLine);
// Returns how many seconds players usually wait for the called method.
float ExpectedDurationSeconds(const ScriptLine& methodCall);
// Returns whether the call moves a character to a waypoint.
bool MovesCharacterToWaypoint(const ScriptLine& methodCall);
// Returns whether the call repairs or replaces an object. Objects have several designs, and the first one is
// usually a ruin. All others count as repaired.
bool RepairsOrReplacesObject(const ScriptLine& methodCall);

// Compiles a call, but doesn't set its SequenceItemId.
ActionCallDefinition CompileMethodCall(ScriptLine methodCall, const SymbolTable& symbols);

// Scripts open a screen with a URL, such as "intent:/Note?text=Hello". This function escapes the characters
// that have a special meaning in such a URL.
std::string EscapeUrlArgument(std::string_view text);

}  // namespace ContentBuilder::Story
