#pragma once

#include <functional>
#include <map>

#include "films/Storyboard.h"
#include "pictures/Cairo.h"

namespace ContentBuilder {

// Paints the frames of a storyboard. Each drawing is painted once and then only moved, so rich ones cost
// little.
class FilmPainter {
 public:
  using PaintDrawing = std::function<Picture(const FilmLayer&)>;

  FilmPainter(Storyboard storyboard, PaintDrawing paintDrawing);

  Picture PaintAt(double seconds);

 private:
  void Paint(cairo_t* painter, const FilmLayer& layer, double seconds);
  void PaintOwnPicture(cairo_t* painter, const FilmLayer& layer);

  const Storyboard storyboard_;
  const PaintDrawing paintDrawing_;
  std::map<std::pair<std::string, double>, Surface> painted_;  // by what is drawn and size
};

}  // namespace ContentBuilder
