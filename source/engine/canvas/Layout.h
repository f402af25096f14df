#pragma once

#include "engine/canvas/Widget.h"

namespace Engine {

// Distances kept free at the edges of a layout, in whole units. Written as one number or as left, bottom,
// right and top.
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

// Base of what arranges the children of a rectangle, whenever they or their sizes change. Hidden ones take no
// place.
class Layout : public Widget {
 public:
  Margins margins;
  // Where the children lie when there is room to spare: from 0, 0 at the bottom left to 1, 1.
  Vec2 alignment{0, 1};
  FIELDS(margins, alignment)

  std::optional<Vec2> WantedSize(float maxWidth) override;

  // Arranges all anew, now. Needed only after changing a field, or by those who can't wait for the frame to
  // end.
  void Rebuild();

 protected:
  void OnCreate() override { ArrangeChildren(); }
  void OnPlaced() override;

  using Children = std::vector<RectNode*>;
  // How much room the children take without the margins.
  virtual Vec2 ContentSize(const Children& shown) const = 0;
  virtual void Arrange(const Children& shown) = 0;

  // The rectangle without its margins.
  Rect Room() const;
  // Where in the room something of that size comes to lie.
  Rect Aligned(Vec2 size) const;

 private:
  Children ShownChildren() const;
};

}  // namespace Engine
