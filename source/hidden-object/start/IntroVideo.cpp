/*
 * Opens the museum scene when a routine sees that the film has stopped, or earlier if the player
 * presses the skip button; both ways meet in Loadmetagame.
 */
#include "hidden-object/start/IntroVideo.h"

#include "engine/scene/World.h"
#include "hidden-object/core/state/Consts.h"

namespace HiddenObject {

using namespace Engine;

void IntroVideo::OnStart() {
  ReportInformation("IntroVideo.Start");
  endCheck_ = StartRoutine(LoadMuseumAfterFilm());
  skipButton->onClick.Subscribe(*this, &IntroVideo::SkipVideo);
}

Routine IntroVideo::LoadMuseumAfterFilm() {
  // Before the film starts, IsPlaying() is false too, so without this wait the last one would end
  // at once.
  co_await Until([this] { return videoPlayer->IsPlaying() || videoPlayer->HasEnded(); });
  if (videoPlayer->IsPlaying()) co_await Seconds{2};
  co_await Until([this] { return !videoPlayer->IsPlaying(); });
  Loadmetagame();
}

void IntroVideo::SkipVideo() {
  ReportInformation("IntroVideo.SkipVideo");
  if (videoPlayer->IsPlaying()) videoPlayer->Stop();
  Loadmetagame();
}

void IntroVideo::Loadmetagame() {
  // After a skip, the routine would otherwise see the stopped film and load the scene again.
  endCheck_.Stop();
  ReportInformation("IntroVideo.Loadmetagame");
  World::Current().LoadScene(Consts::META_GAME_SCENE);
}

}  // namespace HiddenObject
