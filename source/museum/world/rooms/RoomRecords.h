#pragma once

#include "museum/modelling/parts/StructuralPart.h"

namespace Vantorel::Museum {

using StructuralParts = std::vector<Engine::Ref<Modelling::StructuralPart>>;

// One wall of a room. All walls with the same TextureGroup have the same wallpaper. Together they are one
// object, such as "wall-group-0".
struct RoomWall {
  std::string Name;
  int TextureGroup = 0;
  StructuralParts WallParts;
  bool SkipFocusBounds = false;  // true if the camera can ignore this wall when it shows the room
  bool Transparent = false;

  // Used only by authoring tools.
  std::string GroupName;
  float Height = 0;
  bool CutawayOnFocus = false, HideOnFocus = false, Texturable = false;

  FIELDS(Name, Height, CutawayOnFocus, HideOnFocus, TextureGroup, GroupName, SkipFocusBounds, Texturable,
         Transparent, WallParts)
};

// One floor of a room. All floors with the same TextureGroup have the same flooring. Together they are one
// object, such as "floor-group-0".
struct RoomFloor {
  std::string Name;
  int TextureGroup = 0;
  StructuralParts FloorParts;
  // With 2, the floor is a checkerboard, and the object "floor-group-0-alt" is the flooring of every other
  // tile.
  int TextureSlots = 1;
  // These switch off parts of the transition to a new flooring: the dropping tiles, and the edge that moves
  // over the floor.
  bool NoTileDropAnimation = false, NoStencil = false;
  bool Transparent = false, NoDirectionalLighting = false;

  // Used only by authoring tools.
  std::string GroupName;
  bool Texturable = false;
  Engine::Vec2 DefaultOffset{0}, DefaultRepeat{0};

  FIELDS(Name, TextureSlots, Texturable, TextureGroup, GroupName, DefaultOffset, DefaultRepeat,
         NoTileDropAnimation, NoStencil, Transparent, NoDirectionalLighting, FloorParts)
};

// An additional part of a room that gets as dark as the room. The walls, the floors and the furniture from
// the content don't need such an entry. All meshes on the node SceneObject and below it get dark, and so does
// everything that uses one of the materials in the list Materials.
struct StructuralPiece {
  std::string Name;
  Engine::Ref<Engine::Node> SceneObject;
  std::vector<Engine::MaterialRef> Materials;
  FIELDS(Name, SceneObject, Materials)
};

// Describes a room to developer tools.
struct RoomDefStruct {
  std::string Id, Name;
  Engine::Vec3 WorldCoordinate{0};
  std::vector<RoomWall> Walls;
  std::vector<RoomFloor> Floors;
  std::vector<StructuralPiece> StructuralPieces;
};

// The materials of walls and floors before they get a wallpaper or flooring.
struct SurfaceMaterials {
  Engine::MaterialRef DefaultWallMaterial, DefaultWallTopMaterial, DefaultFloorMaterial;
  FIELDS(DefaultWallMaterial, DefaultWallTopMaterial, DefaultFloorMaterial)
};

}  // namespace Vantorel::Museum

// These records refer to nodes, so they can be read from JSON but not written.
template <class T>
  requires std::same_as<T, Vantorel::Museum::RoomWall> || std::same_as<T, Vantorel::Museum::RoomFloor> ||
           std::same_as<T, Vantorel::Museum::StructuralPiece>
struct Engine::JsonCodec<T> {
  struct Fields : T {};

  static void Read(JsonReader& reader, const Json& json, T& record) {
    Fields fields{record};
    reader.ReadAndReportUnknownMembers(json, fields);
    record = fields;
  }
};
