#pragma once

#include "engine/scene/Component.h"

namespace HiddenObject {

// Frees memory for a rewarded advertisement during a level. The museum part of the game is not visible then,
// so its sprite sheets are unloaded before the advertisement and loaded again afterwards.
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
