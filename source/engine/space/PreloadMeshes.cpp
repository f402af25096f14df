#include "engine/space/PreloadMeshes.h"

#include "engine/render/Renderer.h"
#include "engine/render/UploadTextures.h"
#include "engine/scene/World.h"
#include "engine/space/Light.h"
#include "engine/space/MeshRenderer.h"

namespace Engine {
namespace {

constexpr size_t kMeshesPerFrame = 16;

RoutineHandle StartSending(std::vector<std::shared_ptr<Texture>> textures) {
  return World::Current().routines.Start(UploadTextures(std::move(textures), /*withMipmaps=*/true));
}

}  // namespace

Routine PreloadMeshes(std::vector<std::shared_ptr<Texture>> texturesToSendFirst) {
  RoutineHandle sending = StartSending(std::move(texturesToSendFirst));
  std::set<std::weak_ptr<Texture>, std::owner_less<>> sentTextures;
  std::vector<MaterialRef> preparedMaterials;  // one material for each shader that has been built
  constexpr bool canMeshesBeAddedAtAnyTime = true;
  for (size_t checkedMeshes = 0; canMeshesBeAddedAtAnyTime; ++checkedMeshes) {
    if (checkedMeshes % kMeshesPerFrame == 0) co_await NextFrame{};
    const std::vector<Drawable*>& all = Drawable::Running();
    const auto* mesh =
        all.empty() ? nullptr : dynamic_cast<const MeshRenderer*>(all[checkedMeshes % all.size()]);
    if (!mesh || !Renderer::IsReady()) continue;
    for (const MaterialRef& material : mesh->materials) {
      if (!material) continue;
      const bool isChangingTexture = material->secondTexture != nullptr;
      if (isChangingTexture) continue;
      const auto hasSameShader = [&](const auto& other) { return other->CanShareDrawCall(*material); };
      if (std::ranges::none_of(preparedMaterials, hasSameShader)) {
        preparedMaterials.push_back(material->Copy());
        preparedMaterials.back()->texture = nullptr;
        Renderer::Current()->PrepareShaderFor(*material, Light::CurrentLighting());
        co_await NextFrame{};
        break;  // the mesh may have been destroyed in the meantime
      }
      if (material->texture && !sending.IsRunning() && sentTextures.insert(material->texture).second)
        sending = StartSending({material->texture});
    }
  }
}

}  // namespace Engine
