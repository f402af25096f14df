#pragma once

#include "engine/canvas/Particles.h"
#include "engine/canvas/effects/Shine.h"
#include "hidden-object/core/levels/LoadedScene.h"
#include "hidden-object/level/scene/Findable.h"

namespace HiddenObject {

// An item in the picture of a level. This component is on the same node as the item's image. The item shines
// during a hint, and when the moving line of the scanner booster reaches it. When the item is found, it flies
// into its slot of the tray.
class SceneImgItem : public Findable {
 public:
  Engine::Event<> onTapped;

  void Show(const HogSceneItemVO& itemOfLevel, const LoadedScene::LayerPicture& pictureForItemTray);
  const HogSceneItemVO& sceneItem() const { return sceneItem_; }
  // The item's picture for the tray, in its original orientation. If the tray has to show it mirrored or
  // upside down, GuessPanelSlotItem flips it.
  const LoadedScene::LayerPicture& PictureForItemTray() const { return trayPicture_; }

  void turnOn() { toggleInteractive(true); }
  void toggleInteractive(bool on) { interactive_ = on; }
  // Call this when the item is found. Taps no longer have an effect on it.
  void DisableClick();

  Engine::Rect HitRect() const override;
  bool IsTappable() const override { return interactive_ && !found_; }
  void HandleTap() override { onTapped.Raise(); }

  void ShowHintAnimation() override;
  void StopHintAnimation() override;
  void ShowScannerEffect(float duration) override;
  // Moves the item from the picture to `topLevel`, the layer above it, and lets it fly into the slot. The
  // item follows the slot if that moves.
  void ShowFoundAnimation(Engine::RectNode& topLevel, Engine::RectNode& slot,
                          std::function<void()> onComplete);

  // Spare: not called by the game, but code outside this repository may need these functions.
  // TestHintAnimation() is a faster and brighter version of the hint animation, for comparison.
  void TestHintAnimation();
  void turnOff() { toggleInteractive(false); }

 private:
  struct LightBand;

  Engine::Shine& StartShine(const LightBand& band);
  void StartHintShine();
  void PulseShine(float Engine::Shine::* animatedField, float peak, double secondsToPeak, int pulses);
  void StopFadingInAndOut();
  void StartSparkleTrail();
  void PlaceOnWayToSlot(Engine::Vec2 startPosition, const Engine::Ref<Engine::RectNode>& slot,
                        float progress);
  void FlyToSlot(Engine::Ref<Engine::RectNode> slot, std::function<void()> onComplete);

  HogSceneItemVO sceneItem_;
  LoadedScene::LayerPicture trayPicture_;
  bool interactive_ = false, found_ = false;
  Engine::Ref<Engine::Shine> shine_;  // null while the item doesn't shine
  Engine::Ref<Engine::Particles> trail_;
  Engine::Motion ghostTween_;
};

}  // namespace HiddenObject
