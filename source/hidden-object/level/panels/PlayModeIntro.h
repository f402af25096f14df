#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "hidden-object/core/state/PlayMode.h"
#include "hidden-object/presentation/panels/ModalPanel.h"

namespace HiddenObject {

// Explains a play mode before it is played for the first time.
class PlayModeIntro : public ModalPanel {
 public:
  Engine::Ref<Engine::Text> TitleTxt, DescriptionTxt;
  Engine::Ref<Engine::Image> picture;
  std::map<std::string, Engine::SpriteRef> pictures;  // the keys are names of play modes
  FIELDS_OF(ModalPanel, TitleTxt, DescriptionTxt, picture, pictures)

  PlayMode playMode = PlayMode::NORMAL;
  Action onContinue;

 private:
  void OnStart() override;
  void OnDestroy() override { CallIfSet(onContinue); }
};

}  // namespace HiddenObject
