#pragma once

#include "hidden-object/economy/rewards/RewardPoolItem.h"
#include "hidden-object/economy/rewards/TimedOverlay.h"
#include "hidden-object/presentation/host/AvatarControler.h"
#include "hidden-object/presentation/panels/ConfettiExplosionsClone.h"

namespace HiddenObject {

// An overlay that shows one prize at a time, with confetti. The host, the character who explains the game,
// applauds.
class PrizeOverlay : public TimedOverlay {
 public:
  Engine::Ref<RewardPoolItem> item;
  Engine::Ref<Engine::Text> label;
  Engine::Ref<ConfettiExplosionsClone> confetti;
  FIELDS(item, label, confetti)

 protected:
  explicit PrizeOverlay(double seconds = 0) : TimedOverlay(Sound::WHEEL, seconds) {}

  void ShowHostCharacter();
  void HideHostCharacter();
  void OnDestroy() override { HideHostCharacter(); }

 private:
  AvatarControler& host_ = Engine::Shared<AvatarControler>();
  bool isHostVisible_ = false;
};

}  // namespace HiddenObject
