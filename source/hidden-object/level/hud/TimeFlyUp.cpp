#include "hidden-object/level/hud/TimeFlyUp.h"

#include "engine/canvas/CanvasMotions.h"
#include "hidden-object/level/hud/TimeDisplay.h"

namespace HiddenObject {

using namespace Engine;

void TimeFlyUp::Show(Vec2 screenPosition) {
  Self().SetActive(true);
  const RectNode& layer = *Self().ParentRect();
  const Rect screen = layer.LocalRect();
  const float halfWidth = Self().Size().x / 2, distanceFromEdge = 1.1f * halfWidth;
  Vec2 start = layer.FromScreen(screenPosition);
  if (start.x - halfWidth < screen.x) start.x = screen.x + distanceFromEdge;
  if (start.x + halfWidth > screen.Right()) start.x = screen.Right() - distanceFromEdge;
  Self().SetScreenPosition(layer.ToScreen().Apply(start));
  penaltyVal_txt->SetText(fmt::format("+{}", TimeDisplay::Instance()->getTimePenalty()));

  move_.Kill();
  fade_.Kill();
  move_ = MoveBy(Self(), {0, 0.09f * screen.height}, DURATION);
  fade_ =
      FadeTo(Self(), 0, DURATION).From(1).Eased(Ease::QuadEaseIn).OnEnd([this] { Self().SetActive(false); });
}

}  // namespace HiddenObject
