#pragma once

#include "engine/motion/Motion.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/boosters/UndoableLayerChanges.h"
#include "hidden-object/level/scene/Findable.h"
#include "hidden-object/level/scene/SceneView.h"

namespace HiddenObject {

// Base class for boosters that change the picture of a level for a while. They are paused together with the
// level. At the end, a booster restores the picture and destroys itself.
class IPowerUp : public Engine::Widget, protected LevelPart {
 public:
  Engine::Event<> onPowerUpFinished;

  void Start(SceneView& scene, std::function<Findables()> itemsToFind, double durationSeconds);
  // Ends the booster. Further calls do nothing.
  void stop();

 protected:
  // Starts the effect and its sound. The booster ends when the returned motion ends.
  virtual Engine::Motion Begin(double durationSeconds) = 0;
  virtual void End() {}
  // Returns a motion that only waits. Begin() can return it if the booster has no animation of its own.
  Engine::Motion StartTimer(double seconds);

  // Plays a sound that stops when the booster ends. The music is quieter while a loop is playing.
  void PlaySoundWhileActive(AudioManager::PowerUpSound sound);
  void PlaySoundWhileActive(AudioManager::SFX_LOOPS loop);

  void OnFrame() override;
  SceneView& Scene() const { return *scene_; }
  Findables ItemsToFind() const { return itemsToFind_(); }

  UndoableLayerChanges layerChanges;

 private:
  void SetSoundPaused(bool isPaused);
  void StopSound();

  Engine::Ref<SceneView> scene_;
  std::function<Findables()> itemsToFind_;
  Engine::Motion timer_;
  bool isPaused_ = false, playsLoop_ = false;
};

}  // namespace HiddenObject
