#pragma once

#include "engine/canvas/ProgressBar.h"
#include "engine/motion/Motion.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/presentation/panels/ModalPanel.h"

namespace HiddenObject {

// Covers the level for a while if the player taps at random. The second and third time in a level take
// longer. The PopUpManager opens this overlay, which closes by itself.
class SpamClickingOverlay : public ModalPanel, protected LevelPart {
 public:
  Engine::Ref<Engine::RectNode> avatar;
  Engine::Ref<Engine::ProgressBar> progressBar;
  FIELDS_OF(ModalPanel, avatar, progressBar)

  // How often the overlay has appeared in this level. The level sets this to 0 when play begins.
  static int& COUNTER();

 private:
  void OnStart() override;

  void Close();
};

}  // namespace HiddenObject
