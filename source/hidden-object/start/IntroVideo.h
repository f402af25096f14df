#pragma once

#include "engine/canvas/Button.h"
#include "engine/video/VideoPlayer.h"

namespace HiddenObject {

// Spare: the game doesn't load the engine scene "intro" at present. This component controls the film in that
// scene. It loads the museum when the film has ended or the player skips it.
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
