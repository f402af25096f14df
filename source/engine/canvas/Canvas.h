#pragma once

#include "engine/canvas/Widget.h"

namespace Engine {

// The size of a root canvas and its place on the screen.
struct CanvasPlacement {
  Vec2 size;        // in canvas units
  Affine toScreen;  // converts canvas units, measured from the canvas's pivot, to screen pixels
};

// Turns a RectNode and all its descendants into a layer that can be shown, hidden and sorted as a whole. If
// the node has no parent RectNode, the canvas is the root of a user interface. It is then as large as the
// window, and its content can be scaled to this size; see referenceSize. A SpaceCanvas is an exception: it
// has a position in 3D space and keeps its own size.
class Canvas : public Widget {
 public:
  // The size of the window, in canvas units, for which the content was designed. With (0, 0), one unit is one
  // screen pixel.
  Vec2 referenceSize{0, 0};
  // Determines how the reference size is scaled to a window of other proportions. With 0, its width fills the
  // width of the window. With 1, its height fills the height of the window. Values in between blend the two
  // scales.
  float matchHeight = 0.5f;
  // If true, matchHeight is ignored, and the scale is the largest one at which the whole reference size fits
  // into the window.
  bool fitsWhole = false;
  // If true, the canvas is drawn at the position that `order` gives it among all canvases, instead of
  // together with its siblings.
  bool sortsItself = false;
  int order = 0;
  // If false, touches pass through the graphics of this canvas.
  bool receivesTouches = true;
  FIELDS(referenceSize, matchHeight, fitsWhole, sortsItself, order, receivesTouches)

  // A hidden canvas draws nothing and receives no touches, but its components continue to run.
  void SetShown(bool shown);
  bool IsShown() const { return shown_; }
  void SetReferenceSize(Vec2 size, float weightOfHeightInScale);
  void SetOrder(int order);
  void SetReceivesTouches(bool receives) { receivesTouches = receives; }

  // Returns the sorting order with which the node is drawn. This is the `order` of the nearest canvas whose
  // `sortsItself` is true, on the node itself or on an ancestor. If there is no such canvas, it is the
  // `order` of the outermost canvas.
  static int DrawingOrderOf(const Node& node);

 protected:
  using RootPlacement = CanvasPlacement;

  virtual RootPlacement CalculateRootPlacement(Vec2 canvasSize) const;
  // Call this when the result of CalculateRootPlacement has changed.
  void MarkPlacementChanged() { Self().MarkMoved(); }

  void OnCreate() override;
  void OnDestroy() override;

 private:
  friend class RectNode;

  float ScaleToFit(Vec2 screen) const;

  bool shown_ = true;
};

}  // namespace Engine
