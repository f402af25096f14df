#include "hidden-object/level/scene/SceneWall.h"

namespace HiddenObject {

using namespace Engine;

namespace {

// Smallest width and height of a wall panel. If the gap beside the picture is narrower, the panel extends
// beyond the view and isn't squeezed.
constexpr Vec2 kMinPanelSize{150, 84};

}  // namespace

void SceneWall::FillSpaceAroundPicture(Vec2 viewSize, Vec2 pictureSize) {
  const Vec2 gap = (viewSize - pictureSize) / 2.f, panelSize = glm::max(gap, kMinPanelSize);
  left->SetRect({gap.x - panelSize.x, 0, panelSize.x, viewSize.y});
  right->SetRect({viewSize.x - gap.x, 0, panelSize.x, viewSize.y});
  bottom->SetRect({0, gap.y - panelSize.y, viewSize.x, panelSize.y});
  top->SetRect({0, viewSize.y - gap.y, viewSize.x, panelSize.y});
  for (const auto& side : {left, right}) side->SetActive(gap.x > 0.01f);
  for (const auto& side : {top, bottom}) side->SetActive(gap.y > 0.01f);
}

}  // namespace HiddenObject
