#include "engine/space/PreloadMeshes.h"

#include "engine/render/Renderer.h"
#include "engine/render/UploadTextures.h"
#include "engine/scene/World.h"
#include "engine/space/Light.h"
#include "engine/space/MeshRenderer.h"

namespace Engine {
namespace {

constexpr size_t kMeshesPerFrame = 16;

RoutineHandle StartUpload(std::vector<std::shared_ptr<Texture>> textures) {
  return World::Current().routines.Start(UploadTextures(std::move(textures), /*withMipmaps=*/true));
}

// Builds the shaders and uploads the textures of materials, each only once.
class MaterialPreloader {
 public:
  explicit MaterialPreloader(std::vector<std::shared_ptr<Texture>> texturesToUploadFirst)
      : upload_(StartUpload(std::move(texturesToUploadFirst))) {}

  enum class NextStep { Continue, WaitForNextFrame };

  // Prepares the materials of a mesh up to the first one that needs a new shader. Building this shader uses
  // up the frame's time, so the other materials have to wait for another call.
  NextStep PrepareMaterials(const MeshRenderer& mesh) {
    for (const MaterialRef& material : mesh.materials) {
      if (!NeedsPreloading(material)) continue;
      const bool hasBuiltShader = BuildShaderIfNew(*material);
      if (hasBuiltShader) return NextStep::WaitForNextFrame;
      UploadTextureIfNew(material->texture);
    }
    return NextStep::Continue;
  }

 private:
  // Materials have a second texture only during short animations, for example while a wall gets a new
  // covering. They are not preloaded during this time.
  static bool NeedsPreloading(const MaterialRef& material) { return material && !material->secondTexture; }

  bool BuildShaderIfNew(const MeshMaterial& material) {
    const auto hasSameShader = [&](const auto& other) { return other->CanShareDrawCall(material); };
    if (std::ranges::any_of(materialsWithShader_, hasSameShader)) return false;
    materialsWithShader_.push_back(material.Copy());
    materialsWithShader_.back()->texture = nullptr;
    Renderer::Current()->PrepareShaderFor(material, Light::CurrentLighting());
    return true;
  }

  // Does nothing while another texture is being uploaded. The caller then tries it again later.
  void UploadTextureIfNew(const std::shared_ptr<Texture>& texture) {
    if (texture && !upload_.IsRunning() && uploadedTextures_.insert(texture).second)
      upload_ = StartUpload({texture});
  }

  RoutineHandle upload_;
  std::set<std::weak_ptr<Texture>, std::owner_less<>> uploadedTextures_;
  std::vector<MaterialRef> materialsWithShader_;  // materials whose shaders have been built
};

// Returns null if the drawable at this index isn't a mesh. After the last drawable, the first one follows
// again.
const MeshRenderer* FindMeshInEndlessRound(size_t index) {
  const std::vector<Drawable*>& all = Drawable::Running();
  return all.empty() ? nullptr : dynamic_cast<const MeshRenderer*>(all[index % all.size()]);
}

}  // namespace

Routine PreloadAllMeshTexturesAndShaders(std::vector<std::shared_ptr<Texture>> texturesToUploadFirst) {
  MaterialPreloader preloader(std::move(texturesToUploadFirst));
  // This never ends, because meshes can be added at any time.
  for (size_t checkedMeshes = 0;; ++checkedMeshes) {
    if (checkedMeshes % kMeshesPerFrame == 0) co_await NextFrame{};
    const MeshRenderer* mesh = FindMeshInEndlessRound(checkedMeshes);
    if (!mesh || !Renderer::IsReady()) continue;
    const auto nextStep = preloader.PrepareMaterials(*mesh);
    if (nextStep == MaterialPreloader::NextStep::WaitForNextFrame) co_await NextFrame{};
  }
}

}  // namespace Engine
