#include "engine/render/SendInPieces.h"

#include <chrono>

#include "engine/base/Memory.h"
#include "engine/render/Renderer.h"
#include "engine/routines/Background.h"

namespace Engine {
namespace {

constexpr std::chrono::milliseconds kTimeAFrame{4};
constexpr size_t kBytesAtOnce = 512 << 10;

// Shared, since results are copied.
std::shared_ptr<std::vector<uint8_t>> TouchMemory(size_t bytes) {
  UseLargePagesForNextBlock(bytes);
  return std::make_shared<std::vector<uint8_t>>(bytes);
}

}  // namespace

// A driver that keeps textures in main memory clears all of a new one in one call, and where the system is
// slow to hand out fresh pages that takes longer than a frame. So another thread touches as many, and we let
// go of them just before the driver asks.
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
