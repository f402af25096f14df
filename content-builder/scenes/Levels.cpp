#include "scenes/Levels.h"

#include <fmt/format.h>

#include <future>
#include <stdexcept>

#include "BuildQueue.h"
#include "scenes/Package.h"
#include "scenes/RoomBuilder.h"
#include "scenes/ThingPainter.h"
#include "scenes/ThingSelection.h"

namespace ContentBuilder {

namespace fs = std::filesystem;

namespace {

std::vector<PlacedThing> Arrange(const HidingPlaces& hidingPlaces, const std::vector<Artwork>& artworks,
                                 const Difficulty& difficulty, Dice& dice) {
  const std::set<std::string>& parts = hidingPlaces.GetPainting().GetRoom().parts;
  std::vector<const Artwork*> order;
  for (const Artwork& artwork : artworks) {
    if (parts.contains(artwork.thing.FileName()) || parts.contains(artwork.thing.Kind()))
      throw std::runtime_error(
          fmt::format("\"{}\" can't be hidden here: the room itself contains something of this name",
                      artwork.thing.name));
    order.push_back(&artwork);
  }
  dice.Shuffle(order);
  Arrangement arrangement(hidingPlaces, difficulty, dice);
  std::set<std::string> kinds;
  for (const Artwork* artwork : order) {
    if (std::ssize(kinds) == difficulty.thingCount) break;
    const std::string& kind = artwork->thing.Kind();
    if (!kinds.contains(kind) && arrangement.Place(*artwork)) kinds.insert(kind);
  }
  return arrangement.FromBackToFront();
}

std::map<std::string, std::vector<std::string>> ThingsByRoom(const fs::path& scenes) {
  std::map<std::string, std::vector<std::string>> things;
  for (const auto& entry : fs::directory_iterator(scenes / "rooms")) {
    things[entry.path().stem()] =
        RoomBuilder::ThingsIn(RoomBuilder::ReadRoomPlan(scenes, entry.path().stem()));
  }
  return things;
}

std::string PackageName(const std::string& room, size_t index) {
  return fmt::format("{}/{}/scene.zip", room, index);
}

std::string PreviewName(const std::string& room, size_t index) {
  return fmt::format("{}/{}/preview.jpg", room, index);
}

std::string MeasuresName(const std::string& room) {
  return room + "/measures.json";
}

// Makes all files of a room. Returns their contents by file name.
std::map<std::string, std::string> MakeFiles(const fs::path& scenes, const std::string& room) {
  std::map<std::string, std::string> files;
  const Measurements measures =
      MakeLevels(scenes, room, [&](size_t index, const LevelPicture& level, const auto& visibilities) {
        CheckRules(level, visibilities);
        const std::string& preview = files[PreviewName(room, index)] = ToPreview(level);
        files[PackageName(room, index)] = ToPackage(level, preview);
      });
  files[MeasuresName(room)] = Json(measures).dump();
  return files;
}

}  // namespace

std::vector<Artwork> MakeArtworks(const fs::path& scenes, const std::string& room) {
  const Catalogue catalogue(scenes);
  std::vector<Artwork> artworks;
  for (const std::string& name : RoomBuilder::ThingsIn(RoomBuilder::ReadRoomPlan(scenes, room))) {
    const Thing& thing = catalogue.Find(name);
    artworks.emplace_back(thing, catalogue.MakePicture(thing));
  }
  return artworks;
}

LevelPicture HideThings(const HidingPlaces& hidingPlaces, const std::vector<Artwork>& artworks,
                        const Difficulty& difficulty, const std::string& name) {
  Dice dice(name);
  LevelPicture level{name, hidingPlaces.GetPainting().GetPicture(), {}};
  std::vector<ThingPainter> thingPainters;
  for (const PlacedThing& placed : Arrange(hidingPlaces, artworks, difficulty, dice)) {
    thingPainters.emplace_back(hidingPlaces, placed, difficulty.concealment).PaintTraces(level.background);
  }
  for (const ThingPainter& thingPainter : thingPainters) {
    level.layers.push_back(thingPainter.PaintThingLayer());
    if (auto cover = thingPainter.PaintCoverLayer(level.background))
      level.layers.push_back(std::move(*cover));
  }
  return level;
}

Measurements MakeLevels(const fs::path& scenes, const std::string& room, const LevelHandler& take) {
  const std::vector<Artwork> artworks = MakeArtworks(scenes, room);
  ThingSelection selection;
  Measurements measures(difficulties.size());
  for (size_t index = 0; index < difficulties.size(); ++index) {
    const Difficulty& difficulty = difficulties[index];
    const Painting painting(RoomBuilder::Build(scenes, RoomBuilder::ReadRoomPlan(scenes, room),
                                               difficulty.view, difficulty.again, difficulty.late));
    LevelPicture level =
        HideThings(HidingPlaces(painting), artworks, difficulty, fmt::format("{}_{}", room, index));
    const std::vector<Visibility> visibilities = MeasureVisibility(level);
    selection.ChooseThingsToFind(level, visibilities, difficulty.length);
    for (size_t i = 0; i < visibilities.size(); ++i) {
      if (level.layers[i].findable) measures[index].push_back(visibilities[i]);
    }
    take(index, level, visibilities);
  }
  return measures;
}

void AddLevels(const fs::path& scenes, BuildQueue& queue) {
  const Catalogue catalogue(scenes);
  const auto thingsByRoom = ThingsByRoom(scenes);
  CheckRoomsPerThing(thingsByRoom);
  std::vector<OutputFile> pictures;
  for (const auto& [room, things] : thingsByRoom) {
    Fingerprint sources;
    RoomBuilder::AddSources(scenes, RoomBuilder::ReadRoomPlan(scenes, room), sources);
    catalogue.AddSources(things, sources);
    // All files of a room are made together, when the first of them is needed.
    const auto files = std::async(std::launch::deferred, MakeFiles, scenes, room).share();
    const auto product = [&](const std::string& name) {
      return OutputFile{name, sources, [=] { return files.get().at(name); }};
    };
    // The files are built in the order in which they are added. One file of each room comes first, so that
    // several rooms are painted at the same time.
    queue.Add(product(MeasuresName(room)));
    for (size_t index = 0; index < difficulties.size(); ++index) {
      pictures.push_back(product(PackageName(room, index)));
      pictures.push_back(product(PreviewName(room, index)));
    }
  }
  for (OutputFile& picture : pictures) queue.Add(std::move(picture));
}

std::vector<Measurements> ReadMeasures(const fs::path& scenes, const fs::path& made) {
  std::vector<Measurements> measures;
  for (const auto& [room, things] : ThingsByRoom(scenes))
    measures.push_back(ReadJson(made / MeasuresName(room)));
  return measures;
}

}  // namespace ContentBuilder
