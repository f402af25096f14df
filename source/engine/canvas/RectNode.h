#pragma once

#include <optional>

#include "engine/base/Json.h"
#include "engine/scene/Node.h"

namespace Engine {

class Canvas;
class Graphic;
class Widget;

// A node of a canvas: a rectangle placed in that of its parent. y grows upwards, positions are those of the
// pivot, and a screen-space canvas without scaling counts in screen pixels from the bottom left.
//
// In templates: "rect": { "anchor": [0.5, 0.5], "pivot": [0.5, 0.5], "position": [0, 0], "size": [900, 600]
// }. An anchor of four numbers [left, bottom, right, top] stretches with the parent; "inset" (one number or
// left, bottom, right, top) then gives the distances from its edges.
class RectNode final : public Node {
 public:
  RectNode() = default;
  ~RectNode() override;

  // Places in the parent's rectangle, 0..1, between which this one is held.
  void SetAnchors(Vec2 min, Vec2 max);
  void SetAnchor(Vec2 point) { SetAnchors(point, point); }
  Vec2 AnchorMin() const { return anchorMin_; }
  Vec2 AnchorMax() const { return anchorMax_; }

  // The point of this rectangle, 0..1, that is placed, and about which it is scaled and turned.
  void SetPivot(Vec2 pivot);
  Vec2 Pivot() const { return pivot_; }

  // Where the pivot is, measured from its place between the anchors.
  void SetPosition(Vec2 position);
  Vec2 Position() const { return position_; }

  // The laid-out size. Setting it changes what is added to the distance between the anchors.
  void SetSize(Vec2 size);
  Vec2 Size() const;
  // Takes this part of the parent, counted from its bottom left.
  void SetRect(const Rect& part);
  // Stretches over the parent, leaving these distances from its edges.
  void SetInsets(float left, float bottom, float right, float top);
  void Fill() { SetInsets(0, 0, 0, 0); }

  void SetScale(Vec2 scale);
  void SetScale(float scale) { SetScale(Vec2(scale)); }
  Vec2 Scale() const { return scale_; }
  // Grows or shrinks about the middle, on top of the scale: for presses, pulses and other passing effects.
  void SetSwell(float swell);
  float Swell() const { return swell_; }

  // Degrees about each axis; x and y make the rectangle look turned away.
  void SetRotation(Vec3 degrees);
  Vec3 Rotation() const { return rotation_; }
  void SetTurn(float degrees) { SetRotation({rotation_.x, rotation_.y, degrees}); }
  float Turn() const { return rotation_.z; }

  // These hold for everything below as well.
  void SetOpacity(float opacity);
  float Opacity() const { return opacity_; }
  // Multiplies the colours.
  void SetTint(const Color& tint);
  const Color& Tint() const { return tint_; }
  void SetInteractable(bool interactable) { interactable_ = interactable; }
  bool IsInteractable() const;
  // Hides what lies outside this rectangle less the insets (left, bottom, right, top); none shows everything.
  void SetClipping(std::optional<Vec4> insets);

  // The rectangle about its own pivot, and how that comes to lie on the screen, in pixels.
  Rect LocalRect() const;
  const Affine& ToScreen() const;
  Vec2 ScreenPosition() const { return ToScreen().offset; }
  void SetScreenPosition(Vec2 pixels);
  // The upright rectangle on the screen around all four corners.
  Rect ScreenRect() const;
  Vec2 FromScreen(Vec2 pixels) const { return ToScreen().ApplyInverse(pixels); }
  bool ContainsScreenPoint(Vec2 pixels) const;
  // The tint and opacity of this node and all its parents together, and what of the screen it may draw on.
  const Color& TotalTint() const;
  float TotalOpacity() const { return TotalTint().a; }
  const Rect& ClipRect() const;

  RectNode* ParentRect() const { return ParentOfKind<RectNode>(); }
  // Lays this out with all below it now rather than at the end of the frame. What is asked about places and
  // sizes is up to date without it.
  void LayOutNow();

  void SetParent(Node& parent) override;
  // Moves below another node and keeps its place, size and turn on the screen.
  void SetParentInPlace(RectNode& parent);

  void ReadPlacement(const Json& json, JsonReader& reader);

 protected:
  std::unique_ptr<Node> MakeChild() const override { return std::make_unique<RectNode>(); }
  // Only rectangles, which everything on a canvas relies on.
  bool CanHaveChild(const Node& child) const override { return typeid(child) == typeid(RectNode); }
  void OnTreeChanged() override;

 private:
  friend class Canvas;
  friend class Canvases;
  friend class FitToContent;
  friend class Graphic;
  friend class Widget;

  void SetAddedSize(Vec2 size);
  void MarkMoved();
  void MarkMovedAbove();
  // Something that a layout goes by has changed: the children, the size of one, or what a graphic shows.
  void MarkContentChanged();
  void EnsurePlaced() const;
  // Brings this node and everything below that needs it up to date.
  void Place(bool parentMoved);
  // True when that gives it another size.
  bool PlaceSelf();
  // Runs the layouts; true when they have changed this rectangle itself.
  bool Arrange();

  Vec2 anchorMin_{0.5f, 0.5f}, anchorMax_{0.5f, 0.5f}, pivot_{0.5f, 0.5f};
  Vec2 position_{0, 0}, addedSize_{100, 100}, scale_{1, 1};
  Vec3 rotation_{0, 0, 0};
  float swell_ = 1, opacity_ = 1;
  Color tint_;
  bool interactable_ = true;
  bool moved_ = true, movedBelow_ = true, contentChanged_ = false, arranging_ = false;
  bool fitsContent_ = false;  // its own size depends on what is in it
  std::optional<Vec4> clipping_;

  // Worked out by Place.
  Vec2 size_{0, 0};
  Color totalTint_;
  Affine toScreen_;
  Rect clipRect_;

  Graphic* graphic_ = nullptr;
  Canvas* canvas_ = nullptr;
  std::vector<Ref<Widget>> arrangers_;
};

}  // namespace Engine
