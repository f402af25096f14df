#pragma once

#include "story/StoryParser.h"

namespace ContentBuilder::Story {

// The actions that story files define. An action is a short command that stands for other lines. This defines
// the action `walk`:
//
//   action walk who where
//     Character.WalkTo character=$who waypoint=$where
class StoryActions {
 public:
  // Adds an action. Its lines can use only actions that were defined before, so no action can contain itself.
  void AddAction(const StoryEntry& actionDefinition);

  // Returns the lines that an action stands for, or just the given line if it isn't an action. Errors in the
  // new lines are reported at the place of the given line. If the given line has values, such as
  // "timeout=0" in "walk voru lobby/door timeout=0", they are added to the last of the new lines.
  std::vector<ScriptLine> ExpandIfAction(const ScriptLine& line) const;

 private:
  struct Action {
    std::vector<std::string> parameters;
    std::vector<ScriptLine> lines;
  };

  std::map<std::string, Action> actions_;
};

}  // namespace ContentBuilder::Story
