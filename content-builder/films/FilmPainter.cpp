/*
 * Paints single frames of a storyboard with Cairo. PaintFrame finds the shot for a point in time
 * and blends it with the previous one during a fade. Paint then descends through the layers of the
 * scene, and PaintPicture draws the picture of each one from a cache that all frames share.
 * Because painting fills this cache, a painter must not be used by several threads at once.
 */
#include "films/FilmPainter.h"

#include <cmath>
#include <numbers>

#include "pictures/Emoji.h"

namespace ContentBuilder {

FilmPainter::FilmPainter(Storyboard storyboard, PaintDrawing paintDrawing)
    : storyboard_(std::move(storyboard)), paintDrawing_(std::move(paintDrawing)) {}

Picture FilmPainter::PaintFrame(double secondsSinceFilmBegan) {
  const auto [width, height] = storyboard_.size;
  const CairoSurface frame = CreateCairoSurface({width, height});
  const CairoContext context(cairo_create(frame.get()));
  const auto paintBlackBackground = [&] { cairo_paint(context.get()); };  // black is the default colour
  paintBlackBackground();
  cairo_translate(context.get(), width / 2., height / 2.);

  auto shot = storyboard_.shots.begin();
  double secondsSinceShotBegan = secondsSinceFilmBegan;
  // With shots of 4 and 3 seconds, the time 5 is second 1 of the second shot, and the time 4 is
  // its start. The last shot goes on after its end. There has to be at least one shot.
  while (secondsSinceShotBegan >= shot->seconds && shot + 1 != storyboard_.shots.end()) {
    secondsSinceShotBegan -= shot->seconds;
    ++shot;
  }
  // Without a fade, this is false even at second 0, which avoids a division by 0.
  const bool isFadingIn = secondsSinceShotBegan < shot->fade;
  const double opacity = isFadingIn ? secondsSinceShotBegan / shot->fade : 1;
  const bool isPreviousShotStillVisible = opacity < 1 && shot != storyboard_.shots.begin();
  if (isPreviousShotStillVisible) {
    const FilmShot& previousShot = *(shot - 1);
    // The previous shot keeps moving after its end. If it lasted 4 seconds, it is painted at 4.5
    // when the new shot is at 0.5.
    Paint(context.get(), previousShot.scene, previousShot.seconds + secondsSinceShotBegan);
  }
  // The group makes the new shot fade in as a whole. Without its own black background, the
  // previous shot would stay visible wherever the new scene has gaps. The source colour is still
  // black, because Paint restores the state of the context.
  cairo_push_group(context.get());
  paintBlackBackground();
  Paint(context.get(), shot->scene, secondsSinceShotBegan);
  cairo_pop_group_to_source(context.get());
  cairo_paint_with_alpha(context.get(), opacity);
  return ToPicture(frame);
}

void FilmPainter::Paint(cairo_t* context, const FilmLayer& layer, double seconds) {
  const auto valueNow = [&](const AnimatedNumber& number) {
    return number.ValueAt(seconds, layer.movesAtConstantSpeed);
  };
  const double opacity = valueNow(layer.opacity), scale = valueNow(layer.scale);
  // When a scale grows from 0, a rounding error can make it tiny instead of 0. Cairo can't invert such a
  // transformation, and would stop drawing.
  const bool isTooSmallForCairo = std::abs(scale) < 1e-4;
  if (opacity <= 0 || isTooSmallForCairo) return;

  cairo_save(context);
  const bool isTranslucent = opacity < 1;
  // Blends the layer and those above it as one picture. If each were translucent by itself, they
  // would show through each other where they overlap.
  if (isTranslucent) cairo_push_group(context);
  // In this order, a layer turns and grows around its own centre, and its position isn't affected
  // by its own scale. The layers above inherit all three: in a layer with scale 2, an x of 100
  // moves them by 200 pixels.
  cairo_translate(context, valueNow(layer.x), valueNow(layer.y));
  cairo_rotate(context, valueNow(layer.turn) * std::numbers::pi / 180);
  cairo_scale(context, scale, scale);
  PaintPicture(context, layer);
  for (const FilmLayer& above : layer.layers) Paint(context, above, seconds);
  if (isTranslucent) {
    cairo_pop_group_to_source(context);
    cairo_paint_with_alpha(context, opacity);
  }
  cairo_restore(context);
}

void FilmPainter::PaintPicture(cairo_t* context, const FilmLayer& layer) {
  if (layer.drawing.empty() && layer.emoji.empty()) return;
  const std::string& drawingName = layer.drawing;
  // Creates an empty entry if the picture is new, and the reference then fills it.
  CairoSurface& picture = renderedPictures_[{drawingName + layer.style + layer.emoji, layer.size}];
  if (!picture) {
    picture =
        ToCairoSurface(layer.emoji.empty() ? paintDrawing_(layer) : PaintEmoji(FirstCharacter(layer.emoji)));
  }
  // Puts the centre of the picture at the origin of the layer. A picture 300 pixels wide starts at
  // -150.
  cairo_set_source_surface(context, picture.get(), cairo_image_surface_get_width(picture.get()) / -2.,
                           cairo_image_surface_get_height(picture.get()) / -2.);
  cairo_pattern_set_filter(cairo_get_source(context), CAIRO_FILTER_BILINEAR);
  cairo_paint(context);
}

}  // namespace ContentBuilder
