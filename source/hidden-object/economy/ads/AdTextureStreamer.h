#pragma once

#include "engine/scene/Component.h"

namespace HiddenObject {

// Makes room in memory for a rewarded advertisement over a level: the hidden museum's pictures go, and come
// back after it.
class AdTextureStreamer : public Engine::Component {
 public:
  static Engine::Routine PreRewardedAdsRoutine();
  static Engine::Routine ReturnFromRewardedAdsRoutine();

 private:
  void OnCreate() override;
  void OnMuseumLoaded();

  Engine::Subscription museumLoaded_;
};

}  // namespace HiddenObject
