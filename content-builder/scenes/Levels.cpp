#include "scenes/Levels.h"

#include <fmt/format.h>

#include <future>
#include <ranges>
#include <stdexcept>

#include "BuildQueue.h"
#include "scenes/Package.h"
#include "scenes/RoomBuilder.h"
#include "scenes/ThingPainter.h"
#include "scenes/ThingSelection.h"

namespace ContentBuilder {

namespace fs = std::filesystem;

namespace {

std::vector<PlacedThing> ArrangeThings(const HidingPlaces& hidingPlaces,
                                       const std::vector<DrawnThing>& drawnThings,
                                       const Difficulty& difficulty, RandomNumbers& random) {
  const std::set<std::string>& parts = hidingPlaces.GetRoomPicture().GetRoom().parts;
  std::vector<const DrawnThing*> order;
  for (const DrawnThing& drawnThing : drawnThings) {
    if (parts.contains(drawnThing.thing.FileName()) || parts.contains(drawnThing.thing.Kind()))
      throw std::runtime_error(
          fmt::format("\"{}\" can't be hidden here: the room itself contains something of this name",
                      drawnThing.thing.name));
    order.push_back(&drawnThing);
  }
  random.Shuffle(order);
  Arrangement arrangement(hidingPlaces, difficulty, random);
  std::set<std::string> kinds;
  for (const DrawnThing* drawnThing : order) {
    if (std::ssize(kinds) == difficulty.thingCount) break;
    const std::string& kind = drawnThing->thing.Kind();
    if (!kinds.contains(kind) && arrangement.Place(*drawnThing)) kinds.insert(kind);
  }
  return arrangement.ThingsFromBackToFront();
}

std::map<std::string, std::vector<std::string>> ThingsByRoom(const fs::path& scenes) {
  std::map<std::string, std::vector<std::string>> things;
  for (const auto& entry : fs::directory_iterator(scenes / "rooms")) {
    things[entry.path().stem()] =
        RoomBuilder::ThingsIn(RoomBuilder::ReadRoomPlan(scenes, entry.path().stem()));
  }
  return things;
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
        CheckLevelIsFair(level, visibilities);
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

std::vector<DrawnThing> DrawThingsOfRoom(const fs::path& scenes, const std::string& room) {
  const Catalogue catalogue(scenes);
  std::vector<DrawnThing> drawnThings;
  for (const std::string& name : RoomBuilder::ThingsIn(RoomBuilder::ReadRoomPlan(scenes, room))) {
    const Thing& thing = catalogue.Find(name);
    drawnThings.emplace_back(thing, catalogue.MakePicture(thing));
  }
  return drawnThings;
}

LevelPicture HideThings(const HidingPlaces& hidingPlaces, const std::vector<DrawnThing>& drawnThings,
                        const Difficulty& difficulty, const std::string& name) {
  RandomNumbers random(name);
  LevelPicture level{name, hidingPlaces.GetRoomPicture().GetPicture(), {}};
  std::vector<ThingPainter> thingPainters;
  for (const PlacedThing& placed : ArrangeThings(hidingPlaces, drawnThings, difficulty, random)) {
    const ThingPainter& thingPainter =
        thingPainters.emplace_back(hidingPlaces, placed, difficulty.howWellHidden);
    thingPainter.PaintWhatStaysWithoutThing(level.background);
  }
  for (const ThingPainter& thingPainter : thingPainters) {
    level.layers.push_back(thingPainter.PaintThingLayer());
    if (auto cover = thingPainter.PaintRoomPartsInFrontOfThing(level.background))
      level.layers.push_back(std::move(*cover));
  }
  return level;
}

Measurements MakeLevels(const fs::path& scenes, const std::string& room, const LevelHandler& handleLevel) {
  const std::vector<DrawnThing> drawnThings = DrawThingsOfRoom(scenes, room);
  ThingSelection selection;
  Measurements measurements(difficulties.size());
  for (size_t index = 0; index < difficulties.size(); ++index) {
    const Difficulty& difficulty = difficulties[index];
    const Plan roomPlan = RoomBuilder::ReadRoomPlan(scenes, room);
    const RoomPicture roomPicture(RoomBuilder::Build(scenes, roomPlan, difficulty.view,
                                                     difficulty.isRepeatedView, difficulty.isOtherTimeOfDay));
    const std::string levelName = fmt::format("{}_{}", room, index);
    LevelPicture level = HideThings(HidingPlaces(roomPicture), drawnThings, difficulty, levelName);
    const std::vector<Visibility> visibilityOfLayers = MeasureVisibilityOfLayers(level);
    selection.ChooseThingsToFind(level, visibilityOfLayers, difficulty.usualThingLength);
    for (size_t i = 0; i < visibilityOfLayers.size(); ++i) {
      if (level.layers[i].findable) measurements[index].push_back(visibilityOfLayers[i]);
    }
    handleLevel(index, level, visibilityOfLayers);
  }
  return measurements;
}

void AddLevels(const fs::path& scenes, BuildQueue& queue) {
  const Catalogue catalogue(scenes);
  const auto thingsByRoom = ThingsByRoom(scenes);
  CheckNoThingIsInTooManyRooms(thingsByRoom);
  std::vector<std::vector<OutputFile>> filesByRoom;
  for (const auto& [room, things] : thingsByRoom) {
    Fingerprint fingerprint;
    RoomBuilder::AddPlanToFingerprint(scenes, RoomBuilder::ReadRoomPlan(scenes, room), fingerprint);
    catalogue.AddThingsToFingerprint(things, fingerprint);
    filesByRoom.push_back(OutputFilesOfRoom(scenes, room, fingerprint));
  }
  AddFilesSoThatRoomsArePaintedInParallel(filesByRoom, queue);
}

std::vector<Measurements> ReadMeasures(const fs::path& scenes, const fs::path& made) {
  std::vector<Measurements> measures;
  for (const auto& [room, things] : ThingsByRoom(scenes))
    measures.push_back(ReadJson(made / MeasurementsFileName(room)));
  return measures;
}

}  // namespace ContentBuilder
