#include "engine/render/DrawList.h"

namespace Engine {
namespace {

constexpr int kGrid = 16;
// How many calls back a graphic may look for one to join.
constexpr size_t kReach = 12;

}  // namespace

Quad Quad::Of(const Rect& place, const Rect& uv, const PackedColor& color) {
  return {{{{{place.x, place.y}, {uv.x, uv.Top()}, color},
            {{place.x, place.Top()}, {uv.x, uv.y}, color},
            {{place.Right(), place.Top()}, {uv.Right(), uv.y}, color},
            {{place.Right(), place.y}, {uv.Right(), uv.Top()}, color}}}};
}

void DrawList::Begin(Vec2 screenSize) {
  cellSize_ = glm::max(screenSize, Vec2(1)) / static_cast<float>(kGrid);
  pieces_.clear();
  batches_.clear();
}

DrawList::Cells DrawList::CellsOf(const Rect& bounds) const {
  const auto cell = [](float place, float size) {
    return static_cast<int>(std::clamp(place / size, 0.f, static_cast<float>(kGrid - 1)));
  };
  const int left = cell(bounds.x, cellSize_.x), right = cell(bounds.Right(), cellSize_.x);
  const int bottom = cell(bounds.y, cellSize_.y), top = cell(bounds.Top(), cellSize_.y);
  const uint64_t row = ((uint64_t{1} << (right - left + 1)) - 1) << left;
  Cells cells{};
  for (int y = bottom; y <= top; ++y) cells[y / 4] |= row << (y % 4 * kGrid);
  return cells;
}

size_t DrawList::BatchFor(const Look& look, const Cells& cells) {
  const size_t oldest = batches_.size() > kReach ? batches_.size() - kReach : 0;
  for (size_t i = batches_.size(); i-- > oldest;) {
    const Batch& batch = batches_[i];
    if (batch.look == look) return i;
    const bool touches = (batch.cells[0] & cells[0]) | (batch.cells[1] & cells[1]) |
                         (batch.cells[2] & cells[2]) | (batch.cells[3] & cells[3]);
    if (touches) break;
  }
  batches_.push_back({look, {}, -1, -1, 0});
  return batches_.size() - 1;
}

void DrawList::Add(const Look& look, const QuadList& quads, const Rect& bounds) {
  const Cells cells = CellsOf(bounds);
  Batch& batch = batches_[BatchFor(look, cells)];
  for (size_t i = 0; i < cells.size(); ++i) batch.cells[i] |= cells[i];
  const int piece = static_cast<int>(pieces_.size());
  pieces_.push_back({&quads, -1});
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
      to = std::copy(pieces_[i].quads->begin(), pieces_[i].quads->end(), to);
    }
  }
}

}  // namespace Engine
