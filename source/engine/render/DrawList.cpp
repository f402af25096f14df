#include "engine/render/DrawList.h"

namespace Engine {

Quad Quad::Of(const Rect& place, const Rect& uv, const PackedColor& color) {
  return {{{{{place.x, place.y}, {uv.x, uv.Top()}, color},
            {{place.x, place.Top()}, {uv.x, uv.y}, color},
            {{place.Right(), place.Top()}, {uv.Right(), uv.y}, color},
            {{place.Right(), place.y}, {uv.Right(), uv.Top()}, color}}}};
}

void DrawList::Begin(Vec2 screenSize, const MeshList* world) {
  world_ = world;
  screenSize_ = glm::max(screenSize, Vec2(1));
  cellSize_ = screenSize_ / static_cast<float>(kGrid);
  for (Cell& cell : cells_) {
    cell.entries.clear();
    cell.lastBatch = -1;
  }
  pieces_.clear();
  batches_.clear();
}

template <class Visit>
void DrawList::VisitCells(const Rect& bounds, Visit visit) {
  const auto index = [](float place, float size) {
    return static_cast<int>(std::clamp(place / size, 0.f, static_cast<float>(kGrid - 1)));
  };
  const int left = index(bounds.x, cellSize_.x), right = index(bounds.Right(), cellSize_.x);
  const int bottom = index(bounds.y, cellSize_.y), top = index(bounds.Top(), cellSize_.y);
  for (int y = bottom; y <= top; ++y) {
    for (int x = left; x <= right; ++x) visit(cells_[y * kGrid + x]);
  }
}

// The last batch with something that the rectangle covers: it must be drawn no earlier than that.
int DrawList::LastBatchUnder(const Rect& bounds) {
  int last = 0;
  VisitCells(bounds, [&](const Cell& cell) {
    for (auto entry = cell.entries.rbegin(); entry != cell.entries.rend() && last < cell.lastBatch; ++entry) {
      if (entry->batch > last && entry->bounds.Overlaps(bounds)) last = entry->batch;
    }
  });
  return last;
}

int DrawList::BatchFor(const Look& look, int earliest) {
  for (int i = static_cast<int>(batches_.size()) - 1; i >= earliest; --i) {
    if (batches_[i].look == look) return i;
  }
  batches_.push_back({look, -1, -1, 0});
  return static_cast<int>(batches_.size()) - 1;
}

void DrawList::Add(const Look& look, std::span<const Quad> quads, const Rect& bounds) {
  const int index = BatchFor(look, LastBatchUnder(bounds));
  VisitCells(bounds, [&](Cell& cell) {
    Cell::Entry& entry = cell.entries.emplace_back();
    entry.bounds = bounds;
    entry.batch = index;
    cell.lastBatch = std::max(cell.lastBatch, index);
  });
  Batch& batch = batches_[index];
  const int piece = static_cast<int>(pieces_.size());
  pieces_.emplace_back(quads, -1);
  if (batch.last >= 0) pieces_[batch.last].next = piece;
  if (batch.first < 0) batch.first = piece;
  batch.last = piece;
  batch.quadCount += quads.size();
}

void DrawList::End() {
  size_t total = 0;
  calls_.clear();
  for (const Batch& batch : batches_) {
    calls_.push_back({batch.look, total, batch.quadCount});
    total += batch.quadCount;
  }
  quads_.resize(total);
  Quad* to = quads_.data();
  for (const Batch& batch : batches_) {
    for (int i = batch.first; i >= 0; i = pieces_[i].next) {
      to = std::copy(pieces_[i].quads.begin(), pieces_[i].quads.end(), to);
    }
  }
}

}  // namespace Engine
