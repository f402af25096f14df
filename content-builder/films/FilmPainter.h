#pragma once

#include <functional>
#include <map>

#include "films/Storyboard.h"
#include "pictures/Cairo.h"

namespace ContentBuilder {

// Paints the frames of a film. Each drawing is rendered only once for each style and size. The frames then
// move, turn and scale the rendered picture, so detailed drawings cost little time.
class FilmPainter {
 public:
  using PaintDrawing = std::function<Picture(const FilmLayer&)>;

  FilmPainter(Storyboard storyboard, PaintDrawing paintDrawing);

  Picture PaintFrame(double secondsSinceFilmBegan);

 private:
  void Paint(cairo_t* context, const FilmLayer& layer, double seconds);
  void PaintPicture(cairo_t* context, const FilmLayer& layer);

  const Storyboard storyboard_;
  const PaintDrawing paintDrawing_;
  // The key consists of the drawing or emoji with its style, and of the size at which it was rendered.
  std::map<std::pair<std::string, double>, CairoSurface> renderedPictures_;
};

}  // namespace ContentBuilder
