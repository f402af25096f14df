#pragma once

#include "engine/motion/Motion.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/boosters/LayerGuard.h"
#include "hidden-object/level/scene/Findable.h"
#include "hidden-object/level/scene/SceneView.h"

namespace HiddenObject {

// A booster that changes the scene for a while. It stands still with the level, and destroys itself when it
// has put everything back.
class IPowerUp : public Engine::Widget, protected LevelPart {
 public:
  Engine::Event<> onPowerUpFinished;

  void Start(SceneView& scene, std::function<Findables()> itemsToFind, double seconds);
  // Harmless the second time.
  void stop();

 protected:
  // Begins the effect and its sound, and returns the motion whose end is the booster's.
  virtual Engine::Motion Begin(double seconds) = 0;
  virtual void End() {}

  // What is heard for as long as the booster lasts. The music steps back for a loop.
  void PlayAlong(AudioManager::PW_SFX sound);
  void PlayAlong(AudioManager::SFX_LOOPS loop);

  void OnFrame() override;
  SceneView& Scene() const { return *scene_; }
  Findables ItemsToFind() const { return itemsToFind_(); }

  LayerGuard guard;

 private:
  void HoldSound(bool held);
  void EndSound();

  Engine::Ref<SceneView> scene_;
  std::function<Findables()> itemsToFind_;
  Engine::Motion timer_;
  bool held_ = false, loops_ = false;
};

}  // namespace HiddenObject
