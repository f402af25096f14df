#include "hidden-object/level/rules/LevelLayout.h"

#include "hidden-object/core/levels/SceneDocument.h"
#include "hidden-object/level/rules/ModeSchedule.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr Vec2 kBorderFractions{SceneDocument::UnsafeHBorderRatio, SceneDocument::UnsafeVBorderRatio};
constexpr float kMaxAspectOfPictureSlot =
    1.45f;  // largest ratio of width to height for a slot that shows a picture

}  // namespace

float UnzoomedScale(Vec2 view, Vec2 scene, Vec2 visibleArea) {
  const Vec2 scaleToCover = view / glm::max(scene, Vec2(1));
  return std::min(std::max(scaleToCover.x, scaleToCover.y), ScaleToFit(visibleArea, view));
}

Vec2 SizeOfVisibleArea(Vec2 scene, const std::vector<Rect>& items) {
  const Vec2 middle = scene / 2.f;
  Vec2 halfSize = middle - scene * kBorderFractions;
  for (const Rect& item : items)
    halfSize = glm::max(halfSize, glm::abs(item.Centre() - middle) + item.Size() / 2.f);
  return glm::min(halfSize * 2.f, scene);
}

std::vector<Rect> TraySlotRects(Vec2 tray, int slots, PlayMode mode) {
  if (slots <= 0) return {};
  const int rows = ShowsText(mode) && slots >= 5 ? 2 : 1, columns = (slots + rows - 1) / rows;
  const Vec2 step = tray / Vec2(columns, rows);
  Vec2 size = step;
  if (!ShowsText(mode) && mode != PlayMode::MIXED)
    size.x = std::min(size.x, size.y * kMaxAspectOfPictureSlot);

  std::vector<Rect> cells;
  for (int slot = 0; slot < slots; ++slot) {
    const Vec2 corner = step * Vec2(slot % columns, rows - 1 - slot / columns) + (step - size) / 2.f;
    cells.push_back({corner.x, corner.y, size.x, size.y});
  }
  return cells;
}

}  // namespace HiddenObject
