#pragma once

#include "museum/scripting/methods/ScriptableMethodScope.h"
#include "story/CompilerState.h"

// Compiles the lines of a script that call a method of the game, and checks them against the game's tables of
// methods. For example:
//
//   Character.WalkTo character=voru waypoint=lobby/door timeout=0
namespace ContentBuilder::Story {

// The glossary contains a group of objects twice. With this kind, the group's name means one of its objects,
// for methods that accept only a single object.
inline constexpr char kObjectOfGroup[] = "one object of the group";

std::vector<ActionMetadata> DescribeMethods();

// Returns what the called method does to characters, furniture or the camera. The result for a spoken line is
// Staging::Nothing.
Staging StagingOf(const Line& call);
// Returns how many seconds players usually wait for the called method.
float ExpectedSeconds(const Line& call);
// Returns whether the call moves a character to a waypoint.
bool MovesToWaypoint(const Line& call);
// Returns whether the call gives an object a look other than its first one, which is usually a ruin.
bool ChangesObject(const Line& call);

// Compiles a call, but doesn't set its SequenceItemId.
ActionCallDefinition CompileCall(Line line, const SymbolTable& symbols);

// Returns the text with its special characters escaped, as the address of a screen requires it.
std::string EscapeForAddress(std::string_view text);

}  // namespace ContentBuilder::Story
