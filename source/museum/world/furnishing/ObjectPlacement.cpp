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
#include "museum/world/furnishing/Budging.h"
#include "museum/world/furnishing/FloorSpace.h"
#include "museum/world/furnishing/KeptModels.h"
#include "museum/world/furnishing/LoadOrNone.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr char kEnabledList[] = "Placements.Enabled";

bool IsEmptyPicture(const AssetDefinition* asset) {
  return asset && asset->Address.ends_with("empty.png");
}

const AssetDefinition* AssetOf(const ModelDefinition& model, AssetId assetId, std::string_view kind) {
  if (assetId <= 0) return nullptr;
  return RenoDatabase::AssetDefinition(
      assetId, fmt::format("Referenced from attached model '{} asset ID' (see data)", kind), model);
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

}  // namespace

// Beside the player of its clips, which only few ever need.
class ObjectPlacement::FadingByClips : public SpaceComponent {
 public:
  ObjectPlacement* placement = nullptr;

 private:
  void OnLateFrame() override { placement->ShowAppearance(); }
};

void ObjectPlacement::OnCreate() {
  Self().layer = kLayer;
  SpaceNode& body = Self().AddChild("Body");
  body.layer = kLayer;
  renderer_ = body.Add<MeshRenderer>();
  materials_.emplace(*renderer_);
}

void ObjectPlacement::Setup(const ObjectDefinition& object, int placementIndex) {
  objectId_ = object.ObjectId;
  roomId_ = object.RoomId;
  placement_ = object.Placements.at(placementIndex);
  Self().SetLocalPosition(placement_.Offset);
  Disable();
}

void ObjectPlacement::Enable() {
  Self().SetActive(true);
  GlobalVariables::AddToList(kEnabledList, fmt::to_string(placement_.PlacementId));
  ComeToRest();
  Preload();
  // One that keeps the object's last model may have another to show by now.
  const ModelDefinition* model = KeptModels::ModelToShow(objectId_, placement_);
  if (!model) return;
  if (model->ModelId != Model.ModelId) LoadVisuals();
  KeptModels::NoteShown(objectId_, *model);
}

void ObjectPlacement::Disable() {
  GlobalVariables::RemoveFromList(kEnabledList, fmt::to_string(placement_.PlacementId));
  Self().SetActive(false);
  stencilEnd_.Complete();
  for (const auto& effect : {animationEffect_, passingEffect_}) {
    if (effect) effect->Destroy();
  }
}

void ObjectPlacement::Preload() {
  if (mesh_ == Part::Unasked) LoadVisuals();
}

Routine ObjectPlacement::ContinueWhenVisualsLoaded() {
  return WaitUntilLoaded(this);
}

Routine ObjectPlacement::WaitUntilLoaded(Ref<ObjectPlacement> self) {
  if (!self) co_return;
  self->waitsUntil_ = GameClock().now + kSecondsForALoad;
  co_await Until([&] { return !self || self->IsLoaded() || !GameClock().IsBefore(self->waitsUntil_); });
}

Routine ObjectPlacement::ReloadTexture() {
  if (texture_ != Part::Awaited && texture_ != Part::Missing) return {};
  LoadVisuals();
  return ContinueWhenVisualsLoaded();
}

void ObjectPlacement::LoadVisuals() {
  const ModelDefinition* model = KeptModels::ModelToShow(objectId_, placement_);
  Model = model ? *model : ModelDefinition();
  ++loadNumber_;
  mesh_ = texture_ = Part::Ready;
  ShowMesh(nullptr);
  if (placement_.ModelId == 0) return;
  if (!RenoDatabase::ModelDefinition(placement_.ModelId, "Referenced from attached placement (see data)",
                                     placement_))
    return ShowPlaceholder();

  const AssetDefinition* mesh = AssetOf(Model, Model.MeshAssetId, "mesh");
  const AssetDefinition* picture = AssetOf(Model, Model.TextureAssetId, "texture");
  if (Model.MeshAssetId <= 0 || IsEmptyPicture(mesh) || IsEmptyPicture(picture)) return;
  LoadTexture(picture);
  LoadMesh(mesh);
}

void ObjectPlacement::LoadMesh(const AssetDefinition* asset) {
  mesh_ = Part::Awaited;
  const auto arrived = [self = Ref(*this), number = loadNumber_](const MeshRef& mesh) {
    if (self && self->loadNumber_ == number) self->ModelLoaded(mesh);
  };
  LoadOrNone(asset, &AssetDefinition::LoadModel, arrived);
}

void ObjectPlacement::LoadTexture(const AssetDefinition* asset) {
  if (const SheetSprite* sprite = BundledAssets::FindSprite(Model.TextureAssetId)) {
    renderer_->frame = sprite->sheet->MapFrame(sprite->frame);
    return materials_->SetMaterial(
        sprite->sheet->GetMaterial(*DefaultMaterial, roomId_, placement_.BlendMode, placement_.DrawOrder));
  }
  ShowPlainTexture(nullptr);
  if (Model.TextureAssetId <= 0) return;

  texture_ = Part::Awaited;
  const auto arrived = [self = Ref(*this), number = loadNumber_](const std::shared_ptr<Texture>& texture) {
    if (self && self->loadNumber_ == number) self->TextureLoaded(texture);
  };
  LoadOrNone(asset, &AssetDefinition::LoadTexture, arrived);
}

void ObjectPlacement::ModelLoaded(const MeshRef& mesh) {
  mesh_ = mesh ? Part::Ready : Part::Missing;
  mesh ? ShowMesh(mesh) : ShowPlaceholder();
}

// It has no use for a picture that is still on its way.
void ObjectPlacement::ShowPlaceholder() {
  ++loadNumber_;
  if (texture_ == Part::Awaited) texture_ = Part::Missing;
  renderer_->mesh = Mesh::Basic("cube");
  ShowPlainTexture(PlaceholderTexture());
}

void ObjectPlacement::TextureLoaded(const std::shared_ptr<Texture>& texture) {
  texture_ = texture ? Part::Ready : Part::Missing;
  ShowPlainTexture(texture ? texture : PlaceholderTexture());
}

void ObjectPlacement::ShowMesh(MeshRef mesh) {
  TakeFloorSpace(Self(), placement_, mesh ? std::optional(mesh->Bounds()) : std::nullopt);
  renderer_->mesh = std::move(mesh);
}

void ObjectPlacement::ShowPlainTexture(std::shared_ptr<Texture> texture) {
  const MaterialRef material = DefaultMaterial->Copy();
  SetRenderingMode(*material, RenderingModeFor(placement_.BlendMode), placement_.DrawOrder);
  material->texture = std::move(texture);
  renderer_->frame = {};
  materials_->SetMaterial(material);
}

bool ObjectPlacement::IsInSight(const Ray& ray) const {
  const auto toLocal = Body().FromWorld();
  return renderer_->mesh && toLocal && DistanceAlong(ray.Transformed(*toLocal), renderer_->mesh->Shape());
}

void ObjectPlacement::SetOpacity(float opacity) {
  MustHold(opacity == 0 || mesh_ != Part::Unasked);  // a look that is shown is loaded, or on its way
  renderer_->opacity = opacity;
  ShowAppearance();
}

void ObjectPlacement::SetDarkness(float darkness) {
  darkness_ = darkness;
  ShowAppearance();
  DarkenEffect();
}

// What lives or moves on it, but neither light nor what sees to its own colour.
void ObjectPlacement::DarkenEffect() {
  if (!animationEffect_) return;
  std::vector<MeshRenderer*> meshes;
  std::vector<SpaceParticles*> particles;
  animationEffect_->GetAllInChildren(meshes);
  animationEffect_->GetAllInChildren(particles);
  for (MeshRenderer* mesh : meshes) {
    const MaterialRef material = mesh->GetMaterial();
    if (material && material->blend != Blend::Additive && !mesh->Self().Get<SkyTint>())
      mesh->darkness = darkness_;
  }
  for (SpaceParticles* some : particles)
    if (!some->additive && !some->Self().Get<SkyTint>()) some->darkness = darkness_;
}

void ObjectPlacement::SetHighlighted(bool highlight) {
  color_ = highlight ? HighlightColor : Color();
  ShowAppearance();
}

void ObjectPlacement::EnableStencil(int stencilMask, Comparison stencilCompare, float seconds) {
  stencilEnd_.Kill();
  materials_->EnableStencil(stencilMask, stencilCompare);
  stencilEnd_ = After(seconds, [this] { materials_->DisableStencil(); });
}

float ObjectPlacement::Play(const std::string& clip) {
  if (!player_) {
    player_ = Body().Add<ClipPlayer>();
    Body().Add<FadingByClips>().placement = this;
  }
  player_->Play(clip);
  return Clip::Load(clip)->length;
}

void ObjectPlacement::SpawnAnimationEffect(const PlacementAnimationDefinition& animation) {
  if (!HasEffect(animation)) return;
  if (animationEffect_ && animationTemplate_ == animation.SpawnTemplate)
    return;  // lamps burn and water flows on
  animationTemplate_ = animation.SpawnTemplate;
  ReplaceEffect(animationEffect_, animation, Body());  // what belongs to the thing moves with it
  DarkenEffect();
}

void ObjectPlacement::SpawnPassingEffect(const PlacementAnimationDefinition& animation, float lifetime) {
  if (!HasEffect(animation)) return;
  ReplaceEffect(passingEffect_, animation, Self());
  stencilEnd_.Complete();  // the mark has gone with the last one
  After(lifetime, [effect = passingEffect_] {
    if (effect) effect->Destroy();
  });
}

void ObjectPlacement::ComeToRest() {
  if (player_) player_->Stop();
  if (auto* budging = Body().Get<Budging>()) budging->Rest();
  Body().SetLocalPosition(Vec3(0));
  Body().SetLocalRotation(kNoRotation);
  Body().SetLocalScale(Vec3(1));
}

}  // namespace Vantorel::Museum
