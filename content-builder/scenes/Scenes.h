#pragma once

#include "scenes/Catalogue.h"
#include "scenes/Painting.h"
#include "scenes/Scene.h"

namespace ContentBuilder {

class Workshop;

constexpr int scenesPerRoom = 2;

// Hides a choice of a room's things in it; the name decides which and where.
Scene ComposeScene(const Painting& painting, const Catalogue& catalogue, const std::string& name);

// Orders the packages and previews of all rooms of a folder, as "<room>/<number>/scene.zip" and
// "preview.jpg".
void AddScenes(const std::filesystem::path& scenes, Workshop& workshop);

}  // namespace ContentBuilder
