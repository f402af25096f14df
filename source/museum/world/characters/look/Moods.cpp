/*
 * Builds the table of moods from a JSON file, fills its gaps from the neutral mood and looks moods
 * up by name. Both lookups go through All(), which passes the reading function to Assets, so
 * callers need no loading step.
 */
#include "museum/world/characters/look/Moods.h"

#include "engine/base/Assets.h"
#include "engine/files/Content.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr char kFile[] = "museum/people/moods.json", kNeutral[] = "neutral";

using CharacterMoods = std::map<std::string, Mood, std::less<>>;

// Moods without their own reactions (`answers`) or portrait get those of the neutral mood.
void AddMissingGesturesAndPortraits(CharacterMoods& moods) {
  // The [] operator adds a default neutral mood if the file has none, so FindOrNeutral can
  // dereference its fallback.
  const Mood neutral = moods[kNeutral];
  for (auto& [name, mood] : moods) {
    if (mood.answers.empty()) mood.answers = neutral.answers;
    const bool hasOwnPortrait = !mood.portrait.keys.empty();
    if (hasOwnPortrait) continue;
    // `hearing` goes with the portrait: without portrait keys, even a mood's own `hearing` is
    // replaced.
    mood.portrait = neutral.portrait;
    mood.hearing = neutral.hearing;
  }
}

std::shared_ptr<CharacterMoods> ReadCharacterMoods() {
  auto moods = std::make_shared<CharacterMoods>();
  try {
    const Json file = ParseJson(ReadContentText(kFile).value_or(""));
    for (const auto& [moodName, moodInFile] : file.items()) {
      Mood& mood = (*moods)[moodName];
      JsonReader(fmt::format("{}: {}", kFile, moodName)).ReadAndReportUnknownMembers(moodInFile, mood);
      mood.name = moodName;
    }
  } catch (const JsonProblem& problem) {
    // Moods read before the problem stay in the table.
    JsonReader(kFile).ReportProblem(problem.what());
  }
  AddMissingGesturesAndPortraits(*moods);
  return moods;
}

}  // namespace

const CharacterMoods& Mood::All() {
  return *Assets::Load<CharacterMoods>(kFile, Assets::Keep::Forever, ReadCharacterMoods);
}

const Mood* Mood::Find(std::string_view name) {
  // The name is cut at its first digit, so "happy2b" also finds "happy".
  const auto found = All().find(name.substr(0, name.find_first_of("0123456789")));
  return found == All().end() ? nullptr : &found->second;
}

const Mood& Mood::FindOrNeutral(std::string_view name) {
  const Mood* mood = Find(name);
  return mood ? *mood : *Find(kNeutral);
}

}  // namespace Vantorel::Museum
