#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/render/Sprite.h"

namespace Engine {

// Draws a sprite in its rectangle, or a plain colour if there is no sprite.
class Image : public Graphic {
 public:
  enum class Kind {
    Plain,   // the sprite is stretched to the rectangle
    Sliced,  // only the middle of the sprite is stretched, and its borders keep their size
    Filled,  // only the fraction `fillAmount` of the sprite is visible
  };
  enum class Fill { LeftToRight, BottomToTop, Clockwise };
  enum class Gradient { None, LeftToRight, TopToBottom };

  SpriteRef sprite;
  Kind kind = Kind::Plain;
  Fill fill = Fill::LeftToRight;
  float fillAmount = 1;
  // If true, the sprite is fitted into the rectangle without changing its proportions. This has no effect on
  // a sliced sprite.
  bool keepsProportions = false;
  bool mirrored = false, upsideDown = false;
  // A factor for the size of a sliced sprite's borders.
  float borderScale = 1;
  // The direction of a gradient from `color` to `secondColor`.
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
  void BuildNineSlicedImage(QuadList& quads) const;
  void BuildPartlyFilledImage(QuadList& quads) const;
  void BuildClockwiseFill(QuadList& quads) const;
  void PaintGradient(QuadList& quads) const;
};
ENUM_NAMES(Image::Kind, Plain, Sliced, Filled)
ENUM_NAMES(Image::Fill, LeftToRight, BottomToTop, Clockwise)
ENUM_NAMES(Image::Gradient, None, LeftToRight, TopToBottom)

}  // namespace Engine
