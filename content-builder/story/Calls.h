#pragma once

#include "museum/scripting/methods/ScriptableMethodScope.h"
#include "story/Draft.h"

// Calls of the game's script methods, which are checked against the methods' own tables:
//
//   Character.WalkTo character=voru waypoint=lobby/door timeout=0
namespace ContentBuilder::Story {

// The kind under which a group's name means one of its objects, for methods that look at just one.
inline constexpr char kOneOfGroup[] = "one object of the group";

std::vector<ActionMetadata> DescribeMethods();

// What the called method does to a scene; words do nothing.
Staging StagingOf(const Line& call);
// How long players usually wait for it.
float SecondsOf(const Line& call);
// Whether it brings somebody to its waypoint.
bool TakesHerThere(const Line& call);
// Whether it gives a thing another look than it was found with.
bool IsChange(const Line& call);

// Gives the call without its SequenceItemId.
ActionCallDefinition ReadCall(Line line, const Glossary& glossary);

// The text as it is written within the address of an intent.
std::string EscapedForAddress(std::string_view text);

}  // namespace ContentBuilder::Story
