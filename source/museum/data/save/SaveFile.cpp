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

bool IsPlayerRecordReadable(const SaveFile& save) {
  const auto record = Base64::Decode(save.CoreGameDataBase64);
  return record && (record->empty() || TryParseJson(std::string(record->begin(), record->end())));
}

std::string FirstMissingField(const Json& json) {
  std::string missing;
  SaveFile().VisitFields([&](const char* name, auto&) {
    if (missing.empty() && !json.contains(name)) missing = name;
  });
  return missing;
}

}  // namespace

DonationPersistence DonationPersistence::Default() {
  return {.LastReward = Ticks::LocalNow(), .MaxStorageStaticMult = 1, .AmountPerHourStaticMult = 1};
}

std::string SaveFile::ToText() const {
  return ToJson(*this).dump(-1, ' ', false, Json::error_handler_t::replace);
}

ReadSave ReadSave::FromText(const std::string& text, const std::string& source) {
  const auto json = TryParseJson(text);
  if (!json || !json->is_object()) return {std::nullopt, "it is cut or garbled"};
  SaveFile save{.LocalTimestamp = Ticks::LocalNow(), .DonationBoxData = DonationPersistence::Default()};
  JsonReader reader(source);
  reader.Read(*json, save);
  if (save.FileVersion < 1) return {std::nullopt, "it has no version"};
  if (reader.HasProblems()) return {save, "some of its values are of the wrong kind"};
  if (!HasValueForEachKey(save)) return {save, "its keys and values don't match"};
  if (!IsPlayerRecordReadable(save)) return {save, "the player's record is garbled"};
  if (Checksum::IsWrongIn(text)) return {save, "its checksum is wrong"};
  // A text with a correct checksum is complete. If it lacks a field, the field was added in a later version.
  return {std::move(save), "", json->contains("Checksum") ? "" : FirstMissingField(*json)};
}

}  // namespace Vantorel::Museum
