#pragma once

#include <functional>

#include "scenes/Artwork.h"
#include "scenes/Curve.h"
#include "scenes/Difficulty.h"
#include "scenes/Terrain.h"

namespace ContentBuilder {

class Workshop;

// The pictures of all things that a room lists.
std::vector<Artwork> ArtworksOf(const std::filesystem::path& scenes, const std::string& room);

// Hides a choice of things in a painting, all of them findable; the name decides which and where.
Scene ComposeScene(const Terrain& terrain, const std::vector<Artwork>& artworks, const Difficulty& difficulty,
                   const std::string& name);

// Makes the layouts of a room and hands each over, also when it breaks the rules.
using SceneTaker = std::function<void(size_t index, const Scene&, const std::vector<Sight>&)>;
Measures MakeLayouts(const std::filesystem::path& scenes, const std::string& room, const SceneTaker& take);

// Orders "<room>/<index>/scene.zip" and "preview.jpg", and "<room>/measures.json", for all rooms of a folder.
void AddScenes(const std::filesystem::path& scenes, Workshop& workshop);

// What was measured when these were made.
std::vector<Measures> ReadMeasures(const std::filesystem::path& scenes, const std::filesystem::path& made);

}  // namespace ContentBuilder
