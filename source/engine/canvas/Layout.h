#pragma once

#include "engine/canvas/Widget.h"

namespace Engine {

// The empty space at the edges of a layout, in whole units. JSON contains one number for all edges or a list
// with left, bottom, right and top.
struct Margins {
  int left = 0, bottom = 0, right = 0, top = 0;

  Margins() = default;
  Margins(int all) : Margins(all, all, all, all) {}
  Margins(int left, int bottom, int right, int top) : left(left), bottom(bottom), right(right), top(top) {}

  Vec2 Size() const { return {static_cast<float>(left + right), static_cast<float>(bottom + top)}; }
};

template <>
struct JsonCodec<Margins> {
  static void Read(JsonReader& reader, const Json& json, Margins& margins);
  static Json Write(const Margins& margins);
};

// Base class of layouts, which arrange the children of a rectangle each time the children or their sizes
// change. Inactive children take no space.
class Layout : public Widget {
 public:
  Margins margins;
  // The alignment of the children if there is more space than they need, from (0, 0) at the bottom left to
  // (1, 1) at the top right.
  Vec2 alignment{0, 1};
  FIELDS(margins, alignment)

  std::optional<Vec2> WantedSize(float maxWidth) override;

  // Arranges the children immediately. Call this only after changing a field, or if you need their new
  // positions before the end of the frame.
  void Rebuild();

 protected:
  void OnCreate() override { SubscribeToLayoutChanges(); }
  void OnLayout() override;

  using Children = std::vector<RectNode*>;
  // Returns the size that the children need, without the margins.
  virtual Vec2 ContentSize(const Children& shown) const = 0;
  virtual void Arrange(const Children& shown) = 0;

  // Returns the part of the rectangle within the margins.
  Rect AreaWithinMargins() const;
  // Returns a rectangle with this size, placed within the margins according to `alignment`.
  Rect AlignWithinMargins(Vec2 size) const;

 private:
  Children ShownChildren() const;
};

}  // namespace Engine
