/*
 * Shows a bonus as up to three stars, or as a padlock while the bonus is locked. SetLevel() must
 * come before ShowProgress(), because it decides whether the row is locked, and a locked row
 * ignores progress. Animated stars appear one by one in a routine, which a later ShowProgress()
 * stops.
 */
#include "hidden-object/level/panels/widgets/ProgressStarWidget.h"

#include "engine/canvas/Button.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/level/rules/PlayContext.h"

namespace HiddenObject {

using namespace Engine;

void ProgressStarWidget::SetLevel(const PlayContext& playedLevel) {
  enabledFrom_ = type == StarWidgetType::Time
                     ? 1
                     : Vantorel::RenovationGame::RenovationGameApi::Timeline().bonusBarTutorial;
  // Levels count from 0, so the time bonus is locked only in the first level, index 0. Outside the
  // main track the row is never locked.
  isDisabled_ = playedLevel.IsOnMainLevelTrack() && playedLevel.Level() < enabledFrom_;
  if (isDisabled_) ShowDisabled();
}

void ProgressStarWidget::ShowProgress(int numberOfStars, bool animateIn, float delay) {
  if (isDisabled_) return;
  // A routine from an earlier call could otherwise still light stars after the new number is
  // shown.
  routine_.Stop();
  if (animateIn) {
    AllStarsInactive();
    routine_ = StartRoutine(AnimateStars(numberOfStars, delay));
    return;
  }
  for (int i = 0; i < 3; ++i) Stars()[i]->ToggleActive(i < numberOfStars, true);
}

void ProgressStarWidget::AllStarsInactive() {
  // The second argument has no effect here, since a star animates only when it becomes active.
  for (LevelCompleteProgressStar* star : Stars()) star->ToggleActive(false, true);
}

void ProgressStarWidget::ShowDisabled() {
  // Only a locked row gets a button. In other rows, taps reach the panel behind them, which skips its
  // animations.
  Self().Add<Button>().onClick.Subscribe(*this, &ProgressStarWidget::ShowHint);
  label_txt->SetAlpha(0.7f);
  for (LevelCompleteProgressStar* star : Stars()) star->Self().SetActive(false);
  lock->Show(enabledFrom_);
}

void ProgressStarWidget::ShowHint() {
  const std::string text = type == StarWidgetType::Bonus
                               ? Localisation::translate("Combo Bonus bar is coming in level")
                               : Localisation::translate("Time bonus is coming in level");
  const int firstLevelWithThisBonus = enabledFrom_ + 1;
  hintTxt->SetText(fmt::format("{} {}", text, firstLevelWithThisBonus));
  hint->SetActive(true);
  constexpr double kFadeInSeconds = 0.4, kFadeOutStart = 2.4, kFadeOutSeconds = 0.25;
  const auto fadeIn = [this](float progress) { hint->SetOpacity(progress); };
  const auto fadeOut = [this](float progress) { hint->SetOpacity(1 - progress); };
  // A tap while the hint is visible starts it over; the old sequence must not hide it early.
  hintFade_.Kill();
  // The hint is fully visible from 0.4 to 2.4 seconds and is deactivated at 2.65 seconds.
  hintFade_ = Sequence(*this)
                  .At(0, kFadeInSeconds, fadeIn, Ease::Linear)
                  .At(kFadeOutStart, kFadeOutSeconds, fadeOut, Ease::Linear)
                  .Play()
                  .OnEnd([this] { hint->SetActive(false); });
}

Routine ProgressStarWidget::AnimateStars(int numberOfStars, float delay) {
  co_await Seconds{delay};
  // The row has three stars, so a larger number such as 5 lights three, and 0 lights none.
  for (int i = 0; i < std::min(numberOfStars, 3); ++i) {
    Stars()[i]->ToggleActive(true, true);
    co_await Seconds{0.1};
  }
}

}  // namespace HiddenObject
