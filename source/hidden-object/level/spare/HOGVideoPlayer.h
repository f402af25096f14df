#pragma once

#include "engine/scene/Component.h"

namespace HiddenObject {

// A placeholder for films in levels. It plays nothing, because no level has a film.
class HOGVideoPlayer : public Engine::Component {
 public:
  std::string videoToPlay;
  FIELDS(videoToPlay)

  void showWarningVideo() {}
  void setupVideoPlayer() {}
  void onVideoEnded() {}
};

}  // namespace HiddenObject
