#pragma once

#include "engine/canvas/RectNode.h"
#include "ui/UiAnimation.h"

namespace Zelbrook::Vtui::inline Tools {

// Plays an animation on an object, by itself when it is enabled or when a button or another event says so.
class UiAnimationDirector : public Engine::Component {
 public:
  Engine::Ref<Engine::RectNode> Target;
  UiAnimationRef Animation;
  double Delay = 0;  // seconds before the animation's own

  bool PlayOnEnable = false;
  bool Backwards = false;                                        // when played by itself
  std::vector<Engine::Ref<Engine::Component>> DisableUntilPlay;  // likewise
  FIELDS(Target, Animation, Delay, PlayOnEnable, Backwards, DisableUntilPlay)

  void Play() { PlayInTime(false); }
  void PlayBackwards() { PlayInTime(true); }
  METHODS(Play, PlayBackwards)

 private:
  void OnEnable() override;
  void PlayInTime(bool backwards);
};

}  // namespace Zelbrook::Vtui::inline Tools
