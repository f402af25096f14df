#pragma once

#include "engine/canvas/Switch.h"

namespace Engine {

// Keeps exactly one of several switches on, and shows the page that belongs to it.
class Tabs : public Widget {
 public:
  std::vector<Ref<Switch>> tabs;
  std::vector<Ref<RectNode>> pages;  // in the same order; may be none
  int selected = 0;
  Event<int> onChange;
  FIELDS(tabs, pages, selected, onChange)

  void Select(int index);

 private:
  void OnCreate() override;
  void Show();
};

}  // namespace Engine
