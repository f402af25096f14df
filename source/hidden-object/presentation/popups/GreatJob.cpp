#include "hidden-object/presentation/popups/GreatJob.h"

#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/presentation/sound/AudioManager.h"
#include "hidden-object/presentation/tutorial/TutorialStage.h"

namespace HiddenObject {

using namespace Engine;

void GreatJob::Show(double delay, Ref<DialogBox> dialog, std::string message) {
  constexpr double kMessageSeconds = 2.1;
  Cancel();
  delayedShow_ = After(delay, [this, dialog, message] {
    TutorialStage& stage = *TutorialStage::Instance();
    if (stage.IsBusy()) return;
    AvatarControler::Instance().ShowShortClap();
    stage.showDisabledClone(/*allowClicking=*/true);
    dialog->QuickSlideAndShow(message, kMessageSeconds);
    AudioManager::Instance()->playSFX2(AudioManager::SFX2::GREAT_JOB);
    ShowText(getPositiveFeedback());
  });
}

void GreatJob::OnFadeOut() {
  TutorialStage::Instance()->hideDisabledClone();
}

std::string GreatJob::getPositiveFeedback() {
  using enum AudioManager::VORU;
  const std::map<AudioManager::VORU, std::string> texts{
      {AMAZING, Localisation::translate("Amazing!")},
      {EXCELLENT, Localisation::translate("Excellent!")},
      {GREAT_WORK, Localisation::translate("Great work!")},
      {PERFECT, Localisation::translate("Perfect!")},
      {THAT_WAS_PERFECT, Localisation::translate("That was perfect!")},
      {VERY_GOOD, Localisation::translate("Very good!")},
      {VERY_NICE, Localisation::translate("Very nice!")},
      {WELL_DONE, Localisation::translate("Well done!")}};
  const auto praise = texts.find(AudioManager::Instance()->GetVoruPositiveFeedback(/*autoPlay=*/true));
  return praise != texts.end() ? praise->second : "";
}

}  // namespace HiddenObject
