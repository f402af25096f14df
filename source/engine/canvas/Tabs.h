#pragma once

#include "engine/canvas/Switch.h"

namespace Engine {

// A row of tabs. Exactly one of the switches is on, and only the page that belongs to it is visible.
class Tabs : public Widget {
 public:
  std::vector<Ref<Switch>> tabs;
  std::vector<Ref<RectNode>> pages;  // in the order of the tabs; can be empty
  int selected = 0;
  Event<int> onChange;
  FIELDS(tabs, pages, selected, onChange)

  void Select(int index);

 private:
  void OnCreate() override;
  void ShowSelectedTab();
};

}  // namespace Engine
