#include "engine/canvas/Tabs.h"

namespace Engine {

void Tabs::OnCreate() {
  for (int i = 0; i < std::ssize(tabs); ++i) {
    tabs[i]->onClick.Subscribe(*this, [this, i] { Select(i); });
  }
  Show();
}

void Tabs::Select(int index) {
  const bool changed = selected != index;
  selected = index;
  Show();
  if (changed) onChange.Raise(index);
}

void Tabs::Show() {
  for (int i = 0; i < std::ssize(tabs); ++i) tabs[i]->SetWithoutEvent(i == selected);
  for (int i = 0; i < std::ssize(pages); ++i) pages[i]->SetActive(i == selected);
}

}  // namespace Engine
