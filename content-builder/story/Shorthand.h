#pragma once

#include "story/Manuscript.h"

namespace ContentBuilder::Story {

// The actions that the story defines for itself, each of which stands for some other lines:
//
//   action walk who where
//     Character.WalkTo character=$who waypoint=$where
class Shorthand {
 public:
  // It can use only actions that are defined already, so none can lead back to itself.
  void Define(const Passage& definition);

  // The lines that it stands for, all at its place; the line itself when it is no action. Values that it
  // gives by name go to the last of them.
  std::vector<Line> Expand(const Line& line) const;

 private:
  struct Action {
    std::vector<std::string> parameters;
    std::vector<Line> lines;
  };

  std::map<std::string, Action> actions_;
};

}  // namespace ContentBuilder::Story
