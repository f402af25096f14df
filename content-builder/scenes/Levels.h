#pragma once

#include <functional>

#include "scenes/Difficulty.h"
#include "scenes/DifficultyTable.h"
#include "scenes/HidingPlaces.h"
#include "scenes/ItemPicture.h"

namespace ContentBuilder {

class BuildQueue;

// Returns the pictures of all items that can be hidden in a room.
std::vector<ItemPicture> DrawItemsOfRoom(const std::filesystem::path& scenesFolder, const std::string& room);

// Hides some of the items in the picture of a room. Marks all hidden items as findable. FindableItemSelector
// later chooses the ones that the player may have to find. `name` is the name of the result, and also the
// seed of the random choice of items and places. The result refers to `itemPictures`, so they must exist as
// long as it does.
LevelPicture HideItems(const HidingPlaces& hidingPlaces, const std::vector<ItemPicture>& itemPictures,
                       const Difficulty& difficulty, const std::string& name);

// A function that receives a finished picture, its index among the pictures of the room, and how visible its
// layers are.
using LevelHandler =
    std::function<void(size_t index, const LevelPicture&, const std::vector<LayerVisibility>&)>;
// Makes all pictures of a room and passes each to `handleLevel`, even if it breaks the rules in Rules.h.
// Returns the visibility of the items that the player may have to find.
ItemVisibilityInRoom MakeLevelsOfRoom(const std::filesystem::path& scenes, const std::string& room,
                                      const LevelHandler& handleLevel);

// Adds the pictures of all rooms to the files to build: "<room>/<index>/scene.zip" and "preview.jpg" for each
// picture, and "<room>/measures.json" for each room.
void AddFilesOfAllRooms(const std::filesystem::path& scenes, BuildQueue& filesToBuild);

// Reads the measurements that were saved together with the pictures of each room: the visibility of the items
// that the player may have to find.
std::vector<ItemVisibilityInRoom> ReadItemVisibilities(const std::filesystem::path& scenes,
                                                       const std::filesystem::path& output);

}  // namespace ContentBuilder
