#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Particles.h"
#include "engine/motion/Motion.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/scene/Findable.h"

namespace HiddenObject {

// A coin that lies faintly in the scene until it is found.
class Hunt : public Findable, protected LevelPart {
 public:
  static constexpr double kScoreDelay = 0.4, kFoundDuration = 1.2;

  Engine::Ref<Engine::Image> coin;
  Engine::Ref<Engine::Particles> sparkles_ps, glow_ps;
  // It lies there turned away by one of these many degrees.
  std::vector<float> faces{0};
  FIELDS(coin, sparkles_ps, glow_ps, faces)

  // Draws its opacity from about that many percent.
  void applyAlpha(int newAlpha);
  void ShowSparkles();
  // Raises onFound, once; then the coin turns, fades and is destroyed.
  void showFoundAnimation();

  void Tapped() override { showFoundAnimation(); }
  void ShowHintAnimation() override;
  void StopHintAnimation() override;
  void ShowScannerEffect(float) override { ShowSparkles(); }

  // Spare: nothing calls these at present.
  bool isClicked() const { return isClicked_; }

 private:
  void OnCreate() override;
  void ShowFaint();
  void ShowSolid(const Engine::Color& color);

  bool isClicked_ = false;
  Engine::Color faint_, secondFaint_;
  Engine::Motion hintTween_, stopSparklinTween_;
};

}  // namespace HiddenObject
