#include "hidden-object/level/hud/TimeFlyUp.h"

#include "engine/canvas/CanvasMotions.h"
#include "hidden-object/level/hud/TimeDisplay.h"

namespace HiddenObject {

using namespace Engine;

void TimeFlyUp::Show(Vec2 place) {
  Self().SetActive(true);
  const RectNode& layer = *Self().ParentRect();
  const Rect room = layer.LocalRect();
  const float half = Self().Size().x / 2;
  Vec2 start = layer.FromScreen(place);
  if (start.x - half < room.x) start.x = room.x + 1.1f * half;
  if (start.x + half > room.Right()) start.x = room.Right() - 1.1f * half;
  Self().SetScreenPosition(layer.ToScreen().Apply(start));
  penaltyVal_txt->SetText(fmt::format("+{}", TimeDisplay::Instance()->getTimePenalty()));

  move_.Kill();
  fade_.Kill();
  move_ = MoveBy(Self(), {0, 0.09f * room.height}, DURATION);
  fade_ =
      FadeTo(Self(), 0, DURATION).From(1).Eased(Ease::QuadEaseIn).OnEnd([this] { Self().SetActive(false); });
}

}  // namespace HiddenObject
