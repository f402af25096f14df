#include "engine/space/GetReadyUnseen.h"

#include "engine/render/Renderer.h"
#include "engine/render/SendInPieces.h"
#include "engine/scene/World.h"
#include "engine/space/Light.h"
#include "engine/space/MeshRenderer.h"

namespace Engine {
namespace {

constexpr size_t kLookedAtInAFrame = 16;

RoutineHandle Send(std::vector<std::shared_ptr<Texture>> textures) {
  return World::Current().routines.Start(SendInPieces(std::move(textures), /*withMipmaps=*/true));
}

}  // namespace

Routine GetReadyUnseen(std::vector<std::shared_ptr<Texture>> first) {
  RoutineHandle sending = Send(std::move(first));
  std::set<std::weak_ptr<Texture>, std::owner_less<>> sent;
  std::vector<MaterialRef> drawn;  // one material for each shader that has been built
  for (size_t next = 0;; ++next) {
    if (next % kLookedAtInAFrame == 0) co_await NextFrame{};
    const std::vector<Drawable*>& all = Drawable::Running();
    const auto* mesh = all.empty() ? nullptr : dynamic_cast<const MeshRenderer*>(all[next % all.size()]);
    if (!mesh || !Renderer::IsReady()) continue;
    for (const MaterialRef& material : mesh->materials) {
      // Materials have two textures only while one replaces the other.
      if (!material || material->secondTexture) continue;
      if (std::ranges::none_of(drawn, [&](const auto& other) { return other->DrawsLike(*material); })) {
        drawn.push_back(material->Copy());
        drawn.back()->texture = nullptr;
        Renderer::Current()->GetReadyFor(*material, Light::InWorld());
        co_await NextFrame{};
        break;  // the mesh may have been destroyed in the meantime
      }
      if (material->texture && !sending.IsRunning() && sent.insert(material->texture).second)
        sending = Send({material->texture});
    }
  }
}

}  // namespace Engine
