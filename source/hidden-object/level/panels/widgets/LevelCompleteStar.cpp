/*
 * Shows a result as a partly filled star or badge. Call init() first: it picks the sprites,
 * empties the star and stores the progress that showProgress() then fills in. Both ways of filling
 * end in NotifyOwnerIfStarIsFull().
 */
#include "hidden-object/level/panels/widgets/LevelCompleteStar.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/canvas/effects/HueSaturationBrightness.h"

namespace HiddenObject {

using namespace Engine;

void LevelCompleteStar::init(float progress, bool gameOver, std::function<void()> onComplete,
                             bool isTimeChallenge, bool isQuest) {
  onStarAnimComplete = std::move(onComplete);
  bg->SetSprite(isTimeChallenge ? challengeBG : isQuest ? questBG : starBG);
  star->SetSprite(isTimeChallenge ? challengeImg : isQuest ? questImg : starImg);
  star->SetFillAmount(0);
  // The cap gives exactly 1 for a full or overfull star, such as 1.3, and
  // NotifyOwnerIfStarIsFull() relies on that when it compares with 1.
  progress_ = std::min(progress, 1.f);
  if (gameOver || progress == 0) KillShineAndParticles();
}

LevelCompleteStar::AnimationSeconds LevelCompleteStar::showProgress(bool skipAnim, float delay) {
  constexpr AnimationSeconds kSecondsForLowProgress = 1.9f, kSecondsForHighProgress = 2.6f;
  const bool isProgressLow = progress_ < 0.25f;
  const AnimationSeconds fillSeconds = isProgressLow ? kSecondsForLowProgress : kSecondsForHighProgress;
  ShowShine();
  fill_.Kill();
  if (skipAnim) {
    star->SetFillAmount(progress_);
    // On this path the callback runs before showProgress() returns; otherwise it runs when the
    // fill ends.
    NotifyOwnerIfStarIsFull();
  } else {
    fill_ = FillTo(*star, progress_, fillSeconds).Delay(delay).OnEnd([this] {
      NotifyOwnerIfStarIsFull();
      audio->playClick(AudioManager::CLICKS::FLASH_TINKLE);
      FlashBackground();
    });
  }
  return fillSeconds;
}

void LevelCompleteStar::FlashBackground() {
  auto& effect = *bg->Self().Get<HueSaturationBrightness>();
  Animate(effect, 6.f, 1.f, 0.75, [&effect](float brightness) { effect.brightness = brightness; });
}

void LevelCompleteStar::KillShineAndParticles() {
  rotation_.Kill();
  shineGFX->SetActive(false);
  starsPS->Self().SetActive(false);
}

void LevelCompleteStar::ShowShine() {
  // An inactive shine stays off, so the choice that init() made for a lost or empty result holds.
  // A rotation that is already running isn't restarted.
  if (!shineGFX->IsActiveSelf() || rotation_.IsActive()) return;
  FadeTo(*shineGFX, 1, 0.8);
  rotation_ = TurnTo(*shineGFX, 360, 36).From(0).Eased(Ease::Linear).Loops(-1);
}

void LevelCompleteStar::NotifyOwnerIfStarIsFull() const {
  if (progress_ == 1 && onStarAnimComplete) onStarAnimComplete();
}

}  // namespace HiddenObject
