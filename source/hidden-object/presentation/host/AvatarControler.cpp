/*
 * Moves the host between a hidden and a visible position and chains the animations that are played
 * meanwhile. A single progress value from 0 to 1 describes the slide, so a change of layout can
 * recompute both positions without interrupting it. One motion handle holds the slide and another
 * the next delayed step; starting a new one replaces the old. ToggleAvatar resets both, which is
 * why each appearance begins with it.
 */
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
// The horizontal position of a character on the left side of the screen: the distance from the screen's left
// edge to the character's centre, as a fraction of the character's width. A visible character is partly cut
// off by the edge. A hidden character is completely outside the screen.
constexpr float kVisibleCentreInCharacterWidths = 0.42f, kHiddenCentreInCharacterWidths = -0.6f;
constexpr float kNormalSpeed = 0.9f, kClappingSpeed = 1.2f, kTalkingSpeed = 0.5f;  // playback speeds
constexpr double kShortClapSeconds = 2, kClapBeforeTalkSeconds = 1.6;

constexpr bool kVisible = true;

void PlaySwoosh() {
  if (auto* audio = AudioManager::Instance()) audio->playSFX2(AudioManager::SFX2::AVATAR_SWOOSH, 0.4f);
}

// The height at which the character stands: on the tray with the items to find, or at the bottom of the
// screen.
float FloorY(AvatarControler::Pos placeOnScreen) {
  return placeOnScreen == AvatarControler::Pos::GUESS_PANEL_LEFT ? Shared<TutorialSO>().bottomPanelHei : 0;
}

}  // namespace

// `normalDrawOrder_` is read from the new character, so `character_` must stay declared before it
// in the class. The character starts hidden.
AvatarControler::AvatarControler()
    : character_(Template::Load("hidden-object/host")->Copy<Armature>(World::Current().Root())),
      normalDrawOrder_(Canvas::DrawingOrderOf(character_->Self())) {
  character_->onResized.Subscribe(*this, [this] { ScaleAndMoveCharacterTo(pos); });
  ToggleAvatar(false);
}

void AvatarControler::ToggleAvatar(bool on) {
  if (!character_) return;  // the game is shutting down
  ReportInformation("ToggleAvatar: {} | display active: {}", on, character_->figure->IsActive());
  character_->Self().Get<Canvas>()->SetShown(on);
  isPresent_ = on;
  // Both are killed when showing as well as when hiding, so that an unfinished slide or a
  // scheduled step doesn't carry over into the next appearance.
  moveTween_.Kill();
  delayedCall_.Kill();
  if (!on) StopCharacterAndRestoreDrawOrder();
}

void AvatarControler::StopCharacterAndRestoreDrawOrder() {
  character_->Self().Get<Canvas>()->SetOrder(normalDrawOrder_);
  character_->Stop();
}

void AvatarControler::SetTemporarilyHidden(bool hidden) {
  // SlideOut clears `isPresent_` at its start, so ending the temporary hiding doesn't bring back a
  // character that has left. Only the canvas is switched: slides and animations are not stopped.
  if (character_ && isPresent_) character_->Self().Get<Canvas>()->SetShown(!hidden);
}

void AvatarControler::DrawInFrontOf(const Node& node) {
  // The order never drops below the normal one. With a normal order of 10, a node at 25 gives 26,
  // but a node at 3 leaves 10.
  character_->Self().Get<Canvas>()->SetOrder(std::max(normalDrawOrder_, Canvas::DrawingOrderOf(node) + 1));
}

void AvatarControler::ScaleAndMoveCharacterTo(Pos placeOnScreen) {
  pos = placeOnScreen;
  const float scale = CharacterScaleAt(placeOnScreen);
  realWid = character_->figure->Size().x * scale;
  realHei = character_->figure->Size().y * scale;
  UpdateStartAndTargetPosition();
  // The figure is mirrored by a negative horizontal scale, while `realWid` keeps the positive
  // width that the positions need.
  const bool isMirrored = placeOnScreen == Pos::BOTTOM_RIGHT;
  character_->figure->SetScale({isMirrored ? -scale : scale, scale});
  // Places the figure again at its current progress, so a resize during a slide continues from the
  // matching point.
  SetSlideProgress(progress_);
}

// For a character 400 wide, the left side slides from -240 to 168, which leaves 32 units cut off
// by the edge. On the right of a screen 1920 wide, it slides from 2120 to 1720 and is completely
// visible.
void AvatarControler::UpdateStartAndTargetPosition() {
  const float centreY = FloorY(pos) + realHei / 2;
  if (pos == Pos::BOTTOM_RIGHT) {
    const float screenWidth = character_->Self().Size().x;
    startPos = {screenWidth + realWid / 2, centreY};
    targetPos = {screenWidth - realWid / 2, centreY};
  } else {
    startPos = {kHiddenCentreInCharacterWidths * realWid, centreY};
    targetPos = {kVisibleCentreInCharacterWidths * realWid, centreY};
  }
}

// Returns the largest scale with which the character leaves enough space for the rest of the screen.
float AvatarControler::CharacterScaleAt(Pos placeOnScreen) const {
  const Vec2 screen = character_->Self().Size();
  Vec2 availableSpace = glm::floor(screen * kLargestScreenFraction);
  if (placeOnScreen == Pos::LEVEL_COMPLETE) {
    // On a screen 1280 wide, (1280 - 980) / 2 leaves 150 units beside the panel, which is less
    // than the usual limit of 448.
    const float widthBesidePanel = (screen.x - kPanelContentWidth) / 2;
    availableSpace.x = std::min(availableSpace.x, widthBesidePanel);
  }
  const Vec2 scales = availableSpace / character_->figure->Size();
  // The smaller scale fits both the width and the height and keeps the figure's proportions.
  return std::min(scales.x, scales.y);
}

void AvatarControler::SetSlideProgress(float progress) {
  progress_ = progress;
  character_->figure->SetPosition(glm::round(Mix(startPos, targetPos, progress)));
}

// Starts from the current progress, so a SlideOut during a slide in turns back without a jump. The
// Back eases overshoot, so the progress may briefly leave the range from 0 to 1.
Motion AvatarControler::AnimateSlideProgress(float endProgress, double seconds, Ease ease) {
  PlaySwoosh();
  moveTween_.Kill();
  return moveTween_ = Animate(*this, progress_, endProgress, seconds, [this](float progress) {
                        SetSlideProgress(progress);
                      }).Eased(ease);
}

// Only one delayed step can be pending. Scheduling another cancels it, including a planned end of
// talking.
void AvatarControler::ScheduleNextAnimation(double delaySeconds, std::function<void()> startAnimation) {
  delayedCall_.Kill();
  delayedCall_ = character_->After(delaySeconds, std::move(startAnimation));
}

void AvatarControler::SlideIn(Pos placeOnScreen, Seq animation, float stopTalkingAfterSec) {
  ToggleAvatar(kVisible);
  // The progress is reset before the character is placed, so that it begins at `startPos` and not
  // where it last stood.
  progress_ = 0;
  ScaleAndMoveCharacterTo(placeOnScreen);
  Motion slide = AnimateSlideProgress(1, slide_in_speed, Ease::BackEaseOut);
  if (animation != Seq::TALKING) return playSeq(animation);
  PlayIdle();
  slide.OnEnd([this] { StartTalkingIfIdle(); });
  // The time counts from the call and includes the slide of 0.4 seconds: with a value of 3, about
  // 2.6 seconds remain for talking.
  if (stopTalkingAfterSec >= 0) ScheduleNextAnimation(stopTalkingAfterSec, [this] { stopTalking(); });
}

void AvatarControler::StartTalkingIfIdle() {
  // Another animation may have been started during the slide, and it must not be replaced by
  // talking on arrival.
  if (character_->PlayingAnimation() == ANIM_Idle) playSeq(Seq::TALKING);
}

void AvatarControler::SlideOut() {
  // Clearing `isPresent_` at once makes IsAt false while the character is still leaving, and a
  // second call does nothing.
  if (!character_ || !std::exchange(isPresent_, false)) return;
  AnimateSlideProgress(0, slide_out_speed, Ease::BackEaseIn).OnEnd([this] { ToggleAvatar(false); });
}

void AvatarControler::ShowShortClap() {
  ToggleAvatar(kVisible);
  // Full progress puts the character directly at `targetPos`.
  progress_ = 1;
  ScaleAndMoveCharacterTo(Pos::GUESS_PANEL_LEFT);
  playSeq(Seq::HAPPY);
  ScheduleNextAnimation(kShortClapSeconds, [this] { SlideOut(); });
}

void AvatarControler::playSeq(Seq animation) {
  if (animation == Seq::SAD) return character_->Play(ANIM_Sad, kNormalSpeed);
  if (animation == Seq::HAPPY) return character_->Play(ANIM_Clapping, kClappingSpeed);
  // Talking follows when the raised finger ends. If another animation starts before that, its Play
  // call replaces this callback and the chain stops.
  character_->Play(ANIM_RaiseFiner, kNormalSpeed, [this] { character_->Play(ANIM_Talking, kTalkingSpeed); });
}

void AvatarControler::StartTalking(float stopTalkingAfterSec) {
  delayedCall_.Kill();
  playSeq(Seq::TALKING);
  // Here 0 means no time limit, whereas in SlideIn 0 schedules the stop immediately.
  if (stopTalkingAfterSec > 0) ScheduleNextAnimation(stopTalkingAfterSec, [this] { stopTalking(); });
}

void AvatarControler::stopTalking() {
  // Without this, a stop that was scheduled earlier would play the closing gesture a second time.
  delayedCall_.Kill();
  character_->Play(ANIM_GoingBack, kNormalSpeed, [this] { PlayIdle(); });
}

void AvatarControler::playShortClapThenTalk() {
  playSeq(Seq::HAPPY);
  ScheduleNextAnimation(kClapBeforeTalkSeconds, [this] { playSeq(Seq::TALKING); });
}

void AvatarControler::PlayIdle() {
  character_->Play(ANIM_Idle, kNormalSpeed);
}

}  // namespace HiddenObject
