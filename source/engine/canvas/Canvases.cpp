/*
 * Keeps the list of root canvases and turns their trees into a sorted list of graphics, from which
 * both drawing and hit testing work. A frame first lays out the roots and stops there if nothing
 * has changed. Otherwise it sorts the graphics if the tree has changed, updates their quads and
 * fills the draw list. TopmostAt walks the same sorted list backwards, so what is drawn last is
 * found first.
 */
#include "engine/canvas/Canvases.h"

#include <ranges>
#include <span>

#include "engine/canvas/Canvas.h"

namespace Engine {
namespace {

bool CanBeTappedAt(const Graphic& graphic, Vec2 pixels) {
  const RectNode& node = graphic.Self();
  if (!graphic.tapTarget || !graphic.IsActiveAndEnabled() || !node.ClipRect().Contains(pixels)) return false;
  const Affine& toScreen = node.ToScreen();
  // Such a node covers no area, and its transform has no inverse with which to convert the pixels.
  const bool isScaledToZero = toScreen.xAxis == Vec2(0) || toScreen.yAxis == Vec2(0);
  if (isScaledToZero) return false;
  const Vec2 local = node.FromScreen(pixels);
  return node.LocalRect().Grown(graphic.tapMargin).Contains(local) && graphic.IsHit(local);
}

}  // namespace

void Canvases::SetScreenSize(Vec2 pixels) {
  if (screenSize_ == pixels || pixels.x < 1 || pixels.y < 1) return;
  screenSize_ = pixels;
  // The size of a root canvas can depend on the screen, so the roots need a new layout.
  for (RectNode* root : roots_) root->MarkMoved();
}

void Canvases::RemoveRoot(RectNode& root) {
  // Does nothing to the list if the node was never a root, as with a canvas inside another one.
  std::erase(roots_, &root);
  MarkTreeChanged();
}

void Canvases::LayOutRoots() {
  // An index stays usable even if roots_ grows during an update, unlike an iterator.
  for (size_t i = 0; i < roots_.size(); ++i) {
    RectNode& root = *roots_[i];
    if (root.ParentRect()) continue;
    // Adds to the flag instead of assigning it, so that an unchanged root doesn't erase the change
    // of an earlier one.
    changed_ |= root.moved_ || root.hasMovedDescendant_ || root.contentChanged_;
    root.UpdateLayout(false);
  }
}

void Canvases::Layout() {
  LayOutRoots();
  if (!changed_) return;
  // Cleared before the work, so that a change marked during it leads to another update in the next
  // frame.
  changed_ = false;
  PrepareGraphics();
  drawList_.Begin(screenSize_, sceneBehindCanvases_);
  for (Graphic* graphic : sorted_) AddToDrawList(drawList_, *graphic);
  drawList_.BuildDrawCalls();
}

DrawList Canvases::DrawFiltered(const std::function<bool(const Graphic&)>& isWanted,
                                const MeshList* sceneBehindCanvases) {
  // This can set changed_ but never clears it, so the next Layout still rebuilds the main draw
  // list.
  LayOutRoots();
  PrepareGraphics();
  DrawList list;
  list.Begin(screenSize_, sceneBehindCanvases);
  for (Graphic* graphic : sorted_) {
    if (isWanted(*graphic)) AddToDrawList(list, *graphic);
  }
  list.BuildDrawCalls();
  return list;
}

// Updates the quads of all graphics before the first one is added to the draw list. That is faster than doing
// both for each graphic in turn.
void Canvases::PrepareGraphics() {
  if (treeChanged_) SortGraphics();
  for (Graphic* graphic : sorted_) {
    try {
      if (graphic->IsActiveAndEnabled()) graphic->UpdateQuads();
    } catch (...) {
      // Without quads, AddToDrawList skips this graphic, while the others are still drawn.
      graphic->screenQuads_.clear();
      graphic->ReportFailure("Draw");
    }
  }
}

void Canvases::SortGraphics() {
  treeChanged_ = false;
  layerCount_ = 0;
  for (RectNode* root : roots_) {
    // Such a node stays in roots_ but is reached through its parent; adding it here too would draw
    // it twice.
    const bool isNowPartOfAnotherCanvas = root->ParentRect() != nullptr;
    if (!isNowPartOfAnotherCanvas) AddGraphicsToLayer(*root, kNewLayer);
  }
  // Leaves out the old layers that are only kept for reuse.
  const std::span layers(layers_.data(), layerCount_);
  // The sort must be stable, so that layers of equal order stay in tree order.
  std::ranges::stable_sort(layers, {}, &Layer::order);
  sorted_.clear();
  for (const Layer& layer : layers)
    sorted_.insert(sorted_.end(), layer.graphics.begin(), layer.graphics.end());
}

// Adds the graphics of the node and its descendants in drawing order: parents before their children, and
// siblings in the order of the tree. A canvas with sortsItself starts a new layer.
void Canvases::AddGraphicsToLayer(RectNode& node, size_t layer) {
  if (!node.IsActive()) return;
  const Canvas* canvas = node.canvas_;
  if (canvas && !canvas->IsShown()) return;
  const bool hasOwnPlaceInDrawingOrder = canvas && canvas->sortsItself;
  const bool startsLayer = layer == kNewLayer || hasOwnPlaceInDrawingOrder;
  if (startsLayer) {
    // Changes only this call's copy, so later siblings of the node continue in the parent's layer.
    // If a root of order 0 has the children A, B and C, and B sorts itself with order 5, the
    // drawing order is A, C, B. Layers are passed as indices because emplace_back can move them in
    // memory.
    layer = layerCount_;
    ++layerCount_;
    if (layers_.size() < layerCount_) layers_.emplace_back();
    layers_[layer].order = canvas ? canvas->order : 0;
    layers_[layer].graphics.clear();
  }
  if (node.graphic_) layers_[layer].graphics.push_back(node.graphic_);
  for (Node* child : node.Children()) AddGraphicsToLayer(static_cast<RectNode&>(*child), layer);
}

void Canvases::AddToDrawList(DrawList& list, Graphic& graphic) {
  if (!graphic.IsActiveAndEnabled()) return;
  try {
    const Rect& clip = graphic.Self().clipRect_;
    const Rect screen{0, 0, screenSize_.x, screenSize_.y};
    const bool isVisible =
        !graphic.screenQuads_.empty() && graphic.bounds_.Overlaps(clip.Intersection(screen));
    if (!isVisible) return;
    const DrawList::Look look{graphic.GetTexture(), graphic.GetMaterial().get(), clip,
                              graphic.pixelEffects_.get()};
    graphic.Draw(list, look, graphic.screenQuads_, graphic.bounds_);
  } catch (...) {
    graphic.ReportFailure("Draw");
  }
}

RectNode* Canvases::TopmostAt(Vec2 pixels) {
  LayOutRoots();
  if (treeChanged_) SortGraphics();
  for (const Graphic* graphic : sorted_ | std::views::reverse) {
    if (!CanBeTappedAt(*graphic, pixels)) continue;
    const Canvas* canvas = graphic->Self().GetInParents<Canvas>();
    // If the canvas lets touches pass, the search goes on with the graphics beneath.
    if (canvas && canvas->receivesTouches) return &graphic->Self();
  }
  return nullptr;
}

Vec2 ScreenSize() {
  return World::Current().Get<Canvases>().ScreenSize();
}

}  // namespace Engine
