/*
 * Keeps a copy of the counts last shown and redraws when they differ from the current ones.
 * Nothing is drawn before the first explicit call.
 */
#include "hidden-object/level/hud/TotalAndFoundCounter.h"

#include "engine/canvas/CanvasMotions.h"

namespace HiddenObject {

using namespace Engine;

void TotalAndFoundCounter::OnFrame() {
  if (shown_ && (shown_->found != search.found || shown_->total != search.total)) AssignTotalAndFound();
}

void TotalAndFoundCounter::AssignTotalAndFound() {
  // This must come before the assignment to shown_, which is empty only on the first call.
  if (!shown_) AlphaTo(*txt, 1, 2).From(0).Eased(Ease::CubicEaseInOut);
  shown_ = search;
  txt->SetText(fmt::format("{}/{}", shown_->found, shown_->total));
}

}  // namespace HiddenObject
