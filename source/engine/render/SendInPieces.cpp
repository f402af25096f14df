#include "engine/render/SendInPieces.h"

#include <chrono>

#include "engine/render/Renderer.h"

namespace Engine {

Routine SendInPieces(std::vector<std::shared_ptr<Texture>> textures) {
  using Clock = std::chrono::steady_clock;
  constexpr std::chrono::milliseconds kTimeAFrame{4};
  constexpr size_t kBytesAtOnce = 512 << 10;
  if (!Renderer::IsReady()) co_return;

  auto until = Clock::now() + kTimeAFrame;
  for (const auto& texture : textures) {
    for (bool more = true; more; more = texture->SendSome(kBytesAtOnce)) {
      if (Clock::now() < until) continue;
      co_await NextFrame{};
      until = Clock::now() + kTimeAFrame;
    }
  }
}

}  // namespace Engine
