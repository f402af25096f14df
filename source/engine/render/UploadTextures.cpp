#include "engine/render/UploadTextures.h"

#include <chrono>

#include "engine/base/Memory.h"
#include "engine/render/Renderer.h"
#include "engine/routines/Background.h"

namespace Engine {
namespace {

constexpr std::chrono::milliseconds kTimePerFrame{4};
constexpr size_t kBytesPerPart = 512 << 10;

// Some drivers keep textures in main memory, and clear a new texture in one call. If the system is slow to
// provide new memory pages, this takes longer than a frame. So another thread allocates the same amount of
// memory first, and writes to it. It is freed just before the driver needs it, and the driver gets the pages
// that are already there. The result is a shared_ptr, because the results of background jobs are copied.
auto PrepareMemoryInBackground(size_t bytes) {
  return Background::Run([bytes] {
    UseLargePagesForNextBlock(bytes);
    return std::make_shared<std::vector<uint8_t>>(bytes);
  });
}

}  // namespace

Routine UploadTextures(std::vector<std::shared_ptr<Texture>> textures, bool withMipmaps) {
  using Clock = std::chrono::steady_clock;
  for (const auto& texture : textures) {
    if (const auto decoding = texture->DecodingJob()) co_await Background::Run(decoding);
    if (!Renderer::IsReady()) continue;
    const size_t textureMemory = texture->ExpectedMemory(withMipmaps);
    const bool couldAllocationDelayFrame = textureMemory > kBytesPerPart;
    if (couldAllocationDelayFrame) co_await PrepareMemoryInBackground(textureMemory);

    auto deadline = Clock::now() + kTimePerFrame;
    while (texture->UploadPartAndCheckForMore(kBytesPerPart, withMipmaps)) {
      if (Clock::now() < deadline) continue;
      co_await NextFrame{};
      deadline = Clock::now() + kTimePerFrame;
    }
    if (!withMipmaps) continue;
    co_await NextFrame{};
    texture->CreateMipmapsAndGetHandle();
  }
}

}  // namespace Engine
