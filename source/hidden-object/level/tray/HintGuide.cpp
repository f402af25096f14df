/*
 * Runs one hint at a time and cleans up after it. Show() blocks the player's zooming, and the hint
 * itself starts when the picture is no longer zoomed, either at once or from OnFrame(), which
 * checks this in each frame. StartHint() then plays a timed sequence with the trail, the circle,
 * the sound and the last step. Stop() is the common exit for a finished, replaced or cancelled
 * hint.
 */
#include "hidden-object/level/tray/HintGuide.h"

#include "hidden-object/level/scene/SceneView.h"
#include "hidden-object/level/scene/SceneZoomView.h"
#include "hidden-object/level/scene/Sparkles.h"
#include "hidden-object/level/tray/HintReminder.h"

namespace HiddenObject {

using namespace Engine;

void HintGuide::Show(Findable& target) {
  Stop();
  isRunning_ = true;
  target_ = target;
  gameState.powerupActive.SetFor(*this);
  scene->zoom->disableUserInput();
  scene->zoom->zoomInOnDoubleTap();
  if (!scene->zoom->IsZoomed()) StartHint();
}

void HintGuide::OnFrame() {
  if (!isRunning_) return;
  // The reference becomes empty if the item disappears during the hint.
  if (!target_) return Stop();
  if (!isHintVisible_ && !scene->zoom->IsZoomed()) StartHint();
  // The circle has to follow the item, because the player can zoom and pan again as soon as it is
  // shown.
  if (circle_) circle_->Self().SetScreenPosition(target_->Self().ScreenRect().Centre());
}

void HintGuide::StartHint() {
  isHintVisible_ = true;
  target_->ShowHintAnimation();
  trail_ = AddSparkles("hidden-object/level/hint-trail", *topLevel, hintBtnGFX->ScreenPosition());
  audio->playPowerSFX(AudioManager::PW_SFX::HINT);
  Sequence steps(*this);
  AddSparkleEffects(steps);
  AddLastStep(steps);
  steps_ = steps.Play();
}

void HintGuide::AddSparkleEffects(Sequence& steps) {
  constexpr double kTrailSeconds = 0.8, kCircleStart = 0.64, kSoundStart = 2;
  const auto stopTrail = [this] {
    if (trail_) trail_->Stop();
  };
  // The circle appears at 0.64 seconds, after 80% of the trail's 0.8 seconds, so the two effects
  // overlap.
  steps.At(0, kTrailSeconds, [this](float progress) { MoveTrail(progress); })
      .At(kCircleStart, [this] { ShowCircle(); })
      .At(kTrailSeconds, stopTrail)
      .At(kSoundStart, [this] { audio->playHintLoop(); });
}

// Usually, the hint ends after a while. In the tutorial about hints, it continues until the player has found
// the item, and a reminder appears.
void HintGuide::AddLastStep(Sequence& steps) {
  constexpr double kReminderStart = 5;
  const bool mustPlayerFindItem = tutorialState.tutLevel == TutLevel::HINT;
  if (mustPlayerFindItem) {
    steps.At(kReminderStart, [this] { RemindPlayerToTapItem(); });
  } else {
    steps.At(conf.Get(Conf::hintDiabledDuration), [this] { Stop(); });
  }
}

// Shows a reminder near the top or the bottom of the screen, so that it doesn't cover the circle around the
// item.
void HintGuide::RemindPlayerToTapItem() {
  constexpr float kAboveTheTray = 176, kBelowTheHud = 850;
  RectNode& reminder = hintReminder->Self();
  // On a screen with a height of 1000, an item at y = 400 is below the limit of 450, so the
  // reminder goes to the top.
  const bool isLow =
      target_ && target_->Self().ScreenRect().Centre().y < 0.45f * topLevel->ScreenRect().height;
  reminder.SetPosition({0, isLow ? kBelowTheHud : kAboveTheTray});
  reminder.SetActive(true);
}

void HintGuide::MoveTrail(float progress) {
  if (!trail_ || !target_) return;
  trail_->Self().SetScreenPosition(
      Mix(hintBtnGFX->ScreenPosition(), target_->Self().ScreenRect().Centre(), progress));
}

void HintGuide::ShowCircle() {
  scene->zoom->enableUserInput();
  if (target_)
    circle_ =
        AddSparkles("hidden-object/level/hint-circle", *scene->overlay, target_->Self().ScreenPosition());
}

// Calls without a running hint do nothing, so onFinished is raised once for each hint. It comes
// last, when the zoom and the powerup flag have already been released.
void HintGuide::Stop() {
  if (!isRunning_) return;
  isRunning_ = false;
  StopEffects();
  scene->zoom->enableUserInput();
  gameState.powerupActive.ClearFor(*this);
  onFinished.Raise();
}

void HintGuide::StopEffects() {
  steps_.Kill();
  audio->stopHintLoop();
  hintReminder->ForceFadeOut();
  // If the hint is stopped while the picture is still zoomed, the item's animation hasn't started
  // yet.
  if (isHintVisible_ && target_) target_->StopHintAnimation();
  isHintVisible_ = false;
  RemoveSparkles();
}

void HintGuide::RemoveSparkles() {
  for (const auto& sparkles : {std::exchange(trail_, {}), std::exchange(circle_, {})}) {
    if (sparkles) sparkles->Self().Destroy();
  }
}

void HintGuide::OnDestroy() {
  // The audio may already be gone when the level is torn down.
  if (audio && isRunning_) audio->stopHintLoop();
}

}  // namespace HiddenObject
