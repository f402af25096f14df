/*
 * Shows one random web and hides the others; a tap reports its screen position, fades the web and
 * later destroys the node.
 */
#include "hidden-object/level/spare/CobwebOld.h"

#include "engine/base/Random.h"
#include "engine/canvas/CanvasMotions.h"
#include "engine/scene/Shared.h"

namespace HiddenObject {

using namespace Engine;

void CobwebOld::OnStart() {
  btn->onClick.Subscribe(*this, &CobwebOld::onClicked);
  if (!webs.empty()) webImg_ = Shared<Random>().Pick(webs);
  for (const auto& web : webs) web->Self().SetActive(web == webImg_);
  webRT->SetSize({100, 100});
}

void CobwebOld::onClicked() {
  if (onItemClicked) onItemClicked(Self().ScreenPosition());
  if (webImg_) AlphaTo(*webImg_, 0, 0.8);
  // Waits longer than the fade of 0.8, so that the web doesn't vanish abruptly.
  After(1, [this] { Self().Destroy(); });
}

}  // namespace HiddenObject
