/*
 * Creates the copy of the template when the component is created, and later stretches it on
 * request, logging the widths.
 */
#include "hidden-object/presentation/spare/MetagameUIManager.h"

#include "engine/canvas/Canvases.h"
#include "engine/scene/World.h"

namespace HiddenObject {

using namespace Engine;

void MetagameUIManager::OnCreate() {
  // The template's root must be a RectNode, otherwise the cast gives null.
  dummy_ = dynamic_cast<RectNode*>(&Dummy->Copy(Self()));
  dummy_->SetPosition({0, 0});
}

void MetagameUIManager::visualiseTopOffset() {
  const float width = World::Current().Get<Canvases>().ScreenSize().x;
  ReportInformation("wid: {}", width);
  dummy_->SetPosition({0, 0});
  // Only the width changes; the height is kept.
  dummy_->SetSize({width, dummy_->Size().y});
  ReportInformation("{}", dummy_->Size().x);
}

}  // namespace HiddenObject
