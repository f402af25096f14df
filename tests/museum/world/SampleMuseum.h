#pragma once

#include "engine/base/Rotation.h"
#include "engine/files/Files.h"
#include "museum/assets/AssetSettings.h"
#include "museum/assets/sheets/BundledAssets.h"
#include "museum/data/content/RenoJsonContainer.h"
#include "museum/modelling/model/VantorelModelFile.h"

// The content of the sample museum, whose template is museum/sample/building. Furniture is painted into a
// sprite sheet and projected onto a simple box. Wallpapers and floors are separate files that have to be
// downloaded.
namespace Vantorel::Museum::Sample {

using namespace Engine;

inline constexpr char kLobby[] = "main-lobby", kHall[] = "jurassic-exhibit";
// Each object has three designs, whose ids are 10 * id, 10 * id + 1 and 10 * id + 2. The bust is in
// the hall, and the other objects are in the lobby. New designs of the first exhibit drop in, and those of
// the second one pop up.
inline constexpr ObjectId kWallpaper = 1, kFlooring = 2, kOtherTiles = 3, kFirstExhibit = 4,
                          kSecondExhibit = 5, kPolishedExhibit = 6, kUnveiledExhibit = 7, kSlidingExhibit = 8,
                          kBust = 9, kRubbish = 10;
// Ids of assets and models. kExhibit, kPaper (wallpaper) and kTile (floor) are each the first of three ids: a
// grey, a blue and a golden picture.
inline constexpr int kBox = 100, kKeep = 101, kEmpty = 102, kExhibit = 110, kPaper = 120, kTile = 130;
inline constexpr Color kColors[] = {
    {0.6f, 0.57f, 0.52f, 1}, {0.3f, 0.55f, 0.8f, 1}, {0.95f, 0.72f, 0.25f, 1}};

inline constexpr int kSide = 128;
inline constexpr float kHeight = 1.7f, kSpriteSide = 2.4f;

// Paints a row of squares and saves it as a picture. `colorAt` gets the coordinates within a square, from 0
// to 1, with the origin at the bottom left.
inline std::filesystem::path Paint(const std::string& name, int squares,
                                   const std::function<Color(int square, Vec2)>& colorAt) {
  Picture picture{kSide * squares, kSide};
  for (int i = 0; i < picture.width * kSide; ++i) {
    const int x = i % picture.width, y = i / picture.width;
    const Color color = colorAt(x / kSide, Vec2(x % kSide + 0.5f, kSide - 0.5f - y) / float{kSide});
    for (int c = 0; const float value : {color.r, color.g, color.b, color.a})
      picture.pixels[i * 4 + c++] = static_cast<uint8_t>(std::min(value, 1.f) * 255);
  }
  const auto bytes = EncodePng(picture);
  const auto file = DataFolder() / (name + ".png");
  if (!WriteFile(file, std::string(bytes.begin(), bytes.end()))) throw std::runtime_error("The disk is full");
  return file;
}

inline Color Shaded(Color color, float brightness) {
  return color * Color{brightness, brightness, brightness, 1};
}

// Returns the colour of a point in the picture of an exhibit, a ball on a plinth, as the museum's camera sees
// it. The exhibit has several designs, in which the ball has different colours.
inline Color ColorInExhibitPicture(int designIndex, Vec2 pointInPicture) {
  const Quat view = LookAlong({1, -1, 1});
  const Vec3 pointOnScreen{(pointInPicture - 0.5f) * kSpriteSide, -10};
  const Ray ray{kUp * kHeight / 2.f + view * pointOnScreen, view * kForward};
  const Sphere ball{{0, 1.25f, 0}, 0.4f};
  if (const auto distance = ray.DistanceTo(ball)) {
    const Vec3 hit = ray.At(*distance);
    return Shaded(kColors[designIndex], 0.8f + (hit - ball.centre).y - 0.4f * hit.x);
  }
  const Box plinth{{-0.4f, 0, -0.4f}, {0.4f, 0.85f, 0.4f}};
  const auto distance = ray.DistanceTo(plinth);
  if (!distance) return {0.5f, 0.5f, 0.5f, 0};
  const Vec3 hit = ray.At(*distance);
  const bool isTop = hit.y > 0.849f, isLeftSide = hit.x < -0.399f;
  const float light = isTop ? 1.15f : isLeftSide ? 0.9f : 0.7f;
  return Shaded({0.62f, 0.3f, 0.22f, 1}, light);
}

// Returns the simple box onto which the picture of an exhibit is projected.
inline MeshRef MakeMuseumExhibitMesh() {
  Modelling::VantorelModelFile model;
  model.ModelInfo = {.Type = "underpaint", .UnderpaintSprite = {"", Vec2(kSpriteSide), Vec2(kHeight / 2)}};
  std::vector<Vec3> corners{{-0.5f, 0, 0.5f}, {-0.5f, 0, -0.5f}, {0.5f, 0, -0.5f}};
  model.Operations.Lofts = {{.Path = corners, .Smoothing = {{}, {}, {}}, .Offset = kUp * kHeight}};
  corners.push_back({0.5f, 0, 0.5f});
  for (Vec3& corner : corners) corner.y = kHeight;
  model.Operations.Polygons = {{.SmoothingY = {{}, {}, {}, {}}, .Boundary = corners}};
  return model.BuildMesh(0);
}

// Makes the pictures and the mesh of the exhibits available as if they belonged to an installed asset pack.
inline void RegisterMuseumExhibitAssets() {
  SpritesheetDescription sheet{.Meta = {.Image = "sample", .Size = {3 * kSide, kSide}},
                               .TextureLocation = Paint("sheet", 3, ColorInExhibitPicture)};
  for (int designIndex = 0; designIndex < 3; ++designIndex) {
    sheet.Frames.push_back({.Filename = fmt::format("{:08X}.png", kExhibit + designIndex),
                            .Frame = {static_cast<float>(designIndex * kSide), 0, kSide, kSide},
                            .SpriteSourceSize = {0, 0, kSide, kSide},
                            .SourceSize = {kSide, kSide}});
  }
  BundledAssets::RegisterSpritesheet(std::make_shared<Spritesheet>("main-lobby-1", sheet));
  BundledAssets::RegisterMeshes(Modelling::MeshBatchContainer{{{kBox, MakeMuseumExhibitMesh()}}});
}

// Adds a wallpaper or floor whose picture has to be downloaded. `lightAt` returns the brightness of a point
// in the picture.
inline void AddWallOrFloorPicture(RenoJsonContainer& content, int assetId,
                                  const std::function<float(Vec2)>& lightAt) {
  const auto file = Paint(std::to_string(assetId), 1, [&](int, Vec2 at) {
    return Shaded(Mix(kColors[assetId % 10], Color(), 0.35f), lightAt(at));
  });
  content.Assets.push_back({AssetId(assetId), "Image", "", "file://" + file.string()});
  content.Models.push_back({.ModelId = ModelId(assetId), .TextureAssetId = AssetId(assetId)});
}

inline ObjectDefinition MakeObjectWithThreeDesigns(ObjectId id, int firstOfThreeModelIds,
                                                   const std::string& designChangeAnimation = "") {
  ObjectDefinition object{.ObjectId = id, .RoomId = kLobby};
  for (int designIndex = 0; designIndex < 3; ++designIndex) {
    object.Placements.push_back({.PlacementIndex = designIndex,
                                 .PlacementId = PlacementId(id.number * 10 + designIndex),
                                 .ModelId = ModelId(firstOfThreeModelIds + designIndex),
                                 .Transition = designChangeAnimation,
                                 .Selectable = true});
  }
  return object;
}

inline ObjectDefinition MakeMuseumExhibit(ObjectId id, Xyz position,
                                          const std::string& designChangeAnimation) {
  ObjectDefinition exhibit = MakeObjectWithThreeDesigns(id, kExhibit, designChangeAnimation);
  exhibit.Position = position;
  return exhibit;
}

// `nodeInBuildingTemplate` names the part of the building's template to which the wallpaper or floor belongs.
inline ObjectDefinition MakeWallOrFloor(ObjectId id, int firstOfThreeModelIds,
                                        const std::string& nodeInBuildingTemplate) {
  ObjectDefinition wallOrFloor = MakeObjectWithThreeDesigns(id, firstOfThreeModelIds);
  wallOrFloor.EngineId = nodeInBuildingTemplate;
  return wallOrFloor;
}

// Paints and registers the pictures, and returns the records of the sample museum.
inline RenoJsonContainer MakeMuseumContent() {
  Sample::RegisterMuseumExhibitAssets();
  AssetSettings::Current().AllowIndividualRemoteAssetLoading = true;
  RenoJsonContainer content{.Assets = {{kBox, "Mesh"}, {kEmpty, "Image", "nothing/empty.png"}},
                            .Models = {{kKeep, "As it was", "keep"}, {kEmpty, "Nothing", "", kEmpty, kBox}}};
  const auto lightOnStripes = [](Vec2 at) { return at.y < 0.3f ? 0.65f : at.x < 0.5f ? 1 : 0.9f; };
  const auto lightOnTile = [](Vec2 at) { return std::min(at.x, at.y) < 0.05f ? 0.8f : 1; };
  for (int designIndex = 0; designIndex < 3; ++designIndex) {
    content.Assets.push_back({AssetId(kExhibit + designIndex), "Image"});
    content.Models.push_back(
        {ModelId(kExhibit + designIndex), "Exhibit", "", AssetId(kExhibit + designIndex), kBox});
    Sample::AddWallOrFloorPicture(content, kPaper + designIndex, lightOnStripes);
    Sample::AddWallOrFloorPicture(content, kTile + designIndex, lightOnTile);
  }

  ObjectDefinition slide = MakeMuseumExhibit(kSlidingExhibit, {-3, 0, -3}, "Tween");
  slide.Placements[1].Offset = {3, 0, 0};
  ObjectDefinition bust = MakeMuseumExhibit(kBust, {9, 0, -2}, "");
  bust.RoomId = kHall;
  ObjectDefinition rubbish = MakeMuseumExhibit(kRubbish, {-1, 0, 0}, "Sweep");
  rubbish.Placements[1].ModelId = kEmpty;
  rubbish.Placements[2].ModelId = kKeep;
  content.Objects = {MakeWallOrFloor(kWallpaper, kPaper, "wall-group-0"),
                     MakeWallOrFloor(kFlooring, kTile, "floor-group-0"),
                     MakeWallOrFloor(kOtherTiles, kTile, "floor-group-0-alt"),
                     MakeMuseumExhibit(kFirstExhibit, {-3, 0, 3}, "Drop"),
                     MakeMuseumExhibit(kSecondExhibit, {0, 0, 3}, "Pop"),
                     MakeMuseumExhibit(kPolishedExhibit, {3, 0, 3}, "Polish"),
                     MakeMuseumExhibit(kUnveiledExhibit, {3, 0, 0}, "Unveil"),
                     slide,
                     bust,
                     rubbish};
  return content;
}

}  // namespace Vantorel::Museum::Sample
