#pragma once

#include <map>

#include "engine/base/Id.h"
#include "story/Mistake.h"

namespace ContentBuilder::Story {

// Returns an id that depends only on the name, because players' saves contain it. It is at least 1,000,000,
// so that it differs from the small ids that are assigned by hand.
int StableId(std::string_view name);

// Everything that the story can refer to by name, and the text that replaces each name in the compiled story,
// usually an id. Names are grouped by kind, such as "Waypoint" or "Task". Most kinds are also types of script
// arguments.
class SymbolTable {
 public:
  // Adds a name to a category of names (`kind`), such as "Task". Throws a Mistake if this category already
  // contains the name, or another name with the same value.
  void Define(const std::string& kind, const std::string& name, const std::string& value);
  void Define(const std::string& kind, const std::string& name, int id) {
    Define(kind, name, std::to_string(id));
  }
  template <class Record>
  void Define(const std::string& kind, const std::string& name, Engine::Id<Record> id) {
    Define(kind, name, id.number);
  }

  bool Contains(const std::string& kind, const std::string& name) const;
  // GetValue and GetId throw a Mistake if the name is unknown.
  const std::string& GetValue(const std::string& kind, const std::string& name) const;
  int GetId(const std::string& kind, const std::string& name) const;

  // Returns a category (kind) of names that belong to one character or object. For example, the moods of the
  // cat have the category "Mood of cat", because other characters have other moods.
  static std::string JoinKindAndOwnerName(const std::string& symbolKind,
                                          const std::string& characterOrObjectName);

 private:
  using Key = std::pair<std::string, std::string>;

  // `values_` maps a kind and a name, such as "Task" and "other-desk", to a value, which is usually an id.
  // `names_` maps a kind and a value back to the name.
  std::map<Key, std::string> values_, names_;
};

}  // namespace ContentBuilder::Story
