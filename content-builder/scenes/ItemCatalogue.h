#pragma once

#include <map>

#include "Json.h"
#include "pictures/Svg.h"
#include "scenes/PaintedStyle.h"

namespace ContentBuilder {

class Fingerprint;

// The way in which an item is placed in a room. The catalogue sets the usual pose of each item. Some items
// get another pose at random: an item that usually stands can lie or lean, an item that usually leans can
// hang, and an item that usually hangs can lie.
enum class Pose { Stands, Sits, Lies, Leans, HangsFromNail, ClingsToWall };
NLOHMANN_JSON_SERIALIZE_ENUM(Pose, {{Pose::Stands, "stands"},
                                    {Pose::Sits, "sits"},
                                    {Pose::Lies, "lies"},
                                    {Pose::Leans, "leans"},
                                    {Pose::HangsFromNail, "hangs"},
                                    {Pose::ClingsToWall, "clings"}})
NLOHMANN_JSON_SERIALIZE_ENUM(SurfaceKind, {{SurfaceKind::Smooth, "smooth"},
                                           {SurfaceKind::Metal, "metal"},
                                           {SurfaceKind::Wood, "wood"},
                                           {SurfaceKind::Cloth, "cloth"},
                                           {SurfaceKind::Silk, "silk"},
                                           {SurfaceKind::Leather, "leather"},
                                           {SurfaceKind::Paper, "paper"},
                                           {SurfaceKind::Plant, "plant"},
                                           {SurfaceKind::Fur, "fur"},
                                           {SurfaceKind::Feathers, "feathers"},
                                           {SurfaceKind::Stone, "stone"},
                                           {SurfaceKind::Glass, "glass"}})

// An item that can be hidden in the picture of a level. content/scenes/README.md describes the settings.
struct HideableItem {
  std::string name, de, es, fr;
  std::string emoji;  // if empty, the item has a drawing or a 3D model
  std::string made;   // if not empty, the whole item is painted in this colour, such as "#d0a450"
  SurfaceKind skin = SurfaceKind::Smooth;
  int cm = 25;
  Pose pose = Pose::Stands;
  int turn = 0;
  std::string like;
  bool mirror = true;
  NLOHMANN_DEFINE_TYPE_INTRUSIVE_WITH_DEFAULT(HideableItem, name, de, es, fr, emoji, made, skin, cm, pose,
                                              turn, like, mirror)

  // Items of the same group look similar, so one picture never contains two of them.
  const std::string& LookalikeGroup() const { return like.empty() ? name : like; }
  // The name of the item's drawing or 3D model.
  std::string DrawingOrModelName() const;
};

// All items that can be hidden in the pictures of the levels.
class ItemCatalogue {
 public:
  explicit ItemCatalogue(std::filesystem::path scenes);

  const HideableItem& Find(const std::string& name) const;
  LinearColourPicture MakePicture(const HideableItem& item) const;
  // Adds to a fingerprint everything that determines how these items look. If the fingerprint changes, the
  // pictures are built again.
  void AddItemsToFingerprint(const std::vector<std::string>& itemNames, Fingerprint& fingerprint) const;

 private:
  LinearColourPicture LoadOrRenderPicture(const HideableItem& item) const;
  std::filesystem::path DrawingOf(const HideableItem& item) const;

  std::filesystem::path scenes_;
  DrawingLibrary drawingLibrary_;
  std::map<std::string, HideableItem> items_;
};

}  // namespace ContentBuilder
