#include "museum/Museum.h"

#include <fmt/format.h>

#include <future>
#include <set>

#include "museum/Mistakes.h"
#include "museum/Records.h"
#include "museum/Relief.h"
#include "museum/Underpaint.h"
#include "packs/Packs.h"
#include "pictures/Svg.h"
#include "scenes/RoomBuilder.h"

namespace ContentBuilder {

namespace fs = std::filesystem;

namespace {

constexpr float drawingPixelsPerTile = 100, fineScale = 0.96f, coarseScale = 0.64f;
// Only the ground is drawn wider than this, and at the camera's slant far fewer pixels show all there is to
// see.
constexpr int widestFineDrawing = 1000;
constexpr char ownFolder[] = "museum/rooms", contentRoot[] = "../../";

std::vector<Inventory> ReadRooms(const fs::path& content) {
  std::set<fs::path> files(fs::directory_iterator(content / "museum/rooms"), {});
  std::vector<Inventory> rooms;
  for (const fs::path& file : files) {
    if (file.extension() == ".room") rooms.push_back(ReadInventory(content, file.stem(), ReadFile(file)));
  }
  return rooms;
}

std::vector<const Look*> LooksOf(const Inventory& room) {
  std::vector<const Look*> looks;
  for (const Furnishing& thing : room.things) {
    for (const Look& look : thing.looks) looks.push_back(&look);
  }
  return looks;
}

// For values without padding.
template <class... T>
void AddValues(Fingerprint& fingerprint, const T&... values) {
  (fingerprint.Add({reinterpret_cast<const char*>(&values), sizeof values}), ...);
}

std::string FingerprintOf(const Material& of) {
  Fingerprint result;
  AddValues(result, of.pattern, of.first, of.second, of.size, of.vary, of.gloss, of.metal, of.glass, of.glow,
            of.upright, of.tile, of.cut);
  if (const auto& paint = of.picture)
    result.Add(
        {reinterpret_cast<const char*>(&paint->At(0, 0)), sizeof(vec4) * paint->Width() * paint->Height()});
  return result.Text();
}

// Of the model as it is built, so that a change to a shared part repaints only the looks that have it.
Fingerprint FingerprintOf(const Room& model) {
  std::vector<std::string> materials;
  for (const Material& material : model.materials) materials.push_back(FingerprintOf(material));
  Fingerprint result;
  for (const Face& face : model.faces)
    AddValues(result.Add(materials[face.material]), face.corners, face.seed);
  for (const Lamp& lamp : model.lamps) AddValues(result, lamp);
  AddValues(result, model.toSun, model.sun, model.ambient);
  return result;
}

// Also measures their reliefs, by the looks' names.
bool PaintLooks(const MuseumFolders& folders, const std::vector<Inventory>& rooms,
                std::map<std::string, Json>& reliefs) {
  std::vector<const Look*> looks;
  for (const Inventory& room : rooms)
    std::ranges::copy_if(LooksOf(room), std::back_inserter(looks),
                         [](auto* look) { return !look->model.empty(); });
  for (const Inventory& room : rooms) {
    for (const Look& prop : room.props) looks.push_back(&prop);
  }
  std::vector<OutputFile> products(looks.size());
  for (const Look* look : looks) reliefs[look->name];
  RunInParallel(looks.size(), [&](size_t i) {
    const auto build = [&, i] { return RoomBuilder::Build(folders.content / "scenes", looks[i]->model); };
    const float detail = looks[i]->detail;
    const Room model = build();
    reliefs.at(looks[i]->name) = ReliefOf(model);
    Fingerprint sources = FingerprintOf(model);
    AddValues(sources, detail);
    products[i] = {looks[i]->name + ".look", sources, [build, detail, where = looks[i]->where] {
                     return At(where, [&] { return Cutting::Paint(build(), detail).ToBytes(); });
                   }};
  });
  BuildQueue queue(folders.looks);
  for (size_t i = 0; i < looks.size(); ++i) At(looks[i]->where, [&] { queue.Add(products[i]); });
  return queue.Run();
}

// An animation that is like another says only what is its own.
Json CompleteFurnisher(Json furnisher) {
  Json& animations = furnisher["components"].back()["Animations"];
  for (Json& animation : animations) {
    if (!animation.contains("Like")) continue;
    const auto isModel = [&](const Json& other) { return other.at("name") == animation["Like"]; };
    const auto model = std::ranges::find_if(animations, isModel);
    if (model == animations.end())
      throw std::runtime_error(fmt::format("furnisher.json has nothing like {}", animation["Like"].dump()));
    Json whole = *model;
    whole.update(animation);
    whole.erase("Like");
    animation = whole;
  }
  return furnisher;
}

// Orders the files that the game loads, from looks that are painted already.
class Publisher {
 public:
  Publisher(const MuseumFolders& folders, std::map<std::string, Json> reliefs)
      : folders_(folders),
        queue_(folders.made / ownFolder),
        findings_{.reliefs = std::move(reliefs)},
        furnisher_(CompleteFurnisher(ReadJson(folders.content / "museum/furnisher.json"))) {}

  bool Publish(const std::vector<Inventory>& rooms) {
    for (const Inventory& room : rooms) AddRoom(room);
    AddListOfPacks();
    AddText("meshes.json", meshes_.dump());
    AddText("records.json", RecordsOf(rooms, findings_).dump(1));
    AddText(contentRoot + std::string("templates/museum/world/furnisher.json"), furnisher_.dump());
    return queue_.Run();
  }

 private:
  struct Sheet {
    std::map<int, Picture> pictures;
    Fingerprint sources;
  };

  // A room's ruins and its quest's prize are seen long before its pack is asked for, so those are built in.
  void AddRoom(const Inventory& room) {
    Sheet builtIn, packed;
    for (const Furnishing& thing : room.things) {
      for (const Look& look : thing.looks) {
        const bool isSeenEarly = &look == &thing.looks.front() || look.prize;
        AddLook(look, room.pack.empty() || isSeenEarly ? builtIn : packed);
      }
    }
    for (const Look& prop : room.props) AddProp(prop);
    for (const Look& texture : room.textures) AddDrawing(texture, texture.name + ".png");
    if (!builtIn.pictures.empty()) AddSheet(room.roomId, builtIn);
    if (packed.pictures.empty()) return;
    const auto make = [name = room.roomId + "-restored", packed] {
      return MakeSpriteSheet(name, packed.pictures);
    };
    const AssetPack pack{room.pack, room.packVersion, packed.sources, make};
    packs_.emplace_back(pack, AddPack(pack, queue_, contentRoot));
  }

  // The game shows their sizes before it downloads them.
  void AddListOfPacks() {
    Fingerprint sources;
    for (const auto& [pack, archive] : packs_)
      sources.Add(fmt::format("{} {} {} ", pack.name, pack.version, pack.sources.Text()));
    queue_.Add({"packs.json", sources, [packs = packs_] {
                  Json bundles = Json::array();
                  for (const auto& [pack, archive] : packs) {
                    bundles.push_back(
                        {{"Name", pack.name}, {"Size", archive.get().size()}, {"Version", pack.version}});
                  }
                  return Json::array({{{"Name", "spritesheets"}, {"Bundles", bundles}}}).dump(1);
                }});
  }

  void AddLook(const Look& look, Sheet& sheet) {
    if (!look.drawing.empty()) AddDrawing(look, SingleFileOf(look));
    if (look.model.empty()) return;
    const std::string bytes = Painted(look);
    Cutting cutting = Cutting::FromBytes(bytes);
    sheet.sources.Add(look.name).Add(bytes);
    findings_.extents[look.name] = cutting.measures.extent;
    const float apron = ApronReach(cutting);
    findings_.footprintShares[look.name] = FootprintShare(cutting, apron);
    if (!look.effects.empty()) AddEffects(look);
    meshes_["ModelData"].push_back(Underpaint(look, cutting, apron).dump());
    meshes_["Ids"].push_back(MeshIdOf(look));
    sheet.pictures.emplace(PictureIdOf(look), std::move(cutting.picture));
  }

  // They are the look's own animation, beside the one that it has anyway.
  void AddEffects(const Look& look) {
    const std::string file = "museum/looks/" + look.name;
    AddText(fmt::format("{}templates/{}.json", contentRoot, file), EffectsTemplate(look.effects).dump());
    Json& animations = furnisher_["components"].back()["Animations"];
    Json animation{{"IsAnimation", true}};
    for (const Json& usual : animations) {
      if (usual.at("name") == look.animation) animation = usual;
    }
    animation.update({{"name", look.name}, {"SpawnSceneObject", true}, {"SpawnTemplate", file}});
    animations.push_back(animation);
  }

  void AddSheet(const std::string& name, const Sheet& sheet) {
    const std::shared_future<Files> files =
        std::async(std::launch::deferred, MakeSpriteSheet, name, sheet.pictures);
    for (size_t i = 0; const char* extension : {".ss-json", ".png"})
      queue_.Add({name + extension, sheet.sources, [files, at = i++] { return files.get()[at].second; }});
  }

  void AddProp(const Look& prop) {
    const std::string bytes = Painted(prop), file = prop.name + ".png";
    Cutting cutting = Cutting::FromBytes(bytes);
    cutting.picture.BleedColours();
    queue_.Add({file, Fingerprint().Add(bytes), [picture = cutting.picture] { return picture.ToPng(); }});
    AddText(fmt::format("{}templates/museum/props/{}.json", contentRoot, prop.name),
            Billboard(fmt::format("{}/{}", ownFolder, file), cutting.measures).dump());
  }

  std::string Painted(const Look& look) const { return ReadFile(folders_.looks / (look.name + ".look")); }

  // Where the game looks for a picture that lies in no sheet, as one that repeats can't.
  static std::string SingleFileOf(const Look& look) {
    const std::string digits = fmt::format("{:08X}", PictureIdOf(look));
    return fmt::format("{}__MuseumBundledAssets/{}/{}.png", contentRoot, digits.back(), digits);
  }

  void AddDrawing(const Look& look, const std::string& file) {
    At(look.where, [&] {
      const std::string document = ReadFile(look.drawing);
      const Size size = Svg(document).GetSize(1);
      findings_.tiles[look.name] = vec2(size.width, size.height) / drawingPixelsPerTile;
      const float scale = look.detail * (size.width > widestFineDrawing ? coarseScale : fineScale);
      Fingerprint sources;
      sources.Add(document);
      AddValues(sources, look.detail);
      queue_.Add({file, sources, [document, scale] { return Svg(document).Paint(scale).ToPng(); }});
    });
  }

  void AddText(const std::string& file, const std::string& text) {
    queue_.Add({file, Fingerprint().Add(text), [text] { return text; }});
  }

  const MuseumFolders& folders_;
  BuildQueue queue_;
  Findings findings_;
  Json meshes_, furnisher_;
  std::vector<std::pair<AssetPack, std::shared_future<std::string>>> packs_;  // each with its archive
};

}  // namespace

bool BuildMuseum(const MuseumFolders& folders) {
  const std::vector<Inventory> rooms = ReadRooms(folders.content);
  std::map<std::string, Json> reliefs;
  return PaintLooks(folders, rooms, reliefs) && Publisher(folders, std::move(reliefs)).Publish(rooms);
}

}  // namespace ContentBuilder
