#include "hidden-object/presentation/host/AvatarControler.h"

#include "engine/canvas/Canvas.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "hidden-object/core/state/TutorialSO.h"
#include "hidden-object/presentation/host/Armature.h"
#include "hidden-object/presentation/sound/AudioManager.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr Vec2 kLargestScreenFraction{0.35f, 0.37f};
constexpr float kPanelContentWidth = 980;
// Where the character's centre is on the left side of the screen, as a fraction of the character's width. A
// part of the character is outside the screen even when it is visible.
constexpr float kVisibleCentreOnLeft = 0.42f, kHiddenCentreOnLeft = -0.6f;
constexpr float kNormalSpeed = 0.9f, kClappingSpeed = 1.2f, kTalkingSpeed = 0.5f;  // playback speeds
constexpr double kShortClapSeconds = 2, kClapBeforeTalkSeconds = 1.6;

void PlaySwoosh() {
  if (auto* audio = AudioManager::Instance()) audio->playSFX2(AudioManager::SFX2::AVATAR_SWOOSH, 0.4f);
}

}  // namespace

AvatarControler::AvatarControler()
    : armature_(Template::Load("hidden-object/host")->Copy<Armature>(World::Current().Root())),
      normalOrder_(Canvas::OrderOf(armature_->Self())) {
  armature_->onResized.Subscribe(*this, [this] { UpdatePosition(pos); });
  ToggleAvatar(false);
}

void AvatarControler::ToggleAvatar(bool on) {
  if (!armature_) return;  // the game is shutting down
  ReportInformation("ToggleAvatar: {} | display active: {}", on, armature_->figure->IsActive());
  Canvas& canvas = *armature_->Self().Get<Canvas>();
  canvas.SetShown(on);
  isPresent_ = on;
  moveTween_.Kill();
  delayedCall_.Kill();
  if (on) return;
  canvas.SetOrder(normalOrder_);
  armature_->Stop();
}

void AvatarControler::SetTemporarilyHidden(bool hidden) {
  if (armature_ && isPresent_) armature_->Self().Get<Canvas>()->SetShown(!hidden);
}

void AvatarControler::DrawInFrontOf(const Node& node) {
  armature_->Self().Get<Canvas>()->SetOrder(std::max(normalOrder_, Canvas::OrderOf(node) + 1));
}

void AvatarControler::UpdatePosition(Pos where) {
  pos = where;
  const float scale = ScaleThatFits(where);
  realWid = armature_->figure->Size().x * scale;
  realHei = armature_->figure->Size().y * scale;

  const float floorY = where == Pos::GUESS_PANEL_LEFT ? Shared<TutorialSO>().bottomPanelHei : 0;
  const float centreY = floorY + realHei / 2;
  const bool isOnRight = where == Pos::BOTTOM_RIGHT;
  if (isOnRight) {
    const float rightScreenEdge = armature_->Self().Size().x;
    targetPos = {rightScreenEdge - realWid / 2, centreY};
    startPos = {rightScreenEdge + realWid / 2, centreY};
  } else {
    targetPos = {kVisibleCentreOnLeft * realWid, centreY};
    startPos = {kHiddenCentreOnLeft * realWid, centreY};
  }
  armature_->figure->SetScale({isOnRight ? -scale : scale, scale});
  SetSlideInProgress(progress_);
}

// Returns the largest scale with which the character leaves enough space for the rest of the screen.
float AvatarControler::ScaleThatFits(Pos where) const {
  const Vec2 screen = armature_->Self().Size();
  Vec2 availableSpace = glm::floor(screen * kLargestScreenFraction);
  if (where == Pos::LEVEL_COMPLETE) {
    const float widthBesidePanel = (screen.x - kPanelContentWidth) / 2;
    availableSpace.x = std::min(availableSpace.x, widthBesidePanel);
  }
  const Vec2 scales = availableSpace / armature_->figure->Size();
  return std::min(scales.x, scales.y);
}

void AvatarControler::SetSlideInProgress(float fraction) {
  progress_ = fraction;
  armature_->figure->SetPosition(glm::round(Mix(startPos, targetPos, fraction)));
}

Motion AvatarControler::SlideTo(float slideInProgress, double seconds, Ease ease) {
  PlaySwoosh();
  moveTween_.Kill();
  return moveTween_ = Animate(*this, progress_, slideInProgress, seconds, [this](float progress) {
                        SetSlideInProgress(progress);
                      }).Eased(ease);
}

void AvatarControler::CallLater(double seconds, std::function<void()> call) {
  delayedCall_.Kill();
  delayedCall_ = armature_->After(seconds, std::move(call));
}

void AvatarControler::SlideIn(Pos where, Seq what, float stopTalkingAfterSec) {
  ToggleAvatar(true);
  progress_ = 0;
  UpdatePosition(where);
  Motion slide = SlideTo(1, slide_in_speed, Ease::BackEaseOut);
  if (what != Seq::TALKING) return playSeq(what);
  PlayIdle();
  slide.OnEnd([this] {
    if (armature_->PlayingAnimation() == ANIM_Idle) playSeq(Seq::TALKING);
  });
  if (stopTalkingAfterSec >= 0) CallLater(stopTalkingAfterSec, [this] { stopTalking(); });
}

void AvatarControler::SlideOut() {
  if (!armature_ || !std::exchange(isPresent_, false)) return;
  SlideTo(0, slide_out_speed, Ease::BackEaseIn).OnEnd([this] { ToggleAvatar(false); });
}

void AvatarControler::ShowShortClap() {
  ToggleAvatar(true);
  progress_ = 1;
  UpdatePosition(Pos::GUESS_PANEL_LEFT);
  playSeq(Seq::HAPPY);
  CallLater(kShortClapSeconds, [this] { SlideOut(); });
}

void AvatarControler::playSeq(Seq seq) {
  if (seq == Seq::SAD) return armature_->Play(ANIM_Sad, kNormalSpeed);
  if (seq == Seq::HAPPY) return armature_->Play(ANIM_Clapping, kClappingSpeed);
  armature_->Play(ANIM_RaiseFiner, kNormalSpeed, [this] { armature_->Play(ANIM_Talking, kTalkingSpeed); });
}

void AvatarControler::StartTalking(float stopTalkingAfterSec) {
  delayedCall_.Kill();
  playSeq(Seq::TALKING);
  if (stopTalkingAfterSec > 0) CallLater(stopTalkingAfterSec, [this] { stopTalking(); });
}

void AvatarControler::stopTalking() {
  delayedCall_.Kill();
  armature_->Play(ANIM_GoingBack, kNormalSpeed, [this] { PlayIdle(); });
}

void AvatarControler::playShortClapThenTalk() {
  playSeq(Seq::HAPPY);
  CallLater(kClapBeforeTalkSeconds, [this] { playSeq(Seq::TALKING); });
}

void AvatarControler::PlayIdle() {
  armature_->Play(ANIM_Idle, kNormalSpeed);
}

}  // namespace HiddenObject
