#include "engine/canvas/ChoiceList.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/canvas/Text.h"

namespace Engine {
namespace {

constexpr float kEdge = 12;

}  // namespace

void ChoiceList::Open(const std::vector<std::string>& texts, int selected, const RectNode& beside) {
  for (int i = 0; i < std::ssize(texts); ++i) {
    auto& choice = row->Copy<Switch>(*view->content);
    choice.Self().GetInChildren<Text>()->SetText(texts[i]);
    choice.SetSilently(i == selected);
    choice.onClick.Subscribe(*this, [this, i] { Choose(i); });
  }
  PlaceBeside(beside);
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
void ChoiceList::PlaceBeside(const RectNode& other) {
  const Rect screen = Self().LocalRect(), there = other.ScreenRect();
  const Vec2 low = Self().FromScreen({there.x, there.y}) - Vec2(screen.x, screen.y);
  const Vec2 high = Self().FromScreen({there.Right(), there.Top()}) - Vec2(screen.x, screen.y);
  const float frame = panel->Size().y - view->Self().Size().y;
  const float wanted = view->content->Size().y + frame;
  const float above = screen.height - high.y - kEdge, below = low.y - kEdge;
  const bool isBelow = wanted <= below || below >= above;
  const float height = std::min(wanted, isBelow ? below : above);
  panel->SetRect({low.x, isBelow ? low.y - height : high.y, high.x - low.x, height});
}

}  // namespace Engine
