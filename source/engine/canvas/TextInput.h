#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "engine/input/Input.h"

namespace Engine {

// Lets the player type into a text on a child. A tap gives it the focus and places the caret; Enter, the back
// key and a tap elsewhere end it.
class TextInput : public Widget, public PressListener {
 public:
  Ref<Text> label;
  std::string text;
  // Shown faintly while there is no text.
  std::string placeholder;
  // In characters; 0 is any length.
  int maxLength = 0;
  // Characters that cannot be typed: "<>" keeps markup out of what other texts will quote.
  std::string refused;
  // Shows a dot for every character.
  bool password = false;
  bool readOnly = false;
  Event<const std::string&> onChange;
  // Raised when typing ends, however it does; see WasCancelled.
  Event<const std::string&> onSubmit;
  FIELDS(label, text, placeholder, maxLength, refused, password, readOnly, onChange, onSubmit)
  METHODS(Focus, Leave)

  void SetText(const std::string& text);
  // Without raising onChange.
  void SetTextSilently(const std::string& text);
  void SetPlaceholder(std::string placeholder);

  // Starts typing at the end of the text.
  void Focus();
  // Ends typing and submits.
  void Leave() { End(false); }
  bool HasFocus() const { return focused_; }
  // Whether typing last ended by the back key; the text is then as it was before.
  bool WasCancelled() const { return cancelled_; }

 protected:
  void OnCreate() override;
  void OnFrame() override;
  void OnDisable() override { Leave(); }
  void OnTap(const Pointer& pointer) override;

 private:
  void End(bool cancelled);
  void Insert(const std::string& typed);
  void ShowThatItIsFull();
  void Press(Key key);
  void Erase(size_t index);
  void MoveCaret(size_t to);
  void OnEdited();
  void Show();
  void ShowCaret();
  void KeepInSight(const Rect& caret);
  void Blink();

  std::vector<std::string> characters_;
  size_t caretAt_ = 0;  // the character before which it stands
  Ref<Image> caret_;
  double caretMovedAt_ = 0;
  std::string textBefore_;
  // The label's own, while text that is too long is shifted.
  Vec4 labelMargins_{0};
  float labelAlpha_ = 1;
  bool focused_ = false, cancelled_ = false;
};

}  // namespace Engine
