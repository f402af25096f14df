#include "hidden-object/presentation/tutorial/DialogBox.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/scene/World.h"
#include "hidden-object/presentation/host/AvatarControler.h"

namespace HiddenObject {

using namespace Engine;

namespace {

// The size of the speech bubble as fractions of the screen's width, and its largest size. Without that limit
// the bubble would cover too much of the level on a wide screen.
constexpr Vec2 kShareOfWidth{0.6f, 0.25f}, kLargest{800, 232};
constexpr float kScreenMargin = 16, kRoomForTail = 24, kRoomForArrow = 140;
constexpr float kMouthHeight = 0.13f;  // above the host's centre, as a fraction of the host's height
constexpr float kTailInset = 78, kSteepestTail = 18;
constexpr float kNameInset = 120;
constexpr double kHintFadeSeconds = 0.6, kRiseSeconds = 0.12;

AvatarControler& Host() {
  return AvatarControler::Instance();
}

bool HostIsRight() {
  return Host().pos == AvatarControler::Pos::BOTTOM_RIGHT;
}

}  // namespace

Motion DialogBox::Enter(float offsetY, float clearance) {
  clearance_ = clearance;
  StopTyping();
  moveTween_.Kill();
  delayedExit_.Kill();
  Self().SetActive(true);
  offset_ = offsetY;
  moveTween_ =
      Animate(*this, 0.f, 1.f, slideInSpeed, [this](float now) { slide_ = now; }).Eased(Ease::BackEaseOut);
  Place(1);
  return moveTween_;
}

void DialogBox::SlideIn(float offsetY) {
  Enter(offsetY, kRoomForArrow).OnEnd([this] { Type(); });
  txt->SetVisibleCharacters(0);
}

void DialogBox::SimpleSlideIn(std::string message, float offsetY) {
  SetText(std::move(message));
  Enter(offsetY, kScreenMargin);
}

void DialogBox::QuickSlideAndShow(std::string message, double slideOutDelay) {
  SimpleSlideIn(std::move(message), 0);
  delayedExit_ = After(slideOutDelay, [this] { SlideOut(); });
}

void DialogBox::SetNewText(std::string str, Action onWritten, bool playShortClap, float dialogOffset) {
  moveTween_.OnEnd({});
  const bool hintFades = !tapInstructionOn && tapInstruction_txt->color.a > 0;
  StopTyping();
  if (hintFades) hideTapInstructions();
  onTextWritingFinished = std::move(onWritten);
  SetText(std::move(str));
  if (dialogOffset != 0) offset_ = dialogOffset;
  playShortClap ? Host().playShortClapThenTalk() : Host().StartTalking(0);
  Type();
  bg->tapTarget = tapInstructionOn;
}

void DialogBox::Type() {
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
  moveTween_ = Animate(*this, slide_, 0.f, seconds, [this](float now) { slide_ = now; });
  moveTween_.Eased(Ease::BackEaseIn).OnEnd([this] { Hide(); });
}

void DialogBox::Hide() {
  StopTyping();
  moveTween_.Kill();
  delayedExit_.Kill();
  onTextWritingFinished = {};
  keepsClearOf.clear();
  givenPlace = {};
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
  Place(std::min(1.f, static_cast<float>(GameClock().realDelta / kRiseSeconds)));
}

// Updates the position and size of the speech bubble. This happens in every frame, so that the bubble follows
// the host when the screen changes. `share` is the fraction of a vertical movement to complete now, so that
// the bubble moves up and down smoothly.
void DialogBox::Place(float share) {
  const Rect bubble = givenPlace ? InGivenPlace() : BesideHost();
  const float offScreen = HostIsRight() ? Self().ParentRect()->Size().x + 0.6f * bubble.width : -bubble.width;
  y_ = Mix(y_, bubble.Centre().y, share);
  Self().SetSize(bubble.Size());
  Self().SetPosition(glm::round(Vec2(Mix(offScreen, bubble.Centre().x, slide_), y_)));
  PointTailAtHost();
}

Rect DialogBox::BesideHost() const {
  const AvatarControler& host = Host();
  const float wid = Self().ParentRect()->Size().x;
  const Vec2 size = glm::min(wid * kShareOfWidth, kLargest);
  const float left = HostIsRight() ? wid - host.realWid - 1.05f * size.x : host.realWid + 0.04f * size.x;
  const float top = host.targetPos.y + (0.25f - offset_) * host.realHei;
  return ClearOfOthers({left, std::max(top - size.y, kScreenMargin), size.x, size.y});
}

Rect DialogBox::InGivenPlace() const {
  const Rect given = InLayer(*givenPlace);
  const float taken = Host().realWid + kRoomForTail, wid = Self().ParentRect()->Size().x;
  const float left = HostIsRight() ? given.x : std::max(given.x, taken);
  const float right = HostIsRight() ? std::min(given.Right(), wid - taken) : given.Right();
  return {left, given.y, right - left, given.height};
}

Rect DialogBox::InLayer(const RectNode& node) const {
  const float scale = Self().ParentRect()->ToScreen().xAxis.x;
  const Rect seen = node.ScreenRect();
  return {seen.x / scale, seen.y / scale, seen.width / scale, seen.height / scale};
}

Rect DialogBox::ClearOfOthers(Rect bubble) const {
  for (const auto& other : keepsClearOf) {
    if (!other || !other->IsActive()) continue;
    Rect taken = InLayer(*other);
    taken.height += clearance_;
    const bool fitsAbove = taken.Top() + bubble.height + kScreenMargin < Self().ParentRect()->Size().y;
    if (fitsAbove && bubble.Overlaps(taken)) bubble.y = taken.Top();
  }
  return bubble;
}

void DialogBox::PointTailAtHost() {
  const AvatarControler& host = Host();
  const float side = HostIsRight() ? 1 : -1;
  const Vec2 half = Self().Size() / 2.f;
  const float toMouth = host.targetPos.y + kMouthHeight * host.realHei - y_;
  const float y = std::clamp(toMouth, kTailInset - half.y, half.y - kTailInset);
  const float slope = glm::degrees(std::atan2(toMouth - y, host.realWid / 2));
  tail->SetPosition({side * half.x, y});
  tail->SetScale({-side, 1});
  tail->SetTurn(side * std::clamp(slope, -kSteepestTail, kSteepestTail));
  nameTag->SetPosition({side * (half.x - kNameInset), half.y});
}

}  // namespace HiddenObject
