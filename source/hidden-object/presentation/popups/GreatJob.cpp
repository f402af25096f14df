/*
 * Praises the player after a delay, with a clap, a speech bubble, a sound and a text that matches
 * the spoken line. ShowPraise puts up the tutorial stage's disabled clone, and OnFadeOut, called
 * by the base class, takes it down again.
 */
#include "hidden-object/presentation/popups/GreatJob.h"

#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/presentation/sound/AudioManager.h"
#include "hidden-object/presentation/tutorial/TutorialStage.h"

namespace HiddenObject {

using namespace Engine;

namespace {

using VoiceLine = AudioManager::HostVoiceLine;

std::map<VoiceLine, std::string> TranslatedPraise() {
  return {{VoiceLine::AMAZING, Localisation::translate("Amazing!")},
          {VoiceLine::EXCELLENT, Localisation::translate("Excellent!")},
          {VoiceLine::GREAT_WORK, Localisation::translate("Great work!")},
          {VoiceLine::PERFECT, Localisation::translate("Perfect!")},
          {VoiceLine::THAT_WAS_PERFECT, Localisation::translate("That was perfect!")},
          {VoiceLine::VERY_GOOD, Localisation::translate("Very good!")},
          {VoiceLine::VERY_NICE, Localisation::translate("Very nice!")},
          {VoiceLine::WELL_DONE, Localisation::translate("Well done!")}};
}

}  // namespace

void GreatJob::Show(double delay, Ref<DialogBox> speechBubble, std::string praise) {
  // At most one praise is pending, because a new call replaces the one that is still waiting.
  Cancel();
  delayedShow_ = After(delay, [this, speechBubble, praise] {
    // Checked after the delay, not when Show is called, because a tutorial may have started in
    // between.
    const bool isTutorialRunning = TutorialStage::Instance()->IsPlayingTutorial();
    if (!isTutorialRunning) ShowPraise(*speechBubble, praise);
  });
}

void GreatJob::ShowPraise(DialogBox& speechBubble, const std::string& praise) {
  constexpr double kSecondsUntilBubbleDisappears = 2.1;
  constexpr bool kPlayerCanTapBehindBackdrop = true;
  AvatarControler::Instance().ShowShortClap();
  TutorialStage::Instance()->showDisabledClone(kPlayerCanTapBehindBackdrop);
  speechBubble.QuickSlideAndShow(praise, kSecondsUntilBubbleDisappears);
  AudioManager::Instance()->playSFX2(AudioManager::SFX2::GREAT_JOB);
  ShowText(getPositiveFeedback());
}

// The text starts to fade after 1.2 s, so the clone is hidden before the 2.1 s of the speech
// bubble are over.
void GreatJob::OnFadeOut() {
  TutorialStage::Instance()->hideDisabledClone();
}

std::string GreatJob::getPositiveFeedback() {
  const std::map<VoiceLine, std::string> textsByVoiceLine = TranslatedPraise();
  const VoiceLine playedLine = AudioManager::Instance()->GetVoruPositiveFeedback();
  const auto text = textsByVoiceLine.find(playedLine);
  // A spoken line that is not in the map gives an empty text.
  return text != textsByVoiceLine.end() ? text->second : "";
}

}  // namespace HiddenObject
