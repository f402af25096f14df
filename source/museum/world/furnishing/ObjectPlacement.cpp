#include "museum/world/furnishing/ObjectPlacement.h"

#include "engine/base/MustHold.h"
#include "engine/render/Placeholder.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/space/Colliders.h"
#include "engine/space/SpaceParticles.h"
#include "museum/assets/sheets/BundledAssets.h"
#include "museum/assets/sheets/RenderingMode.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/variables/GlobalVariables.h"
#include "museum/world/ambient/Lights.h"
#include "museum/world/furnishing/FurnitureCollision.h"
#include "museum/world/furnishing/FurnitureReaction.h"
#include "museum/world/furnishing/LastShownModels.h"
#include "museum/world/furnishing/LoadAssetOrNull.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr char kEnabledList[] = "Placements.Enabled";

// Models without a visible mesh or texture refer to the file "empty.png" instead.
bool IsEmptyAsset(const AssetDefinition* asset) {
  return asset && asset->Address.ends_with("empty.png");
}

const AssetDefinition* FindAsset(const ModelDefinition& model, AssetId assetId, std::string_view kind) {
  if (assetId <= 0) return nullptr;
  return RenoDatabase::AssetDefinition(
      assetId, fmt::format("Referenced from attached model '{} asset ID' (see data)", kind), model);
}

// Returns whether the database contains the design's model. If not, this is logged.
bool CheckModelExists(const PlacementDefinition& design) {
  return RenoDatabase::ModelDefinition(design.ModelId, "Referenced from attached placement (see data)",
                                       design) != nullptr;
}

bool HasEffect(const PlacementAnimationDefinition& animation) {
  return animation.SpawnSceneObject && !animation.SpawnTemplate.empty();
}

void ReplaceEffect(Ref<Node>& effect, const PlacementAnimationDefinition& animation, Node& parent) {
  if (effect) effect->Destroy();
  effect = Template::Load(animation.SpawnTemplate)->Copy(parent);
  if (auto* placed = dynamic_cast<SpaceNode*>(effect.Get())) {
    placed->SetLocalPosition(Vec3(0));
    placed->SetLocalRotation(kNoRotation);
  }
  if (!animation.SpawnedTemplateName.empty()) effect->name = animation.SpawnedTemplateName;
}

bool HasSkyTint(const SpaceComponent& partOfEffect) {
  return partOfEffect.Self().Get<SkyTint>() != nullptr;
}

// Returns whether a part of an effect becomes dark together with the room. Lights stay bright. Parts with a
// SkyTint component aren't affected either, because SkyTint sets their colour.
bool IsAffectedByRoomDarkness(const MeshRenderer& mesh) {
  const MaterialRef material = mesh.GetMaterial();
  const bool isLight = material && material->blend == Blend::Additive;
  return material && !isLight && !HasSkyTint(mesh);
}

bool IsAffectedByRoomDarkness(const SpaceParticles& particles) {
  const bool isLight = particles.additive;
  return !isLight && !HasSkyTint(particles);
}

}  // namespace

// Animation clips can change the opacity of furniture. In each frame, this component applies the new opacity
// to the furniture's materials. It is added when the furniture plays its first clip, because furniture
// without clips doesn't need it.
class ObjectPlacement::ClipOpacityUpdater : public SpaceComponent {
 public:
  ObjectPlacement* furniture = nullptr;

 private:
  void OnLateFrame() override { furniture->UpdateAppearanceOfMaterials(); }
};

void ObjectPlacement::OnCreate() {
  Self().layer = kLayer;
  SpaceNode& body = Self().AddChild("Body");
  body.layer = kLayer;
  renderer_ = body.Add<MeshRenderer>();
  materials_.emplace(*renderer_);
}

void ObjectPlacement::Setup(const ObjectDefinition& object, int designIndex) {
  objectId_ = object.ObjectId;
  roomId_ = object.RoomId;
  design_ = object.Placements.at(designIndex);
  Self().SetLocalPosition(design_.Offset);
  Disable();
}

void ObjectPlacement::Enable() {
  Self().SetActive(true);
  GlobalVariables::AddToList(kEnabledList, fmt::to_string(design_.PlacementId));
  ResetPose();
  Preload();
  const ModelDefinition* modelToShow = FindModelToShow();
  if (!modelToShow) return;
  const bool isOtherModelLoaded = modelToShow->ModelId != Model.ModelId;
  if (isOtherModelLoaded) LoadVisuals();
  LastShownModels::RememberShownModel(objectId_, *modelToShow);
}

void ObjectPlacement::Disable() {
  GlobalVariables::RemoveFromList(kEnabledList, fmt::to_string(design_.PlacementId));
  Self().SetActive(false);
  stencilEnd_.Complete();
  for (const auto& effect : {animationEffect_, temporaryEffect_}) {
    if (effect) effect->Destroy();
  }
}

void ObjectPlacement::Preload() {
  if (meshState_ == LoadState::NotRequested) LoadVisuals();
}

Routine ObjectPlacement::ContinueWhenVisualsLoaded() {
  return WaitUntilLoaded(this);
}

Routine ObjectPlacement::WaitUntilLoaded(Ref<ObjectPlacement> self) {
  if (!self) co_return;
  self->loadDeadline_ = GameClock().now + kLoadTimeoutSeconds;
  co_await Until([&] { return !self || self->IsLoaded() || !GameClock().IsInFuture(self->loadDeadline_); });
}

Routine ObjectPlacement::ReloadTexture() {
  if (textureState_ != LoadState::Loading && textureState_ != LoadState::Failed) return {};
  LoadVisuals();
  return ContinueWhenVisualsLoaded();
}

// A design whose model has the type "keep" shows the model that the object showed before. So the result can
// differ each time the design is enabled.
const ModelDefinition* ObjectPlacement::FindModelToShow() const {
  return LastShownModels::FindModelToShow(objectId_, design_);
}

// An empty design counts as loaded.
void ObjectPlacement::CancelLoadsAndBecomeEmpty() {
  ++loadCancellations_;
  meshState_ = textureState_ = LoadState::Loaded;
  ShowMesh(nullptr);
}

void ObjectPlacement::LoadVisuals() {
  const ModelDefinition* modelToShow = FindModelToShow();
  Model = modelToShow ? *modelToShow : ModelDefinition();
  CancelLoadsAndBecomeEmpty();
  const bool isMeantToBeEmpty = design_.ModelId == 0;
  if (isMeantToBeEmpty) return;
  CheckModelExists(design_) ? LoadMeshAndTextureOfModel() : ShowPlaceholder();
}

void ObjectPlacement::LoadMeshAndTextureOfModel() {
  const AssetDefinition* mesh = FindAsset(Model, Model.MeshAssetId, "mesh");
  const AssetDefinition* texture = FindAsset(Model, Model.TextureAssetId, "texture");
  const bool isInvisible = Model.MeshAssetId <= 0 || IsEmptyAsset(mesh) || IsEmptyAsset(texture);
  if (isInvisible) return;
  LoadTexture(Model.TextureAssetId, texture);
  LoadMesh(mesh);
}

void ObjectPlacement::LoadMesh(const AssetDefinition* asset) {
  meshState_ = LoadState::Loading;
  const auto onLoaded = [self = Ref(*this), cancelCountAtStart = loadCancellations_](const MeshRef& mesh) {
    const bool wasCancelled = !self || self->loadCancellations_ != cancelCountAtStart;
    if (!wasCancelled) self->ModelLoaded(mesh);
  };
  LoadAssetOrNull(asset, &AssetDefinition::LoadModel, onLoaded);
}

void ObjectPlacement::LoadTexture(AssetId textureId, const AssetDefinition* textureAsset) {
  if (const SheetSprite* sprite = BundledAssets::FindSprite(textureId)) return ShowSprite(*sprite);
  ClearFurnitureTexture();
  const bool hasTexture = textureId > 0;
  if (!hasTexture) return;

  textureState_ = LoadState::Loading;
  const auto onLoaded = [self = Ref(*this),
                         cancelCountAtStart = loadCancellations_](const std::shared_ptr<Texture>& texture) {
    const bool wasCancelled = !self || self->loadCancellations_ != cancelCountAtStart;
    if (!wasCancelled) self->TextureLoaded(texture);
  };
  LoadAssetOrNull(textureAsset, &AssetDefinition::LoadTexture, onLoaded);
}

void ObjectPlacement::ModelLoaded(const MeshRef& mesh) {
  meshState_ = mesh ? LoadState::Loaded : LoadState::Failed;
  mesh ? ShowMesh(mesh) : ShowPlaceholder();
}

// Shows a cube instead of the model. A texture that is still loading is ignored.
void ObjectPlacement::ShowPlaceholder() {
  ++loadCancellations_;
  if (textureState_ == LoadState::Loading) textureState_ = LoadState::Failed;
  renderer_->mesh = Mesh::Basic("cube");
  ShowUncroppedTexture(PlaceholderTexture());
}

void ObjectPlacement::TextureLoaded(const std::shared_ptr<Texture>& texture) {
  textureState_ = texture ? LoadState::Loaded : LoadState::Failed;
  ShowUncroppedTexture(texture ? texture : PlaceholderTexture());
}

void ObjectPlacement::ShowMesh(MeshRef mesh) {
  SetUpCollision(Self(), design_, mesh ? std::optional(mesh->Bounds()) : std::nullopt);
  renderer_->mesh = std::move(mesh);
}

void ObjectPlacement::ShowSprite(const SheetSprite& sprite) {
  renderer_->frame = sprite.sheet->ToAtlasFrame(sprite.frame);
  materials_->SetMaterial(
      sprite.sheet->GetMaterial(*DefaultMaterial, roomId_, design_.BlendMode, design_.DrawOrder));
}

void ObjectPlacement::ShowUncroppedTexture(std::shared_ptr<Texture> texture) {
  const MaterialRef material = DefaultMaterial->Copy();
  SetRenderingMode(*material, RenderingModeFor(design_.BlendMode), design_.DrawOrder);
  material->texture = std::move(texture);
  renderer_->frame = {};
  materials_->SetMaterial(material);
}

bool ObjectPlacement::IsHitBy(const Ray& ray) const {
  const auto toLocal = Body().WorldToLocal();
  return renderer_->mesh && toLocal && DistanceToMesh(ray.Transformed(*toLocal), renderer_->mesh->Shape());
}

void ObjectPlacement::SetOpacity(float opacity) {
  const bool isLoadedOrLoading = meshState_ != LoadState::NotRequested;
  MustHold(opacity == 0 || isLoadedOrLoading);
  renderer_->opacity = opacity;
  UpdateAppearanceOfMaterials();
}

void ObjectPlacement::SetDarkness(float darkness) {
  darkness_ = darkness;
  UpdateAppearanceOfMaterials();
  ApplyRoomDarknessToAnimationEffect();
}

// Makes the meshes and particles of the spawned effect as dark as the room, except for lights and for parts
// whose colour is controlled by a SkyTint.
void ObjectPlacement::ApplyRoomDarknessToAnimationEffect() {
  if (!animationEffect_) return;
  std::vector<MeshRenderer*> meshes;
  std::vector<SpaceParticles*> particles;
  animationEffect_->GetAllInChildren(meshes);
  animationEffect_->GetAllInChildren(particles);
  for (MeshRenderer* mesh : meshes) {
    if (IsAffectedByRoomDarkness(*mesh)) mesh->darkness = darkness_;
  }
  for (SpaceParticles* system : particles) {
    if (IsAffectedByRoomDarkness(*system)) system->darkness = darkness_;
  }
}

void ObjectPlacement::SetHighlighted(bool highlight) {
  color_ = highlight ? HighlightColor : Color();
  UpdateAppearanceOfMaterials();
}

void ObjectPlacement::EnableStencil(int stencilMask, Comparison stencilCompare, float secondsUntilDisabled) {
  stencilEnd_.Kill();
  materials_->EnableStencil(stencilMask, stencilCompare);
  stencilEnd_ = After(secondsUntilDisabled, [this] { materials_->DisableStencil(); });
}

ObjectPlacement::LengthInSeconds ObjectPlacement::Play(const std::string& clipPath) {
  if (!player_) {
    player_ = Body().Add<ClipPlayer>();
    Body().Add<ClipOpacityUpdater>().furniture = this;
  }
  player_->Play(clipPath);
  return Clip::Load(clipPath)->length;
}

void ObjectPlacement::SpawnAnimationEffect(const PlacementAnimationDefinition& animation) {
  if (!HasEffect(animation)) return;
  const bool isSameEffectRunning = animationEffect_ && animationTemplate_ == animation.SpawnTemplate;
  // An effect that is already running continues, for example the flame of a lamp.
  if (isSameEffectRunning) return;
  animationTemplate_ = animation.SpawnTemplate;
  ReplaceEffect(animationEffect_, animation, Body());  // the effect moves with the furniture
  ApplyRoomDarknessToAnimationEffect();
}

void ObjectPlacement::SpawnTemporaryEffect(const PlacementAnimationDefinition& animation, float lifetime) {
  if (!HasEffect(animation)) return;
  ReplaceEffect(temporaryEffect_, animation, Self());
  // If the previous effect had drawn a stencil mask for the furniture, this mask no longer exists. So draw
  // the furniture without a mask.
  stencilEnd_.Complete();
  After(lifetime, [effect = temporaryEffect_] {
    if (effect) effect->Destroy();
  });
}

void ObjectPlacement::ResetPose() {
  if (player_) player_->Stop();
  if (auto* reaction = Body().Get<FurnitureReaction>()) reaction->StopMovingFurniture();
  Body().SetLocalPosition(Vec3(0));
  Body().SetLocalRotation(kNoRotation);
  Body().SetLocalScale(Vec3(1));
}

}  // namespace Vantorel::Museum
