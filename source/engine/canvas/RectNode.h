#pragma once

#include <optional>

#include "engine/base/Json.h"
#include "engine/scene/Node.h"

namespace Engine {

class Canvas;
class Graphic;
class Widget;

// A node on a canvas: a rectangle that is placed relative to its parent rectangle. The y axis points up, and
// the position of a rectangle is the position of its pivot. On a canvas that fills the window and has no
// reference size, one unit is one screen pixel.
//
// In templates:
//
//   "rect": { "anchor": [0.5, 0.5], "pivot": [0.5, 0.5], "position": [0, 0], "size": [900, 600] }
//
// If "anchor" has four numbers (left, bottom, right, top), the rectangle stretches with its parent, and
// "size" is added to the distances between the anchors. The field "inset" also stretches the rectangle. It is
// the distance from these anchors or, without them, from the edges of the parent: one number for all sides,
// or four (left, bottom, right, top).
class RectNode final : public Node {
 public:
  RectNode() = default;
  ~RectNode() override;

  // The anchors are two points in the parent's rectangle, from (0, 0) at the bottom left to (1, 1) at the top
  // right. If they differ, this rectangle stretches with its parent.
  void SetAnchors(Vec2 min, Vec2 max);
  void SetAnchor(Vec2 point) { SetAnchors(point, point); }
  Vec2 AnchorMin() const { return anchorMin_; }
  Vec2 AnchorMax() const { return anchorMax_; }

  // The pivot is a point of this rectangle, from (0, 0) at the bottom left to (1, 1) at the top right.
  // SetPosition places this point, and the rectangle is scaled and rotated around it.
  void SetPivot(Vec2 pivot);
  Vec2 Pivot() const { return pivot_; }

  // The offset of the pivot from the anchor. If the lower and upper anchors differ, they form an area. The
  // offset is then measured from the pivot point of this area: for the pivot (0.5, 0.5), that is its centre.
  void SetPosition(Vec2 position);
  Vec2 Position() const { return position_; }

  // The size after layout. If the rectangle stretches with its parent, it keeps the size from SetSize only
  // until the size of the parent changes.
  void SetSize(Vec2 size);
  Vec2 Size() const;
  // Places this rectangle at an area of the parent, measured from the parent's bottom left corner.
  void SetRect(const Rect& areaInParent);
  // Stretches this rectangle with its parent, at these distances from the parent's edges.
  void SetInsets(float left, float bottom, float right, float top);
  void FillParent() { SetInsets(0, 0, 0, 0); }

  void SetScale(Vec2 scale);
  void SetScale(float scale) { SetScale(Vec2(scale)); }
  Vec2 Scale() const { return scale_; }
  // An additional factor for the scale, for temporary effects such as presses and pulses. It scales the
  // rectangle around its centre, not around its pivot.
  void SetExtraScale(float factorOnTopOfScale);
  float ExtraScale() const { return extraScale_; }

  // The rotation around each axis in degrees. With x or y, the rectangle looks tilted away from the viewer.
  void SetRotation(Vec3 degrees);
  Vec3 Rotation() const { return rotation_; }
  void SetTurn(float degrees) { SetRotation({rotation_.x, rotation_.y, degrees}); }
  float Turn() const { return rotation_.z; }

  // Opacity, tint, interactability and clipping also apply to all nodes below this one.
  void SetOpacity(float opacity);
  float Opacity() const { return opacity_; }
  // The tint is multiplied with the colours of the graphics.
  void SetTint(const Color& tint);
  const Color& Tint() const { return tint_; }
  void SetInteractable(bool interactable) { interactable_ = interactable; }
  bool IsInteractable() const;
  // Hides everything that lies outside this rectangle, reduced by the insets (left, bottom, right, top). With
  // nullopt, nothing is hidden.
  void SetClipping(std::optional<Vec4> insets);

  // LocalRect is this rectangle relative to its pivot. ToScreen transforms such local positions to screen
  // pixels.
  Rect LocalRect() const;
  const Affine& ToScreen() const;
  Vec2 ScreenPosition() const { return ToScreen().offset; }
  void SetScreenPosition(Vec2 pixels);
  // Returns the bounding box of this rectangle on the screen.
  Rect ScreenRect() const;
  Vec2 FromScreen(Vec2 pixels) const { return ToScreen().ApplyInverse(pixels); }
  bool ContainsScreenPoint(Vec2 pixels) const;
  // TotalTint and TotalOpacity combine the values of this node and all its parents. ClipRect is the part of
  // the screen in which this node is visible.
  const Color& TotalTint() const;
  float TotalOpacity() const { return TotalTint().a; }
  const Rect& ClipRect() const;

  RectNode* ParentRect() const { return ParentOfSameClass<RectNode>(); }
  // Lays out this node and everything below it immediately instead of at the end of the frame. You don't need
  // it before asking for sizes and positions on the screen, because these are always up to date.
  void LayOutNow();

  void SetParent(Node& parent) override;
  // Changes the parent and keeps the position, size and rotation on the screen.
  void SetParentKeepingPlace(RectNode& parent);

  void ReadPlacement(const Json& json, JsonReader& reader);

 protected:
  std::unique_ptr<Node> MakeNodeOfSameClass() const override { return std::make_unique<RectNode>(); }
  // Accepts only RectNodes as children, because the code for canvases casts children to RectNode without a
  // check.
  bool CanHaveChild(const Node& child) const override { return typeid(child) == typeid(RectNode); }
  void OnTreeChanged() override;

 private:
  friend class Canvas;
  friend class Canvases;
  friend class FitToContent;
  friend class Graphic;
  friend class Widget;

  void SetSizeRelativeToAnchors(Vec2 relativeSize);
  void MarkMoved();
  void MarkParentsForLayout();
  // Call this when something has changed that a layout depends on: the children, the size of a child, or the
  // content of a graphic.
  void MarkContentChanged();
  void EnsureLaidOut() const;
  // Updates the layout of this node and of the nodes below it, as far as necessary.
  void UpdateLayout(bool parentMoved);
  // Computes the position and size of this node. Returns whether its size has changed.
  bool UpdateSizeAndTransform();
  void PlaceInParent(const RectNode& parent);
  void PlaceAsRoot();
  void ApplyClipping(const Vec4& insets);
  // Lets the layout components of this node arrange its children. Returns whether they have also changed this
  // rectangle itself.
  bool RunLayoutsAndCheckIfThisNodeMoved();

  Vec2 anchorMin_{0.5f, 0.5f}, anchorMax_{0.5f, 0.5f}, pivot_{0.5f, 0.5f};
  Vec2 position_{0, 0}, sizeRelativeToAnchors_{100, 100}, scale_{1, 1};
  Vec3 rotation_{0, 0, 0};
  float extraScale_ = 1, opacity_ = 1;
  Color tint_;
  bool interactable_ = true;
  bool moved_ = true, hasMovedDescendant_ = true, contentChanged_ = false, isRunningLayouts_ = false;
  bool fitsContent_ = false;  // true if a FitToContent sets the size of this node
  std::optional<Vec4> clipping_;

  // Computed by UpdateSizeAndTransform.
  Vec2 size_{0, 0};
  Color totalTint_;
  Affine toScreen_;
  Rect clipRect_;

  Graphic* graphic_ = nullptr;
  Canvas* canvas_ = nullptr;
  std::vector<Ref<Widget>> layoutComponents_;
};

}  // namespace Engine
