#pragma once

#include "engine/canvas/Text.h"
#include "engine/scene/Shared.h"

namespace Vantorel::RenovationGame {

// Lends the museum's reward screens the sounds, small animations, flights and HUD of the hidden-object half.
class RewardEffects {
 public:
  enum class Sound { Claim, Appear, Unlock, Leave };
  using Items = std::vector<Engine::Ref<Engine::RectNode>>;
  using Call = std::function<void()>;

  static RewardEffects& Current() { return Engine::Shared<RewardEffects>(); }
  virtual ~RewardEffects() = default;

  virtual void Play(Sound sound) = 0;
  virtual void Flash(Engine::Graphic& picture) = 0;
  virtual void CountDown(Engine::Text& text, int from, const std::string& suffix) = 0;
  // One after another; out, the last goes first.
  virtual void PopIn(const Items& items) = 0;
  virtual void PopOut(const Items& items) = 0;

  virtual void BlockHud(bool blocked) = 0;
  // Calls `credit` at once. The coins that it has added then fly from the source to the HUD, where there is
  // one, and are counted up there, once they have `landed`. `done` is called once, unless the source has gone
  // by then.
  virtual void PayOut(Engine::RectNode& source, bool withImpact, const Call& credit, Call done,
                      Call landed = {}) = 0;
};

}  // namespace Vantorel::RenovationGame
