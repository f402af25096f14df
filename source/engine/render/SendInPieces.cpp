#include "engine/render/SendInPieces.h"

#include <chrono>

#include "engine/base/Memory.h"
#include "engine/render/Renderer.h"
#include "engine/routines/Background.h"

namespace Engine {
namespace {

constexpr std::chrono::milliseconds kTimeAFrame{4};
constexpr size_t kBytesAtOnce = 512 << 10;

// Allocates memory and writes to it, so that the system provides its pages now. Returns a shared_ptr, because
// the results of background jobs are copied.
std::shared_ptr<std::vector<uint8_t>> TouchMemory(size_t bytes) {
  UseLargePagesForNextBlock(bytes);
  return std::make_shared<std::vector<uint8_t>>(bytes);
}

}  // namespace

// Some drivers keep textures in main memory, and clear a new texture in one call. If the system is slow to
// provide new memory pages, this takes longer than a frame. So another thread allocates the same amount of
// memory first. It is freed just before the driver needs it, and the driver gets the pages that are already
// there.
Routine SendInPieces(std::vector<std::shared_ptr<Texture>> textures, bool withMipmaps) {
  using Clock = std::chrono::steady_clock;
  for (const auto& texture : textures) {
    if (const auto unpacking = texture->Unpacking()) co_await Background::Run(unpacking);
    if (!Renderer::IsReady()) continue;
    const size_t room = texture->RoomToCome(withMipmaps);
    if (room > kBytesAtOnce) co_await Background::Run([room] { return TouchMemory(room); });

    auto until = Clock::now() + kTimeAFrame;
    while (texture->SendSome(kBytesAtOnce, withMipmaps)) {
      if (Clock::now() < until) continue;
      co_await NextFrame{};
      until = Clock::now() + kTimeAFrame;
    }
    if (!withMipmaps) continue;
    co_await NextFrame{};
    texture->HandleWithMipmaps();
  }
}

}  // namespace Engine
