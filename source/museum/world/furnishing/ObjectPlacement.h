#pragma once

#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Motion.h"
#include "museum/data/content/AssetRecords.h"
#include "museum/data/content/WorldRecords.h"
#include "museum/modelling/ISelectableObject.h"
#include "museum/world/furnishing/PlacementAnimationDefinition.h"
#include "museum/world/materials/RendererMaterials.h"

namespace Vantorel::Museum {

struct SheetSprite;

// One of the designs of a piece of furniture, for example the ruined or the restored bench. Its model is
// loaded when it is first needed. The node itself doesn't move, and has the collider and the obstacle.
// Animation clips and transitions move only its child node Body.
class ObjectPlacement : public Engine::SpaceComponent, public Modelling::ISelectableObject {
 public:
  static constexpr int kLayer = 10;
  static constexpr Engine::Color HighlightColor{0.5f, 0.2f, 1, 0.8f};

  using LengthInSeconds = float;

  Engine::MaterialRef DefaultMaterial;
  ModelDefinition Model;  // the model that was loaded last

  // Sets which design of the object this component shows, and hides it until Enable is called.
  void Setup(const ObjectDefinition& object, int designIndex);
  const PlacementDefinition& Definition() const { return design_; }
  ObjectId ObjectDefinitionId() const { return objectId_; }

  // Show and hide this design of the object. The ids of all visible designs are in the global list
  // "Placements.Enabled", which scripts can read.
  void Enable();
  void Disable();
  bool VisualsEnabled() const { return Self().IsActiveSelf(); }

  // Loads the model without showing it, if this hasn't been done yet.
  void Preload();
  // Also true if loading has failed.
  bool IsLoaded() const { return meshState_ > LoadState::Loading && textureState_ > LoadState::Loading; }
  // Waits until the model is loaded, but for at most three seconds, so that a slow download doesn't block a
  // script.
  Engine::Routine ContinueWhenVisualsLoaded();
  // Tries again to load a missing picture, because a new asset pack may contain it.
  Engine::Routine ReloadTexture();

  // Returns whether the ray hits the furniture.
  bool IsHitBy(const Engine::Ray& ray) const;

  Engine::SpaceNode& Body() const { return renderer_->Self(); }
  Engine::MeshRenderer& Renderer() const { return *renderer_; }

  float Opacity() const { return renderer_->opacity; }
  void SetOpacity(float opacity);
  void SetDarkness(float darkness);
  void EnableStencil(int stencilMask, Engine::Comparison stencilCompare, float secondsUntilDisabled);
  // Plays an animation clip and returns its length in seconds.
  LengthInSeconds Play(const std::string& clipPath);
  // Adds the effect that belongs to an animation, such as the flame of a lamp. It replaces the previous
  // effect, unless that is the same one. The effect ends when Disable is called.
  void SpawnAnimationEffect(const PlacementAnimationDefinition& animation);
  // Adds a second effect for `lifetime` seconds.
  void SpawnTemporaryEffect(const PlacementAnimationDefinition& animation, float lifetime);
  // Ends the animation clip, and resets the position, rotation and size of the Body node.
  void ResetPose();

  void SetHighlighted(bool highlight) override;
  std::string NamespacedEngineId() const override { return fmt::to_string(objectId_); }
  bool IsEngineObject() const override { return false; }
  bool IsWaypoint() const override { return false; }
  std::string RoomId() const override { return roomId_; }

  // Spare: not called in this repository, but code outside it may use this function.

  // Makes ContinueWhenVisualsLoaded continue without waiting for the model.
  void FireLoadedEvents() { loadDeadline_ = 0; }

 private:
  class ClipOpacityUpdater;

  void OnCreate() override;
  void UpdateAppearanceOfMaterials() { materials_->Update({Opacity(), color_, darkness_}); }
  void ApplyRoomDarknessToAnimationEffect();

  static Engine::Routine WaitUntilLoaded(Engine::Ref<ObjectPlacement> self);
  const ModelDefinition* FindModelToShow() const;
  void CancelLoadsAndBecomeEmpty();
  void LoadVisuals();
  void LoadMeshAndTextureOfModel();
  void LoadMesh(const AssetDefinition* asset);
  void LoadTexture(AssetId textureId, const AssetDefinition* textureAsset);
  void ModelLoaded(const Engine::MeshRef& mesh);
  void TextureLoaded(const std::shared_ptr<Engine::Texture>& texture);
  void ShowPlaceholder();
  void ShowMesh(Engine::MeshRef mesh);
  void ShowSprite(const SheetSprite& sprite);
  void ClearFurnitureTexture() { ShowUncroppedTexture(nullptr); }
  void ShowUncroppedTexture(std::shared_ptr<Engine::Texture> texture);

  PlacementDefinition design_;
  ObjectId objectId_;
  std::string roomId_;

  Engine::Ref<Engine::MeshRenderer> renderer_;
  std::optional<RendererMaterials> materials_;
  Engine::Ref<Engine::ClipPlayer> player_;
  Engine::Ref<Engine::Node> animationEffect_, temporaryEffect_;
  std::string animationTemplate_;
  Engine::Motion stencilEnd_;
  Engine::Color color_;
  float darkness_ = 0;

  enum class LoadState { NotRequested, Loading, Failed, Loaded };
  LoadState meshState_ = LoadState::NotRequested, textureState_ = LoadState::NotRequested;
  // Increased each time that running loads are cancelled. If it has changed since a load began, the result of
  // this load is ignored.
  int loadCancellations_ = 0;
  double loadDeadline_ = 0;  // deadline for all routines that wait for the model, in game time
};

}  // namespace Vantorel::Museum
