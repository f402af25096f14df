/*
 * Makes the hidden object pictures of all rooms and registers them as files to build. AddScenes
 * only plans the files; the first one needed of a room starts MakeFiles, which runs MakeLayouts
 * once for all difficulties and keeps the contents in memory. For each difficulty, MakeLayouts
 * paints the room, hides things in it with ComposeScene, measures them and hands the scene to its
 * caller. The rules are checked by that caller, so other users of MakeLayouts also get scenes that
 * break them. ReadMeasures later loads the saved measurements.
 */
#include "scenes/Scenes.h"

#include <fmt/format.h>

#include <future>
#include <stdexcept>

#include "BuildQueue.h"
#include "scenes/Casting.h"
#include "scenes/Cutout.h"
#include "scenes/Package.h"
#include "scenes/RoomBuilder.h"

namespace ContentBuilder {

namespace fs = std::filesystem;

namespace {

std::vector<Placed> Arrange(const Terrain& terrain, const std::vector<Artwork>& artworks,
                            const Difficulty& difficulty, Dice& dice) {
  const std::set<std::string>& parts = terrain.GetPainting().GetRoom().parts;
  std::vector<const Artwork*> order;
  for (const Artwork& artwork : artworks) {
    // A thing that resembles a part of the room would give the player two possible answers.
    if (parts.contains(artwork.thing.FileName()) || parts.contains(artwork.thing.Kind()))
      throw std::runtime_error(
          fmt::format("\"{}\" can't be hidden here: the room itself contains something of this name",
                      artwork.thing.name));
    // These pointers refer to the elements of `artworks`, which must stay unchanged while the
    // order is in use.
    order.push_back(&artwork);
  }
  dice.Shuffle(order);
  Arrangement arrangement(terrain, difficulty, dice);
  std::set<std::string> kinds;
  for (const Artwork* artwork : order) {
    // Stops when enough different kinds are placed. If the artworks run out first, the scene
    // simply has fewer things.
    if (std::ssize(kinds) == difficulty.crowd) break;
    const std::string& kind = artwork->thing.Kind();
    // Each kind is hidden at most once. If there is no place for an artwork, its kind stays open
    // for a later one.
    if (!kinds.contains(kind) && arrangement.Place(*artwork)) kinds.insert(kind);
  }
  return arrangement.FromBackToFront();
}

std::map<std::string, std::vector<std::string>> ThingsByRoom(const fs::path& scenes) {
  // The map sorts the rooms by name, so the result doesn't depend on the order in which the
  // directory is read.
  std::map<std::string, std::vector<std::string>> things;
  for (const auto& entry : fs::directory_iterator(scenes / "rooms")) {
    things[entry.path().stem()] = RoomBuilder::ThingsOf(RoomBuilder::PlanOf(scenes, entry.path().stem()));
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
  const Measures measures =
      MakeLayouts(scenes, room, [&](size_t index, const Scene& scene, const auto& sights) {
        CheckRules(scene, sights);
        // This reference stays valid while the next line adds another file, because a std::map
        // doesn't move its elements.
        const std::string& preview = files[PreviewName(room, index)] = ToPreview(scene);
        files[PackageName(room, index)] = ToPackage(scene, preview);
      });
  files[MeasuresName(room)] = Json(measures).dump();
  return files;
}

}  // namespace

std::vector<Artwork> ArtworksOf(const fs::path& scenes, const std::string& room) {
  const Catalogue catalogue(scenes);
  std::vector<Artwork> artworks;
  for (const std::string& name : RoomBuilder::ThingsOf(RoomBuilder::PlanOf(scenes, room))) {
    const Thing& thing = catalogue.Find(name);
    artworks.emplace_back(thing, catalogue.PictureOf(thing));
  }
  return artworks;
}

Scene ComposeScene(const Terrain& terrain, const std::vector<Artwork>& artworks, const Difficulty& difficulty,
                   const std::string& name) {
  // The name is the seed, so the same name and inputs give the same choices again.
  Dice dice(name);
  Scene scene{name, terrain.GetPainting().GetPicture(), {}};
  std::vector<Cutout> cutouts;
  for (const Placed& placed : Arrange(terrain, artworks, difficulty, dice)) {
    cutouts.emplace_back(terrain, placed, difficulty.cunning).MarkBackground(scene.background);
  }
  // The covers need a second loop, because CoverLayer reads the background and MarkBackground must
  // have been called for all things by then.
  for (const Cutout& cutout : cutouts) {
    scene.layers.push_back(cutout.ThingLayer());
    // A cover follows its own thing directly, so it lies over that thing but behind those nearer
    // to the front.
    if (auto cover = cutout.CoverLayer(scene.background)) scene.layers.push_back(std::move(*cover));
  }
  return scene;
}

Measures MakeLayouts(const fs::path& scenes, const std::string& room, const SceneTaker& take) {
  const std::vector<Artwork> artworks = ArtworksOf(scenes, room);
  // One Casting serves all difficulties of the room, so it must not be created inside the loop.
  Casting casting;
  Measures measures(difficulties.size());
  for (size_t index = 0; index < difficulties.size(); ++index) {
    const Difficulty& difficulty = difficulties[index];
    const Painting painting(RoomBuilder::Build(scenes, RoomBuilder::PlanOf(scenes, room), difficulty.view,
                                               difficulty.again, difficulty.late));
    // The index is part of the name and therefore of the seed, so the pictures of a room get
    // different arrangements.
    Scene scene = ComposeScene(Terrain(painting), artworks, difficulty, fmt::format("{}_{}", room, index));
    const std::vector<Sight> sights = LookAt(scene);
    casting.Choose(scene, sights, difficulty.length);
    for (size_t i = 0; i < sights.size(); ++i) {
      // The flags are read after Choose has run, so that the measurements match the final choice
      // of findable things. sights[i] belongs to layers[i].
      if (scene.layers[i].findable) measures[index].push_back(sights[i]);
    }
    take(index, scene, sights);
  }
  return measures;
}

void AddScenes(const fs::path& scenes, BuildQueue& queue) {
  const Catalogue catalogue(scenes);
  const auto thingsByRoom = ThingsByRoom(scenes);
  CheckPlaces(thingsByRoom);
  std::vector<OutputFile> pictures;
  for (const auto& [room, things] : thingsByRoom) {
    // All files of a room share this fingerprint of its plan and its things.
    Fingerprint sources;
    RoomBuilder::AddSources(scenes, RoomBuilder::PlanOf(scenes, room), sources);
    catalogue.AddSources(things, sources);
    // All files of a room are made together, when the first of them is needed.
    const auto files = std::async(std::launch::deferred, MakeFiles, scenes, room).share();
    const auto product = [&](const std::string& name) {
      // The function runs after this loop has moved on, so it holds copies of the name and the
      // shared future. The name must be one that MakeFiles uses as a key, or at() throws.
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
  // With rooms a and b, the order is a/measures.json, b/measures.json, then all pictures of a and
  // those of b.
  for (OutputFile& picture : pictures) queue.Add(std::move(picture));
}

std::vector<Measures> ReadMeasures(const fs::path& scenes, const fs::path& made) {
  std::vector<Measures> measures;
  // The result follows the alphabetical order of the rooms. The files of all rooms must have been
  // built before.
  for (const auto& [room, things] : ThingsByRoom(scenes))
    measures.push_back(ReadJson(made / MeasuresName(room)));
  return measures;
}

}  // namespace ContentBuilder
