#pragma once

#include <map>

#include "engine/base/Id.h"
#include "story/Mistake.h"

namespace ContentBuilder::Story {

// Saves hold these ids, so they depend on nothing but the name. They lie above all that are given by hand.
int StableId(std::string_view name);

// All that the story can name, and what is written into the records for it. The kinds are the types of the
// methods' arguments: "Waypoint", "Task", ...
class Glossary {
 public:
  // A name or a meaning that its kind has already is a Mistake.
  void Define(const std::string& kind, const std::string& name, const std::string& meaning);
  void Define(const std::string& kind, const std::string& name, int id) {
    Define(kind, name, std::to_string(id));
  }
  template <class Kind>
  void Define(const std::string& kind, const std::string& name, Engine::Id<Kind> id) {
    Define(kind, name, id.number);
  }

  bool Knows(const std::string& kind, const std::string& name) const;
  // An unknown name is a Mistake.
  const std::string& Meaning(const std::string& kind, const std::string& name) const;
  int Id(const std::string& kind, const std::string& name) const;

  // The kind of what has its name only within something else: a character's "Mood", an object's "Placement".
  static std::string KindWithin(const std::string& kind, const std::string& owner);

 private:
  using Key = std::pair<std::string, std::string>;  // a kind first

  std::map<Key, std::string> meanings_, names_;
};

}  // namespace ContentBuilder::Story
