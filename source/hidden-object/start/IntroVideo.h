#pragma once

#include "engine/canvas/Button.h"
#include "engine/video/VideoPlayer.h"

namespace HiddenObject {

// A first scene that leads to the museum when its film has ended or is skipped.
class IntroVideo : public Engine::Component {
 public:
  Engine::Ref<Engine::Button> skipButton;
  Engine::Ref<Engine::VideoPlayer> videoPlayer;
  FIELDS(skipButton, videoPlayer)

  void SkipVideo();
  void Loadmetagame();

 private:
  void OnStart() override;
  Engine::Routine AwaitEnd();

  Engine::RoutineHandle endCheck_;
};

}  // namespace HiddenObject
