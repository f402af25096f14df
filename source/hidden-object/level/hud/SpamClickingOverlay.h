#pragma once

#include "engine/canvas/ProgressBar.h"
#include "engine/motion/Motion.h"
#include "hidden-object/level/LevelPart.h"
#include "hidden-object/presentation/panels/ModalPanel.h"

namespace HiddenObject {

// Locks play for a while after tapping at random, longer each time in a level. The pop-up manager opens it,
// and it closes by itself.
class SpamClickingOverlay : public ModalPanel, protected LevelPart {
 public:
  Engine::Ref<Engine::RectNode> avatar;
  Engine::Ref<Engine::ProgressBar> progressBar;
  FIELDS_OF(ModalPanel, avatar, progressBar)

  // How many there have been in this level, which sets it to 0 when it begins.
  static int& COUNTER();

 private:
  void OnStart() override;

  void Close();
};

}  // namespace HiddenObject
