#include "films/FilmPainter.h"

#include <cmath>
#include <numbers>

#include "pictures/Glyphs.h"

namespace ContentBuilder {

FilmPainter::FilmPainter(Storyboard storyboard, PaintDrawing paintDrawing)
    : storyboard_(std::move(storyboard)), paintDrawing_(std::move(paintDrawing)) {}

Picture FilmPainter::PaintAt(double seconds) {
  const auto [width, height] = storyboard_.size;
  const Surface frame = EmptySurface({width, height});
  const Painter painter(cairo_create(frame.get()));
  cairo_paint(painter.get());  // in black, the default colour and the background of each shot
  cairo_translate(painter.get(), width / 2., height / 2.);

  auto shot = storyboard_.shots.begin();
  while (seconds >= shot->seconds && shot + 1 != storyboard_.shots.end()) seconds -= shot++->seconds;
  const double visible = seconds < shot->fade ? seconds / shot->fade : 1;
  if (visible < 1 && shot != storyboard_.shots.begin())
    Paint(painter.get(), (shot - 1)->scene, (shot - 1)->seconds + seconds);
  cairo_push_group(painter.get());
  cairo_paint(painter.get());
  Paint(painter.get(), shot->scene, seconds);
  cairo_pop_group_to_source(painter.get());
  cairo_paint_with_alpha(painter.get(), visible);
  return PictureOf(frame);
}

void FilmPainter::Paint(cairo_t* painter, const FilmLayer& layer, double seconds) {
  const auto now = [&](const Track& track) { return track.At(seconds, layer.steady); };
  const double opacity = now(layer.opacity), scale = now(layer.scale);
  // When a scale grows from 0, a rounding error can make it tiny instead of 0. Cairo can't invert such a
  // transformation, and would stop drawing.
  if (opacity <= 0 || std::abs(scale) < 1e-4) return;

  cairo_save(painter);
  if (opacity < 1) cairo_push_group(painter);
  cairo_translate(painter, now(layer.x), now(layer.y));
  cairo_rotate(painter, now(layer.turn) * std::numbers::pi / 180);
  cairo_scale(painter, scale, scale);
  PaintOwnPicture(painter, layer);
  for (const FilmLayer& above : layer.layers) Paint(painter, above, seconds);
  if (opacity < 1) {
    cairo_pop_group_to_source(painter);
    cairo_paint_with_alpha(painter, opacity);
  }
  cairo_restore(painter);
}

void FilmPainter::PaintOwnPicture(cairo_t* painter, const FilmLayer& layer) {
  if (layer.drawing.empty() && layer.emoji.empty()) return;
  Surface& picture = painted_[{layer.drawing + layer.style + layer.emoji, layer.size}];
  if (!picture) {
    picture = SurfaceOf(layer.emoji.empty() ? paintDrawing_(layer) : PaintGlyph(FirstCharacter(layer.emoji)));
  }
  cairo_set_source_surface(painter, picture.get(), cairo_image_surface_get_width(picture.get()) / -2.,
                           cairo_image_surface_get_height(picture.get()) / -2.);
  cairo_pattern_set_filter(cairo_get_source(painter), CAIRO_FILTER_BILINEAR);
  cairo_paint(painter);
}

}  // namespace ContentBuilder
