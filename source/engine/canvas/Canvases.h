#pragma once

#include <functional>
#include <vector>

#include "engine/canvas/Graphic.h"
#include "engine/scene/System.h"

namespace Engine {

// Lays out and sorts all canvases of the world, collects what they draw, and finds the node under a finger.
// If nothing has changed, a frame costs almost no time.
class Canvases : public System {
 public:
  // Sizes below one pixel are ignored, because a window can temporarily have no size. The last layout is
  // kept.
  void SetScreenSize(Vec2 pixels);
  Vec2 ScreenSize() const { return screenSize_; }

  // Sets the 3D scene that is drawn behind all canvases; null for none.
  void SetSceneBehindCanvases(const MeshList* scene) {
    changed_ |= std::exchange(sceneBehindCanvases_, scene) != scene;
  }
  const MeshList* SceneBehindCanvases() const { return sceneBehindCanvases_; }

  // Updates the positions and the order of all graphics, and fills the draw list if anything has changed.
  void Layout();
  void AfterComponentUpdates() override { Layout(); }
  const DrawList& GetDrawList() const { return drawList_; }
  // Returns a draw list that contains only the graphics for which `isWanted` returns true. The function is
  // called for each graphic in drawing order.
  DrawList DrawFiltered(const std::function<bool(const Graphic&)>& isWanted,
                        const MeshList* sceneBehindCanvases = nullptr);

  // Returns the topmost node that can be tapped at this position on the screen, or null. Canvases that don't
  // receive touches are skipped.
  RectNode* TopmostAt(Vec2 pixels);

  void AddRoot(RectNode& root) { roots_.push_back(&root); }
  void RemoveRoot(RectNode& root);
  void MarkTreeChanged() { treeChanged_ = changed_ = true; }
  void MarkChanged() { changed_ = true; }

 private:
  struct Layer;
  static constexpr size_t kNewLayer = static_cast<size_t>(-1);

  void LayOutRoots();
  // Updates the order of all graphics, and the quads of those that have changed.
  void PrepareGraphics();
  void SortGraphics();
  // `layer` is the index in layers_, or kNewLayer.
  void AddGraphicsToLayer(RectNode& node, size_t layer);
  void AddToDrawList(DrawList& list, Graphic& graphic);

  // Graphics that are drawn directly after one another, and the `order` of the canvas to which they belong.
  struct Layer {
    int order;
    std::vector<Graphic*> graphics;
  };

  Vec2 screenSize_{1280, 720};
  const MeshList* sceneBehindCanvases_ = nullptr;
  std::vector<RectNode*> roots_;
  std::vector<Layer> layers_;  // can be longer than layerCount_, because old layers are kept for reuse
  size_t layerCount_ = 0;
  std::vector<Graphic*> sorted_;
  DrawList drawList_;
  bool treeChanged_ = true, changed_ = true;
};

// Returns the size of the screen in pixels.
Vec2 ScreenSize();

}  // namespace Engine
