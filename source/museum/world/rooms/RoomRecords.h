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
  bool SkipFocusBounds = false;  // true if the wall may be outside the view when the camera shows the room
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
  // The number of floorings that the floor has at the same time. With 2, it is a checkerboard, and every
  // other tile belongs to a separate object, such as "floor-group-0-alt".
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

// A part of a room, such as a door, that becomes dark together with the room. This applies to all meshes on
// the node SceneObject and below it, and to everything that uses one of the Materials. Walls, floors and the
// furniture that the MuseumFurnisher shows become dark without such an entry.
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
