/*
 * Shows a text by scaling up its node and starting a coroutine that later fades the text layers
 * and deactivates the node.
 */
#include "hidden-object/presentation/popups/BasePopOver.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/scene/Shared.h"
#include "hidden-object/presentation/kit/MeshTextProEffectUtil.h"

namespace HiddenObject {

using namespace Engine;

void BasePopOver::SetTextAndUndoFadeOut(Text& textLayer, const std::string& text) {
  MeshTextProEffectUtil::Reset(textLayer);
  textLayer.SetText(text);
}

void BasePopOver::ShowText(const std::string& text) {
  // The old coroutine must stop first, or it would fade and hide the new text on the old schedule.
  hideRoutine_.Stop();
  for (Motion& motion : motions_) motion.Kill();
  for (const auto& textLayer : {txt, txtInner}) {
    if (textLayer) SetTextAndUndoFadeOut(*textLayer, text);
  }
  Self().SetActive(true);
  motions_ = {ScaleTo(Self(), 1.f, 0.45).From(0.2f).Eased(Ease::BackEaseOut)};
  hideRoutine_ = StartRoutine(HideAfterDelay());
}

Routine BasePopOver::HideAfterDelay() {
  co_await Seconds{waitTime};
  motions_.push_back(MeshTextProEffectUtil::Hide(*txt, efxDuration));
  if (txtInner) motions_.push_back(MeshTextProEffectUtil::Hide(*txtInner, efxDuration));
  // Runs when the fade begins, 1.2 s into the routine, not when the node goes inactive 0.3 s
  // later.
  OnFadeOut();
  co_await Seconds{efxDuration};
  Self().SetActive(false);
}

}  // namespace HiddenObject
