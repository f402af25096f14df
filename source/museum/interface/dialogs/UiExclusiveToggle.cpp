#include "museum/interface/dialogs/UiExclusiveToggle.h"

#include "engine/canvas/CanvasMotions.h"

namespace Vantorel::Museum {

using namespace Engine;

// The fade belongs to the other node, so it goes on when this one is switched off.
void UiExclusiveToggle::ShowAlt(bool shown) {
  fade_.Kill();
  if (!alt) return;
  if (shown) alt->SetActive(true);
  fade_ = FadeTo(*alt, shown ? 1 : 0, transitionTime).Eased(Ease::QuadEaseInOut).OnEnd([node = alt, shown] {
    node->SetActive(shown);
  });
}

}  // namespace Vantorel::Museum
