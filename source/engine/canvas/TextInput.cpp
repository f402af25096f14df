/*
 * Edits a text as a list of characters, and keeps the joined string, the label and the caret in
 * step with that list. While the field has the focus, a frame handles typed text first, then key
 * presses, then the blinking. Both kinds of input change the list and then call OnEdited, which
 * rebuilds the string, updates the label and raises onChange. The caret is an index into the list,
 * so the list must be up to date before the caret is placed.
 */
#include "engine/canvas/TextInput.h"

#include "engine/base/Utf8.h"
#include "engine/canvas/CanvasMotions.h"
#include "engine/scene/World.h"

namespace Engine {
namespace {

constexpr double kBlinkSeconds = 1;
constexpr float kRelativeCaretWidth = 0.07f;  // as a fraction of the font size
// In canvas units: how far the text and the caret can extend beyond the label before they are clipped. A
// caret at the end of the text needs this space.
constexpr float kVisibleMargin = 3;
constexpr double kLimitTintSeconds = 0.6;
constexpr Color kLimitTint{1, 0.45f, 0.35f, 1};

std::string Join(std::span<const std::string> characters) {
  std::string text;
  for (const std::string& character : characters) text += character;
  return text;
}

// The cast matters where char is signed: the first byte of "é" in UTF-8, 0xC3, would be negative
// there and count as a control character.
bool IsControl(const std::string& character) {
  return static_cast<unsigned char>(character[0]) < ' ' || character[0] == 127;
}

// Margins are in the order left, bottom, right, top.
Rect WithoutMargins(const Rect& rect, const Vec4& margins) {
  return {rect.x + margins.x, rect.y + margins.y, rect.width - margins.x - margins.z,
          rect.height - margins.y - margins.w};
}

// What one margin gains, the opposite one loses, so the area moves but keeps its size. With
// margins of 0, an x offset of -30 gives -30 on the left and 30 on the right.
Vec4 MarginsThatMoveText(const Vec4& margins, Vec2 offset) {
  return {margins.x + offset.x, margins.y + offset.y, margins.z - offset.x, margins.w - offset.y};
}

}  // namespace

void TextInput::OnCreate() {
  if (!label) label = Self().GetInChildren<Text>();
  if (label) {
    // Scrolling changes the margins and the placeholder changes the alpha, so both are computed
    // from these saved values.
    labelMargins_ = label->margins;
    labelAlpha_ = label->color.a;
    label->Self().SetClipping(Vec4(-kVisibleMargin));
  }
  characters_ = Characters(text);
  UpdateLabel();
}

void TextInput::SetText(const std::string& newValue) {
  if (text == newValue) return;
  SetTextWithoutEvent(newValue);
  onChange.Raise(text);
}

void TextInput::SetTextWithoutEvent(const std::string& newValue) {
  text = newValue;
  characters_ = Characters(text);
  // The old index could lie beyond the end of the new text.
  caretIndex_ = characters_.size();
  UpdateLabel();
}

void TextInput::SetPlaceholder(std::string newPlaceholder) {
  placeholder = std::move(newPlaceholder);
  UpdateLabel();
}

void TextInput::Focus() {
  if (focused_ || readOnly || !label || !IsActiveAndEnabled()) return;
  focused_ = true;
  cancelled_ = false;
  previousText_ = text;
  Self().GetWorld().Get<Input>().SetFocus(this);
  if (!caret_) {
    caret_ = label->Self().AddChild("Caret").Add<Image>();
    caret_->tapTarget = false;
  }
  MoveCaret(characters_.size());
}

void TextInput::EndInput(Ending confirmedOrCancelled) {
  if (!focused_) return;
  // Cleared first, so that a handler called below can't end the input twice, and SetText doesn't
  // place the caret and scroll the label again.
  focused_ = false;
  cancelled_ = confirmedOrCancelled == Ending::Cancelled;
  if (caret_) caret_->SetAlpha(0);
  if (label) label->SetMargins(labelMargins_);
  Input& input = Self().GetWorld().Get<Input>();
  // If another field has already taken the focus, it keeps it.
  if (input.Focus() == this) input.SetFocus(nullptr);
  if (cancelled_) SetText(previousText_);
  onSubmit.Raise(text);
}

void TextInput::OnTap(const Pointer& pointer) {
  Focus();
  // Focus does nothing for a read-only field or without a label, so this also protects the use of
  // label below.
  if (!focused_) return;
  const int index = label->CaretIndexAt(label->Self().FromScreen(pointer.position));
  // The label can be showing a placeholder, which is longer than the empty text; the caret then
  // stays at 0.
  MoveCaret(std::min(static_cast<size_t>(index), characters_.size()));
}

void TextInput::OnFrame() {
  if (!focused_) return;
  const Input& input = Self().GetWorld().Get<Input>();
  const bool touchedElsewhere = std::ranges::any_of(input.Pointers(), [this](const Pointer& pointer) {
    return pointer.wentDown && !Self().ContainsScreenPoint(pointer.position);
  });
  const bool hasLostFocus = input.Focus() != this;
  if (touchedElsewhere || hasLostFocus) return Leave();
  if (!input.TypedText().empty()) Insert(input.TypedText());
  for (const Key key : input.KeyPresses()) {
    // A key can end the input: after Enter, the remaining keys of this frame are ignored.
    if (focused_) HandleKey(key);
  }
  if (focused_) BlinkCaret();
}

void TextInput::Insert(const std::string& typed) {
  for (std::string& character : Characters(typed)) {
    const bool isRefused = refused.find(character) != std::string::npos;
    if (IsControl(character) || isRefused) continue;
    // The limit counts characters, not bytes, and 0 means no limit. With a limit of 5 and 3
    // characters present, typing "abc" inserts "ab" and drops "c".
    if (maxLength > 0 && characters_.size() >= static_cast<size_t>(maxLength)) {
      ShowLimitReached();
      break;
    }
    characters_.insert(characters_.begin() + static_cast<std::ptrdiff_t>(caretIndex_++),
                       std::move(character));
  }
  OnEdited();
}

// Briefly colours the field red when the player types more characters than allowed. Without a reaction, this
// would look like a fault.
void TextInput::ShowLimitReached() {
  TintTo(Self(), Color{}, kLimitTintSeconds).From(kLimitTint);
}

void TextInput::HandleKey(Key key) {
  switch (key) {
    case Key::Enter:
      return EndInput(Ending::Confirmed);
    case Key::Back:
      return EndInput(Ending::Cancelled);
    case Key::Left:
      // The index is unsigned, so subtracting 1 from 0 would wrap to a huge number.
      return MoveCaret(caretIndex_ > 0 ? caretIndex_ - 1 : 0);
    case Key::Right:
      return MoveCaret(std::min(caretIndex_ + 1, characters_.size()));
    case Key::Home:
      return MoveCaret(0);
    case Key::End:
      return MoveCaret(characters_.size());
    case Key::Delete:
      return Erase(caretIndex_);
    case Key::Backspace:
      // Moving the caret first makes it point at the character to erase, and leaves it in the
      // right place afterwards.
      if (caretIndex_ > 0) Erase(--caretIndex_);
      return;
    default:
      return;
  }
}

void TextInput::Erase(size_t index) {
  if (index >= characters_.size()) return;
  characters_.erase(characters_.begin() + static_cast<std::ptrdiff_t>(index));
  OnEdited();
}

void TextInput::OnEdited() {
  std::string edited = Join(characters_);
  // True if all typed characters were refused; no event is raised then.
  if (edited == text) return;
  text = std::move(edited);
  // An accent that is typed separately merges with the letter before it, so the number of characters before
  // the caret can change.
  caretIndex_ = Characters(Join(std::span(characters_).first(caretIndex_))).size();
  characters_ = Characters(text);
  UpdateLabel();
  onChange.Raise(text);
}

void TextInput::UpdateLabel() {
  if (!label) return;
  std::string shown = text;
  if (password) {
    shown.clear();
    // One dot for each character, not each byte, so that caret indices also fit the hidden text.
    for (size_t i = 0; i < characters_.size(); ++i) shown += "•";
  }
  label->SetPlainText(text.empty() ? placeholder : shown);
  label->SetAlpha(text.empty() ? labelAlpha_ / 2 : labelAlpha_);
  if (focused_) MoveCaret(caretIndex_);
}

void TextInput::MoveCaret(size_t characterIndex) {
  caretIndex_ = characterIndex;
  // Restarts the blinking, so that the caret is visible right after a move.
  caretMovedAt_ = Self().GetWorld().clock.realNow;
  UpdateCaret();
}

void TextInput::UpdateCaret() {
  if (!label || !caret_) return;
  ScrollToCaret(label->CharacterRect(static_cast<int>(caretIndex_)));
  // Measured again, because scrolling has just moved the characters.
  const Rect place = label->CharacterRect(static_cast<int>(caretIndex_));
  RectNode& node = caret_->Self();
  node.SetAnchor(label->Self().Pivot());
  node.SetPivot({0.5f, 0});
  node.SetPosition({place.x, place.y});
  node.SetSize({label->FontSize() * kRelativeCaretWidth, place.height});
  // The label's own alpha is halved while the placeholder is shown; the caret keeps the full one.
  caret_->SetColor(label->color.WithAlpha(labelAlpha_));
}

// Scrolls a text that is too long for its rectangle, so that the caret stays visible. The text is moved by
// changing the label's margins.
void TextInput::ScrollToCaret(const Rect& caretInLabel) {
  const Vec2 labelSize = label->Self().LocalRect().Size(), textSize = label->PreferredSize(labelSize.x);
  const bool fits = textSize.x <= labelSize.x && textSize.y <= labelSize.y;
  const Vec2 scrollOffset = fits ? Vec2(0) : ScrollOffsetThatShows(caretInLabel);
  label->SetMargins(MarginsThatMoveText(labelMargins_, scrollOffset));
}

// The caret was measured with the current scrolling included, so only the missing distance is
// added to it. If the visible area runs from 0 to 100 and a caret rectangle 2 wide is at 130, the
// nearest visible position is 98 and the offset changes by -32.
Vec2 TextInput::ScrollOffsetThatShows(const Rect& caretInLabel) const {
  const Vec2 currentOffset(label->margins.x - labelMargins_.x, label->margins.y - labelMargins_.y);
  const Rect visibleArea = WithoutMargins(label->Self().LocalRect(), labelMargins_);
  const Vec2 caretPosition{caretInLabel.x, caretInLabel.y}, lowest{visibleArea.x, visibleArea.y},
      highest = lowest + glm::max(visibleArea.Size() - caretInLabel.Size(), Vec2(0));
  const Vec2 nearestVisiblePosition = glm::clamp(caretPosition, lowest, highest);
  return currentOffset + nearestVisiblePosition - caretPosition;
}

void TextInput::BlinkCaret() {
  if (!caret_) return;
  // The caret is visible in the first half of each period: 2.3 seconds after a move the remainder
  // is 0.3 and it shows, at 2.7 it is hidden.
  const double time = std::fmod(Self().GetWorld().clock.realNow - caretMovedAt_, kBlinkSeconds);
  caret_->SetAlpha(time < kBlinkSeconds / 2 ? labelAlpha_ : 0);
}

}  // namespace Engine
