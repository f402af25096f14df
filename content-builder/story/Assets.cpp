#include "story/Assets.h"

namespace ContentBuilder::Story {

void AddBuiltIn(const std::string& name, AssetDefinition asset, const std::string& place, Draft& draft) {
  static const std::map<std::string, std::string> types{
      {".png", "Image"}, {".ogg", "Audio"}, {".ogv", "Video"}, {".srt", "Generic"}};
  const std::string ending = std::filesystem::path(asset.Address).extension();
  if (!types.contains(ending)) throw Mistake("'{}' is no picture, sound, film or subtitles", asset.Address);
  asset.Type = types.at(ending);
  draft.glossary.Define("Asset", name, asset.AssetId);
  draft.content.Assets.push_back(asset);
  draft.builtIn.push_back(
      {place, asset.Address, AssetDefinition::GetBundledLocation(asset.AssetId) + ending});
}

void AddAsset(Line& line, Draft& draft) {
  const auto id = line.TakeIfGiven("id");
  AddBuiltIn(
      line.Word(1),
      {.AssetId = AssetId(id ? WholeNumber(*id) : StableId(line.Word(1))), .Address = line.Take("file")},
      line.place, draft);
}

void AddPool(Line& line, Draft& draft) {
  AssetGroupDefinition pool{StableId(line.Word(1)), "Audio", line.Word(1)};
  for (const std::string& track : Split(line.Take("tracks"), ','))
    pool.AssetIds.emplace_back(draft.glossary.Id("Asset", track));
  draft.glossary.Define("AssetGroup", pool.Name, pool.AssetGroupId);
  draft.content.AssetGroups.push_back(pool);
}

}  // namespace ContentBuilder::Story
