#pragma once

#include <memory>
#include <vector>

#include "engine/canvas/Widget.h"
#include "engine/render/DrawList.h"
#include "engine/render/PixelEffects.h"

namespace Engine {

// Base class of components that draw on a canvas, such as Image and Text. A subclass builds its quads
// relative to the rectangle's pivot, and only when its appearance or size has changed. This class moves,
// scales and fades the finished quads.
class Graphic : public Widget {
 public:
  Color color;
  // If false, taps pass through this graphic to the graphics behind it.
  bool tapTarget = true;
  // Taps up to this distance outside the rectangle also count, so that small things are easier to hit.
  float tapMargin = 0;
  FIELDS(color, tapTarget, tapMargin)

  void SetColor(const Color& color);
  void SetAlpha(float alpha) { SetColor(color.WithAlpha(alpha)); }

  // Sets the shader for this graphic. Without a material, the colour of each pixel is the texture multiplied
  // by the vertex colour.
  void SetMaterial(std::shared_ptr<Material> material);
  const std::shared_ptr<Material>& GetMaterial() const { return material_; }

  // Adds a pixel effect, such as most components in canvas/effects. The effect must be removed before it is
  // destroyed.
  void AddEffect(const PixelEffect& effect);
  void RemoveEffect(const PixelEffect& effect);

  // Makes the graphic rebuild its quads before it is drawn next. Call this after changing a field that has no
  // setter.
  void MarkChanged();

  // Returns whether a tap at this point of the rectangle hits the graphic. Subclasses with another shape can
  // override it.
  virtual bool IsHit(Vec2 /*local*/) const { return true; }

 protected:
  virtual void BuildQuads(QuadList& quads) = 0;
  // Returns a white texture by default, so that the quads have plain colours.
  virtual const Texture* GetTexture() const;
  // Adds the finished quads to the draw list. Override it to draw parts of them with other textures.
  virtual void Draw(DrawList& list, const DrawList::Look& look, const QuadList& quads,
                    const Rect& bounds) const;
  // Returns the transform from the rectangle to the screen. It is called each time the quads are placed on
  // the screen.
  virtual Affine ScreenTransform() { return Self().toScreen_; }
  // Makes the graphic place its existing quads on the screen again.
  void MarkMoved();

  void OnCreate() override;
  void OnDestroy() override;

 private:
  friend class Canvases;
  friend class RectNode;

  void OnMovedOrResized(bool resized);
  // Updates the quads on the screen if the graphic has changed or moved.
  void UpdateQuads();

  std::shared_ptr<Material> material_;
  std::unique_ptr<PixelEffects> pixelEffects_;
  QuadList localQuads_, screenQuads_;
  Rect bounds_;  // the bounding box of screenQuads_
  bool changed_ = true, moved_ = true;
};

}  // namespace Engine
