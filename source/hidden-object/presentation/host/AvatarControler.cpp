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

constexpr Vec2 kShareOfScreen{0.35f, 0.37f};
constexpr float kPanelContentWidth = 980;
constexpr float kCalm = 0.9f, kClapping = 1.2f, kTalking = 0.5f;  // playback speeds
constexpr double kShortClapSeconds = 2, kClapBeforeTalkSeconds = 1.6;

void Swoosh() {
  if (auto* am = AudioManager::Instance()) am->playSFX2(AudioManager::SFX2::AVATAR_SWOOSH, 0.4f);
}

}  // namespace

AvatarControler::AvatarControler()
    : arm_(Template::Load("hidden-object/host")->Copy<Armature>(World::Current().Root())),
      ownOrder_(Canvas::OrderOf(arm_->Self())) {
  arm_->onResized.Subscribe(*this, [this] { position(pos); });
  ToggleAvatar(false);
}

void AvatarControler::ToggleAvatar(bool on) {
  if (!arm_) return;  // the game is shutting down
  ReportInformation("ToggleAvatar: {} | display active: {}", on, arm_->figure->IsActive());
  Canvas& canvas = *arm_->Self().Get<Canvas>();
  canvas.SetShown(on);
  staying_ = on;
  moveTween_.Kill();
  later_.Kill();
  if (on) return;
  canvas.SetOrder(ownOrder_);
  arm_->Stop();
}

void AvatarControler::StepAside(bool aside) {
  if (arm_ && staying_) arm_->Self().Get<Canvas>()->SetShown(!aside);
}

void AvatarControler::StandInFrontOf(const Node& node) {
  arm_->Self().Get<Canvas>()->SetOrder(std::max(ownOrder_, Canvas::OrderOf(node) + 1));
}

void AvatarControler::position(Pos where) {
  pos = where;
  const Vec2 screen = arm_->Self().Size(), box = arm_->figure->Size();
  Vec2 room = glm::floor(screen * kShareOfScreen);
  if (pos == Pos::LEVEL_COMPLETE) room.x = std::min(room.x, (screen.x - kPanelContentWidth) / 2);
  const Vec2 fits = room / box;
  const float ratio = std::min(fits.x, fits.y);
  realWid = box.x * ratio;
  realHei = box.y * ratio;

  const float y = (pos == Pos::GUESS_PANEL_LEFT ? Shared<TutorialSO>().bottomPanelHei : 0) + realHei / 2;
  const bool right = pos == Pos::BOTTOM_RIGHT;
  targetPos = {right ? screen.x - realWid / 2 : 0.42f * realWid, y};
  startPos = {right ? screen.x + realWid / 2 : -0.6f * realWid, y};
  arm_->figure->SetScale({right ? -ratio : ratio, ratio});
  Place(progress_);
}

void AvatarControler::Place(float progress) {
  progress_ = progress;
  arm_->figure->SetPosition(glm::round(Mix(startPos, targetPos, progress)));
}

Motion AvatarControler::Slide(float to, double seconds, Ease ease) {
  Swoosh();
  moveTween_.Kill();
  return moveTween_ = Animate(*this, progress_, to, seconds, [this](float now) { Place(now); }).Eased(ease);
}

void AvatarControler::Later(double seconds, std::function<void()> call) {
  later_.Kill();
  later_ = arm_->After(seconds, std::move(call));
}

void AvatarControler::SlideIn(Pos where, Seq what, float stopTalkingAfterSec) {
  ToggleAvatar(true);
  progress_ = 0;
  position(where);
  Motion slide = Slide(1, slide_in_speed, Ease::BackEaseOut);
  if (what != Seq::TALKING) return playSeq(what);
  PlayIdle();
  slide.OnEnd([this] {
    if (arm_->Playing() == ANIM_Idle) playSeq(Seq::TALKING);
  });
  if (stopTalkingAfterSec >= 0) Later(stopTalkingAfterSec, [this] { stopTalking(); });
}

void AvatarControler::SlideOut() {
  if (!arm_ || !std::exchange(staying_, false)) return;
  Slide(0, slide_out_speed, Ease::BackEaseIn).OnEnd([this] { ToggleAvatar(false); });
}

void AvatarControler::ShowShortClap() {
  ToggleAvatar(true);
  progress_ = 1;
  position(Pos::GUESS_PANEL_LEFT);
  playSeq(Seq::HAPPY);
  Later(kShortClapSeconds, [this] { SlideOut(); });
}

void AvatarControler::playSeq(Seq seq) {
  if (seq == Seq::SAD) return arm_->Play(ANIM_Sad, kCalm);
  if (seq == Seq::HAPPY) return arm_->Play(ANIM_Clapping, kClapping);
  arm_->Play(ANIM_RaiseFiner, kCalm, [this] { arm_->Play(ANIM_Talking, kTalking); });
}

void AvatarControler::StartTalking(float stopTalkingAfterSec) {
  later_.Kill();
  playSeq(Seq::TALKING);
  if (stopTalkingAfterSec > 0) Later(stopTalkingAfterSec, [this] { stopTalking(); });
}

void AvatarControler::stopTalking() {
  later_.Kill();
  arm_->Play(ANIM_GoingBack, kCalm, [this] { PlayIdle(); });
}

void AvatarControler::playShortClapThenTalk() {
  playSeq(Seq::HAPPY);
  Later(kClapBeforeTalkSeconds, [this] { playSeq(Seq::TALKING); });
}

void AvatarControler::PlayIdle() {
  arm_->Play(ANIM_Idle, kCalm);
}

}  // namespace HiddenObject
