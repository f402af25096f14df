#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/input/Input.h"

namespace Engine {

// A text field. The text appears in `label`, which is a Text on this node or below it. A tap gives the field
// the focus and places the caret. Enter, the back key or a tap elsewhere ends the input.
class TextInput : public Widget, public PressListener {
 public:
  Ref<Text> label;
  std::string text;
  // Shown half transparent while the text is empty.
  std::string placeholder;
  // The maximum number of characters; 0 means no limit.
  int maxLength = 0;
  // Characters that can't be typed. For example, "<>" excludes markup tags, which would have an effect if the
  // typed text is inserted into another text.
  std::string refused;
  // If true, a dot is shown for every character.
  bool password = false;
  bool readOnly = false;
  Event<const std::string&> onChange;
  // Raised when the input ends, also if the player has cancelled it; see WasCancelled.
  Event<const std::string&> onSubmit;
  FIELDS(label, text, placeholder, maxLength, refused, password, readOnly, onChange, onSubmit)
  METHODS(Focus, Leave)

  void SetText(const std::string& text);
  // Like SetText, but doesn't raise onChange.
  void SetTextWithoutEvent(const std::string& text);
  void SetPlaceholder(std::string placeholder);

  // Gives this field the focus, with the caret at the end of the text.
  void Focus();
  // Ends the input and raises onSubmit.
  void Leave() { EndInput(Ending::Confirmed); }
  bool HasFocus() const { return focused_; }
  // Returns whether the last input was cancelled with the back key. In this case the field has its previous
  // text again.
  bool WasCancelled() const { return cancelled_; }

 protected:
  void OnCreate() override;
  void OnFrame() override;
  void OnDisable() override { Leave(); }
  void OnTap(const Pointer& pointer) override;

 private:
  enum class Ending { Confirmed, Cancelled };
  void EndInput(Ending confirmedOrCancelled);
  void Insert(const std::string& typed);
  void ShowLimitReached();
  void HandleKey(Key key);
  void Erase(size_t index);
  void MoveCaret(size_t characterIndex);
  void OnEdited();
  void UpdateLabel();
  void UpdateCaret();
  void ScrollToCaret(const Rect& caretInLabel);
  Vec2 ScrollOffsetThatShows(const Rect& caretInLabel) const;
  void BlinkCaret();

  std::vector<std::string> characters_;
  size_t caretIndex_ = 0;  // the index of the character after the caret
  Ref<Image> caret_;
  double caretMovedAt_ = 0;
  std::string previousText_;
  // The label's original margins. Its current margins differ while a text that is too long is scrolled.
  Vec4 labelMargins_{0};
  float labelAlpha_ = 1;
  bool focused_ = false, cancelled_ = false;
};

}  // namespace Engine
