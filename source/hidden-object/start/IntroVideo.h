#pragma once

#include "engine/canvas/Button.h"
#include "engine/video/VideoPlayer.h"

namespace HiddenObject {

// Controls the intro film in builds that show it before the museum is loaded. Loads the museum when the film
// has ended or the player skips it.
class IntroVideo : public Engine::Component {
 public:
  Engine::Ref<Engine::Button> skipButton;
  Engine::Ref<Engine::VideoPlayer> videoPlayer;
  FIELDS(skipButton, videoPlayer)

  void SkipVideo();
  void Loadmetagame();

 private:
  void OnStart() override;
  Engine::Routine LoadMuseumAfterFilm();

  Engine::RoutineHandle endCheck_;
};

}  // namespace HiddenObject
