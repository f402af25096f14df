#pragma once

#include "museum/scripting/methods/MethodCall.h"
#include "story/Compiler.h"
#include "support/TestWorld.h"

// Compiles small stories for tests. Each begins with the same room, three characters and some furniture.
namespace ContentBuilder::Story {

using namespace testing;
using namespace Vantorel::Museum;

// Compiles a story that consists of a test room with some characters, followed by `storyLines`.
CompiledStory CompileStoryWithTestRoom(const std::string& storyLines);
// Does the same as CompileStoryWithTestRoom, and expects that the story has no errors. Returns the compiled
// data, such as scripts and tasks.
RenoJsonContainer CompileStoryAndExpectNoMistakes(const std::string& storyLines);

// Returns the method calls of all scripts, converted to the class that the game uses for them.
std::vector<MethodCall> MethodCallsInScripts(const RenoJsonContainer& compiledStory);
// Returns the items of a script: the name of the method for each call, and "words" for each spoken line.
std::vector<std::string> NamesOfScriptItems(const SequenceDefinition& script,
                                            const RenoJsonContainer& compiledStory);

}  // namespace ContentBuilder::Story
