#pragma once

#include "story/Draft.h"
#include "story/Shorthand.h"

namespace ContentBuilder::Story {

// The lines below a task, a chatter or a sequence, which are read when all that they may name is known.
struct Script {
  SequenceDefinition sequence;  // as yet without items
  std::vector<Line> lines;
  bool isChatter = false;  // its words are in speech bubbles
};

// Enters the name, under which other scripts can start it.
Script DeclareScript(const Passage& passage, const std::string& name, const std::string& roomId,
                     Draft& draft);

void AddSequence(Script script, const Shorthand& shorthand, Draft& draft);

}  // namespace ContentBuilder::Story
