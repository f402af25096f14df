#pragma once

#include "story/Draft.h"
#include "story/Shorthand.h"

namespace ContentBuilder::Story {

// The indented lines below a task or another entry of the story. They are compiled after the definitions in
// all files have been read, because they can refer to every definition.
struct Script {
  SequenceDefinition sequence;  // its items are added by AddSequence
  std::vector<Line> lines;
  bool isChatter = false;  // its spoken lines appear in speech bubbles
};

// Creates a script that isn't compiled yet, and registers its name so that other scripts can start it.
Script DeclareScript(const Passage& passage, const std::string& name, const std::string& roomId,
                     Draft& draft);

void AddSequence(Script script, const Shorthand& shorthand, Draft& draft);

}  // namespace ContentBuilder::Story
