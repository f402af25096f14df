#include "museum/interface/dialogs/UiExclusiveToggle.h"

#include "engine/canvas/CanvasMotions.h"

namespace Vantorel::Museum {

using namespace Engine;

// The animation belongs to the node `alt`, so it continues when this component's own node is deactivated.
void UiExclusiveToggle::FadeAlternativeNode(bool shown) {
  fade_.Kill();
  if (!alt) return;
  if (shown) alt->SetActive(true);
  fade_ = FadeTo(*alt, shown ? 1 : 0, transitionTime).Eased(Ease::QuadEaseInOut).OnEnd([node = alt, shown] {
    node->SetActive(shown);
  });
}

}  // namespace Vantorel::Museum
