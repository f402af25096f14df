#pragma once

#include "engine/canvas/ProgressBar.h"
#include "engine/motion/Motion.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/presentation/panels/ModalPanel.h"

namespace HiddenObject {

// Covers the level for a while if the player taps at random: 5 seconds the first time in a level, 10 the
// second time, and 20 each later time. The PopUpManager opens this overlay, which closes by itself.
class SpamClickingOverlay : public ModalPanel, protected LevelPart {
 public:
  Engine::Ref<Engine::RectNode> avatar;
  Engine::Ref<Engine::ProgressBar> progressBar;
  FIELDS_OF(ModalPanel, avatar, progressBar)

  using TimesShownInLevel = int;
  // Number of times that the overlay has appeared in this level, but at most 3. The level sets this to 0 when
  // play begins.
  static TimesShownInLevel& COUNTER();

 private:
  void OnStart() override;

  void Close();
};

}  // namespace HiddenObject
