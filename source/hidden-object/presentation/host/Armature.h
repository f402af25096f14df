#pragma once

#include "engine/canvas/Widget.h"
#include "engine/motion/ClipPlayer.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// A jointed figure on a canvas of its own, and its animations by name.
class Armature : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> figure;  // its size is the figure's box; what hangs below that is cut off
  Engine::Ref<Engine::ClipPlayer> player;
  std::string folder;  // of the clips
  FIELDS(figure, player, folder)

  Engine::Event<> onResized;

  // `then` follows an animation that does not repeat, unless another one has been played meanwhile.
  void Play(const std::string& animation, float timeScale, Action then = {});
  void Stop();
  const std::string& Playing() const { return playing_; }

 private:
  void OnCreate() override;
  void OnLayout() override { onResized.Raise(); }

  std::string playing_;
  Action then_;
};

}  // namespace HiddenObject
