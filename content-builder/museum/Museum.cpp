#include "museum/Museum.h"

#include <fmt/format.h>

#include <future>
#include <set>

#include "museum/ErrorLocation.h"
#include "museum/FurnitureModel.h"
#include "museum/HeightMap.h"
#include "museum/Records.h"
#include "packs/Packs.h"
#include "pictures/Svg.h"
#include "scenes/RoomBuilder.h"

namespace ContentBuilder {

namespace fs = std::filesystem;

namespace {

constexpr float drawingPixelsPerTile = 100, fineScale = 0.96f, coarseScale = 0.64f;
// Drawings that are wider than this are painted with fewer pixels. Only the ground outdoors is so large, and
// the slanted view of the camera hides the difference.
constexpr int widestFineDrawing = 1000;
constexpr char museumFolder[] = "museum/rooms", contentRoot[] = "../../",
               furnitureAnimationsPath[] = "templates/museum/world/furnisher.json";

std::vector<RoomContents> ReadRooms(const fs::path& content) {
  std::set<fs::path> files(fs::directory_iterator(content / "museum/rooms"), {});
  std::vector<RoomContents> rooms;
  for (const fs::path& file : files) {
    if (file.extension() == ".room") rooms.push_back(ReadRoomFile(content, file.stem(), ReadFile(file)));
  }
  return rooms;
}

std::vector<const ObjectDesign*> DesignsOf(const RoomContents& room) {
  std::vector<const ObjectDesign*> designs;
  for (const RoomObject& object : room.objects) {
    for (const ObjectDesign& design : object.designs) designs.push_back(&design);
  }
  return designs;
}

// Adds the bytes of the values. Their types must not contain padding, whose bytes would be random.
template <class... T>
void AddValues(Fingerprint& fingerprint, const T&... values) {
  (fingerprint.Add({reinterpret_cast<const char*>(&values), sizeof values}), ...);
}

std::string FingerprintOf(const Material& material) {
  Fingerprint fingerprint;
  const Material& m = material;
  AddValues(fingerprint, m.pattern, m.firstColour, m.secondColour, m.size, m.brightnessVariation, m.gloss,
            m.metal, m.glass, m.glow, m.hasVerticalPlanks, m.pictureRepeatMetres, m.isCutOut);
  if (const auto& paint = material.picture)
    fingerprint.Add(
        {reinterpret_cast<const char*>(&paint->At(0, 0)), sizeof(vec4) * paint->Width() * paint->Height()});
  return fingerprint.Text();
}

// Returns a fingerprint (hash) of the faces, materials and lights of a finished 3D model. Several models can
// share a part, such as a bush. If the definition of this part changes, only the models that contain it get a
// new fingerprint and are painted again.
Fingerprint FingerprintOf(const Room& model) {
  std::vector<std::string> materialFingerprints;
  for (const Material& material : model.materials) materialFingerprints.push_back(FingerprintOf(material));
  Fingerprint fingerprint;
  for (const Face& face : model.faces)
    AddValues(fingerprint.Add(materialFingerprints[face.material]), face.corners, face.shapeSeed);
  for (const Lamp& lamp : model.lamps) AddValues(fingerprint, lamp);
  AddValues(fingerprint, model.toSun, model.sunColour, model.ambient);
  return fingerprint;
}

std::vector<const ObjectDesign*> DesignsToPaint(const std::vector<RoomContents>& rooms) {
  std::vector<const ObjectDesign*> designs;
  for (const RoomContents& room : rooms)
    std::ranges::copy_if(DesignsOf(room), std::back_inserter(designs),
                         [](const ObjectDesign* design) { return !design->model.empty(); });
  for (const RoomContents& room : rooms) {
    for (const ObjectDesign& model : room.movableModels) designs.push_back(&model);
  }
  return designs;
}

// Returns the file with the painted picture of a design. `model` is only used for a fingerprint, which shows
// whether the design has changed since the last build. If it has, the picture is painted later, from a newly
// built model. Keeping the models of all designs until then would need more memory.
OutputFile SpriteFileOf(const ObjectDesign& design, const Room& model, const fs::path& scenes) {
  Fingerprint sourcesFingerprint = FingerprintOf(model);
  AddValues(sourcesFingerprint, design.resolutionFactor);
  const auto rebuildAndPaintModel = [&design, scenes] {
    return AddLocationToErrors(design.definedAt, [&] {
      return ModelSprite::Render(RoomBuilder::Build(scenes, design.model), design.resolutionFactor).ToBytes();
    });
  };
  return {design.name + ".look", sourcesFingerprint, rebuildAndPaintModel};
}

// Paints pictures of the 3D models of all designs that have changed since the last build. Also adds the
// height maps of all models to `modelHeightMaps`, where the keys are the names of the designs.
bool PaintDesigns(const MuseumFolders& folders, const std::vector<RoomContents>& rooms,
                  std::map<std::string, Json>& modelHeightMaps) {
  const fs::path scenes = folders.content / "scenes";
  const std::vector<const ObjectDesign*> designs = DesignsToPaint(rooms);
  std::vector<OutputFile> paintedFiles(designs.size());
  std::vector<Json> heightMaps(designs.size());
  RunInParallel(designs.size(), [&](size_t i) {
    const ObjectDesign& design = *designs[i];
    const Room model = RoomBuilder::Build(scenes, design.model);
    heightMaps[i] = MakeHeightMapForPlacingHands(model.faces);
    paintedFiles[i] = SpriteFileOf(design, model, scenes);
  });
  BuildQueue queue(folders.pictureCache);
  for (size_t i = 0; i < designs.size(); ++i) {
    modelHeightMaps[designs[i]->name] = std::move(heightMaps[i]);
    AddLocationToErrors(designs[i]->definedAt, [&] { queue.Add(paintedFiles[i]); });
  }
  return queue.Run();
}

// Returns the list of animations in furnisher.json. This file describes the furnisher, the object in the
// museum that changes the designs of furniture. Its last component contains the animations for this.
Json& AnimationsIn(Json& furnitureAnimationsFile) {
  return furnitureAnimationsFile["components"].back()["Animations"];
}

// Completes animations that list only their differences from a similar animation. The field "Like" names the
// similar animation, from which the missing fields are copied.
void CopyFieldsFromSimilarAnimations(Json& animations) {
  for (Json& animation : animations) {
    if (!animation.contains("Like")) continue;
    const auto similar = std::ranges::find_if(
        animations, [&](const Json& other) { return other.at("name") == animation["Like"]; });
    if (similar == animations.end())
      throw std::runtime_error(
          fmt::format("furnisher.json has no animation {}, which another one names as \"Like\"",
                      animation["Like"].dump()));
    Json complete = *similar;
    complete.update(animation);
    complete.erase("Like");
    animation = complete;
  }
}

Json ReadFurnitureAnimationsFile(const fs::path& content) {
  Json file = ReadJson(content / "museum/furnisher.json");
  CopyFieldsFromSimilarAnimations(AnimationsIn(file));
  return file;
}

// Makes the files that the game loads. PaintDesigns must have painted the designs of all objects before.
class ContentWriter {
 public:
  ContentWriter(const MuseumFolders& folders, std::map<std::string, Json> modelHeightMaps)
      : folders_(folders),
        filesToBuild_(folders.builtContent / museumFolder),
        objectMeasurements_{.modelHeightMaps = std::move(modelHeightMaps)},
        furnitureAnimationsFile_(ReadFurnitureAnimationsFile(folders.content)) {}

  bool WriteAll(const std::vector<RoomContents>& rooms) {
    for (const RoomContents& room : rooms) AddRoom(room);
    AddListOfDownloadablePacks();
    AddTextFile("meshes.json", meshes_.dump());
    AddTextFile("records.json", MakeDatabaseRecords(rooms, objectMeasurements_).dump(1));
    AddTextFile(contentRoot + std::string(furnitureAnimationsPath), furnitureAnimationsFile_.dump());
    const bool areAllFilesWritten = filesToBuild_.Run();
    return areAllFilesWritten;
  }

 private:
  struct Sheet {
    std::map<int, Picture> pictures;
    Fingerprint sourcesFingerprint;
  };

  struct PackWithZipFile {
    AssetPack pack;
    std::shared_future<std::string> zipFile;  // the bytes of the file, which are created when first needed
  };

  // Adds the pictures of a room. If the room has an asset pack, players download most of the pictures with
  // it. The first design of each object and the quest rewards are installed with the game, because players
  // can see them before the download.
  void AddRoom(const RoomContents& room) {
    const bool hasDownload = !room.downloadPack.empty();
    Sheet builtInSheet, downloadedSheet;
    for (const RoomObject& object : room.objects) {
      for (const ObjectDesign& design : object.designs) {
        const bool isQuestReward = design.questRewardId != 0;
        const bool isSeenBeforeDownload = object.IsInitialDesign(design) || isQuestReward;
        const bool canBeDownloaded = hasDownload && !isSeenBeforeDownload;
        AddDesign(design, canBeDownloaded ? downloadedSheet : builtInSheet);
      }
    }
    for (const auto& model : room.movableModels) AddMovableModel(model);
    for (const auto& texture : room.textures) AddDrawing(texture, texture.name + ".png");
    if (!builtInSheet.pictures.empty()) AddSheet(room.roomId, builtInSheet);
    if (!downloadedSheet.pictures.empty()) AddDownload(room, downloadedSheet);
  }

  void AddDownload(const RoomContents& room, const Sheet& sheet) {
    const auto makeFiles = [name = room.roomId + "-restored", sheet] {
      return MakeSpriteSheet(name, sheet.pictures);
    };
    const AssetPack pack{room.downloadPack, room.packVersion, sheet.sourcesFingerprint, makeFiles};
    packs_.push_back({pack, AddFilesOfPack(pack, filesToBuild_, contentRoot)});
  }

  // Returns the list of asset packs. It contains their sizes, which the game shows before a download.
  static std::string DownloadablePacksAsJson(const std::vector<PackWithZipFile>& packs) {
    Json bundles = Json::array();
    for (const auto& [pack, zipFile] : packs)
      bundles.push_back({{"Name", pack.name}, {"Size", zipFile.get().size()}, {"Version", pack.version}});
    return Json::array({{{"Name", "spritesheets"}, {"Bundles", bundles}}}).dump(1);
  }

  void AddListOfDownloadablePacks() {
    Fingerprint sourcesFingerprint;
    for (const auto& [pack, zipFile] : packs_)
      sourcesFingerprint.Add(
          fmt::format("{} {} {} ", pack.name, pack.version, pack.sourcesFingerprint.Text()));
    filesToBuild_.Add({.file = "packs.json",
                       .sourcesFingerprint = sourcesFingerprint,
                       .make = [packs = packs_] { return DownloadablePacksAsJson(packs); }});
  }

  void AddDesign(const ObjectDesign& design, Sheet& sheet) {
    if (!design.drawingFile.empty()) AddDrawing(design, PathOfSinglePicture(design));
    if (!design.model.empty()) AddFurniture(design, sheet);
  }

  void AddFurniture(const ObjectDesign& design, Sheet& sheet) {
    const std::string spriteBytes = ReadSpriteFile(design);
    ModelSprite sprite = ModelSprite::FromBytes(spriteBytes);
    if (!design.effects.empty()) AddEffects(design);
    AddMeshAndMeasurements(design, sprite);
    sheet.sourcesFingerprint.Add(design.name).Add(spriteBytes);
    sheet.pictures.emplace(PictureAssetIdOf(design), std::move(sprite.picture));
  }

  void AddMeshAndMeasurements(const ObjectDesign& design, const ModelSprite& sprite) {
    const float shadowWidthMetres = ShadowWidthAroundModelInMetres(sprite);
    objectMeasurements_.modelBounds[design.name] = sprite.measures.bounds;
    objectMeasurements_.obstacleSizesRelativeToModels[design.name] =
        ObstacleSizeRelativeToModel(sprite, shadowWidthMetres);
    meshes_["ModelData"].push_back(MakeFurnitureModelForGame(design, sprite, shadowWidthMetres).dump());
    meshes_["Ids"].push_back(MeshAssetIdOf(design));
  }

  // Adds the effects of a piece of furniture, such as flames. The game creates effects when it plays an
  // animation of the furniture, so this function adds an animation to furnisher.json. If the room's file
  // already names an animation for this design of the furniture, the new animation is a copy of it with the
  // effects.
  void AddEffects(const ObjectDesign& design) {
    const std::string effectsTemplate = "museum/looks/" + design.name;
    AddTextFile(fmt::format("{}templates/{}.json", contentRoot, effectsTemplate),
                MakeVisualEffectSceneNodes(design.effects).dump());
    Json animationWithEffects = CopyOfAnimation(design.animation);
    animationWithEffects.update(
        {{"name", design.name}, {"SpawnSceneObject", true}, {"SpawnTemplate", effectsTemplate}});
    AnimationsIn(furnitureAnimationsFile_).push_back(animationWithEffects);
  }

  // Returns an animation without settings if there is none with this name.
  Json CopyOfAnimation(const std::string& name) {
    Json copy{{"IsAnimation", true}};
    for (const Json& animation : AnimationsIn(furnitureAnimationsFile_)) {
      if (animation.at("name") == name) copy = animation;
    }
    return copy;
  }

  void AddSheet(const std::string& name, const Sheet& sheet) {
    const std::shared_future<Files> files =
        std::async(std::launch::deferred, MakeSpriteSheet, name, sheet.pictures);
    for (size_t i = 0; const char* extension : {".ss-json", ".png"})
      filesToBuild_.Add(
          {name + extension, sheet.sourcesFingerprint, [files, at = i++] { return files.get()[at].second; }});
  }

  void AddMovableModel(const ObjectDesign& model) {
    const std::string spriteBytes = ReadSpriteFile(model), pictureFile = model.name + ".png";
    ModelSprite sprite = ModelSprite::FromBytes(spriteBytes);
    sprite.picture.SpreadColoursToTransparentPixels();
    filesToBuild_.Add({pictureFile, Fingerprint().Add(spriteBytes),
                       [picture = sprite.picture] { return picture.ToPng(); }});
    AddTextFile(
        fmt::format("{}templates/museum/props/{}.json", contentRoot, model.name),
        MakeBillboardSceneNodes(fmt::format("{}/{}", museumFolder, pictureFile), sprite.measures).dump());
  }

  std::string ReadSpriteFile(const ObjectDesign& design) const {
    return ReadFile(folders_.pictureCache / (design.name + ".look"));
  }

  // Returns the path of a picture with a file of its own. Pictures that are repeated over a floor or a wall
  // can't be part of a sprite sheet.
  static std::string PathOfSinglePicture(const ObjectDesign& design) {
    const std::string digits = fmt::format("{:08X}", PictureAssetIdOf(design));
    return fmt::format("{}__MuseumBundledAssets/{}/{}.png", contentRoot, digits.back(), digits);
  }

  // Adds the picture of a wallpaper, a floor or a texture, and measures how many floor tiles it covers.
  void AddDrawing(const ObjectDesign& design, const std::string& pictureFile) {
    AddLocationToErrors(design.definedAt, [&] {
      const std::string svgDocument = ReadFile(design.drawingFile);
      constexpr float originalScale = 1;
      const Size drawingSize = Svg(svgDocument).GetSize(originalScale);
      const vec2 drawingSizeInFloorTiles = vec2(drawingSize.width, drawingSize.height) / drawingPixelsPerTile;
      objectMeasurements_.floorTilesPerDrawing[design.name] = drawingSizeInFloorTiles;
      const bool isTooWideForFineScale = drawingSize.width > widestFineDrawing;
      const float scale = design.resolutionFactor * (isTooWideForFineScale ? coarseScale : fineScale);
      Fingerprint sourcesFingerprint;
      sourcesFingerprint.Add(svgDocument);
      AddValues(sourcesFingerprint, design.resolutionFactor);
      filesToBuild_.Add({pictureFile, sourcesFingerprint,
                         [svgDocument, scale] { return Svg(svgDocument).Paint(scale).ToPng(); }});
    });
  }

  void AddTextFile(const std::string& file, const std::string& text) {
    filesToBuild_.Add({file, Fingerprint().Add(text), [text] { return text; }});
  }

  const MuseumFolders& folders_;
  BuildQueue filesToBuild_;
  ObjectMeasurements objectMeasurements_;
  Json meshes_, furnitureAnimationsFile_;
  std::vector<PackWithZipFile> packs_;
};

}  // namespace

bool BuildMuseumContent(const MuseumFolders& folders) {
  const std::vector<RoomContents> rooms = ReadRooms(folders.content);
  std::map<std::string, Json> modelHeightMaps;
  if (!PaintDesigns(folders, rooms, modelHeightMaps)) return false;
  return ContentWriter(folders, std::move(modelHeightMaps)).WriteAll(rooms);
}

}  // namespace ContentBuilder
