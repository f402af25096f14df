#pragma once

#include "story/StoryCompilerState.h"
#include "story/StoryParser.h"

namespace ContentBuilder::Story {

// Adds an asset to the story's records. The file in its Address will be copied into the built content, and
// the extension of this file determines the asset's Type.
void AddAssetFile(const std::string& name, AssetDefinition asset, const std::string& location,
                  StoryCompilerState& state);

// Reads a line such as "asset meow file=audio/museum/meow.ogg".
void ReadAssetDefinition(ScriptLine& assetLine, StoryCompilerState& state);
// Reads a line such as "pool garden tracks=garden-tune,lobby-tune", which defines a group of music tracks.
void ReadMusicTrackGroup(ScriptLine& groupLine, StoryCompilerState& state);

}  // namespace ContentBuilder::Story
