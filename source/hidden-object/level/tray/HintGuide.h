#pragma once

#include "engine/canvas/Particles.h"
#include "engine/motion/Motion.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/scene/Findable.h"

namespace HiddenObject {

class HintReminder;
class SceneView;

// The hint booster. A trail of sparks flies from its button to an item in the picture, and then a sparkling
// circle surrounds the item.
class HintGuide : public Engine::Widget, protected LevelPart {
 public:
  Engine::Ref<SceneView> scene;
  Engine::Ref<Engine::RectNode> topLevel, hintBtnGFX;
  Engine::Ref<HintReminder> hintReminder;
  FIELDS(scene, topLevel, hintBtnGFX, hintReminder)

  Engine::Event<> onFinished;

  // Zooms the picture out and then starts the hint.
  void Show(Findable& target);
  void Stop();

 private:
  void OnFrame() override;
  void OnDestroy() override;

  void StartHint();
  void AddSparkleEffects(Engine::Sequence& steps);
  void AddLastStep(Engine::Sequence& steps);
  void StopEffects();
  void RemoveSparkles();
  void MoveTrail(float progress);
  void ShowCircle();
  void RemindPlayerToTapItem();

  bool isRunning_ = false, isHintVisible_ = false;
  Engine::Ref<Findable> target_;
  Engine::Ref<Engine::Particles> trail_, circle_;
  Engine::Motion steps_;
};

}  // namespace HiddenObject
