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

std::vector<PlacedHiddenItem> PlaceItems(const HidingPlaces& hidingPlaces,
                                         const std::vector<ItemPicture>& itemPictures,
                                         const Difficulty& difficulty, RandomNumbers& random) {
  const std::set<std::string>& parts = hidingPlaces.GetRoomPicture().GetRoom().parts;
  std::vector<const ItemPicture*> order;
  for (const ItemPicture& itemPicture : itemPictures) {
    if (parts.contains(itemPicture.item.DrawingOrModelName()) ||
        parts.contains(itemPicture.item.LookalikeGroup()))
      throw std::runtime_error(
          fmt::format("\"{}\" can't be hidden here: the room itself contains something of this name",
                      itemPicture.item.name));
    order.push_back(&itemPicture);
  }
  random.Shuffle(order);
  HiddenItemPlacer itemPlacer(hidingPlaces, difficulty, random);
  std::set<std::string> lookalikeGroups;
  for (const ItemPicture* itemPicture : order) {
    if (std::ssize(lookalikeGroups) == difficulty.itemCount) break;
    const std::string& group = itemPicture->item.LookalikeGroup();
    if (!lookalikeGroups.contains(group) && itemPlacer.Place(*itemPicture)) lookalikeGroups.insert(group);
  }
  return itemPlacer.ItemsFromBackToFront();
}

std::map<std::string, std::vector<std::string>> ItemsByRoom(const fs::path& scenes) {
  std::map<std::string, std::vector<std::string>> items;
  for (const auto& entry : fs::directory_iterator(scenes / "rooms")) {
    items[entry.path().stem()] =
        RoomBuilder::ItemsIn(RoomBuilder::LoadRoomScript(scenes, entry.path().stem()));
  }
  return items;
}

std::string LevelZipFileName(const std::string& room, size_t index) {
  return fmt::format("{}/{}/scene.zip", room, index);
}

std::string PreviewFileName(const std::string& room, size_t index) {
  return fmt::format("{}/{}/preview.jpg", room, index);
}

std::string MeasurementsFileName(const std::string& room) {
  return room + "/measures.json";
}

// Makes all files of a room. Returns their contents by file name.
std::map<std::string, std::string> MakeFiles(const fs::path& scenes, const std::string& room) {
  std::map<std::string, std::string> files;
  const Measurements measures =
      MakeLevels(scenes, room, [&](size_t index, const LevelPicture& level, const auto& visibilities) {
        CheckItemsCanBeFound(level, visibilities);
        const std::string& preview = files[PreviewFileName(room, index)] = MakePreviewJpeg(level);
        files[LevelZipFileName(room, index)] = MakeLevelZip(level, preview);
      });
  files[MeasurementsFileName(room)] = Json(measures).dump();
  return files;
}

// Returns all files of a room. They are made together, when the first of them is needed.
std::vector<OutputFile> OutputFilesOfRoom(const fs::path& scenes, const std::string& room,
                                          const Fingerprint& sourcesFingerprint) {
  const auto contentByFileName = std::async(std::launch::deferred, MakeFiles, scenes, room).share();
  const auto outputFile = [&](const std::string& fileName) {
    return OutputFile{fileName, sourcesFingerprint, [=] { return contentByFileName.get().at(fileName); }};
  };
  std::vector<OutputFile> files{outputFile(MeasurementsFileName(room))};
  for (size_t index = 0; index < difficulties.size(); ++index) {
    files.push_back(outputFile(LevelZipFileName(room, index)));
    files.push_back(outputFile(PreviewFileName(room, index)));
  }
  return files;
}

// The files are built in the order in which they are added. The first file of a room starts the painting of
// the room, and its other files wait for it. So the first files of all rooms are added before the others.
void AddFilesSoThatRoomsArePaintedInParallel(const std::vector<std::vector<OutputFile>>& filesByRoom,
                                             BuildQueue& queue) {
  for (const std::vector<OutputFile>& files : filesByRoom) queue.Add(files.front());
  for (const std::vector<OutputFile>& files : filesByRoom) {
    for (const OutputFile& file : files | std::views::drop(1)) queue.Add(file);
  }
}

}  // namespace

std::vector<ItemPicture> DrawItemsOfRoom(const fs::path& scenes, const std::string& room) {
  const ItemCatalogue catalogue(scenes);
  std::vector<ItemPicture> itemPictures;
  for (const std::string& name : RoomBuilder::ItemsIn(RoomBuilder::LoadRoomScript(scenes, room))) {
    const HideableItem& item = catalogue.Find(name);
    itemPictures.emplace_back(item, catalogue.MakePicture(item));
  }
  return itemPictures;
}

LevelPicture HideItems(const HidingPlaces& hidingPlaces, const std::vector<ItemPicture>& itemPictures,
                       const Difficulty& difficulty, const std::string& name) {
  RandomNumbers random(name);
  LevelPicture level{name, hidingPlaces.GetRoomPicture().GetPicture(), {}};
  std::vector<HiddenItemPainter> itemPainters;
  for (const PlacedHiddenItem& placed : PlaceItems(hidingPlaces, itemPictures, difficulty, random)) {
    const HiddenItemPainter& itemPainter =
        itemPainters.emplace_back(hidingPlaces, placed, difficulty.howWellHidden);
    itemPainter.PaintTracesOfFoundItem(level.background);
  }
  for (const HiddenItemPainter& itemPainter : itemPainters) {
    level.layers.push_back(itemPainter.PaintItemLayer());
    if (auto cover = itemPainter.PaintRoomPartsInFrontOfItem(level.background))
      level.layers.push_back(std::move(*cover));
  }
  return level;
}

Measurements MakeLevels(const fs::path& scenes, const std::string& room, const LevelHandler& handleLevel) {
  const std::vector<ItemPicture> itemPictures = DrawItemsOfRoom(scenes, room);
  FindableItemSelector selector;
  Measurements measurements(difficulties.size());
  for (size_t index = 0; index < difficulties.size(); ++index) {
    const Difficulty& difficulty = difficulties[index];
    const RoomScript roomScript = RoomBuilder::LoadRoomScript(scenes, room);
    const RoomPicture roomPicture(RoomBuilder::Build(scenes, roomScript, difficulty.view,
                                                     difficulty.isRepeatedView, difficulty.isOtherTimeOfDay));
    const std::string levelName = fmt::format("{}_{}", room, index);
    LevelPicture level = HideItems(HidingPlaces(roomPicture), itemPictures, difficulty, levelName);
    const std::vector<Visibility> visibilityOfLayers = MeasureVisibilityOfLayers(level);
    selector.ChooseItemsToFind(level, visibilityOfLayers, difficulty.usualItemLength);
    for (size_t i = 0; i < visibilityOfLayers.size(); ++i) {
      if (level.layers[i].findable) measurements[index].push_back(visibilityOfLayers[i]);
    }
    handleLevel(index, level, visibilityOfLayers);
  }
  return measurements;
}

void AddLevels(const fs::path& scenes, BuildQueue& queue) {
  const ItemCatalogue catalogue(scenes);
  const auto itemsByRoom = ItemsByRoom(scenes);
  CheckNoItemIsInTooManyRooms(itemsByRoom);
  std::vector<std::vector<OutputFile>> filesByRoom;
  for (const auto& [room, items] : itemsByRoom) {
    Fingerprint fingerprint;
    RoomBuilder::AddScriptToFingerprint(scenes, RoomBuilder::LoadRoomScript(scenes, room), fingerprint);
    catalogue.AddItemsToFingerprint(items, fingerprint);
    filesByRoom.push_back(OutputFilesOfRoom(scenes, room, fingerprint));
  }
  AddFilesSoThatRoomsArePaintedInParallel(filesByRoom, queue);
}

std::vector<Measurements> ReadMeasures(const fs::path& scenes, const fs::path& made) {
  std::vector<Measurements> measures;
  for (const auto& [room, items] : ItemsByRoom(scenes))
    measures.push_back(ReadJson(made / MeasurementsFileName(room)));
  return measures;
}

}  // namespace ContentBuilder
