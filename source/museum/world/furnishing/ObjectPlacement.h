#pragma once

#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Motion.h"
#include "museum/data/content/AssetRecords.h"
#include "museum/data/content/WorldRecords.h"
#include "museum/modelling/ISelectableObject.h"
#include "museum/world/furnishing/PlacementAnimationDefinition.h"
#include "museum/world/materials/MaterialSwitch.h"

namespace Vantorel::Museum {

// One look of an object, which loads its model when it is first needed. Its node stands still and carries
// what rays hit and what characters walk round; clips and slides move only its Body.
class ObjectPlacement : public Engine::SpaceComponent, public Modelling::ISelectableObject {
 public:
  static constexpr int kLayer = 10;
  static constexpr Engine::Color HighlightColor{0.5f, 0.2f, 1, 0.8f};

  Engine::MaterialRef DefaultMaterial;
  ModelDefinition Model;  // the one loaded last

  // Leaves it disabled.
  void Setup(const ObjectDefinition& object, int placementIndex);
  const PlacementDefinition& Definition() const { return placement_; }
  ObjectId ObjectDefinitionId() const { return objectId_; }

  // Scripts find the ids of those that are enabled in the list "Placements.Enabled".
  void Enable();
  void Disable();
  bool VisualsEnabled() const { return Self().IsActiveSelf(); }

  // Loads it without showing it, unless that has been done.
  void Preload();
  // A load that has failed counts as ended.
  bool IsLoaded() const { return mesh_ > Part::Awaited && texture_ > Part::Awaited; }
  // Gives up after three seconds, so that a slow download stalls no script.
  Engine::Routine ContinueWhenVisualsLoaded();
  // Asks again for a picture that it lacks, which a new pack may have brought.
  Engine::Routine ReloadTexture();

  // Whether it is in the way of one who looks along that.
  bool IsInSight(const Engine::Ray& ray) const;

  Engine::SpaceNode& Body() const { return renderer_->Self(); }
  Engine::MeshRenderer& Renderer() const { return *renderer_; }

  float Opacity() const { return renderer_->opacity; }
  void SetOpacity(float opacity);
  void SetDarkness(float darkness);
  void EnableStencil(int stencilMask, Engine::Comparison stencilCompare, float seconds);
  // Gives the clip's length.
  float Play(const std::string& clip);
  // Replaces the last one, unless that is the same, and stays until this is disabled.
  void SpawnAnimationEffect(const PlacementAnimationDefinition& animation);
  // Plays beside that for so many seconds.
  void SpawnPassingEffect(const PlacementAnimationDefinition& animation, float lifetime);
  // Undoes what a clip or a slide has done.
  void ComeToRest();

  void SetHighlighted(bool highlight) override;
  std::string NamespacedEngineId() const override { return fmt::to_string(objectId_); }
  bool IsEngineObject() const override { return false; }
  bool IsWaypoint() const override { return false; }
  std::string RoomId() const override { return roomId_; }

  // Spare: nothing calls these at present.
  // Those who wait go on without waiting for the load.
  void FireLoadedEvents() { waitsUntil_ = 0; }

 private:
  class FadingByClips;

  void OnCreate() override;
  void ShowAppearance() { materials_->Update({Opacity(), color_, darkness_}); }
  void DarkenEffect();

  static Engine::Routine WaitUntilLoaded(Engine::Ref<ObjectPlacement> self);
  void LoadVisuals();
  void LoadMesh(const AssetDefinition* asset);
  void LoadTexture(const AssetDefinition* asset);
  void ModelLoaded(const Engine::MeshRef& mesh);
  void TextureLoaded(const std::shared_ptr<Engine::Texture>& texture);
  void ShowPlaceholder();
  void ShowMesh(Engine::MeshRef mesh);
  void ShowPlainTexture(std::shared_ptr<Engine::Texture> texture);

  PlacementDefinition placement_;
  ObjectId objectId_;
  std::string roomId_;

  Engine::Ref<Engine::MeshRenderer> renderer_;
  std::optional<MaterialSwitch> materials_;
  Engine::Ref<Engine::ClipPlayer> player_;
  Engine::Ref<Engine::Node> animationEffect_, passingEffect_;
  std::string animationTemplate_;
  Engine::Motion stencilEnd_;
  Engine::Color color_;
  float darkness_ = 0;

  enum class Part { Unasked, Awaited, Missing, Ready };
  Part mesh_ = Part::Unasked, texture_ = Part::Unasked;
  int loadNumber_ = 0;     // what an earlier load brings is dropped
  double waitsUntil_ = 0;  // in game time, for all who wait
};

}  // namespace Vantorel::Museum
