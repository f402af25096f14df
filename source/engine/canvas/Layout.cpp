/*
 * Does the work that all layouts share, and leaves measuring and placing to the subclass. OnLayout
 * passes the active children to Arrange, and WantedSize passes the same selection to ContentSize
 * and adds the margins.
 */
#include "engine/canvas/Layout.h"

namespace Engine {

void JsonCodec<Margins>::Read(JsonReader& reader, const Json& json, Margins& margins) {
  if (json.is_number_integer()) {
    margins = Margins(json.get<int>());
    return;
  }
  std::vector<int> edges;
  JsonCodec<std::vector<int>>::Read(reader, json, edges);
  if (edges.size() != 4) throw JsonProblem("expected a whole number or a list of four whole numbers");
  margins = {edges[0], edges[1], edges[2], edges[3]};
}

Json JsonCodec<Margins>::Write(const Margins& margins) {
  return {margins.left, margins.bottom, margins.right, margins.top};
}

void Layout::Rebuild() {
  MarkContentChanged();
  Self().LayOutNow();
}

void Layout::OnLayout() {
  Arrange(ShownChildren());
}

std::optional<Vec2> Layout::WantedSize(float) {
  return ContentSize(ShownChildren()) + margins.Size();
}

Layout::Children Layout::ShownChildren() const {
  Children shown;
  for (Node* child : Self().Children()) {
    if (child->IsActiveSelf()) shown.push_back(static_cast<RectNode*>(child));
  }
  return shown;
}

Rect Layout::AreaWithinMargins() const {
  const Vec2 size = Self().Size() - margins.Size();
  // The position is relative to the rectangle's bottom left corner, not to its pivot.
  return {static_cast<float>(margins.left), static_cast<float>(margins.bottom), size.x, size.y};
}

Rect Layout::AlignWithinMargins(Vec2 size) const {
  const Rect room = AreaWithinMargins();
  // Alignment divides up the spare space: with 300 units of room, a size of 100 and alignment 0.5,
  // the corner moves by 100. If the content is too large, the spare space is negative, and with
  // alignment 0 the content sticks out only at the right or top.
  const Vec2 corner = Vec2(room.x, room.y) + (room.Size() - size) * alignment;
  return {corner.x, corner.y, size.x, size.y};
}

}  // namespace Engine
