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
constexpr float kMouthHeight = 0.13f;  // above the host's centre, as a fraction of the host's height
constexpr float kTailInset = 78, kLargestTailAngle = 18;
constexpr float kNameInset = 120;
constexpr double kHintFadeSeconds = 0.6, kVerticalMoveSeconds = 0.12;

AvatarControler& Host() {
  return AvatarControler::Instance();
}

bool IsHostOnRight() {
  return Host().pos == AvatarControler::Pos::BOTTOM_RIGHT;
}

}  // namespace

Motion DialogBox::StartSlidingIn(float offset, float spaceAboveNodes) {
  spaceAboveNodes_ = spaceAboveNodes;
  StopTyping();
  moveTween_.Kill();
  delayedExit_.Kill();
  Self().SetActive(true);
  downwardOffset_ = offset;
  moveTween_ = Animate(*this, 0.f, 1.f, slideInSpeed, [this](float progress) {
                 slideProgress_ = progress;
               }).Eased(Ease::BackEaseOut);
  constexpr float kCompleteMove = 1;
  UpdateLayout(kCompleteMove);
  return moveTween_;
}

void DialogBox::SlideIn(float offset) {
  StartSlidingIn(offset, kSpaceForArrow).OnEnd([this] { StartTyping(); });
  txt->SetVisibleCharacters(0);
}

void DialogBox::SimpleSlideIn(std::string message, float offset) {
  SetText(std::move(message));
  StartSlidingIn(offset, kScreenMargin);
}

void DialogBox::QuickSlideAndShow(std::string message, double slideOutDelay) {
  SimpleSlideIn(std::move(message), 0);
  delayedExit_ = After(slideOutDelay, [this] { SlideOut(); });
}

void DialogBox::SetNewText(std::string newText, Action onWritten, bool playShortClap, float dialogOffset) {
  CancelActionAfterSliding();
  const bool isOldHintVisible = tapInstruction_txt->color.a > 0;
  const bool fadesOutHint = isOldHintVisible && !tapInstructionOn;
  StopTyping();
  if (fadesOutHint) hideTapInstructions();
  onTextWritingFinished = std::move(onWritten);
  SetText(std::move(newText));
  if (dialogOffset != 0) downwardOffset_ = dialogOffset;
  playShortClap ? Host().playShortClapThenTalk() : Host().StartTalking(0);
  StartTyping();
  bg->tapTarget = tapInstructionOn;
}

void DialogBox::StartTyping() {
  const auto length = static_cast<float>(txt->CharacterCount());
  const auto show = [this](float count) { txt->SetVisibleCharacters(static_cast<int>(count)); };
  txtTween_ = Animate(*this, 0.f, length, length * _charSpeed, show).Eased(Ease::Linear).OnEnd([this] {
    StopTyping();
    if (tapInstructionOn) showTapInstructions();
    Host().stopTalking();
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
  moveTween_.Complete();
  skipDialog();
}

void DialogBox::SlideOut(double seconds) {
  if (!Self().IsActiveSelf()) return;
  txtTween_.Kill();
  moveTween_.Kill();
  moveTween_ =
      Animate(*this, slideProgress_, 0.f, seconds, [this](float progress) { slideProgress_ = progress; });
  moveTween_.Eased(Ease::BackEaseIn).OnEnd([this] { Hide(); });
}

void DialogBox::Hide() {
  StopTyping();
  moveTween_.Kill();
  delayedExit_.Kill();
  onTextWritingFinished = {};
  avoidedNodes.clear();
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
  UpdateLayout(std::min(1.f, static_cast<float>(GameClock().realDelta / kVerticalMoveSeconds)));
}

// Updates the position and size of the speech bubble. This happens in every frame, so that the bubble follows
// the host when the screen changes. `verticalMoveFraction` is the fraction of a vertical movement to complete
// now, so that the bubble moves up and down smoothly.
void DialogBox::UpdateLayout(float verticalMoveFraction) {
  const Rect bubble = fixedPlace ? RectInFixedPlace() : RectBesideHost();
  const float hiddenX = IsHostOnRight() ? Self().ParentRect()->Size().x + 0.6f * bubble.width : -bubble.width;
  centreY_ = Mix(centreY_, bubble.Centre().y, verticalMoveFraction);
  Self().SetSize(bubble.Size());
  Self().SetPosition(glm::round(Vec2(Mix(hiddenX, bubble.Centre().x, slideProgress_), centreY_)));
  PointTailAtHost();
}

Rect DialogBox::RectBesideHost() const {
  const AvatarControler& host = Host();
  const float screenWidth = Self().ParentRect()->Size().x;
  const Vec2 size = glm::min(screenWidth * kSizeByScreenWidth, kLargestSize);
  const float left =
      IsHostOnRight() ? screenWidth - host.realWid - 1.05f * size.x : host.realWid + 0.04f * size.x;
  const float top = host.targetPos.y + (0.25f - downwardOffset_) * host.realHei;
  return MoveAboveAvoidedNodes({left, std::max(top - size.y, kScreenMargin), size.x, size.y});
}

Rect DialogBox::RectInFixedPlace() const {
  const Rect place = RectInParent(*fixedPlace);
  const float occupied = Host().realWid + kSpaceForTail, screenWidth = Self().ParentRect()->Size().x;
  const float left = IsHostOnRight() ? place.x : std::max(place.x, occupied);
  const float right = IsHostOnRight() ? std::min(place.Right(), screenWidth - occupied) : place.Right();
  return {left, place.y, right - left, place.height};
}

Rect DialogBox::RectInParent(const RectNode& node) const {
  const float scale = Self().ParentRect()->ToScreen().xAxis.x;
  const Rect pixels = node.ScreenRect();
  return {pixels.x / scale, pixels.y / scale, pixels.width / scale, pixels.height / scale};
}

Rect DialogBox::MoveAboveAvoidedNodes(Rect bubble) const {
  for (const auto& other : avoidedNodes) {
    if (!other || !other->IsActive()) continue;
    Rect occupied = RectInParent(*other);
    occupied.height += spaceAboveNodes_;
    const bool fitsAbove = occupied.Top() + bubble.height + kScreenMargin < Self().ParentRect()->Size().y;
    if (fitsAbove && bubble.Overlaps(occupied)) bubble.y = occupied.Top();
  }
  return bubble;
}

void DialogBox::PointTailAtHost() {
  const AvatarControler& host = Host();
  const float hostSide = IsHostOnRight() ? 1 : -1;
  const Vec2 halfSize = Self().Size() / 2.f;
  const float mouthY = host.targetPos.y + kMouthHeight * host.realHei - centreY_;
  const float tailY = std::clamp(mouthY, kTailInset - halfSize.y, halfSize.y - kTailInset);
  const float degreesToMouth = glm::degrees(std::atan2(mouthY - tailY, host.realWid / 2));
  tail->SetPosition({hostSide * halfSize.x, tailY});
  tail->SetScale({-hostSide, 1});
  tail->SetTurn(hostSide * std::clamp(degreesToMouth, -kLargestTailAngle, kLargestTailAngle));
  nameTag->SetPosition({hostSide * (halfSize.x - kNameInset), halfSize.y});
}

}  // namespace HiddenObject
