#pragma once

#include "museum/scripting/methods/MethodCall.h"
#include "story/Compiler.h"
#include "support/TestWorld.h"

// Compiles a little story for tests, which begins with a room, three people and some furniture.
namespace ContentBuilder::Story {

using namespace testing;
using namespace Vantorel::Museum;

CompiledStory Tell(const std::string& rest);
// The same, expecting no mistakes.
RenoJsonContainer ContentOf(const std::string& rest);

// As the game will read them.
std::vector<MethodCall> CallsOf(const RenoJsonContainer& content);
// What a sequence calls, by the methods' names, with "words" for each line.
std::vector<std::string> ItemsOf(const SequenceDefinition& sequence, const RenoJsonContainer& content);

}  // namespace ContentBuilder::Story
