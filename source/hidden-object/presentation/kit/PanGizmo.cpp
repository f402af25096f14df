#include "hidden-object/presentation/kit/PanGizmo.h"

#include "engine/canvas/CanvasMotions.h"

namespace HiddenObject {

using namespace Engine;

void PanGizmo::OnStart() {
  Self().SetAnchor({0.5f, baseMechanicTut ? 0.65f : 0.55f});
  MoveTo(*hand, hand->Position() * Vec2(-1, 1), 0.7).Eased(Ease::SineSwing).Loops(-1).BackAndForth();
  // In the first tutorial the hand has no time limit. The tutorial hides it when the player has moved the
  // picture.
  if (!baseMechanicTut) After(delayBySeconds, [this] { hide(); });
}

void PanGizmo::hide() {
  if (std::exchange(isHiding_, true)) return;
  FadeTo(Self(), 0, 1).OnEnd([this] { Self().Destroy(); });
}

}  // namespace HiddenObject
