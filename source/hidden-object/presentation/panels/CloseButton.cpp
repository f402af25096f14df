/*
 * Places the button to the right of its resting position, slides it in once the panel starts, and
 * sends it back the same way when the panel closes.
 */
#include "hidden-object/presentation/panels/CloseButton.h"

#include "engine/canvas/CanvasMotions.h"

namespace HiddenObject {

using namespace Engine;

void CloseButton::OnCreate() {
  restingPos_ = Self().Position();
  // A button 80 units wide waits 160 units to the right.
  startingPos_ = restingPos_ + Vec2(2 * Self().Size().x, 0);
  Self().SetPosition(startingPos_);
  Ref(Self().Get<Button>())->onClick.Subscribe(*this, [this] { CallIfSet(onClicked); });
}

void CloseButton::OnStart() {
  moveTween_ = MoveTo(Self(), restingPos_, 0.4).Delay(1.2).Eased(Ease::BackEaseOut);
  fadeTween_ = FadeTo(label->Self(), 1, 0.4).From(0).Delay(1);
}

void CloseButton::Disable() {
  Self().SetInteractable(false);
  label->SetColor({0.5f, 0.5f, 0.5f, 0.4f});
}

void CloseButton::AnimateOut() {
  // The opening motions may still be running or waiting for their delay, and would then pull the
  // button back in.
  moveTween_.Kill();
  fadeTween_.Kill();
  moveTween_ = MoveTo(Self(), startingPos_, 0.4).Eased(Ease::BackEaseIn);
  fadeTween_ = FadeTo(label->Self(), 0, 0.4);
}

}  // namespace HiddenObject
