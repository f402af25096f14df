/*
 * Fills the panel with one row per text, places it next to a neighbour and reports the index that
 * was picked. Open copies the rows first, then places the panel, then shows the selected row and
 * fades in. It adds rows without removing earlier ones, so it is meant for a fresh copy of the
 * list. A pick and a tap outside both end in Close, which destroys the node.
 */
#include "engine/canvas/ChoiceList.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/canvas/Text.h"

namespace Engine {
namespace {

constexpr float kScreenMargin = 12;

}  // namespace

void ChoiceList::Open(const std::vector<std::string>& texts, int selected, const RectNode& neighbour) {
  constexpr double kFadeSeconds = 0.12, kScrollSeconds = 0;
  for (int i = 0; i < std::ssize(texts); ++i) {
    auto& newRow = row->Copy<Switch>(*view->content);
    newRow.Self().GetInChildren<Text>()->SetText(texts[i]);
    newRow.SetWithoutEvent(i == selected);
    newRow.onClick.Subscribe(*this, [this, i] { Choose(i); });
  }
  PlacePanelAboveOrBelow(neighbour);
  // An index such as -1 means that nothing is selected, so there is no row to show.
  const bool hasSelection = selected >= 0 && selected < std::ssize(texts);
  if (hasSelection) view->Show(view->content->Children()[selected]->As<RectNode>(), kScrollSeconds);
  FadeTo(*panel, 1, kFadeSeconds).From(0).InRealTime();
}

void ChoiceList::OnTap(const Pointer& pointer) {
  if (!panel->ContainsScreenPoint(pointer.position)) Close();
}

void ChoiceList::Choose(int index) {
  Close();
  onChoose.Raise(index);
}

// Places the panel below the neighbour, or above it if the panel doesn't fit below and there is more
// space above. A margin to the edge of the screen stays free.
void ChoiceList::PlacePanelAboveOrBelow(const RectNode& neighbour) {
  const Rect available = Self().LocalRect(), neighbourOnScreen = neighbour.ScreenRect();
  // The local rectangle needn't start at (0, 0). Without this offset, bottomLeft.y wouldn't be the
  // free height below the neighbour.
  const Vec2 origin(available.x, available.y);
  const Vec2 bottomLeft = Self().FromScreen({neighbourOnScreen.x, neighbourOnScreen.y}) - origin;
  const Vec2 topRight = Self().FromScreen({neighbourOnScreen.Right(), neighbourOnScreen.Top()}) - origin;
  // The height that the frame adds around the view. It stays the same however long the content is.
  const float frameHeight = panel->Size().y - view->Self().Size().y;
  const float wantedHeight = view->content->Size().y + frameHeight;
  const float spaceAbove = available.height - topRight.y - kScreenMargin;
  const float spaceBelow = bottomLeft.y - kScreenMargin;
  // Below wins if everything fits there, even if there is more space above. With a wanted height
  // of 300, 200 below and 250 above, the panel goes above and gets a height of 250.
  const bool isBelow = wantedHeight <= spaceBelow || spaceBelow >= spaceAbove;
  const float height = std::min(wantedHeight, isBelow ? spaceBelow : spaceAbove);
  const float panelBottom = isBelow ? bottomLeft.y - height : topRight.y;
  panel->SetRect({bottomLeft.x, panelBottom, topRight.x - bottomLeft.x, height});
}

}  // namespace Engine
