/*
 * Lets a single index decide which switch is on and which page is active.
 */
#include "engine/canvas/Tabs.h"

namespace Engine {

void Tabs::OnCreate() {
  for (int i = 0; i < std::ssize(tabs); ++i) {
    tabs[i]->onClick.Subscribe(*this, [this, i] { Select(i); });
  }
  ShowSelectedTab();
}

void Tabs::Select(int index) {
  const bool changed = selected != index;
  selected = index;
  // Needed even for an unchanged index, because Switch::OnClick toggles the selected tab too.
  ShowSelectedTab();
  if (changed) onChange.Raise(index);
}

void Tabs::ShowSelectedTab() {
  for (int i = 0; i < std::ssize(tabs); ++i) tabs[i]->SetWithoutEvent(i == selected);
  for (int i = 0; i < std::ssize(pages); ++i) pages[i]->SetActive(i == selected);
}

}  // namespace Engine
