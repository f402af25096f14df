#pragma once

#include "engine/canvas/Widget.h"

namespace Engine {

// Makes a rectangle and all below it a layer that is shown, hidden, sorted and touched as one. On a node
// without a parent rectangle it is the root of a screen: as large as the window, counted in pixels or, with a
// reference size, in units that are scaled to fit.
class Canvas : public Widget {
 public:
  // The size that this canvas was drawn for; none counts in screen pixels.
  Vec2 referenceSize{0, 0};
  // 0 fits the width, 1 the height, between them a blend of both.
  float matchHeight = 0.5f;
  // Instead of that: as large as it can be with all of the reference size on the screen.
  bool fitsWhole = false;
  // Drawn at its own place in the order of all canvases rather than among its siblings.
  bool sortsItself = false;
  int order = 0;
  // Whether anything on it can be touched.
  bool receivesTouches = true;
  FIELDS(referenceSize, matchHeight, fitsWhole, sortsItself, order, receivesTouches)

  // A canvas that is not shown draws nothing and takes no touches; its components go on.
  void SetShown(bool shown);
  bool IsShown() const { return shown_; }
  void SetReference(Vec2 size, float match);
  void SetOrder(int order);
  void SetReceivesTouches(bool receives) { receivesTouches = receives; }

  // That of the canvas with which the node is drawn.
  static int OrderOf(const Node& node);

 protected:
  // How large a root canvas is, in its own units, and how they lie on the screen about its pivot.
  struct RootPlacement {
    Vec2 size;
    Affine toScreen;
  };

  virtual RootPlacement PlaceRoot(Vec2 ownSize) const;
  // Call it when that has changed.
  void PlaceAnew() { Self().MarkMoved(); }

  void OnCreate() override;
  void OnDestroy() override;

 private:
  friend class RectNode;

  float ScaleToFit(Vec2 screen) const;

  bool shown_ = true;
};

}  // namespace Engine
