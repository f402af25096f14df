/*
 * Records the asset files and music track groups that a story defines. Each definition is entered
 * in the symbol table, so that other lines can refer to it by name, and in the content that is
 * built.
 */
#include "story/Assets.h"

namespace ContentBuilder::Story {

void AddAssetFile(const std::string& name, AssetDefinition asset, const std::string& location,
                  StoryCompilerState& state) {
  static const std::map<std::string, std::string> typesByFileEnding{
      {".png", "Image"}, {".ogg", "Audio"}, {".ogv", "Video"}, {".srt", "Generic"}};
  // The ending includes the dot and must be in lower case, as in the table above.
  const std::string ending = std::filesystem::path(asset.Address).extension();
  if (!typesByFileEnding.contains(ending))
    throw Mistake("'{}' is not a picture, sound, film or subtitle file", asset.Address);
  asset.Type = typesByFileEnding.at(ending);
  state.symbols.Define("Asset", name, asset.AssetId);
  state.content.Assets.push_back(asset);
  state.filesToCopy.push_back(
      {location, asset.Address, AssetDefinition::GetBundledLocation(asset.AssetId) + ending});
}

void ReadAssetDefinition(ScriptLine& line, StoryCompilerState& state) {
  // Without an explicit id, the id is derived from the name, so renaming the asset changes it.
  const auto id = line.PopOptionalValue("id");
  AddAssetFile(
      line.Word(1),
      {.AssetId = AssetId(id ? ParseInt(*id) : StableId(line.Word(1))), .Address = line.PopValue("file")},
      line.location, state);
}

void ReadMusicTrackGroup(ScriptLine& line, StoryCompilerState& state) {
  const std::string& groupName = line.Word(1);
  AssetGroupDefinition trackGroup{StableId(groupName), "Audio", groupName};
  // The ids are looked up right away, so the tracks must already be in the symbol table.
  for (const std::string& track : Split(line.PopValue("tracks"), ','))
    trackGroup.AssetIds.emplace_back(state.symbols.GetId("Asset", track));
  state.symbols.Define("AssetGroup", groupName, trackGroup.AssetGroupId);
  state.content.AssetGroups.push_back(trackGroup);
}

}  // namespace ContentBuilder::Story
