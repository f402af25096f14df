#pragma once

#include "engine/canvas/Widget.h"

namespace Engine {

// Keeps the proportions of its rectangle: as large as fits into the parent, or just large enough to cover it.
// The pivot says where it lies.
class KeepAspect : public Widget {
 public:
  float aspect = 1;  // width by height
  bool covers = false;
  FIELDS(aspect, covers)

  void SetAspect(float aspect);

 private:
  void OnCreate() override;
  void OnPlaced() override;
};

}  // namespace Engine
