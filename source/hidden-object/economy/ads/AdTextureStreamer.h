#pragma once

#include "engine/scene/Component.h"

namespace HiddenObject {

// Frees memory for a rewarded advertisement during a level: unloads the sprite sheets of the hidden museum,
// and loads them again afterwards.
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
