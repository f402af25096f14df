#pragma once

#include "story/Draft.h"
#include "story/Manuscript.h"

namespace ContentBuilder::Story {

// Adds an asset to the story's records. The file in its Address will be copied into the built content, and
// the extension of this file determines the asset's Type.
void AddBuiltIn(const std::string& name, AssetDefinition asset, const std::string& place, Draft& draft);

// Reads a line such as "asset meow file=audio/museum/meow.ogg".
void AddAsset(Line& line, Draft& draft);
// Reads a line such as "pool garden tracks=garden-tune,lobby-tune", which defines a group of music tracks.
void AddPool(Line& line, Draft& draft);

}  // namespace ContentBuilder::Story
