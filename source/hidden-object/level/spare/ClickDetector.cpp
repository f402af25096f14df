/*
 * Collects the enlarged hit areas of the scene items once the background has more than ten
 * children, and then compares presses with them. The results only go to the log. Items added after
 * this moment aren't included until initialise() is called again.
 */
#include "hidden-object/level/spare/ClickDetector.h"

#include "hidden-object/level/rules/TapRules.h"
#include "hidden-object/level/scene/SceneImgItem.h"

namespace HiddenObject {

using namespace Engine;

void ClickDetector::OnFrame() {
  if (!initialised_ && bgImage->Children().size() > 10) initialise();
}

void ClickDetector::initialise() {
  ReportInformation("ClickDetector initialise");
  std::vector<SceneImgItem*> items;
  bgImage->GetAllInChildren(items);
  sceneItems_.clear();
  for (const SceneImgItem* item : items) {
    const HogSceneItemVO& layer = item->sceneItem();
    // The corner is derived from the centre, so an enlarged area grows equally on both sides.
    const Vec2 size = TapRules::HitAreaSize(layer.Area().Size(), minSize),
               corner = layer.Area().Centre() - size / 2.f;
    if (size.x != layer.Area().width) ReportInformation("Enlarging width of {}", layer.name);
    if (size.y != layer.Area().height) ReportInformation("Enlarging height of {}", layer.name);
    sceneItems_.emplace_back(Rect{corner.x, corner.y, size.x, size.y}, layer.name);
  }
  ReportInformation("BG image _wid {} | _hei: {}", Self().Size().x, Self().Size().y);
  initialised_ = true;
}

void ClickDetector::OnPress(const Pointer& pointer) {
  const float scale = bgImage->ToScreen().xAxis.x;
  ReportInformation("bgImage scale {}", scale);
  const Vec2 local = bgImage->FromScreen(pointer.position);
  // Converts from local coordinates, where y points up, to scene coordinates. If the local
  // rectangle's top is at 300, a press at y 100 becomes 200.
  const Vec2 point{local.x - bgImage->LocalRect().x, bgImage->LocalRect().Top() - local.y};
  ReportInformation("OnPointerDown ({}, {}) | scale : {}", point.x, point.y, scale);
  for (const auto& [area, name] : sceneItems_) {
    if (area.Contains(point)) ReportInformation("Clicked on {}", name);
  }
}

}  // namespace HiddenObject
