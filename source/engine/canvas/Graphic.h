#pragma once

#include <memory>
#include <vector>

#include "engine/canvas/Widget.h"
#include "engine/render/DrawList.h"
#include "engine/render/PixelEffects.h"

namespace Engine {

// Base of everything that draws on a canvas. A subclass builds its quads about the rectangle's pivot, only
// when something about them has changed; moving, scaling and fading is done here.
class Graphic : public Widget {
 public:
  Color color;
  // Whether a tap stops here rather than reaching what lies behind.
  bool tapTarget = true;
  // How far beyond the rectangle a tap still counts, for what is small under a finger.
  float tapMargin = 0;
  FIELDS(color, tapTarget, tapMargin)

  void SetColor(const Color& color);
  void SetAlpha(float alpha) { SetColor(color.WithAlpha(alpha)); }

  // The look of this graphic's pixels beyond texture times colour; none is the plain one.
  void SetMaterial(std::shared_ptr<Material> material);
  const std::shared_ptr<Material>& GetMaterial() const { return material_; }

  // Used by the components in canvas/effects. An effect must be removed before it ends.
  void AddEffect(const PixelEffect& effect);
  void RemoveEffect(const PixelEffect& effect);

  // Draws anew in this frame. Call it after changing a field that has no setter.
  void MarkChanged();

  // Whether a tap at this place of the rectangle counts; a shape may say no.
  virtual bool IsHit(Vec2 /*local*/) const { return true; }

 protected:
  virtual void BuildQuads(QuadList& quads) = 0;
  // White, which gives plain colour, unless there is something to show.
  virtual const Texture* GetTexture() const;
  // Hands the finished quads over. Override it to give parts of them other textures.
  virtual void Draw(DrawList& list, const DrawList::Look& look, const QuadList& quads,
                    const Rect& bounds) const;
  // From the rectangle to the screen; asked for whenever the quads are placed there.
  virtual Affine PlaceOnScreen() { return Self().toScreen_; }
  // Places the quads on the screen anew in this frame.
  void MarkMoved();

  void OnCreate() override;
  void OnDestroy() override;

 private:
  friend class Canvases;
  friend class RectNode;

  void OnMoved(bool resized);
  // Brings the quads on the screen up to date.
  void Refresh();

  std::shared_ptr<Material> material_;
  std::unique_ptr<PixelEffects> effects_;
  QuadList local_, onScreen_;
  Rect bounds_;  // of the quads on the screen
  bool changed_ = true, moved_ = true;
};

}  // namespace Engine
