/*
 * Stores each definition twice, by name and by value, so that both a repeated name and a repeated
 * value within a kind are noticed, and derives ids from names by hashing.
 */
#include "story/SymbolTable.h"

namespace ContentBuilder::Story {

int StableId(std::string_view name) {
  constexpr uint32_t kFirst = 1'000'000, kCount = 1'000'000'000;
  uint32_t hash = 0x811c9dc5;  // FNV-1a
  for (const unsigned char letter : name) hash = (hash ^ letter) * 0x01000193;
  // The remainder is at most 999,999,999, so ids end at 1,000,999,999 and fit into an int.
  // Changing the hash or these constants would change the ids that saves contain.
  return static_cast<int>(kFirst + hash % kCount);
}

void SymbolTable::Define(const std::string& kind, const std::string& name, const std::string& value) {
  if (!values_.emplace(Key(kind, name), value).second)
    throw Mistake("{} '{}' is already defined", kind, name);
  // Also catches two names of a kind whose hashes happen to give the same id.
  if (const auto [other, isNew] = names_.emplace(Key(kind, value), name); !isNew)
    throw Mistake("{} '{}' and '{}' have the same value {}", kind, other->second, name, value);
}

bool SymbolTable::Contains(const std::string& kind, const std::string& name) const {
  return values_.contains({kind, name});
}

const std::string& SymbolTable::GetValue(const std::string& kind, const std::string& name) const {
  if (!Contains(kind, name)) throw Mistake("there is no {} '{}'", kind, name);
  return values_.at({kind, name});
}

int SymbolTable::GetId(const std::string& kind, const std::string& name) const {
  return std::stoi(GetValue(kind, name));
}

std::string SymbolTable::JoinKindAndOwnerName(const std::string& symbolKind,
                                              const std::string& characterOrObjectName) {
  return fmt::format("{} of {}", symbolKind, characterOrObjectName);
}

}  // namespace ContentBuilder::Story
