#pragma once

#include "engine/canvas/Widget.h"
#include "engine/motion/ClipPlayer.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// A figure with joints on its own canvas. Its animations are played by name.
class Armature : public Engine::Widget {
 public:
  // The rectangle around the figure. Anything below its bottom edge is not drawn.
  Engine::Ref<Engine::RectNode> figure;
  Engine::Ref<Engine::ClipPlayer> player;
  std::string folder;  // folder of the animation clips
  FIELDS(figure, player, folder)

  Engine::Event<> onResized;

  // Calls `onEnd` when an animation that does not repeat has ended, unless another one was started before
  // that.
  void Play(const std::string& animation, float timeScale, Action onEnd = {});
  void Stop();
  const std::string& PlayingAnimation() const { return playingAnimation_; }

 private:
  void OnCreate() override;
  void OnLayout() override { onResized.Raise(); }

  std::string playingAnimation_;
  Action onEnd_;
};

}  // namespace HiddenObject
