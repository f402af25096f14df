#include "hidden-object/presentation/popups/GreatJob.h"

#include "hidden-object/presentation/host/AvatarControler.h"
#include "hidden-object/presentation/sound/AudioManager.h"
#include "hidden-object/presentation/tutorial/Tutorial.h"

namespace HiddenObject {

using namespace Engine;

void GreatJob::Show(double delay, Ref<DialogBox> dialog, std::string message) {
  After(delay, [this, dialog, message] {
    Tutorial& tut = Shared<Tutorial>();
    Shared<AvatarControler>().ShowShortClap();
    tut.showDisabledClone(/*allowClicking=*/true);
    if (dialog) dialog->SlideInFor(message, 2.1);
    if (auto* am = AudioManager::Instance()) am->playSFX2(AudioManager::SFX2::GREAT_JOB);
    Flash(tut.getPositiveFeedback());
  });
}

}  // namespace HiddenObject
