#pragma once

#include "engine/canvas/Text.h"
#include "engine/scene/Shared.h"

namespace Vantorel::RenovationGame {

// Lets the museum's reward screens use the sounds, the animations, the flying coins and the coin display of
// the hidden-object levels.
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
  // Shows the items one after the other with a small animation. HideOneByOne hides them in reverse order.
  virtual void ShowOneByOne(const Items& items) = 0;
  virtual void HideOneByOne(const Items& items) = 0;

  virtual void BlockHud(bool blocked) = 0;
  // Gives coins to the player. `addCoins` is called immediately and must add the coins to the balance. Then
  // coins fly from `source` to the coin display, if it exists. When they arrive, `onLanded` is called and
  // the display counts up. `onDone` is called once at the end, unless `source` has been destroyed before.
  virtual void PayOut(Engine::RectNode& source, bool withImpact, const Call& addCoins, Call onDone,
                      Call onLanded = {}) = 0;
};

}  // namespace Vantorel::RenovationGame
