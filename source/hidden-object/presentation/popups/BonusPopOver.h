#pragma once

#include "hidden-object/presentation/popups/BasePopOver.h"
#include "hidden-object/presentation/sound/SoundCatalogue.h"

namespace HiddenObject {

// Announces the multiplier of the bonus bar; now and then the host cheers.
class BonusPopOver : public BasePopOver {
 public:
  enum class AchievementLevel { KeyS, KeyM, KeyL, KeyXL };

  void Show(int x);
  // The host may say again what she has said.
  void resetAudioCues() { alreadyPlayedCues_.clear(); }

 private:
  std::optional<SoundCatalogue::VORU> PickClue(int x);

  std::set<SoundCatalogue::VORU> alreadyPlayedCues_;
};

}  // namespace HiddenObject
