#pragma once

#include "hidden-object/presentation/popups/BasePopOver.h"
#include "hidden-object/presentation/sound/SoundCatalogue.h"

namespace HiddenObject {

// Shows the new multiplier of the bonus bar. Sometimes the character who explains the game, called the host,
// adds some spoken praise.
class BonusPopOver : public BasePopOver {
 public:
  enum class AchievementLevel { KeyS, KeyM, KeyL, KeyXL };

  void Show(int scoreMultiplier);
  // Allows the host character to repeat spoken lines that have already been played.
  void resetAudioCues() { playedVoiceLines_.clear(); }

 private:
  std::optional<SoundCatalogue::HostVoiceLine> PickVoiceLine(int scoreMultiplier);

  std::set<SoundCatalogue::HostVoiceLine> playedVoiceLines_;
};

}  // namespace HiddenObject
