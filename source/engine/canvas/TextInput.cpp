#include "engine/canvas/TextInput.h"

#include "engine/base/Utf8.h"
#include "engine/canvas/CanvasMotions.h"
#include "engine/scene/World.h"

namespace Engine {
namespace {

constexpr double kBlinkSeconds = 1;
constexpr float kCaretWidth = 0.07f;  // as a fraction of the font size
// In units; visible space around the label, for a caret at the end of the text.
constexpr float kFreeEdge = 3;
constexpr double kBlushSeconds = 0.6;
constexpr Color kBlush{1, 0.45f, 0.35f, 1};

std::string Join(std::span<const std::string> characters) {
  std::string text;
  for (const std::string& character : characters) text += character;
  return text;
}

bool IsControl(const std::string& character) {
  return static_cast<unsigned char>(character[0]) < ' ' || character[0] == 127;
}

}  // namespace

void TextInput::OnCreate() {
  if (!label) label = Self().GetInChildren<Text>();
  if (label) {
    labelMargins_ = label->margins;
    labelAlpha_ = label->color.a;
    label->Self().SetClipping(Vec4(-kFreeEdge));
  }
  characters_ = Characters(text);
  Show();
}

void TextInput::SetText(const std::string& newText) {
  if (text == newText) return;
  SetTextSilently(newText);
  onChange.Raise(text);
}

void TextInput::SetTextSilently(const std::string& newText) {
  text = newText;
  characters_ = Characters(text);
  caretAt_ = characters_.size();
  Show();
}

void TextInput::SetPlaceholder(std::string newPlaceholder) {
  placeholder = std::move(newPlaceholder);
  Show();
}

void TextInput::Focus() {
  if (focused_ || readOnly || !label || !IsActiveAndEnabled()) return;
  focused_ = true;
  cancelled_ = false;
  textBefore_ = text;
  Self().GetWorld().Get<Input>().SetFocus(this);
  if (!caret_) {
    caret_ = label->Self().AddChild("Caret").Add<Image>();
    caret_->tapTarget = false;
  }
  MoveCaret(characters_.size());
}

void TextInput::End(bool cancelled) {
  if (!focused_) return;
  focused_ = false;
  cancelled_ = cancelled;
  if (caret_) caret_->SetAlpha(0);
  if (label) label->SetMargins(labelMargins_);
  Input& input = Self().GetWorld().Get<Input>();
  if (input.Focus() == this) input.SetFocus(nullptr);
  if (cancelled) SetText(textBefore_);
  onSubmit.Raise(text);
}

void TextInput::OnTap(const Pointer& pointer) {
  Focus();
  if (!focused_) return;
  const int index = label->CharacterAt(label->Self().FromScreen(pointer.position));
  MoveCaret(std::min(static_cast<size_t>(index), characters_.size()));
}

void TextInput::OnFrame() {
  if (!focused_) return;
  const Input& input = Self().GetWorld().Get<Input>();
  const bool touchedElsewhere = std::ranges::any_of(input.Pointers(), [this](const Pointer& pointer) {
    return pointer.wentDown && !Self().ContainsScreenPoint(pointer.position);
  });
  if (touchedElsewhere || input.Focus() != this) return Leave();
  if (!input.TypedText().empty()) Insert(input.TypedText());
  for (const Key key : input.KeyPresses()) {
    if (focused_) Press(key);
  }
  if (focused_) Blink();
}

void TextInput::Insert(const std::string& typed) {
  for (std::string& character : Characters(typed)) {
    if (IsControl(character) || refused.find(character) != std::string::npos) continue;
    if (maxLength > 0 && characters_.size() >= static_cast<size_t>(maxLength)) {
      ShowThatItIsFull();
      break;
    }
    characters_.insert(characters_.begin() + static_cast<std::ptrdiff_t>(caretAt_++), std::move(character));
  }
  OnEdited();
}

// Briefly colours the field red when the player types more characters than allowed. Without a reaction, this
// would look like a fault.
void TextInput::ShowThatItIsFull() {
  TintTo(Self(), Color{}, kBlushSeconds).From(kBlush);
}

void TextInput::Press(Key key) {
  switch (key) {
    case Key::Enter:
      return End(false);
    case Key::Back:
      return End(true);
    case Key::Left:
      return MoveCaret(caretAt_ > 0 ? caretAt_ - 1 : 0);
    case Key::Right:
      return MoveCaret(std::min(caretAt_ + 1, characters_.size()));
    case Key::Home:
      return MoveCaret(0);
    case Key::End:
      return MoveCaret(characters_.size());
    case Key::Delete:
      return Erase(caretAt_);
    case Key::Backspace:
      if (caretAt_ > 0) Erase(--caretAt_);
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
  if (edited == text) return;
  text = std::move(edited);
  // An accent that is typed separately merges with the letter before it, so the number of characters before
  // the caret can change.
  caretAt_ = Characters(Join(std::span(characters_).first(caretAt_))).size();
  characters_ = Characters(text);
  Show();
  onChange.Raise(text);
}

void TextInput::Show() {
  if (!label) return;
  std::string shown = text;
  if (password) {
    shown.clear();
    for (size_t i = 0; i < characters_.size(); ++i) shown += "•";
  }
  label->SetPlainText(text.empty() ? placeholder : shown);
  label->SetAlpha(text.empty() ? labelAlpha_ / 2 : labelAlpha_);
  if (focused_) MoveCaret(caretAt_);
}

void TextInput::MoveCaret(size_t to) {
  caretAt_ = to;
  caretMovedAt_ = Self().GetWorld().clock.realNow;
  ShowCaret();
}

void TextInput::ShowCaret() {
  if (!label || !caret_) return;
  KeepInSight(label->CharacterRect(static_cast<int>(caretAt_)));
  const Rect place = label->CharacterRect(static_cast<int>(caretAt_));
  RectNode& node = caret_->Self();
  node.SetAnchor(label->Self().Pivot());
  node.SetPivot({0.5f, 0});
  node.SetPosition({place.x, place.y});
  node.SetSize({label->FontSize() * kCaretWidth, place.height});
  caret_->SetColor(label->color.WithAlpha(labelAlpha_));
}

// Scrolls a text that is too long for its rectangle, so that the caret stays visible.
void TextInput::KeepInSight(const Rect& caret) {
  const Rect whole = label->Self().LocalRect();
  const Vec4 own = labelMargins_;
  const Rect inner{whole.x + own.x, whole.y + own.y, whole.width - own.x - own.z,
                   whole.height - own.y - own.w};
  const Vec2 needed = label->PreferredSize(whole.width);
  const bool fits = needed.x <= whole.width && needed.y <= whole.height;
  Vec2 shift{0, 0};
  if (!fits) {
    const Vec2 room = glm::max(inner.Size() - caret.Size(), Vec2(0)), low{inner.x, inner.y},
               at{caret.x, caret.y};
    shift = Vec2(label->margins.x - own.x, label->margins.y - own.y) + glm::clamp(at, low, low + room) - at;
  }
  label->SetMargins({own.x + shift.x, own.y + shift.y, own.z - shift.x, own.w - shift.y});
}

void TextInput::Blink() {
  if (!caret_) return;
  const double time = std::fmod(Self().GetWorld().clock.realNow - caretMovedAt_, kBlinkSeconds);
  caret_->SetAlpha(time < kBlinkSeconds / 2 ? labelAlpha_ : 0);
}

}  // namespace Engine
