/*
 * Writes the translated title and description of playMode once, at the start, so playMode must be
 * set before then.
 */
#include "hidden-object/level/panels/PlayModeIntro.h"

#include "engine/base/Json.h"
#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {

void PlayModeIntro::OnStart() {
  ModalPanel::OnStart();
  TitleTxt->SetText(Localisation::translate(DescriptionOf(playMode).title));
  DescriptionTxt->SetText(Localisation::translate(DescriptionOf(playMode).subtitle));
  // A mode without an entry keeps the picture's present sprite.
  if (const auto found = pictures.find(Engine::EnumText(playMode)); found != pictures.end()) {
    picture->SetSprite(found->second);
  }
}

}  // namespace HiddenObject
