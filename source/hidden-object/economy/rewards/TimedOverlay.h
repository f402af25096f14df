#pragma once

#include "engine/canvas/Widget.h"
#include "hidden-object/presentation/kit/Action.h"
#include "hidden-object/presentation/popups/PopUp.h"
#include "hidden-object/presentation/sound/AudioManager.h"
#include "ui/Turns.h"

namespace HiddenObject {

// Announces something that is credited already: fades in, sounds, stays for a while, fades out and removes
// itself. Derive from it, and write its template after "hidden-object/rewards/booster".
class TimedOverlay : public Engine::Widget, public PopUp {
 public:
  // Not when it is destroyed before its time.
  Action onClosed;

  void Open(const Request& request) override;

 protected:
  using Sound = AudioManager::REWARD;

  explicit TimedOverlay(Sound sound, double seconds = 0) : sound_(sound), seconds_(seconds) {}

  // At its start, when its fields are set and it is still transparent.
  virtual void Prepare() {}
  // From the sound on; it waits out its seconds.
  virtual Engine::Routine Stay();
  // Its last deed; it fades out.
  virtual Engine::Routine Leave();

  virtual Zelbrook::Vtui::Asker AskerOf() const { return Zelbrook::Vtui::Asker::PopUp; }

  void OnCreate() override;

  Engine::Ref<AudioManager> audio = AudioManager::Instance();

 private:
  void OnStart() final;
  Engine::Routine Run();

  Sound sound_;
  double seconds_;
};

}  // namespace HiddenObject
