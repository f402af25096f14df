#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Particles.h"
#include "engine/input/Input.h"
#include "engine/motion/Motion.h"

namespace HiddenObject {

// A coin that lies faintly in the scene until it is tapped. Its position is its middle.
class Hunt : public Engine::Widget, public Engine::PressListener {
 public:
  static constexpr double kScoreDelay = 0.4, kFoundDuration = 1.2;

  // The coin as it turns; it lies there showing one of those numbered in availableSprites.
  std::vector<Engine::SpriteRef> frames;
  std::vector<int> availableSprites;
  Engine::Ref<Engine::Image> coin;
  Engine::Ref<Engine::Particles> sparkles_ps, glow_ps;
  FIELDS(frames, availableSprites, coin, sparkles_ps, glow_ps)

  Engine::Event<> onItemClicked;

  // Draws its opacity from about that many percent.
  void applyAlpha(int newAlpha);
  void showHintAnimation();
  void ShowSparkles();
  // Turns, fades and destroys it.
  void showFoundAnimation();
  bool isClicked() const { return isClicked_; }

 private:
  void OnCreate() override;
  void OnTap(const Engine::Pointer&) override { onItemClicked.Raise(); }

  bool isClicked_ = false;
  Engine::Motion hintTween_, stopSparklinTween_;
};

}  // namespace HiddenObject
