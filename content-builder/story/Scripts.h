#pragma once

#include "story/StoryActions.h"
#include "story/StoryCompilerState.h"

namespace ContentBuilder::Story {

// The indented lines below a task or another entry of the story. They are compiled after the definitions in
// all files have been read, because they can refer to every definition.
struct UncompiledScript {
  SequenceDefinition sequence;  // its items are added by CompileScript
  std::vector<ScriptLine> lines;
  bool isChatter = false;  // its spoken lines appear in speech bubbles

  SequenceId Id() const { return sequence.SequenceItemId; }
};

// Creates a script that isn't compiled yet, and registers its name so that other scripts can start it.
UncompiledScript DeclareScript(const StoryEntry& entry, const std::string& name, const std::string& roomId,
                               StoryCompilerState& state);

void CompileScript(UncompiledScript script, const StoryActions& actions, StoryCompilerState& state);

}  // namespace ContentBuilder::Story
