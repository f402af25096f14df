#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Particles.h"
#include "engine/motion/Motion.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/scene/Findable.h"

namespace HiddenObject {

// A coin that is hidden in the picture during a coin hunt (play mode HUNT). It is partly transparent until
// the player finds it.
class Hunt : public Findable, protected LevelPart {
 public:
  static constexpr double kSecondsUntilScoreAppears = 0.4, kFoundDuration = 1.2;

  Engine::Ref<Engine::Image> coin;
  Engine::Ref<Engine::Particles> sparkles_ps, glow_ps;
  // Angles in degrees by which the coin can be turned about its vertical axis. One of them is chosen at
  // random.
  std::vector<float> faces{0};
  FIELDS(coin, sparkles_ps, glow_ps, faces)

  // Gives the coin a random opacity close to this one.
  void applyAlpha(int hiddenCoinOpacityPercent);
  void ShowSparkles();
  // Raises onFound and plays an animation, after which the coin is destroyed. Further calls do nothing.
  void showFoundAnimation();

  void HandleTap() override { showFoundAnimation(); }
  void ShowHintAnimation() override;
  void StopHintAnimation() override;
  void ShowScannerEffect(float seconds) override;

  // Spare: not called in this repository, but code outside it may need this function.
  bool isClicked() const { return isCoinFound_; }

 private:
  void OnCreate() override;
  void MakeHiddenCoinPartlyTransparent();
  void SetCoinColor(const Engine::Color& color);
  void ShowEffectsOfFoundCoin();
  void SpinFoundCoin();

  bool isCoinFound_ = false;
  Engine::Color topColor_, bottomColor_;
  Engine::Motion hintTween_, sparklesTimeout_;
};

}  // namespace HiddenObject
