/*
 * Turns a save into JSON text and reads such text back, together with a verdict on its condition.
 * Text that isn't a JSON object or has no version gives no save at all. Wrong types, lists of
 * unequal length, unreadable game data or a wrong checksum give the save along with its damage, so
 * a caller can still fall back on the readable part. A missing field doesn't count as damage.
 */
#include "museum/data/save/SaveFile.h"

#include "museum/data/save/Base64.h"
#include "museum/data/save/Checksum.h"
#include "museum/data/save/Ticks.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

bool HasValueForEachKey(const SaveFile& save) {
  return save.ObjectActivePlacementsKeys.size() == save.ObjectActivePlacementsValues.size() &&
         save.CharacterNameKeys.size() == save.CharacterNameValues.size() &&
         save.CharacterPosKeys.size() == save.CharacterPosValues.size() &&
         save.CharacterSkinKeys.size() == save.CharacterSkinValues.size() &&
         save.CurrencyKeys.size() == save.CurrencyValues.size();
}

bool IsHiddenObjectGameReadable(const SaveFile& save) {
  const auto gameData = DecodeBase64(save.CoreGameDataBase64);
  // Data that decodes to nothing is accepted; anything else must be valid JSON.
  return gameData && (gameData->empty() || TryParseJson(std::string(gameData->begin(), gameData->end())));
}

// Returns what is wrong with the save, or an empty string.
std::string FindDamage(const SaveFile& save, const std::string& textOfSave) {
  if (!HasValueForEachKey(save)) return "a list of keys and its list of values have different lengths";
  if (!IsHiddenObjectGameReadable(save)) return "the data of the hidden-object half can't be read";
  return HasWrongChecksum(textOfSave) ? "its checksum is wrong" : "";
}

std::string FirstMissingField(const Json& json) {
  std::string missing;
  // The default SaveFile serves just to list the field names, in the order of FIELDS.
  SaveFile().VisitFields([&](const char* name, auto&) {
    if (missing.empty() && !json.contains(name)) missing = name;
  });
  return missing;
}

}  // namespace

DonationPersistence DonationPersistence::Default() {
  // The members themselves default to 0, so FromText needs these values for a text without
  // donation data.
  return {.LastReward = LocalNowInTicks(), .MaxStorageStaticMult = 1, .AmountPerHourStaticMult = 1};
}

std::string SaveFile::ToText() const {
  // Invalid UTF-8, for example in a name, is replaced. With the default handler, dump would throw
  // and there would be no text to write.
  return ToJson(*this).dump(-1, ' ', false, Json::error_handler_t::replace);
}

ParsedSave ParsedSave::FromText(const std::string& text, const std::string& source) {
  const auto json = TryParseJson(text);
  if (!json || !json->is_object()) return {std::nullopt, "it is incomplete or not valid JSON"};
  SaveFile save{.LocalTimestamp = LocalNowInTicks(), .DonationBoxData = DonationPersistence::Default()};
  JsonReader reader(source);
  reader.Read(*json, save);
  // FileVersion keeps its default 0 if the text lacks it.
  if (save.FileVersion < 1) return {std::nullopt, "it has no version"};
  if (reader.HasProblems()) return {save, "some of its values have the wrong type"};
  if (const std::string damage = FindDamage(save, text); !damage.empty()) return {save, damage};
  ParsedSave parsed{.save = std::move(save)};
  // A text with a correct checksum is complete. If it lacks a field, the field was added in a later version.
  const bool isProtectedByChecksum = json->contains("Checksum");
  if (!isProtectedByChecksum) parsed.missingField = FirstMissingField(*json);
  return parsed;
}

}  // namespace Vantorel::Museum
