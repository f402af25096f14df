#include "museum/Museum.h"

#include <fmt/format.h>

#include <future>
#include <set>

#include "museum/ErrorLocation.h"
#include "museum/FurnitureModel.h"
#include "museum/Records.h"
#include "museum/Relief.h"
#include "packs/Packs.h"
#include "pictures/Svg.h"
#include "scenes/RoomBuilder.h"

namespace ContentBuilder {

namespace fs = std::filesystem;

namespace {

constexpr float drawingPixelsPerTile = 100, fineScale = 0.96f, coarseScale = 0.64f;
// Drawings that are wider than this are painted with fewer pixels. Only the ground of the museum is so large,
// and the slanted view of the camera hides the difference.
constexpr int widestFineDrawing = 1000;
constexpr char ownFolder[] = "museum/rooms", contentRoot[] = "../../";

std::vector<RoomContents> ReadRooms(const fs::path& content) {
  std::set<fs::path> files(fs::directory_iterator(content / "museum/rooms"), {});
  std::vector<RoomContents> rooms;
  for (const fs::path& file : files) {
    if (file.extension() == ".room") rooms.push_back(ReadRoomFile(content, file.stem(), ReadFile(file)));
  }
  return rooms;
}

std::vector<const Look*> LooksOf(const RoomContents& room) {
  std::vector<const Look*> looks;
  for (const RoomObject& object : room.objects) {
    for (const Look& look : object.looks) looks.push_back(&look);
  }
  return looks;
}

// Adds the bytes of the values. Their types must not contain padding, whose bytes would be random.
template <class... T>
void AddValues(Fingerprint& fingerprint, const T&... values) {
  (fingerprint.Add({reinterpret_cast<const char*>(&values), sizeof values}), ...);
}

std::string FingerprintOf(const Material& material) {
  Fingerprint result;
  const Material& m = material;
  AddValues(result, m.pattern, m.first, m.second, m.size, m.brightnessVariation, m.gloss, m.metal, m.glass,
            m.glow, m.hasVerticalPlanks, m.pictureRepeatMetres, m.isCutOut);
  if (const auto& paint = material.picture)
    result.Add(
        {reinterpret_cast<const char*>(&paint->At(0, 0)), sizeof(vec4) * paint->Width() * paint->Height()});
  return result.Text();
}

// Returns a fingerprint (hash) of the finished model instead of its source text. So a change to a shared part
// repaints only the looks that contain this part.
Fingerprint FingerprintOf(const Room& model) {
  std::vector<std::string> materials;
  for (const Material& material : model.materials) materials.push_back(FingerprintOf(material));
  Fingerprint result;
  for (const Face& face : model.faces)
    AddValues(result.Add(materials[face.material]), face.corners, face.shapeSeed);
  for (const Lamp& lamp : model.lamps) AddValues(result, lamp);
  AddValues(result, model.toSun, model.sun, model.ambient);
  return result;
}

std::vector<const Look*> LooksToPaint(const std::vector<RoomContents>& rooms) {
  std::vector<const Look*> looks;
  for (const RoomContents& room : rooms)
    std::ranges::copy_if(LooksOf(room), std::back_inserter(looks),
                         [](auto* look) { return !look->model.empty(); });
  for (const RoomContents& room : rooms) {
    for (const Look& prop : room.props) looks.push_back(&prop);
  }
  return looks;
}

// Paints the models of all looks that have changed since the last build. Also computes their reliefs (height
// maps), by the name of the look.
bool PaintLooks(const MuseumFolders& folders, const std::vector<RoomContents>& rooms,
                std::map<std::string, Json>& reliefs) {
  const std::vector<const Look*> looks = LooksToPaint(rooms);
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
                     return AddLocationToErrors(
                         where, [&] { return PaintedModel::Paint(build(), detail).ToBytes(); });
                   }};
  });
  BuildQueue queue(folders.looks);
  for (size_t i = 0; i < looks.size(); ++i)
    AddLocationToErrors(looks[i]->where, [&] { queue.Add(products[i]); });
  return queue.Run();
}

// Completes the animations in furnisher.json. An animation with the field "Like" contains only the fields in
// which it differs from another one.
Json CompleteAnimations(Json furnisher) {
  Json& animations = furnisher["components"].back()["Animations"];
  for (Json& animation : animations) {
    if (!animation.contains("Like")) continue;
    const auto isBase = [&](const Json& other) { return other.at("name") == animation["Like"]; };
    const auto base = std::ranges::find_if(animations, isBase);
    if (base == animations.end())
      throw std::runtime_error(
          fmt::format("furnisher.json has no animation {}, which another one names as \"Like\"",
                      animation["Like"].dump()));
    Json complete = *base;
    complete.update(animation);
    complete.erase("Like");
    animation = complete;
  }
  return furnisher;
}

// Makes the files that the game loads. The looks must have been painted before.
class ContentWriter {
 public:
  ContentWriter(const MuseumFolders& folders, std::map<std::string, Json> reliefs)
      : folders_(folders),
        queue_(folders.made / ownFolder),
        measurements_{.reliefs = std::move(reliefs)},
        furnisher_(CompleteAnimations(ReadJson(folders.content / "museum/furnisher.json"))) {}

  bool WriteAll(const std::vector<RoomContents>& rooms) {
    for (const RoomContents& room : rooms) AddRoom(room);
    AddListOfPacks();
    AddText("meshes.json", meshes_.dump());
    AddText("records.json", RecordsOf(rooms, measurements_).dump(1));
    AddText(contentRoot + std::string("templates/museum/world/furnisher.json"), furnisher_.dump());
    return queue_.Run();
  }

 private:
  struct Sheet {
    std::map<int, Picture> pictures;
    Fingerprint sources;
  };

  // Adds the pictures of a room. If the room has an asset pack to download, first looks and quest rewards are
  // still part of the game, because players see them before the pack is needed.
  void AddRoom(const RoomContents& room) {
    Sheet builtIn, packed;
    for (const RoomObject& object : room.objects) {
      for (const Look& look : object.looks) {
        const bool isSeenEarly = &look == &object.looks.front() || look.prize;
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

  // Writes the list of asset packs. It contains their sizes, which the game shows before a download.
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
    if (!look.drawing.empty()) AddDrawing(look, PathOfSinglePicture(look));
    if (look.model.empty()) return;
    const std::string bytes = ReadPaintedLook(look);
    PaintedModel painted = PaintedModel::FromBytes(bytes);
    sheet.sources.Add(look.name).Add(bytes);
    measurements_.bounds[look.name] = painted.measures.bounds;
    const float floorReach = FloorReach(painted);
    measurements_.blockedFractions[look.name] = BlockedFraction(painted, floorReach);
    if (!look.effects.empty()) AddEffects(look);
    meshes_["ModelData"].push_back(MakeFurnitureModel(look, painted, floorReach).dump());
    meshes_["Ids"].push_back(MeshIdOf(look));
    sheet.pictures.emplace(PictureIdOf(look), std::move(painted.picture));
  }

  // Adds an animation to furnisher.json that creates the effects of a look. It also contains the animation
  // that the look has anyway.
  void AddEffects(const Look& look) {
    const std::string file = "museum/looks/" + look.name;
    AddText(fmt::format("{}templates/{}.json", contentRoot, file), MakeEffectsTemplate(look.effects).dump());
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
    const std::string bytes = ReadPaintedLook(prop), file = prop.name + ".png";
    PaintedModel painted = PaintedModel::FromBytes(bytes);
    painted.picture.BleedColours();
    queue_.Add({file, Fingerprint().Add(bytes), [picture = painted.picture] { return picture.ToPng(); }});
    AddText(fmt::format("{}templates/museum/props/{}.json", contentRoot, prop.name),
            MakeBillboardTemplate(fmt::format("{}/{}", ownFolder, file), painted.measures).dump());
  }

  std::string ReadPaintedLook(const Look& look) const {
    return ReadFile(folders_.looks / (look.name + ".look"));
  }

  // Returns the path of a picture with a file of its own. Pictures that are repeated over a floor or a wall
  // can't be part of a sprite sheet.
  static std::string PathOfSinglePicture(const Look& look) {
    const std::string digits = fmt::format("{:08X}", PictureIdOf(look));
    return fmt::format("{}__MuseumBundledAssets/{}/{}.png", contentRoot, digits.back(), digits);
  }

  void AddDrawing(const Look& look, const std::string& file) {
    AddLocationToErrors(look.where, [&] {
      const std::string document = ReadFile(look.drawing);
      const Size size = Svg(document).GetSize(1);
      measurements_.tiles[look.name] = vec2(size.width, size.height) / drawingPixelsPerTile;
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
  LookMeasurements measurements_;
  Json meshes_, furnisher_;
  std::vector<std::pair<AssetPack, std::shared_future<std::string>>> packs_;  // with the archive of each pack
};

}  // namespace

bool BuildMuseum(const MuseumFolders& folders) {
  const std::vector<RoomContents> rooms = ReadRooms(folders.content);
  std::map<std::string, Json> reliefs;
  return PaintLooks(folders, rooms, reliefs) && ContentWriter(folders, std::move(reliefs)).WriteAll(rooms);
}

}  // namespace ContentBuilder
