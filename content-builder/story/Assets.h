#pragma once

#include "story/Draft.h"
#include "story/Manuscript.h"

namespace ContentBuilder::Story {

// Enters an asset whose Address is a file of the content, to be built in. The file's ending tells its Type.
void AddBuiltIn(const std::string& name, AssetDefinition asset, const std::string& place, Draft& draft);

// "asset meow file=audio/museum/meow.ogg"
void AddAsset(Line& line, Draft& draft);
// "pool garden tracks=garden-tune,lobby-tune"
void AddPool(Line& line, Draft& draft);

}  // namespace ContentBuilder::Story
