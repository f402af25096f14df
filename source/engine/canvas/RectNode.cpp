/*
 * Places rectangles lazily. The setters only store a value and mark the node, and its parents
 * learn that something below them has changed. UpdateLayout then works from the top down, because
 * the size, transform, tint and clip area of a node are computed from those of its parent. Queries
 * such as Size and ToScreen go through EnsureLaidOut first, so they can trigger a layout in the
 * middle of a frame. Layout components run after their node has its size and before its children
 * are placed. ReadPlacement applies the fields of a template through the same setters.
 */
#include "engine/canvas/RectNode.h"

#include <glm/gtc/quaternion.hpp>

#include "engine/base/MustHold.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Canvases.h"
#include "engine/canvas/Graphic.h"
#include "engine/scene/World.h"

namespace Engine {
namespace {

// Reaches from -1e6 to 1e6 on both axes, so intersecting it with an area of ordinary screen size
// leaves that area unchanged.
constexpr Rect kUnlimitedArea{-1e6f, -1e6f, 2e6f, 2e6f};

// Sets a flag to true, and back to false when this object is destroyed.
class ScopedFlag {
 public:
  explicit ScopedFlag(bool& flag) : flag_(flag) { flag_ = true; }
  ~ScopedFlag() { flag_ = false; }
  ScopedFlag(const ScopedFlag&) = delete;
  ScopedFlag& operator=(const ScopedFlag&) = delete;

 private:
  bool& flag_;
};

Affine TransformOf(Vec2 offset, Vec2 scale, Vec3 degrees) {
  if (degrees == Vec3(0)) return {{scale.x, 0}, {0, scale.y}, offset};
  const glm::mat3 turn = glm::mat3_cast(Quat(glm::radians(degrees)));
  // Dropping z from the turned axes gives a flat projection. A turn of 60 degrees around y
  // shortens the x axis to cos 60° = 0.5, so the rectangle looks half as wide.
  return {Vec2(turn[0]) * scale.x, Vec2(turn[1]) * scale.y, offset};
}

}  // namespace

RectNode::~RectNode() = default;

void RectNode::MarkMoved() {
  moved_ = true;
  MarkParentsForLayout();
}

void RectNode::MarkParentsForLayout() {
  // UpdateLayout skips a node without any mark, so each parent needs one for the change to be
  // found from above. The walk can stop at a marked parent, because marking it has also marked the
  // parents above it.
  for (RectNode* node = ParentRect(); node && !node->hasMovedDescendant_; node = node->ParentRect()) {
    node->hasMovedDescendant_ = true;
  }
}

void RectNode::MarkContentChanged() {
  // While the layouts of this node run, they resize its children, and each resize calls this
  // function. Ignoring those calls keeps a layout from requesting itself again.
  if (layoutComponents_.empty() || isRunningLayouts_) return;
  contentChanged_ = true;
  MarkParentsForLayout();
  // A node that fits its content may get a new size from this change, and the layout of its parent
  // depends on that size.
  if (fitsContent_ && ParentRect()) ParentRect()->MarkContentChanged();
}

void RectNode::SetAnchors(Vec2 min, Vec2 max) {
  if (anchorMin_ == min && anchorMax_ == max) return;
  anchorMin_ = min;
  anchorMax_ = max;
  MarkMoved();
}

void RectNode::SetPivot(Vec2 pivot) {
  if (pivot_ == pivot) return;
  pivot_ = pivot;
  if (graphic_) graphic_->MarkChanged();  // quads are built relative to the pivot
  MarkMoved();
}

void RectNode::SetPosition(Vec2 position) {
  if (position_ == position) return;
  position_ = position;
  MarkMoved();
}

void RectNode::SetSize(Vec2 size) {
  const bool stretches = anchorMin_ != anchorMax_ && ParentRect();
  // The distance between the anchors already supplies a part of the size. With anchors at 0 and 1
  // in a parent 800 wide, a width of 900 is stored as 100.
  SetSizeRelativeToAnchors(stretches ? size - (anchorMax_ - anchorMin_) * ParentRect()->Size() : size);
}

void RectNode::SetSizeRelativeToAnchors(Vec2 relativeSize) {
  if (sizeRelativeToAnchors_ == relativeSize) return;
  sizeRelativeToAnchors_ = relativeSize;
  MarkMoved();
  if (ParentRect()) ParentRect()->MarkContentChanged();
}

void RectNode::SetRect(const Rect& areaInParent) {
  SetAnchor({0, 0});
  SetSizeRelativeToAnchors(areaInParent.Size());
  // The position places the pivot, not the corner. An area with x = 10 and width 100 gives the
  // position 60 for the pivot 0.5.
  SetPosition(Vec2(areaInParent.x, areaInParent.y) + pivot_ * areaInParent.Size());
}

Vec2 RectNode::Size() const {
  EnsureLaidOut();
  return size_;
}

void RectNode::SetInsets(float left, float bottom, float right, float top) {
  SetAnchors({0, 0}, {1, 1});
  SetSizeRelativeToAnchors({-left - right, -bottom - top});
  // For example, left 10, right 30 and pivot 0.5 give a relative width of -40 and the position 5 -
  // 15 = -10. In a parent 200 wide, the pivot is then at 90 and the width is 160, so the rectangle
  // reaches from 10 to 170.
  SetPosition(Vec2(left, bottom) * (Vec2(1) - pivot_) - Vec2(right, top) * pivot_);
}

void RectNode::SetScale(Vec2 scale) {
  if (scale_ == scale) return;
  scale_ = scale;
  MarkMoved();
}

void RectNode::SetExtraScale(float factorOnTopOfScale) {
  if (extraScale_ == factorOnTopOfScale) return;
  extraScale_ = factorOnTopOfScale;
  MarkMoved();
}

void RectNode::SetRotation(Vec3 degrees) {
  if (rotation_ == degrees) return;
  rotation_ = degrees;
  MarkMoved();
}

// Opacity and tint count as movement because UpdateSizeAndTransform also computes the total tint,
// which the nodes below inherit.
void RectNode::SetOpacity(float opacity) {
  if (opacity_ == opacity) return;
  opacity_ = opacity;
  MarkMoved();
}

void RectNode::SetTint(const Color& tint) {
  if (tint_ == tint) return;
  tint_ = tint;
  MarkMoved();
}

void RectNode::SetClipping(std::optional<Vec4> insets) {
  clipping_ = insets;
  MarkMoved();
}

bool RectNode::IsInteractable() const {
  // The answer is looked up on each call and not stored by the layout, which is why
  // SetInteractable doesn't mark anything.
  for (const RectNode* node = this; node; node = node->ParentRect()) {
    if (!node->interactable_) return false;
  }
  return true;
}

Rect RectNode::LocalRect() const {
  const Vec2 size = Size();
  return {-pivot_.x * size.x, -pivot_.y * size.y, size.x, size.y};
}

const Affine& RectNode::ToScreen() const {
  EnsureLaidOut();
  return toScreen_;
}

void RectNode::SetScreenPosition(Vec2 pixels) {
  const RectNode* parent = ParentRect();
  if (!parent) return;
  // Both points are converted to the parent's coordinates, so their difference is the necessary
  // shift whatever the anchors are. A root has no parent to be moved in and stays where it is.
  SetPosition(position_ + parent->FromScreen(pixels) - parent->FromScreen(ScreenPosition()));
}

Rect RectNode::ScreenRect() const {
  const Rect local = LocalRect();
  const Affine& toScreen = ToScreen();
  // After a rotation, any of the four corners can be the outermost one on a side.
  const std::array<Vec2, 4> corners{
      toScreen.Apply({local.x, local.y}), toScreen.Apply({local.Right(), local.y}),
      toScreen.Apply({local.Right(), local.Top()}), toScreen.Apply({local.x, local.Top()})};
  Vec2 bottomLeft = corners[0], topRight = corners[0];
  for (const Vec2 corner : corners) {
    bottomLeft = glm::min(bottomLeft, corner);
    topRight = glm::max(topRight, corner);
  }
  return {bottomLeft.x, bottomLeft.y, topRight.x - bottomLeft.x, topRight.y - bottomLeft.y};
}

bool RectNode::ContainsScreenPoint(Vec2 pixels) const {
  return LocalRect().Contains(FromScreen(pixels));
}

const Color& RectNode::TotalTint() const {
  EnsureLaidOut();
  return totalTint_;
}

const Rect& RectNode::ClipRect() const {
  EnsureLaidOut();
  return clipRect_;
}

void RectNode::SetParent(Node& parent) {
  Node::SetParent(parent);
  MarkMoved();
}

void RectNode::SetParentKeepingPlace(RectNode& parent) {
  // These values must be read before SetParent, because afterwards the queries would answer for
  // the new parent.
  const Vec2 place = ScreenPosition(), size = Size();
  const Vec2 oldAxis = ParentRect() ? ParentRect()->ToScreen().xAxis : Vec2(1, 0);
  const Vec2 newAxis = parent.ToScreen().xAxis;
  SetParent(parent);
  SetAnchor({0.5f, 0.5f});
  SetSize(size);
  // Compensates for the different scales of the parents: if the old x axis has length 2 and the
  // new one length 1, the scale is doubled. The lower limit prevents a division by zero under a
  // parent scaled to 0.
  SetScale(scale_ * (glm::length(oldAxis) / std::max(glm::length(newAxis), 1e-6f)));
  SetTurn(Turn() + glm::degrees(std::atan2(oldAxis.y, oldAxis.x) - std::atan2(newAxis.y, newAxis.x)));
  // This must come last, because it measures the shift from the place where the new parent and
  // anchor have put the node.
  SetScreenPosition(place);
}

void RectNode::OnTreeChanged() {
  // MarkParentsForLayout starts at the parent, so this node has to mark itself for UpdateLayout to
  // go down to its children.
  hasMovedDescendant_ = true;
  MarkParentsForLayout();
  MarkContentChanged();
  if (World::Exists()) GetWorld().Get<Canvases>().MarkTreeChanged();
}

// Positions and sizes can be requested during a frame, before the regular layout. In that case this function
// lays out the outermost node that has changed, either this node or one of its parents, with everything below
// it.
void RectNode::EnsureLaidOut() const {
  const RectNode* outermost = nullptr;
  for (const RectNode* node = this; node; node = node->ParentRect()) {
    // The last match on the way up wins. Starting at a lower node would place it by outdated
    // values of a parent.
    if (node->moved_ || node->contentChanged_) outermost = node;
  }
  if (!outermost) return;
  const_cast<RectNode*>(outermost)->UpdateLayout(false);
  // UpdateLayout has reset the flags by which Canvases notices changes.
  if (World::Exists()) GetWorld().Get<Canvases>().MarkChanged();
}

void RectNode::LayOutNow() {
  EnsureLaidOut();
  // EnsureLaidOut does nothing if only nodes further down have changed. This second pass reaches
  // them through hasMovedDescendant_.
  UpdateLayout(false);
  if (World::Exists()) GetWorld().Get<Canvases>().MarkChanged();
}

void RectNode::UpdateLayout(bool parentMoved) {
  // The flags are cleared before the work starts, so that changes made by layout components during
  // the work can set them again.
  bool moved = std::exchange(moved_, false) || parentMoved;
  if (!moved && !contentChanged_ && !hasMovedDescendant_) return;
  hasMovedDescendant_ = false;
  const bool resized = moved && UpdateSizeAndTransform();
  // The exchange stands first so that contentChanged_ is cleared even if the node was resized. If
  // the layouts change this rectangle, all children must be placed again, hence `moved`.
  if ((std::exchange(contentChanged_, false) || resized) && RunLayoutsAndCheckIfThisNodeMoved()) moved = true;
  for (size_t i = 0; i < Children().size(); ++i) static_cast<RectNode*>(Children()[i])->UpdateLayout(moved);
}

bool RectNode::RunLayoutsAndCheckIfThisNodeMoved() {
  // A layout that changes its own size must run again; usually one round is enough.
  constexpr int kMaxRounds = 3;
  bool hasMovedInAnyRound = false;
  const ScopedFlag runningLayouts(isRunningLayouts_);
  for (int round = 0; round < kMaxRounds && !layoutComponents_.empty(); ++round) {
    for (size_t i = 0; i < layoutComponents_.size(); ++i) {
      if (layoutComponents_[i] && layoutComponents_[i]->IsEnabled())
        layoutComponents_[i]->CallOnLayoutCatchingExceptions();
    }
    // The flag was cleared before the round, so it's set now only if a layout has changed this
    // node. When a layout fits the node to its content, the first round typically changes the size
    // and the second finds nothing to do.
    const bool hasMovedInThisRound = std::exchange(moved_, false);
    if (!hasMovedInThisRound) break;
    UpdateSizeAndTransform();
    hasMovedInAnyRound = true;
  }
  return hasMovedInAnyRound;
}

bool RectNode::UpdateSizeAndTransform() {
  const Vec2 oldSize = size_;
  if (const RectNode* parent = ParentRect()) {
    PlaceInParent(*parent);
  } else {
    PlaceAsRoot();
  }
  if (extraScale_ != 1) {
    const Vec2 centre = (Vec2(0.5f) - pivot_) * size_;
    // The offset keeps the centre in place. With pivot 0, width 100 and factor 1.1, the centre is
    // at 50 and the offset is -5, so the rectangle reaches from -5 to 105. `size_` stays the same,
    // so the effect doesn't cause a new layout of the content.
    const Affine scaleAboutCentre{{extraScale_, 0}, {0, extraScale_}, centre * (1 - extraScale_)};
    toScreen_ = toScreen_.After(scaleAboutCentre);
  }
  // Clipping needs the final transform, including the extra scale.
  if (clipping_) ApplyClipping(*clipping_);
  // One check of the sum is enough, because a NaN or an infinity in any term makes the whole sum
  // non-finite.
  MustHold(std::isfinite(toScreen_.offset.x + toScreen_.offset.y + size_.x + size_.y));
  const bool resized = size_ != oldSize;
  if (graphic_) graphic_->OnMovedOrResized(resized);
  return resized;
}

// Reads the computed fields of the parent directly, so the parent must have been laid out before.
void RectNode::PlaceInParent(const RectNode& parent) {
  const Vec2 lowAnchor = anchorMin_ * parent.size_, highAnchor = anchorMax_ * parent.size_;
  size_ = highAnchor - lowAnchor + sizeRelativeToAnchors_;
  const Vec2 offset =
      lowAnchor + (highAnchor - lowAnchor) * pivot_ + position_ - parent.pivot_ * parent.size_;
  toScreen_ = parent.toScreen_.After(TransformOf(offset, scale_, rotation_));
  totalTint_ = parent.totalTint_ * tint_.WithAlpha(tint_.a * opacity_);
  clipRect_ = parent.clipRect_;
}

void RectNode::PlaceAsRoot() {
  const auto [size, toScreen] =
      canvas_ ? canvas_->CalculateRootPlacement(sizeRelativeToAnchors_)
              : Canvas::RootPlacement{sizeRelativeToAnchors_, {.offset = sizeRelativeToAnchors_ * pivot_}};
  size_ = size;
  toScreen_ = toScreen.After(TransformOf({0, 0}, scale_, rotation_));
  totalTint_ = tint_.WithAlpha(tint_.a * opacity_);
  clipRect_ = kUnlimitedArea;
}

void RectNode::ApplyClipping(const Vec4& insets) {
  const Rect visible{-pivot_.x * size_.x + insets.x, -pivot_.y * size_.y + insets.y,
                     size_.x - insets.x - insets.z, size_.y - insets.y - insets.w};
  const Vec2 a = toScreen_.Apply({visible.x, visible.y}),
             b = toScreen_.Apply({visible.Right(), visible.Top()});
  // A negative scale can swap the corners, so they are sorted first. The intersection with the
  // inherited area means that a node can only narrow what its parents leave visible.
  const Vec2 low = glm::min(a, b), high = glm::max(a, b);
  clipRect_ = clipRect_.Intersection({low.x, low.y, high.x - low.x, high.y - low.y});
}

void RectNode::ReadPlacement(const Json& json, JsonReader& reader) {
  if (!json.is_object()) return reader.ReportProblem("\"rect\" is not an object");
  const auto setInsets = [this](Vec4 insets) {
    const Vec2 min = anchorMin_, max = anchorMax_;
    SetInsets(insets.x, insets.y, insets.z, insets.w);
    // SetInsets has moved the anchors to the edges of the parent. If the template defines an area by two
    // different anchors, restore them, so that the insets are distances from the edges of this area.
    if (min != max) SetAnchors(min, max);
  };
  for (const auto& [name, value] : json.items()) {
    // Starts from the given value, lets the reader fill it in and passes the result to the setter,
    // so that templates mark the node just as code does.
    const auto read = [&, &name = name, &value = value]<class T>(T present, auto apply) {
      reader.ReadNestedValue("rect." + name, value, present);
      apply(present);
    };
    const bool isNumber = value.is_number();
    // Four numbers set two separate anchors. Any other value is read as one point for both.
    if (name == "anchor" && value.is_array() && value.size() == 4) {
      read(Vec4(anchorMin_, anchorMax_), [this](Vec4 a) { SetAnchors({a.x, a.y}, {a.z, a.w}); });
    } else if (name == "anchor") {
      read(anchorMin_, [this](Vec2 point) { SetAnchor(point); });
    } else if (name == "pivot") {
      read(pivot_, [this](Vec2 pivot) { SetPivot(pivot); });
    } else if (name == "position") {
      read(position_, [this](Vec2 position) { SetPosition(position); });
    } else if (name == "size") {
      // This is the size relative to the anchors, so it's the actual size only if both anchors are
      // the same.
      read(sizeRelativeToAnchors_, [this](Vec2 size) { SetSizeRelativeToAnchors(size); });
    } else if (name == "inset" && isNumber) {
      read(0.f, [&](float all) { setInsets(Vec4(all)); });
    } else if (name == "inset") {
      read(Vec4(0), setInsets);
    } else if (name == "scale" && isNumber) {
      // A single number sets both axes; the current x scale is just the starting value.
      read(scale_.x, [this](float scale) { SetScale(scale); });
    } else if (name == "scale") {
      read(scale_, [this](Vec2 scale) { SetScale(scale); });
    } else if (name == "turn") {
      read(rotation_.z, [this](float degrees) { SetTurn(degrees); });
    } else if (name == "opacity") {
      read(opacity_, [this](float opacity) { SetOpacity(opacity); });
    } else if (name == "interactable") {
      read(interactable_, [this](bool interactable) { SetInteractable(interactable); });
    } else if (name == "clip") {
      read(0.f, [this](float inset) { SetClipping(Vec4(inset)); });
    } else {
      // An unknown name is reported, and the loop goes on with the remaining fields.
      reader.ReportProblem(fmt::format("\"rect\" has no field \"{}\"", name));
    }
  }
}

}  // namespace Engine
