#pragma once

#include "museum/scripting/methods/MethodCall.h"
#include "story/Compiler.h"
#include "support/TestWorld.h"

// Compiles small stories for tests. Each begins with the same room, three characters and some furniture.
namespace ContentBuilder::Story {

using namespace testing;
using namespace Vantorel::Museum;

CompiledStory CompileStory(const std::string& rest);
// Compiles a story and expects that it has no errors.
RenoJsonContainer ContentOf(const std::string& rest);

// Returns the method calls of all scripts as the game reads them.
std::vector<MethodCall> CallsOf(const RenoJsonContainer& content);
// Returns the items of a script: the name of the method for each call, and "words" for each spoken line.
std::vector<std::string> ItemsOf(const SequenceDefinition& sequence, const RenoJsonContainer& content);

}  // namespace ContentBuilder::Story
