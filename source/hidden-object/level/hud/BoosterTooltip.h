#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"
#include "hidden-object/core/state/PowerUpType.h"

namespace HiddenObject {

// A bubble that tells for a moment why a booster can't be used. Its opener keeps a Ref for it:
//
//   BoosterTooltip::Toggle(tooltip_, PowerUpType::MAXBONUS, button);
class BoosterTooltip : public Engine::Widget {
 public:
  Engine::Ref<Engine::Text> txt;
  Engine::Ref<Engine::RectNode> bg, tail;
  FIELDS(txt, bg, tail)

  // Fades out the one that is open, or else opens one that says from which level on the booster is there.
  // Those that are never taught have none.
  static void Toggle(Engine::Ref<BoosterTooltip>& open, PowerUpType powerUpType, Engine::RectNode& pwBtn_rt);
  static void Toggle(Engine::Ref<BoosterTooltip>& open, const std::string& text, Engine::RectNode& pwBtn_rt);

  void FadeOut();

 private:
  void OnFrame() override;

  void Open(const std::string& text, Engine::RectNode& target);
  void PointAt(const Engine::RectNode& target);

  Engine::Ref<Engine::RectNode> pwBtn_rt_;
  bool animatingOut_ = false, anyClickEnabled_ = false;
  Engine::Motion textFade_, bgFade_;
};

}  // namespace HiddenObject
