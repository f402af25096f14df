#pragma once

#include "engine/canvas/RectNode.h"
#include "ui/UiAnimation.h"

namespace Zelbrook::Vtui::inline Tools {

// Plays an animation on an object, either when this component is enabled or when an event, such as a button's
// click, calls Play or PlayBackwards.
class UiAnimationDirector : public Engine::Component {
 public:
  Engine::Ref<Engine::RectNode> Target;
  UiAnimationRef Animation;
  double Delay = 0;  // seconds, in addition to the animation's own delay

  bool PlayOnEnable = false;
  bool Backwards = false;  // the direction for PlayOnEnable
  // With PlayOnEnable, these are disabled until the delay is over.
  std::vector<Engine::Ref<Engine::Component>> DisableUntilPlay;
  FIELDS(Target, Animation, Delay, PlayOnEnable, Backwards, DisableUntilPlay)

  void Play() { PlayInTime(false); }
  void PlayBackwards() { PlayInTime(true); }
  METHODS(Play, PlayBackwards)

 private:
  void OnEnable() override;
  void PlayInTime(bool backwards);
};

}  // namespace Zelbrook::Vtui::inline Tools
