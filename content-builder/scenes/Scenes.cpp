#include "scenes/Scenes.h"

#include <fmt/format.h>

#include <future>
#include <stdexcept>

#include "Workshop.h"
#include "scenes/Carpenter.h"
#include "scenes/Cutout.h"
#include "scenes/Package.h"
#include "scenes/Rules.h"

namespace ContentBuilder {

namespace fs = std::filesystem;

namespace {

std::vector<Placed> Arrange(const Painting& painting, const Catalogue& catalogue, Dice& dice) {
  const Room& room = painting.GetRoom();
  std::vector<const Thing*> things;
  for (const std::string& name : room.things) {
    things.push_back(&catalogue.Find(name));
    if (room.parts.contains(name) || room.parts.contains(things.back()->Kind()))
      throw std::runtime_error(fmt::format("\"{}\" could be taken for a part of the room", name));
  }
  dice.Shuffle(things);
  // Large things need their pick of the places, but not so many that the small ones find none.
  const auto chosen = things.begin() + std::clamp<ptrdiff_t>(room.crowd, 0, std::ssize(things)) * 2 / 3;
  std::stable_sort(things.begin(), chosen, [](const Thing* a, const Thing* b) { return a->cm > b->cm; });
  Arrangement arrangement(painting, dice);
  std::set<std::string> kinds;
  for (const Thing* thing : things) {
    if (std::ssize(kinds) == room.crowd) break;
    if (kinds.contains(thing->Kind())) continue;
    if (arrangement.Place(Figure(*thing, catalogue.PictureOf(*thing), dice))) kinds.insert(thing->Kind());
  }
  return arrangement.FromBackToFront();
}

struct Files {
  std::string package, preview;
};

std::vector<Files> MakeFiles(const fs::path& scenes, const std::string& room) {
  const Catalogue catalogue(scenes);
  const Painting painting(Carpenter::Build(scenes, room));
  std::vector<Files> files(scenesPerRoom);
  InParallel(files.size(), [&](size_t i) {
    const Scene scene = ComposeScene(painting, catalogue, fmt::format("{}_{}", room, i));
    CheckRules(scene);
    files[i] = {ToPackage(scene), ToPreview(scene)};
  });
  return files;
}

}  // namespace

Scene ComposeScene(const Painting& painting, const Catalogue& catalogue, const std::string& name) {
  Dice dice(name);
  Scene scene{name, painting.GetPicture(), {}};
  std::vector<Cutout> cutouts;
  for (const Placed& placed : Arrange(painting, catalogue, dice)) {
    cutouts.emplace_back(painting, placed).MarkBackground(scene.background);
  }
  for (const Cutout& cutout : cutouts) {
    scene.layers.push_back(cutout.ThingLayer());
    if (auto cover = cutout.CoverLayer(scene.background)) scene.layers.push_back(std::move(*cover));
  }
  return scene;
}

void AddScenes(const fs::path& scenes, Workshop& workshop) {
  const Catalogue catalogue(scenes);
  std::set<std::string> rooms;
  for (const auto& entry : fs::directory_iterator(scenes / "rooms")) rooms.insert(entry.path().stem());
  for (const std::string& room : rooms) {
    Fingerprint sources;
    Carpenter::AddSources(scenes, room, sources);
    for (const std::string& thing : Carpenter::ThingsOf(scenes, room)) {
      sources.Add(catalogue.SourceOf(catalogue.Find(thing)));
    }
    // The room is painted once, by whoever needs it first.
    const auto files = std::async(std::launch::deferred, MakeFiles, scenes, room).share();
    for (int i = 0; i < scenesPerRoom; ++i) {
      workshop.Add(
          {fmt::format("{}/{}/scene.zip", room, i), sources, [=] { return files.get()[i].package; }});
      workshop.Add(
          {fmt::format("{}/{}/preview.jpg", room, i), sources, [=] { return files.get()[i].preview; }});
    }
  }
}

}  // namespace ContentBuilder
