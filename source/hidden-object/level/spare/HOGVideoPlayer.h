#pragma once

#include "engine/scene/Component.h"

namespace HiddenObject {

// Keeps the place of a film in a level. No level has one, and it plays nothing.
class HOGVideoPlayer : public Engine::Component {
 public:
  std::string videoToPlay;
  FIELDS(videoToPlay)

  void showWarningVideo() {}
  void setupVideoPlayer() {}
  void onVideoEnded() {}
};

}  // namespace HiddenObject
