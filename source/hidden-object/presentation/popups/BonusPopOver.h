#pragma once

#include "hidden-object/presentation/popups/BasePopOver.h"
#include "hidden-object/presentation/sound/SoundCatalogue.h"

namespace HiddenObject {

// Shows the new multiplier of the bonus bar. Sometimes the host, the character who explains the game, adds
// some spoken praise.
class BonusPopOver : public BasePopOver {
 public:
  enum class AchievementLevel { KeyS, KeyM, KeyL, KeyXL };

  void Show(int multiplier);
  // Allows the host to repeat lines that have already been played.
  void resetAudioCues() { playedVoiceLines_.clear(); }

 private:
  std::optional<SoundCatalogue::VORU> PickVoiceLine(int multiplier);

  std::set<SoundCatalogue::VORU> playedVoiceLines_;
};

}  // namespace HiddenObject
