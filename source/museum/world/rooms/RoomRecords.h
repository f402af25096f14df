#pragma once

#include "museum/modelling/parts/StructuralPart.h"

namespace Vantorel::Museum {

using StructuralParts = std::vector<Engine::Ref<Modelling::StructuralPart>>;

// One wall of a room. All of one TextureGroup are papered together, as the object "wall-group-0".
struct RoomWall {
  std::string Name;
  int TextureGroup = 0;
  StructuralParts WallParts;
  bool SkipFocusBounds = false;  // left out when the camera frames the room
  bool Transparent = false;

  // For authors.
  std::string GroupName;
  float Height = 0;
  bool CutawayOnFocus = false, HideOnFocus = false, Texturable = false;

  FIELDS(Name, Height, CutawayOnFocus, HideOnFocus, TextureGroup, GroupName, SkipFocusBounds, Texturable,
         Transparent, WallParts)
};

// One floor of a room. All of one TextureGroup are laid together, as the object "floor-group-0".
struct RoomFloor {
  std::string Name;
  int TextureGroup = 0;
  StructuralParts FloorParts;
  int TextureSlots = 1;  // with two, "floor-group-0-alt" is every other tile of a checkerboard
  bool NoTileDropAnimation = false, NoStencil = false;  // a new one comes without tiles that drop, or a sweep
  bool Transparent = false, NoDirectionalLighting = false;

  // For authors.
  std::string GroupName;
  bool Texturable = false;
  Engine::Vec2 DefaultOffset{0}, DefaultRepeat{0};

  FIELDS(Name, TextureSlots, Texturable, TextureGroup, GroupName, DefaultOffset, DefaultRepeat,
         NoTileDropAnimation, NoStencil, Transparent, NoDirectionalLighting, FloorParts)
};

// Anything else that darkens with a room: all that its node shows, and all that has one of the materials.
struct StructuralPiece {
  std::string Name;
  Engine::Ref<Engine::Node> SceneObject;
  std::vector<Engine::MaterialRef> Materials;
  FIELDS(Name, SceneObject, Materials)
};

// A room as tools are told of it.
struct RoomDefStruct {
  std::string Id, Name;
  Engine::Vec3 WorldCoordinate{0};
  std::vector<RoomWall> Walls;
  std::vector<RoomFloor> Floors;
  std::vector<StructuralPiece> StructuralPieces;
};

// What walls and floors look like before they get their pictures.
struct SurfaceMaterials {
  Engine::MaterialRef DefaultWallMaterial, DefaultWallTopMaterial, DefaultFloorMaterial;
  FIELDS(DefaultWallMaterial, DefaultWallTopMaterial, DefaultFloorMaterial)
};

}  // namespace Vantorel::Museum

// These name nodes, and so can be read but not written.
template <class T>
  requires std::same_as<T, Vantorel::Museum::RoomWall> || std::same_as<T, Vantorel::Museum::RoomFloor> ||
           std::same_as<T, Vantorel::Museum::StructuralPiece>
struct Engine::JsonCodec<T> {
  struct Fields : T {};

  static void Read(JsonReader& reader, const Json& json, T& record) {
    Fields fields{record};
    reader.ReadHandwritten(json, fields);
    record = fields;
  }
};
