#include "engine/canvas/ChoiceList.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/canvas/Text.h"

namespace Engine {
namespace {

constexpr float kScreenMargin = 12;

}  // namespace

void ChoiceList::Open(const std::vector<std::string>& texts, int selected, const RectNode& beside) {
  for (int i = 0; i < std::ssize(texts); ++i) {
    auto& choice = row->Copy<Switch>(*view->content);
    choice.Self().GetInChildren<Text>()->SetText(texts[i]);
    choice.SetWithoutEvent(i == selected);
    choice.onClick.Subscribe(*this, [this, i] { Choose(i); });
  }
  PlacePanelBeside(beside);
  if (selected >= 0 && selected < std::ssize(texts)) {
    view->Show(view->content->Children()[selected]->As<RectNode>(), 0);
  }
  FadeTo(*panel, 1, 0.12).From(0).InRealTime();
}

void ChoiceList::OnTap(const Pointer& pointer) {
  if (!panel->ContainsScreenPoint(pointer.position)) Close();
}

void ChoiceList::Choose(int index) {
  Close();
  onChoose.Raise(index);
}

// Places the panel below the other rectangle, or above it if the panel doesn't fit below and there is more
// space above. A margin to the edge of the screen stays free.
void ChoiceList::PlacePanelBeside(const RectNode& other) {
  const Rect screen = Self().LocalRect(), otherOnScreen = other.ScreenRect();
  const Vec2 low = Self().FromScreen({otherOnScreen.x, otherOnScreen.y}) - Vec2(screen.x, screen.y);
  const Vec2 high =
      Self().FromScreen({otherOnScreen.Right(), otherOnScreen.Top()}) - Vec2(screen.x, screen.y);
  const float frameHeight = panel->Size().y - view->Self().Size().y;
  const float wantedHeight = view->content->Size().y + frameHeight;
  const float spaceAbove = screen.height - high.y - kScreenMargin, spaceBelow = low.y - kScreenMargin;
  const bool isBelow = wantedHeight <= spaceBelow || spaceBelow >= spaceAbove;
  const float height = std::min(wantedHeight, isBelow ? spaceBelow : spaceAbove);
  panel->SetRect({low.x, isBelow ? low.y - height : high.y, high.x - low.x, height});
}

}  // namespace Engine
