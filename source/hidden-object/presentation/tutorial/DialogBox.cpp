/*
 * Shows a speech bubble that slides in, types its text and keeps itself placed beside the speaking
 * character. The tweens change only slideProgress_ and the number of visible letters; OnLateFrame
 * turns that progress into a position, so a changed screen or character is followed even during a
 * slide. StartSlidingIn is the common start of the ways to show the bubble, and SetNewText
 * replaces the text of one already visible. Hide ends everything and forgets the settings of the
 * current use.
 */
#include "hidden-object/presentation/tutorial/DialogBox.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/scene/World.h"
#include "hidden-object/presentation/host/AvatarControler.h"

namespace HiddenObject {

using namespace Engine;

namespace {

// The size of the speech bubble as fractions of the screen's width, and its largest size. Without that limit
// the bubble would cover too much of the level on a wide screen.
constexpr Vec2 kSizeByScreenWidth{0.6f, 0.25f}, kLargestSize{800, 232};
constexpr float kScreenMargin = 16, kSpaceForTail = 24, kSpaceForArrow = 140;
// The height of the mouth above the character's centre, as a fraction of the character's height.
constexpr float kMouthHeight = 0.13f;
constexpr float kTailInset = 78, kLargestTailAngle = 18;
constexpr float kNameInset = 120;
constexpr double kHintFadeSeconds = 0.6, kVerticalMoveSeconds = 0.12;

AvatarControler& Speaker() {
  return AvatarControler::Instance();
}

bool IsSpeakerOnRight() {
  return Speaker().pos == AvatarControler::Pos::BOTTOM_RIGHT;
}

}  // namespace

void DialogBox::StopTypingAndMoving() {
  StopTyping();
  moveTween_.Kill();
  // Otherwise the timer of an earlier QuickSlideAndShow would slide out the bubble that is shown
  // next.
  delayedExit_.Kill();
}

Motion DialogBox::StartSlidingIn(float downwardOffset) {
  StopTypingAndMoving();
  Self().SetActive(true);
  downwardOffset_ = downwardOffset;
  moveTween_ = Animate(*this, 0.f, 1.f, slideInSpeed, [this](float progress) {
                 slideProgress_ = progress;
               }).Eased(Ease::BackEaseOut);
  // Lays out the bubble at once, so that it starts at its new height instead of gliding there from
  // the height of its last use.
  UpdateLayoutWithoutAnimation();
  return moveTween_;
}

void DialogBox::SlideIn(float downwardOffset) {
  // Set before StartSlidingIn, which already uses this gap for its layout.
  gapToNodesBelow_ = kSpaceForArrow;
  StartSlidingIn(downwardOffset).OnEnd([this] { StartTyping(); });
  // Must come after StartSlidingIn, because StopTyping in there makes all letters visible.
  txt->SetVisibleCharacters(0);
}

void DialogBox::SimpleSlideIn(std::string message, float downwardOffset) {
  SetText(std::move(message));
  gapToNodesBelow_ = kScreenMargin;
  StartSlidingIn(downwardOffset);
}

void DialogBox::QuickSlideAndShow(std::string message, double secondsUntilSlideOut) {
  SimpleSlideIn(std::move(message), 0);
  // Started last, since SimpleSlideIn kills any earlier exit timer.
  delayedExit_ = After(secondsUntilSlideOut, [this] { SlideOut(); });
}

void DialogBox::SetNewText(std::string newText, Action onWritten, bool speakerClapsHandsFirst,
                           float newDownwardOffset) {
  // If SlideIn is still under way, its end would start the typing a second time. The slide itself
  // goes on.
  RemoveCallbackForEndOfSliding();
  // Read before StopTyping, which makes the hint transparent. If the next text has no hint, the
  // old one is faded out from full opacity instead of vanishing.
  const bool isOldHintVisible = tapInstruction_txt->color.a > 0;
  const bool fadesOutHint = isOldHintVisible && !tapInstructionOn;
  StopTyping();
  if (fadesOutHint) hideTapInstructions();
  onTextWritingFinished = std::move(onWritten);
  SetText(std::move(newText));
  // Zero means that the present offset is kept.
  if (newDownwardOffset != 0) downwardOffset_ = newDownwardOffset;
  if (speakerClapsHandsFirst) {
    Speaker().playShortClapThenTalk();
  } else {
    constexpr float kUntilTextIsComplete = 0;
    Speaker().StartTalking(kUntilTextIsComplete);
  }
  StartTyping();
  const bool canTapToSkipTyping = tapInstructionOn;
  // Comes after StopTyping, which switches taps off, and lasts until the text is complete.
  bg->tapTarget = canTapToSkipTyping;
}

void DialogBox::StartTyping() {
  const auto length = static_cast<float>(txt->CharacterCount());
  const auto show = [this](float count) { txt->SetVisibleCharacters(static_cast<int>(count)); };
  // The duration grows with the text: 50 letters at 0.02 seconds each take one second.
  txtTween_ = Animate(*this, 0.f, length, length * _charSpeed, show).Eased(Ease::Linear).OnEnd([this] {
    // Comes before the hint is shown, because StopTyping also kills the hint's fade and makes it
    // transparent.
    StopTyping();
    if (tapInstructionOn) showTapInstructions();
    Speaker().stopTalking();
    // Emptied before the call, because the callback may set a new one through SetNewText.
    CallIfSet(std::exchange(onTextWritingFinished, {}));
  });
}

void DialogBox::StopTyping() {
  txtTween_.Kill();
  hintFade_.Kill();
  txt->SetVisibleCharacters(-1);
  tapInstruction_txt->SetAlpha(0);
  bg->tapTarget = false;
}

void DialogBox::Skip() {
  // Completing the slide comes first: after SlideIn, its end starts the typing, which skipDialog
  // can then complete.
  moveTween_.Complete();
  skipDialog();
}

void DialogBox::SlideOut(double seconds) {
  if (!Self().IsActiveSelf()) return;
  txtTween_.Kill();
  moveTween_.Kill();
  // Starts from the current progress, so a bubble that is still sliding in turns back without a
  // jump.
  moveTween_ =
      Animate(*this, slideProgress_, 0.f, seconds, [this](float progress) { slideProgress_ = progress; });
  moveTween_.Eased(Ease::BackEaseIn).OnEnd([this] { Hide(); });
}

void DialogBox::Hide() {
  StopTypingAndMoving();
  // A waiting callback is dropped without being called. The nodes and the fixed place must be set
  // again for the next use.
  onTextWritingFinished = {};
  nodesToKeepVisible.clear();
  fixedPlace = {};
  Self().SetActive(false);
}

void DialogBox::showTapInstructions() {
  hintFade_.Kill();
  hintFade_ = AlphaTo(*tapInstruction_txt, 1, kHintFadeSeconds).From(0).Eased(Ease::QuintEaseOut);
}

void DialogBox::hideTapInstructions() {
  hintFade_.Kill();
  hintFade_ = AlphaTo(*tapInstruction_txt, 0, kHintFadeSeconds).From(1);
}

void DialogBox::lockFontSize() {
  txt->SetFontSize(txt->FontSize());
  txt->SetAutoSize(false);
}

void DialogBox::FadeIn() {
  AlphaTo(*bg, 1, 0.8).From(0);
}

void DialogBox::OnLateFrame() {
  // A frame of 1/60 second covers about 14 percent of the remaining distance. Frames of 0.12
  // seconds or longer are capped at the whole distance.
  UpdateLayout(std::min(1.f, static_cast<float>(GameClock().realDelta / kVerticalMoveSeconds)));
}

// Updates the position and size of the speech bubble. This happens in every frame, so that the bubble stays
// beside the character when the screen changes. The bubble moves up and down smoothly: in this call, it moves
// only by a fraction of the distance to its new height.
void DialogBox::UpdateLayout(float fractionOfWayToNewHeight) {
  const Rect bubble = fixedPlace ? BubbleRectInFixedPlace() : RectBesideSpeaker();
  // These are centres: with a bubble 400 wide on a screen 1280 wide, 1520 puts its left edge at
  // 1320, and -400 puts its right edge at -200.
  const float hiddenX =
      IsSpeakerOnRight() ? Self().ParentRect()->Size().x + 0.6f * bubble.width : -bubble.width;
  centreY_ = Mix(centreY_, bubble.Centre().y, fractionOfWayToNewHeight);
  Self().SetSize(bubble.Size());
  Self().SetPosition(glm::round(Vec2(Mix(hiddenX, bubble.Centre().x, slideProgress_), centreY_)));
  // Comes last, because the tail depends on the new size and on centreY_.
  PointTailAtSpeaker();
}

Rect DialogBox::RectBesideSpeaker() const {
  const AvatarControler& speaker = Speaker();
  const float screenWidth = Self().ParentRect()->Size().x;
  // A width of 1000 gives 600 by 232, where only the height is limited; a width of 1600 gives 800
  // by 232.
  const Vec2 size = glm::min(screenWidth * kSizeByScreenWidth, kLargestSize);
  const float left =
      IsSpeakerOnRight() ? screenWidth - speaker.realWid - 1.05f * size.x : speaker.realWid + 0.04f * size.x;
  const float top = speaker.targetPos.y + (0.25f - downwardOffset_) * speaker.realHei;
  return AvoidCoveringNodes({left, std::max(top - size.y, kScreenMargin), size.x, size.y});
}

Rect DialogBox::BubbleRectInFixedPlace() const {
  const Rect place = RectInCoordinatesOfBubble(*fixedPlace);
  // With a character 300 wide on the left, 324 is taken, so a place from 200 to 900 leaves a
  // bubble from 324 to 900.
  const float occupied = Speaker().realWid + kSpaceForTail, screenWidth = Self().ParentRect()->Size().x;
  const float left = IsSpeakerOnRight() ? place.x : std::max(place.x, occupied);
  const float right = IsSpeakerOnRight() ? std::min(place.Right(), screenWidth - occupied) : place.Right();
  return {left, place.y, right - left, place.height};
}

Rect DialogBox::RectInCoordinatesOfBubble(const RectNode& node) const {
  const float scale = Self().ParentRect()->ToScreen().xAxis.x;
  const Rect pixels = node.ScreenRect();
  // Only the scale is undone, so this relies on the parent starting at the screen's origin.
  return {pixels.x / scale, pixels.y / scale, pixels.width / scale, pixels.height / scale};
}

Rect DialogBox::AvoidCoveringNodes(Rect bubble) const {
  for (const auto& other : nodesToKeepVisible) {
    if (!other || !other->IsActive()) continue;
    Rect occupied = RectInCoordinatesOfBubble(*other);
    occupied.height += gapToNodesBelow_;
    // A node at 100 with height 80 and gap 140 ends at 320. A bubble 232 high then needs 568 with
    // the margin; if the screen is not higher than that, the bubble stays where it is.
    const bool fitsAbove = occupied.Top() + bubble.height + kScreenMargin < Self().ParentRect()->Size().y;
    if (fitsAbove && bubble.Overlaps(occupied)) bubble.y = occupied.Top();
  }
  return bubble;
}

void DialogBox::PointTailAtSpeaker() {
  const AvatarControler& speaker = Speaker();
  const float speakerWidth = speaker.realWid, speakerHeight = speaker.realHei;
  const float directionToSpeaker = IsSpeakerOnRight() ? 1 : -1;
  const Vec2 halfBoxSize = Self().Size() / 2.f;
  const float mouthAboveBoxCentre = speaker.targetPos.y + kMouthHeight * speakerHeight - centreY_;
  const float highestTail = halfBoxSize.y - kTailInset;
  // At height 232 the tail stays within 38 of the centre. A mouth 100 above leaves 62 to bridge by
  // turning, which for a character 300 wide is about 22 degrees, limited to 18. The bubble must be
  // at least 156 high, or the limits of the clamp would cross.
  const float tailAboveBoxCentre = std::clamp(mouthAboveBoxCentre, -highestTail, highestTail);
  const float degreesToMouth =
      glm::degrees(std::atan2(mouthAboveBoxCentre - tailAboveBoxCentre, speakerWidth / 2));
  tail->SetPosition({directionToSpeaker * halfBoxSize.x, tailAboveBoxCentre});
  tail->SetScale({-directionToSpeaker, 1});
  tail->SetTurn(directionToSpeaker * std::clamp(degreesToMouth, -kLargestTailAngle, kLargestTailAngle));
  nameTag->SetPosition({directionToSpeaker * (halfBoxSize.x - kNameInset), halfBoxSize.y});
}

}  // namespace HiddenObject
