#pragma once

#include <functional>
#include <vector>

#include "engine/canvas/Graphic.h"
#include "engine/scene/System.h"

namespace Engine {

// All canvases of the world: lays them out, sorts what they draw, and finds what lies under a finger. A frame
// in which nothing has changed costs next to nothing.
class Canvases : public System {
 public:
  // A window may have no size for a while; what was laid out for it stays.
  void SetScreenSize(Vec2 pixels);
  Vec2 ScreenSize() const { return screenSize_; }

  // What a camera sees, which all canvases are drawn over; or none.
  void SetWorldBehind(const MeshList* world) { changed_ |= std::exchange(world_, world) != world; }
  const MeshList* WorldBehind() const { return world_; }

  // Brings places, order and quads up to date.
  void Layout();
  void AfterComponents() override { Layout(); }
  const DrawList& GetDrawList() const { return drawList_; }
  // The same for some graphics only: the function is asked for each, in the order in which they are drawn.
  DrawList DrawSome(const std::function<bool(const Graphic&)>& isWanted, const MeshList* world = nullptr);

  // The topmost node that takes a tap at this place, or none. A canvas that takes no touches is passed over.
  RectNode* TopmostAt(Vec2 pixels);

  void AddRoot(RectNode& root) { roots_.push_back(&root); }
  void RemoveRoot(RectNode& root);
  void MarkTreeChanged() { treeChanged_ = changed_ = true; }
  void MarkChanged() { changed_ = true; }

 private:
  // Graphics that are drawn one after another, with the order of the canvas that sorts them.
  struct Layer {
    int order;
    std::vector<Graphic*> graphics;
  };

  void PlaceRoots();
  // Brings their order and their quads up to date.
  void PrepareGraphics();
  void SortGraphics();
  void Collect(RectNode& node, size_t layer);
  void AddTo(DrawList& list, Graphic& graphic);

  Vec2 screenSize_{1280, 720};
  const MeshList* world_ = nullptr;
  std::vector<RectNode*> roots_;
  std::vector<Layer> layers_;
  size_t layersUsed_ = 0;
  std::vector<Graphic*> sorted_;
  DrawList drawList_;
  bool treeChanged_ = true, changed_ = true;
};

// In pixels, of the current world.
Vec2 ScreenSize();

}  // namespace Engine
