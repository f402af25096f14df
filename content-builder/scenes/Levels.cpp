/*
 * Turns the rooms into level files. For each difficulty, a room is built, items are hidden in it,
 * the visibility of the layers is measured, and the items to find are chosen; a handler then
 * receives the finished level. For the build queue, this work is wrapped in a deferred task that
 * all files of a room share, so queueing needs only the scripts and the fingerprints of the
 * sources. The measured visibilities are saved for each room and can be read back after a build.
 */
#include "scenes/Levels.h"

#include <fmt/format.h>

#include <future>
#include <ranges>
#include <stdexcept>

#include "BuildQueue.h"
#include "scenes/FindableItemSelector.h"
#include "scenes/HiddenItemPainter.h"
#include "scenes/Package.h"
#include "scenes/RoomBuilder.h"

namespace ContentBuilder {

namespace fs = std::filesystem;

namespace {

// Throws if the room itself contains something with the name of the item or of its lookalike group, which
// consists of similar items.
void CheckRoomDoesNotContain(const HideableItem& item, const Room& room) {
  // Blanks in the item's name become hyphens for the first lookup, so "oil lamp" is searched as
  // "oil-lamp".
  if (room.parts.contains(item.DrawingOrModelName()) || room.parts.contains(item.LookalikeGroup()))
    throw std::runtime_error(fmt::format(
        "\"{}\" can't be hidden here: the room itself contains something of this name", item.name));
}

std::vector<PlacedHiddenItem> PlaceItems(const HidingPlaces& hidingPlaces,
                                         const std::vector<ItemPicture>& itemPictures,
                                         const Difficulty& difficulty, RandomNumbers& random) {
  std::vector<const ItemPicture*> inRandomOrder;
  for (const ItemPicture& itemPicture : itemPictures) {
    // All items are checked before any is placed, so a conflict is reported even if the random
    // choice would have left this item out.
    CheckRoomDoesNotContain(itemPicture.item, hidingPlaces.GetRoomPicture().GetRoom());
    inRandomOrder.push_back(&itemPicture);
  }
  random.Shuffle(inRandomOrder);
  HiddenItemPlacer itemPlacer(hidingPlaces, difficulty, random);
  std::set<std::string> placedLookalikeGroups;
  for (const ItemPicture* itemPicture : inRandomOrder) {
    // Each placed item adds a new group, so the number of groups is also the number of placed
    // items. It can stay below itemCount if the items run out.
    const bool areEnoughItemsPlaced = std::ssize(placedLookalikeGroups) == difficulty.itemCount;
    if (areEnoughItemsPlaced) break;
    const std::string& group = itemPicture->item.LookalikeGroup();
    const bool isSimilarItemPlaced = placedLookalikeGroups.contains(group);
    // The group is checked first because a successful Place already adds the item to the picture.
    // An item without a suitable place is skipped, and another one of its group can still be
    // tried.
    if (!isSimilarItemPlaced && itemPlacer.Place(*itemPicture)) placedLookalikeGroups.insert(group);
  }
  return itemPlacer.ItemsFromBackToFront();
}

std::map<std::string, std::vector<std::string>> ItemsByRoom(const fs::path& scenes) {
  // The map sorts the rooms by name, whereas the order of a directory iterator is unspecified.
  std::map<std::string, std::vector<std::string>> items;
  for (const auto& entry : fs::directory_iterator(scenes / "rooms")) {
    items[entry.path().stem()] =
        RoomBuilder::NamesOfHideableItems(RoomBuilder::LoadRoomScript(scenes, entry.path().stem()));
  }
  return items;
}

std::string LevelZipFileName(const std::string& room, size_t index) {
  return fmt::format("{}/{}/scene.zip", room, index);
}

std::string PreviewFileName(const std::string& room, size_t index) {
  return fmt::format("{}/{}/preview.jpg", room, index);
}

std::string VisibilitiesFileName(const std::string& room) {
  return room + "/measures.json";
}

// Adds the files of one level to `files`, which contains their contents by file name.
void AddFilesOfLevel(const std::string& room, size_t index, const LevelPicture& level,
                     std::map<std::string, std::string>& files) {
  const std::string preview = MakePreviewJpeg(level);
  files[PreviewFileName(room, index)] = preview;
  files[LevelZipFileName(room, index)] = MakeLevelZip(level, preview);
}

// Makes all files of a room. Returns their contents by file name.
std::map<std::string, std::string> MakeFilesOfRoom(const fs::path& scenes, const std::string& room) {
  std::map<std::string, std::string> files;
  // Each level is turned into files as soon as it is finished, so the pictures of all levels
  // needn't be in memory together.
  const ItemVisibilityInRoom visibilitiesOfItems = MakeLevelsOfRoom(
      scenes, room, [&](size_t index, const LevelPicture& level, const auto& visibilityOfLayers) {
        CheckItemsCanBeFound(level, visibilityOfLayers);
        AddFilesOfLevel(room, index, level, files);
      });
  files[VisibilitiesFileName(room)] = Json(visibilitiesOfItems).dump();
  return files;
}

// Returns all files of a room. They are made together, when the first of them is needed.
std::vector<OutputFile> OutputFilesOfRoom(const fs::path& scenes, const std::string& room,
                                          const Fingerprint& sourcesFingerprint) {
  // The task runs in the thread that first asks for a file. Other threads wait for it and get the
  // same result, or the same exception if it fails.
  const auto contentByFileName = std::async(std::launch::deferred, MakeFilesOfRoom, scenes, room).share();
  const auto outputFile = [&](const std::string& fileName) {
    // The function outlives this scope, so it copies the shared future and the file name. The name
    // has to be one that MakeFilesOfRoom produces, otherwise at() throws.
    return OutputFile{fileName, sourcesFingerprint, [=] { return contentByFileName.get().at(fileName); }};
  };
  // This file exists even without any difficulty, so the list is never empty and its front can be
  // queued first.
  std::vector<OutputFile> files{outputFile(VisibilitiesFileName(room))};
  for (size_t index = 0; index < difficulties.size(); ++index) {
    files.push_back(outputFile(LevelZipFileName(room, index)));
    files.push_back(outputFile(PreviewFileName(room, index)));
  }
  return files;
}

// Returns the visibility of the items that the player may have to find. The other layers of the picture are
// decoration.
std::vector<LayerVisibility> VisibilityOfItemsToFind(const LevelPicture& level,
                                                     const std::vector<LayerVisibility>& visibilityOfLayers) {
  std::vector<LayerVisibility> visibilities;
  for (size_t i = 0; i < level.layers.size(); ++i) {
    // Both lists are matched by index: visibilityOfLayers needs one entry for each layer, in the
    // same order.
    if (level.layers[i].findable) visibilities.push_back(visibilityOfLayers[i]);
  }
  return visibilities;
}

// The files are built in the order in which they are added. The first file of a room starts the painting of
// the room, and its other files wait for it. So the first files of all rooms are added before the others.
void AddFilesSoThatRoomsArePaintedInParallel(const std::vector<std::vector<OutputFile>>& filesByRoom,
                                             BuildQueue& queue) {
  // If two rooms have the files A1, A2, A3 and B1, B2, B3, the order is A1, B1, A2, A3, B2, B3.
  for (const std::vector<OutputFile>& files : filesByRoom) queue.Add(files.front());
  for (const std::vector<OutputFile>& files : filesByRoom) {
    for (const OutputFile& file : files | std::views::drop(1)) queue.Add(file);
  }
}

}  // namespace

std::vector<ItemPicture> DrawItemsOfRoom(const fs::path& scenes, const std::string& room) {
  const ItemCatalogue catalogue(scenes);
  std::vector<ItemPicture> itemPictures;
  for (const std::string& name :
       RoomBuilder::NamesOfHideableItems(RoomBuilder::LoadRoomScript(scenes, room))) {
    const HideableItem& item = catalogue.Find(name);
    itemPictures.emplace_back(item, catalogue.MakePicture(item));
  }
  return itemPictures;
}

LevelPicture HideItems(const HidingPlaces& hidingPlaces, const std::vector<ItemPicture>& itemPictures,
                       const Difficulty& difficulty, const std::string& name) {
  // The name of the level is the seed, so the same inputs give the same arrangement in each build.
  // Renaming a level rearranges its items.
  RandomNumbers random(name);
  LevelPicture level{name, hidingPlaces.GetRoomPicture().GetPicture(), {}};
  std::vector<HiddenItemPainter> itemPainters;
  for (const PlacedHiddenItem& placed : PlaceItems(hidingPlaces, itemPictures, difficulty, random)) {
    const HiddenItemPainter& itemPainter =
        itemPainters.emplace_back(hidingPlaces, placed, difficulty.howWellHidden);
    // The traces of all items are painted before the first layer is made, because the room parts
    // in front of an item are painted from this background. In a single loop, they would lack the
    // traces of items that come later.
    itemPainter.PaintTraceLeftByFoundItem(level.background);
  }
  for (const HiddenItemPainter& itemPainter : itemPainters) {
    level.layers.push_back(itemPainter.PaintItemLayer());
    // The room parts directly follow their item, so they cover it but stay behind the items that
    // are further in front.
    if (auto roomPartsInFront = itemPainter.PaintRoomPartsInFrontOfItem(level.background))
      level.layers.push_back(std::move(*roomPartsInFront));
  }
  return level;
}

ItemVisibilityInRoom MakeLevelsOfRoom(const fs::path& scenes, const std::string& room,
                                      const LevelHandler& handleLevel) {
  // The item pictures don't depend on the difficulty, so they are drawn once for all levels of the
  // room.
  const std::vector<ItemPicture> itemPictures = DrawItemsOfRoom(scenes, room);
  // One selector serves all levels of the room, so it must not be created anew inside the loop.
  FindableItemSelector findableItemSelector;
  ItemVisibilityInRoom visibilitiesOfItems(difficulties.size());
  for (size_t index = 0; index < difficulties.size(); ++index) {
    const Difficulty& difficulty = difficulties[index];
    const RoomScript roomScript = RoomBuilder::LoadRoomScript(scenes, room);
    const RoomPicture roomPicture(RoomBuilder::Build(scenes, roomScript, difficulty.view,
                                                     difficulty.isMirrored, difficulty.isOtherTimeOfDay));
    const std::string levelName = fmt::format("{}_{}", room, index);
    LevelPicture level = HideItems(HidingPlaces(roomPicture), itemPictures, difficulty, levelName);
    const std::vector<LayerVisibility> visibilityOfLayers = MeasureVisibilityOfLayers(level);
    // This has to come before the visibilities are filtered and the level is handed over, since
    // both rely on which layers are findable.
    findableItemSelector.ChooseItemsToFind(level, visibilityOfLayers, difficulty.usualItemLength);
    visibilitiesOfItems[index] = VisibilityOfItemsToFind(level, visibilityOfLayers);
    handleLevel(index, level, visibilityOfLayers);
  }
  return visibilitiesOfItems;
}

void AddFilesOfAllRooms(const fs::path& scenes, BuildQueue& filesToBuild) {
  const ItemCatalogue catalogue(scenes);
  const auto itemsByRoom = ItemsByRoom(scenes);
  // The check needs the items of all rooms, and it runs before any file is queued.
  CheckNoItemIsInTooManyRooms(itemsByRoom);
  std::vector<std::vector<OutputFile>> filesByRoom;
  for (const auto& [room, items] : itemsByRoom) {
    // All files of a room get the same fingerprint because they are made together. A change to the
    // script or to one of the room's items therefore affects all of them.
    Fingerprint sourcesFingerprint;
    const RoomScript roomScript = RoomBuilder::LoadRoomScript(scenes, room);
    RoomBuilder::AddScriptToFingerprint(scenes, roomScript, sourcesFingerprint);
    catalogue.AddItemsToFingerprint(items, sourcesFingerprint);
    filesByRoom.push_back(OutputFilesOfRoom(scenes, room, sourcesFingerprint));
  }
  AddFilesSoThatRoomsArePaintedInParallel(filesByRoom, filesToBuild);
}

std::vector<ItemVisibilityInRoom> ReadItemVisibilities(const fs::path& scenes, const fs::path& output) {
  std::vector<ItemVisibilityInRoom> visibilitiesOfRooms;
  // The result has no room names. Its order is that of the sorted map, and the file of each room
  // must already have been built.
  for (const auto& [room, items] : ItemsByRoom(scenes))
    visibilitiesOfRooms.push_back(ReadJson(output / VisibilitiesFileName(room)));
  return visibilitiesOfRooms;
}

}  // namespace ContentBuilder
