#pragma once

#include "engine/canvas/Particles.h"
#include "engine/canvas/effects/Shine.h"
#include "hidden-object/core/levels/LoadedScene.h"
#include "hidden-object/level/scene/Findable.h"

namespace HiddenObject {

// An item of the scene, beside its picture: it shines for hint and scanner, and flies into its slot when
// found.
class SceneImgItem : public Findable {
 public:
  Engine::Event<> onTapped;

  void Show(const HogSceneItemVO& layer, const LoadedScene::LayerPicture& forTray);
  const HogSceneItemVO& sceneItem() const { return sceneItem_; }
  // As the package has it, however the scene has been flipped.
  const LoadedScene::LayerPicture& TrayPicture() const { return trayPicture_; }

  void turnOn() { toggleInteractive(true); }
  void toggleInteractive(bool on) { interactive_ = on; }
  // For good.
  void DisableClick();

  Engine::Rect HitRect() const override;
  bool IsTappable() const override { return interactive_ && !found_; }
  void Tapped() override { onTapped.Raise(); }

  void ShowHintAnimation() override;
  void StopHintAnimation() override;
  void ShowScannerEffect(float duration) override;
  // Leaves the scene for the layer above it, and ends up fitted into the slot's rectangle, wherever that is
  // by then.
  void ShowFoundAnimation(Engine::RectNode& topLevel, Engine::RectNode& slot,
                          std::function<void()> onComplete);

  // Spare: nothing calls these at present.
  // A quicker and brighter one, to compare it with.
  void TestHintAnimation();
  void turnOff() { toggleInteractive(false); }

 private:
  struct ShineLook {
    float place, width, softness, brightness, gloss;
  };

  Engine::Shine& StartShine(const ShineLook& look);
  void StartHintShine();
  void Pulse(float Engine::Shine::* value, float to, double seconds, int legs);
  void StopGhost();
  void StartTrail();
  void Fly(Engine::Ref<Engine::RectNode> slot, std::function<void()> onComplete);

  HogSceneItemVO sceneItem_;
  LoadedScene::LayerPicture trayPicture_;
  bool interactive_ = false, found_ = false;
  Engine::Ref<Engine::Shine> shine_;  // only while it shines; its motions end with it
  Engine::Ref<Engine::Particles> trail_;
  Engine::Motion ghostTween_;
};

}  // namespace HiddenObject
