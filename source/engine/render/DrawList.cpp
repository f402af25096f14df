/*
 * Groups quads into batches that share one look, without changing which graphic covers which.
 * Begin resets the list and the overlap grid, Add puts a graphic into an old or new batch, and
 * BuildDrawCalls copies the quads, batch by batch, into one contiguous array. Until then, a batch
 * is a linked list of indices into graphics_, so joining an old batch moves no quads. The index of
 * a batch is also its place in the drawing order.
 */
#include "engine/render/DrawList.h"

namespace Engine {

// The y of `rect` grows upwards but that of `uv` grows downwards, so the bottom corners take
// uv.Top().
Quad Quad::Of(const Rect& rect, const Rect& uv, const PackedColor& color) {
  return {{{{{rect.x, rect.y}, {uv.x, uv.Top()}, color},
            {{rect.x, rect.Top()}, {uv.x, uv.y}, color},
            {{rect.Right(), rect.Top()}, {uv.Right(), uv.y}, color},
            {{rect.Right(), rect.y}, {uv.Right(), uv.Top()}, color}}}};
}

void DrawList::Begin(Vec2 screenSize, const MeshList* sceneBehindCanvases) {
  sceneBehindCanvases_ = sceneBehindCanvases;
  // The minimum of 1 prevents a division by zero in the next line.
  screenSize_ = glm::max(screenSize, Vec2(1));
  cellsPerPixel_ = static_cast<float>(kGrid) / screenSize_;
  for (Cell& cell : cells_) {
    cell.entries.clear();
    cell.lastBatch = -1;
  }
  graphics_.clear();
  batches_.clear();
}

// Positions off the screen are clamped to the border cells, so graphics that overlap there still
// share a cell. On a screen with a width of 1920, x = 300 gives 300 * 16 / 1920 = 2.5, which is
// column 2.
DrawList::GridCellRange DrawList::CellsOverlapping(const ScreenBounds& graphicBounds) const {
  const auto index = [](float rect, float perPixel) {
    return static_cast<int>(std::clamp(rect * perPixel, 0.f, static_cast<float>(kGrid - 1)));
  };
  return {index(graphicBounds.left, cellsPerPixel_.x), index(graphicBounds.bottom, cellsPerPixel_.y),
          index(graphicBounds.right, cellsPerPixel_.x), index(graphicBounds.top, cellsPerPixel_.y)};
}

bool DrawList::OverlapsGraphicOfLaterBatch(int batch, const ScreenBounds& graphicBounds,
                                           const GridCellRange& cells) const {
  const auto isLaterAndOverlaps = [&](const Cell::Entry& entry) {
    const ScreenBounds& other = entry.graphicBounds;
    return entry.batch > batch && other.left < graphicBounds.right && graphicBounds.left < other.right &&
           other.bottom < graphicBounds.top && graphicBounds.bottom < other.top;
  };
  for (int y = cells.bottom; y <= cells.top; ++y) {
    for (int x = cells.left; x <= cells.right; ++x) {
      const Cell& cell = cells_[y * kGrid + x];
      if (cell.lastBatch > batch && std::ranges::any_of(cell.entries, isLaterAndOverlaps)) return true;
    }
  }
  return false;
}

// Only the last batch with the same look is tried. For the looks A, B, A, the third graphic joins
// batch 0 unless it overlaps the graphic in batch 1. Otherwise the result is 2, one past the end,
// and Add creates that batch.
int DrawList::FindBatch(const Look& look, const ScreenBounds& graphicBounds,
                        const GridCellRange& cells) const {
  int sameLook = static_cast<int>(batches_.size()) - 1;
  while (sameLook >= 0 && batches_[sameLook].look != look) --sameLook;
  const bool mayJoin = sameLook >= 0 && !OverlapsGraphicOfLaterBatch(sameLook, graphicBounds, cells);
  return mayJoin ? sameLook : static_cast<int>(batches_.size());
}

void DrawList::AddToOverlapGrid(const GridCellRange& cells, const ScreenBounds& graphicBounds, int batch) {
  for (int y = cells.bottom; y <= cells.top; ++y) {
    for (int x = cells.left; x <= cells.right; ++x) {
      Cell& cell = cells_[y * kGrid + x];
      cell.entries.push_back({graphicBounds, batch});
      cell.lastBatch = std::max(cell.lastBatch, batch);
    }
  }
}

void DrawList::Add(const Look& look, std::span<const Quad> quads, const Rect& bounds) {
  const ScreenBounds graphicBounds{bounds.x, bounds.y, bounds.Right(), bounds.Top()};
  const GridCellRange cells = CellsOverlapping(graphicBounds);
  const int index = FindBatch(look, graphicBounds, cells);
  const bool isNewBatch = index == static_cast<int>(batches_.size());
  if (isNewBatch) batches_.push_back({look, kNoGraphic, kNoGraphic, 0});
  // Batch 0 can stay out of the grid, because searches look only for batches after an existing
  // one.
  const bool canHideEarlierBatch = index > 0;
  if (canHideEarlierBatch) AddToOverlapGrid(cells, graphicBounds, index);
  AppendToBatch(batches_[index], quads);
}

void DrawList::AppendToBatch(Batch& batch, std::span<const Quad> quads) {
  const int addedIndex = static_cast<int>(graphics_.size());
  graphics_.emplace_back(quads, kNoGraphic);
  const bool isFirstInBatch = batch.firstGraphic == kNoGraphic;
  if (isFirstInBatch) {
    batch.firstGraphic = addedIndex;
  } else {
    graphics_[batch.lastGraphic].nextInBatch = addedIndex;
  }
  batch.lastGraphic = addedIndex;
  batch.quadCount += quads.size();
}

void DrawList::BuildDrawCalls() {
  size_t totalQuads = 0;
  calls_.clear();
  for (const Batch& batch : batches_) {
    const size_t firstQuad = totalQuads;
    calls_.push_back({batch.look, firstQuad, batch.quadCount});
    totalQuads += batch.quadCount;
  }
  // The array gets its full size before the copying, because resizing it later could invalidate
  // `destination`. Batches with 3 and 2 quads start at 0 and 3.
  quads_.resize(totalQuads);
  Quad* destination = quads_.data();
  for (const Batch& batch : batches_) {
    int graphicIndex = batch.firstGraphic;
    while (graphicIndex != kNoGraphic) {
      const auto& [quadsOfGraphic, nextIndexInBatch] = graphics_[graphicIndex];
      destination = std::ranges::copy(quadsOfGraphic, destination).out;
      graphicIndex = nextIndexInBatch;
    }
  }
}

}  // namespace Engine
