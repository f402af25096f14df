#pragma once

#include <functional>

#include "scenes/Artwork.h"
#include "scenes/Curve.h"
#include "scenes/Difficulty.h"
#include "scenes/Terrain.h"

namespace ContentBuilder {

class BuildQueue;

// Returns the pictures of all things that can be hidden in a room.
std::vector<Artwork> ArtworksOf(const std::filesystem::path& scenes, const std::string& room);

// Hides some of the things in the picture of a room, and marks all of them as findable. `name` is the seed of
// the random choice of things and places.
Scene ComposeScene(const Terrain& terrain, const std::vector<Artwork>& artworks, const Difficulty& difficulty,
                   const std::string& name);

// Makes all pictures of a room and passes each to `take`, even if it breaks the rules for fair levels (see
// Rules.h).
using SceneTaker = std::function<void(size_t index, const Scene&, const std::vector<Sight>&)>;
Measures MakeLayouts(const std::filesystem::path& scenes, const std::string& room, const SceneTaker& take);

// Adds the pictures of all rooms to the files to build: "<room>/<index>/scene.zip" and "preview.jpg" for each
// picture, and "<room>/measures.json" for each room.
void AddScenes(const std::filesystem::path& scenes, BuildQueue& queue);

// Reads the measurements that were saved when the pictures were made.
std::vector<Measures> ReadMeasures(const std::filesystem::path& scenes, const std::filesystem::path& made);

}  // namespace ContentBuilder
