/*
 * Computes the initial scale of the picture and the slots of the tray. SizeOfAreaToKeepVisible()
 * yields an area that suits the last parameter of UnzoomedScale(). All functions work only on
 * their arguments and keep no state.
 */
#include "hidden-object/level/rules/LevelLayout.h"

#include "hidden-object/core/levels/SceneDocument.h"
#include "hidden-object/level/rules/PlayModeSchedule.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr Vec2 kBorderFractions{SceneDocument::UnsafeHBorderRatio, SceneDocument::UnsafeVBorderRatio};
constexpr float kMaxAspectOfPictureSlot =
    1.45f;  // largest ratio of width to height for the slots if the tray shows only pictures

int RowsInTray(int slotCount, PlayMode mode) {
  constexpr int kMinSlotsForTwoRows = 5;
  return IsModeWithOnlyItemNames(mode) && slotCount >= kMinSlotsForTwoRows ? 2 : 1;
}

Vec2 SlotSize(Vec2 cellSize, PlayMode mode) {
  const bool showsOnlyPictures = !IsModeWithOnlyItemNames(mode) && mode != PlayMode::MIXED;
  const float maxWidth = showsOnlyPictures ? cellSize.y * kMaxAspectOfPictureSlot : cellSize.x;
  return {std::min(cellSize.x, maxWidth), cellSize.y};
}

}  // namespace

float UnzoomedScale(Vec2 view, Vec2 scene, Vec2 areaToKeepVisible) {
  const Vec2 scaleToCover = view / glm::max(scene, Vec2(1));
  // A picture of 2000 x 1000 covers a view of 1000 x 1000 at scale 1. If 1600 x 800 must stay
  // visible, the scale drops to 0.625 and the picture no longer fills the height.
  return std::min(std::max(scaleToCover.x, scaleToCover.y), ScaleToFit(areaToKeepVisible, view));
}

Vec2 SizeOfAreaToKeepVisible(Vec2 scene, const std::vector<Rect>& items) {
  const Vec2 middle = scene / 2.f;
  Vec2 halfSize = middle - scene * kBorderFractions;
  for (const Rect& item : items)
    halfSize = glm::max(halfSize, glm::abs(item.Centre() - middle) + item.Size() / 2.f);
  return glm::min(halfSize * 2.f, scene);
}

std::vector<Rect> TraySlotRects(Vec2 traySize, int slotCount, PlayMode mode) {
  if (slotCount <= 0) return {};
  // Rounds up: five names in two rows need three columns, and the last place of the lower row
  // stays empty.
  const int rows = RowsInTray(slotCount, mode), columns = (slotCount + rows - 1) / rows;
  const Vec2 cellSize = traySize / Vec2(columns, rows), slotSize = SlotSize(cellSize, mode);
  const Vec2 marginInCell = (cellSize - slotSize) / 2.f;

  std::vector<Rect> rects;
  for (int slot = 0; slot < slotCount; ++slot) {
    // Slots are numbered from the top left, but y grows upwards, so the row is inverted.
    const int column = slot % columns, rowFromBottom = rows - 1 - slot / columns;
    const Vec2 bottomLeft = cellSize * Vec2(column, rowFromBottom) + marginInCell;
    rects.push_back({bottomLeft.x, bottomLeft.y, slotSize.x, slotSize.y});
  }
  return rects;
}

}  // namespace HiddenObject
