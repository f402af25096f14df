/*
 * Turns the text of the configuration file into a ConfDocument. The member "meta" describes the
 * branches and the minimum app version; every other top-level member is read as a branch. Within a
 * branch, each key gets a list of values, sorted by the level from which they apply, and "wheel"
 * is stored separately. Structural errors and invalid numbers throw JsonProblem, so the caller
 * gets a whole document or none.
 */
#include "hidden-object/core/config/ConfDocument.h"

#include <charconv>

#include "engine/base/Json.h"
#include "hidden-object/core/config/ConfKeys.h"
#include "hidden-object/core/state/PlayMode.h"

namespace HiddenObject {

using namespace Engine;
using VarType = ConfApiValPair::VarType;

namespace {

// Returns whether the values of this configuration key are floating-point numbers. This is true for
// "minutesPerLevel_" with the name of any play mode, although the game uses only two of these keys.
bool IsFloatKey(std::string_view key) {
  constexpr std::string_view kMinutes = "minutesPerLevel_";
  if (key.starts_with(kMinutes)) {
    // An unknown mode name becomes UNSET, so IsPlayable decides that case too.
    return IsPlayable(EnumFromText<PlayMode>(key.substr(kMinutes.size())).value_or(PlayMode::UNSET));
  }
  return std::ranges::any_of(Conf::kAll, [key](const Conf::AnyKey& known) {
    const auto* floatKey = std::get_if<ConfKey<float>>(&known);
    // Compares the characters and not the pointers, because `key` is a string_view.
    return floatKey && floatKey->name == key;
  });
}

const Json& RequireObject(const Json& json, const std::string& name) {
  if (!json.is_object()) throw JsonProblem(fmt::format("{} is not an object", name));
  return json;
}

template <class T>
T ReadRecord(const Json& json, const std::string& name) {
  T record;
  JsonReader reader(name);
  reader.Read(json, record);
  if (reader.HasProblems()) throw JsonProblem(fmt::format("\"{}\" can't be read", name));
  return record;
}

// Returns the number of a level from its name: 25 for "l25".
int ParseLevelName(const std::string& name) {
  // Drops the first character without looking at it. "l" and an empty name leave no digits, and
  // from_chars then reports an error.
  const std::string digits = name.empty() ? "" : name.substr(1);
  const char* end = digits.data() + digits.size();
  int level = 0;
  const auto read = std::from_chars(digits.data(), end, level);
  // The second condition rejects trailing characters, as in "l25a". A number too large for int
  // sets an error code.
  if (read.ec != std::errc() || read.ptr != end)
    throw JsonProblem(fmt::format("\"{}\" is not the name of a level", name));
  return level;
}

ConfApiValPair ReadConfigurationValue(const std::string& key, const Json& value, int appliesFromLevel) {
  const bool isText = key == "levelConfigs";
  if (isText) {
    return {.lev = appliesFromLevel,
            .val_s = value.is_string() ? value.get<std::string>() : value.dump(),
            .type = VarType::STRING};
  }
  // Booleans become 1 or 0, which fits the comparison with 1 in ConfApi. Any other type becomes
  // NAN and is rejected below.
  const double number = value.is_boolean()  ? value.get<bool>()
                        : value.is_number() ? value.get<double>()
                                            : NAN;
  // The limit also keeps the conversion to int below defined, since converting a double outside
  // the range of int is undefined behavior.
  const bool isValid = std::abs(number) <= std::numeric_limits<int>::max();  // false for NAN
  if (!isValid) {
    throw JsonProblem(fmt::format("{} is not a valid value for \"{}\"", value.dump(), key));
  }
  if (IsFloatKey(key))
    return {.lev = appliesFromLevel, .val_f = static_cast<float>(number), .type = VarType::FLOAT};
  // Rounds to the nearest integer; in the default rounding mode, halves go to the even neighbour:
  // 2.5 gives 2 and 3.5 gives 4.
  return {.lev = appliesFromLevel, .val = static_cast<int>(std::nearbyint(number))};
}

ValuesByLevel ReadValuesByLevel(const std::string& key, const Json& valuesByLevelName) {
  ValuesByLevel values;
  for (const auto& [levelName, value] : valuesByLevelName.items())
    values.push_back(ReadConfigurationValue(key, value, ParseLevelName(levelName)));
  // Sorts by number, because as text "l10" would come before "l2". Entries for the same level keep
  // their order.
  std::ranges::stable_sort(values, {}, &ConfApiValPair::lev);
  return values;
}

// Reads a list of texts that don't depend on the player's level: all of them are valid from the first level
// on.
ValuesByLevel ReadTextList(const std::string& key, const Json& texts) {
  constexpr int kFirstLevel = 0;
  ValuesByLevel values;
  for (const Json& text : texts) values.push_back(ReadConfigurationValue(key, text, kFirstLevel));
  return values;
}

ValuesByLevel ReadValues(const std::string& key, const Json& values) {
  if (values.is_object()) return ReadValuesByLevel(key, values);
  const bool canBeList = key == "levelConfigs";
  // A bare value such as 5 gives an empty list. The caller then leaves out the key, and the game
  // uses its default.
  return canBeList && values.is_array() ? ReadTextList(key, values) : ValuesByLevel();
}

void ReadAbTestBranch(const std::string& id, const Json& json, ConfDocument& document) {
  ConfBranch& branch = document.branches_dic[id];
  for (const auto& [key, value] : RequireObject(json, id).items()) {
    if (key == "wheel") {
      // A null wheel creates no entry in prizeWheels, so the branch counts as having none.
      if (!value.is_null()) JsonReader(key).Read(value, document.prizeWheels[id]);
    } else if (ValuesByLevel values = ReadValues(key, value); !values.empty()) {
      branch[key] = std::move(values);
    }
  }
}

}  // namespace

AppVersionVO AppVersionVO::Parse(const std::string& text) {
  AppVersionVO version;
  // Nine digits always fit into an int. Reading stops at the first mismatch: "3.12" sets major and
  // minor, and dev keeps its initial value.
  std::sscanf(text.c_str(), "%9d.%9d.%9d", &version.major, &version.minor, &version.dev);
  return version;
}

std::string MetaVO::ChooseAbTestBranch(int randomPercent) const {
  int64_t total = 0;
  for (const BranchMetaVO& entry : branches) {
    // Each branch owns a range as wide as its ratio. With ratios 30 and 70, 0 to 29 select the
    // first branch and 30 to 99 the second. A ratio of 0 is never selected.
    if (randomPercent >= total && randomPercent < total + entry.ratio) return entry.branch;
    total += entry.ratio;
  }
  // Reached if the ratios add up to too little: with 20 and 30, a percentage of 60 selects no
  // branch.
  return "";
}

ConfDocument ConfDocument::Parse(const std::string& text) {
  const Json json = ParseJson(text);
  ConfDocument document;
  for (const auto& [name, value] : RequireObject(json, "the document").items()) {
    if (name == "meta") {
      document.meta = ReadRecord<MetaVO>(value, name);
    } else {
      ReadAbTestBranch(name, value, document);
    }
  }
  // Checked after the loop because the members can come in any order.
  if (!json.contains("meta") || document.branches_dic.empty())
    throw JsonProblem("\"meta\" or a branch is missing");
  return document;
}

}  // namespace HiddenObject
