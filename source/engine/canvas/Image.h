#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/render/Sprite.h"

namespace Engine {

// Draws a sprite over its rectangle; without one, a plain colour.
class Image : public Graphic {
 public:
  enum class Kind {
    Plain,   // stretched
    Sliced,  // the sprite's borders keep their size
    Filled,  // only a share of it, see fillAmount
  };
  enum class Fill { LeftToRight, BottomToTop, Clockwise };
  enum class Gradient { None, LeftToRight, TopToBottom };

  SpriteRef sprite;
  Kind kind = Kind::Plain;
  Fill fill = Fill::LeftToRight;
  float fillAmount = 1;
  // Fits into the rectangle without changing the sprite's proportions.
  bool keepsProportions = false;
  bool mirrored = false, upsideDown = false;
  // Shrinks or widens the borders of a sliced sprite.
  float borderScale = 1;
  // From the colour to a second one.
  Gradient gradient = Gradient::None;
  Color secondColor;
  FIELDS_OF(Graphic, sprite, kind, fill, fillAmount, keepsProportions, mirrored, upsideDown, borderScale,
            gradient, secondColor)

  void SetSprite(SpriteRef sprite);
  void SetFillAmount(float amount);
  void SetGradient(Gradient gradient, const Color& from, const Color& to);

 protected:
  void BuildQuads(QuadList& quads) override;
  const Texture* GetTexture() const override;

 private:
  Rect DrawnRect() const;
  Rect DrawnUv() const;
  void BuildSliced(QuadList& quads) const;
  void BuildFilled(QuadList& quads) const;
  void BuildClockwise(QuadList& quads) const;
  void PaintGradient(QuadList& quads) const;
};
ENUM_NAMES(Image::Kind, Plain, Sliced, Filled)
ENUM_NAMES(Image::Fill, LeftToRight, BottomToTop, Clockwise)
ENUM_NAMES(Image::Gradient, None, LeftToRight, TopToBottom)

}  // namespace Engine
