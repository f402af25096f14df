#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"
#include "hidden-object/core/state/PowerUpType.h"

namespace HiddenObject {

// A speech bubble that explains for some seconds why a booster can't be used yet. The class that opens it
// keeps a Ref<BoosterTooltip>, so that another tap closes it:
//
//   BoosterTooltip::Toggle(tooltip_, PowerUpType::MAXBONUS, button);
class BoosterTooltip : public Engine::Widget {
 public:
  Engine::Ref<Engine::Text> txt;
  Engine::Ref<Engine::RectNode> bg, tail;
  FIELDS(txt, bg, tail)

  // Closes the tooltip in `openTooltip`, if there is one. Otherwise opens a tooltip that tells after which
  // level the booster becomes available. Does nothing for boosters without such a level.
  static void Toggle(Engine::Ref<BoosterTooltip>& openTooltip, PowerUpType booster, Engine::RectNode& button);
  static void Toggle(Engine::Ref<BoosterTooltip>& openTooltip, const std::string& text,
                     Engine::RectNode& button);

  void FadeOut();

 private:
  void OnFrame() override;

  void Open(const std::string& text, Engine::RectNode& target);
  void PlaceNear(const Engine::RectNode& target);
  enum class TailSide { Top, Bottom };
  void PlaceTail(TailSide side, float targetOffset);

  Engine::Ref<Engine::RectNode> pwBtn_rt_;
  bool animatingOut_ = false, anyClickEnabled_ = false;
  Engine::Motion textFade_, bgFade_;
};

}  // namespace HiddenObject
