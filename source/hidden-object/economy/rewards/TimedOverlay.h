#pragma once

#include "engine/canvas/Widget.h"
#include "hidden-object/presentation/kit/Action.h"
#include "hidden-object/presentation/popups/PopUp.h"
#include "hidden-object/presentation/sound/AudioManager.h"
#include "ui/PlayerActivityStack.h"

namespace HiddenObject {

// The base class of overlays that announce a reward or a purchase. The overlay fades in, plays a sound, stays
// for some time, fades out and destroys itself. To create another one, derive from this class and use the
// template "hidden-object/rewards/booster" as an example.
class TimedOverlay : public Engine::Widget, public PopUp {
 public:
  // Called when the overlay has faded out, but not if it is destroyed earlier.
  Action onClosed;

  void Open(const Request& request) override;

 protected:
  using Sound = AudioManager::REWARD;

  explicit TimedOverlay(Sound sound, double seconds = 0) : sound_(sound), seconds_(seconds) {}

  // Called at the start, while the overlay is still transparent. Its fields are already set.
  virtual void PrepareContents() {}
  // Runs after the overlay has faded in and its sound has started. By default, waits for the time that was
  // passed to the constructor.
  virtual Engine::Routine PresentContents();
  // Runs at the end. By default, fades the overlay out.
  virtual Engine::Routine PlayEnding();

  virtual Zelbrook::Vtui::PlayerActivity PlayerActivityWhileOpen() const {
    return Zelbrook::Vtui::PlayerActivity::PopUp;
  }

  void OnCreate() override;

  Engine::Ref<AudioManager> audio = AudioManager::Instance();

 private:
  void OnStart() final;
  Engine::Routine Play();

  Sound sound_;
  double seconds_;
};

}  // namespace HiddenObject
