#include "museum/interface/dialogs/UiExclusiveToggle.h"

#include "engine/canvas/CanvasMotions.h"

namespace Vantorel::Museum {

using namespace Engine;

// The animation belongs to the node `alt`, so it continues when this component's own node is deactivated.
void UiExclusiveToggle::FadePictureOfOffState(bool fadesIn) {
  fade_.Kill();
  if (!alt) return;
  if (fadesIn) alt->SetActive(true);
  fade_ =
      FadeTo(*alt, fadesIn ? 1 : 0, transitionTime).Eased(Ease::QuadEaseInOut).OnEnd([node = alt, fadesIn] {
        node->SetActive(fadesIn);
      });
}

}  // namespace Vantorel::Museum
