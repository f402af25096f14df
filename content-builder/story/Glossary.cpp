/*
 * Stores each name's meaning by kind, plus the reverse table, which serves only to catch two names
 * with one meaning.
 */
#include "story/Glossary.h"

namespace ContentBuilder::Story {

int StableId(std::string_view name) {
  // Ids run from 1'000'000 to 1'000'999'999, which fits into an int. Other constants would change
  // the ids that saves hold.
  constexpr uint32_t kFirst = 1'000'000, kCount = 1'000'000'000;
  uint32_t hash = 0x811c9dc5;  // FNV-1a
  for (const unsigned char letter : name) hash = (hash ^ letter) * 0x01000193;
  return static_cast<int>(kFirst + hash % kCount);
}

void Glossary::Define(const std::string& kind, const std::string& name, const std::string& meaning) {
  if (!meanings_.emplace(Key(kind, name), meaning).second)
    throw Mistake("{} '{}' is there already", kind, name);
  // Two names of one kind whose ids collide are caught here, too.
  if (const auto [other, isNew] = names_.emplace(Key(kind, meaning), name); !isNew)
    throw Mistake("{} '{}' and '{}' are both {}", kind, other->second, name, meaning);
}

bool Glossary::Knows(const std::string& kind, const std::string& name) const {
  return meanings_.contains({kind, name});
}

const std::string& Glossary::Meaning(const std::string& kind, const std::string& name) const {
  if (!Knows(kind, name)) throw Mistake("there is no {} '{}'", kind, name);
  return meanings_.at({kind, name});
}

int Glossary::Id(const std::string& kind, const std::string& name) const {
  // Works only for meanings that start with a number; otherwise std::stoi throws its own
  // exception, not a Mistake.
  return std::stoi(Meaning(kind, name));
}

// "Mood" and "voru" give "Mood of voru", so another character can have a mood with the same name.
std::string Glossary::KindWithin(const std::string& kind, const std::string& owner) {
  return fmt::format("{} of {}", kind, owner);
}

}  // namespace ContentBuilder::Story
