#include "engine/render/SendInPieces.h"

#include <chrono>

#include "engine/render/Renderer.h"
#include "engine/scene/Shared.h"
#include "engine/scene/World.h"

namespace Engine {
namespace {

// What all who send share.
struct TimeInFrame {
  using Clock = std::chrono::steady_clock;

  long frame = -1;
  Clock::time_point end;

  bool IsLeft() {
    constexpr std::chrono::milliseconds kTimeAFrame{4};
    if (std::exchange(frame, GameClock().frame) != GameClock().frame) end = Clock::now() + kTimeAFrame;
    return Clock::now() < end;
  }
};

struct UnderWay {
  static inline int count = 0;

  UnderWay() { ++count; }
  ~UnderWay() { --count; }
  UnderWay(const UnderWay&) = delete;
  UnderWay& operator=(const UnderWay&) = delete;
};

}  // namespace

bool IsSendingInPieces() {
  return UnderWay::count > 0;
}

Routine SendInPieces(std::vector<std::shared_ptr<Texture>> textures, bool forMipmaps) {
  constexpr size_t kBytesAtOnce = 512 << 10;
  if (!Renderer::IsReady()) co_return;
  const UnderWay underWay;
  for (const auto& texture : textures) {
    do {
      while (!Shared<TimeInFrame>().IsLeft()) co_await NextFrame{};
    } while (texture->SendSome(kBytesAtOnce, forMipmaps));
  }
}

}  // namespace Engine
