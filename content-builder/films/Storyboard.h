#pragma once

#include <array>
#include <string>
#include <vector>

#include "Json.h"

namespace ContentBuilder {

// A number that can change during a shot, such as a position. In JSON, it is a constant number or a list of
// [seconds, value] pairs. The value moves from each pair to the next, and it is constant before the first
// pair and after the last one.
struct AnimatedNumber {
  AnimatedNumber(double value = 0) : keys{{0, value}} {}

  // Between two of the `keys`, the value changes at a constant speed if `atConstantSpeed` is true. Otherwise
  // it changes slowly near both of them, and faster in between.
  double ValueAt(double timeInSeconds, bool atConstantSpeed) const;

  std::vector<std::array<double, 2>> keys;  // pairs of a time in seconds and the value at this time
};
void from_json(const Json& json, AnimatedNumber& number);

// A picture in a film that can move, together with the layers on top of it. Its position is measured in
// pixels, to the right and down, from the centre of the layer below it.
struct FilmLayer {
  // An SVG file in the content folder without its ending, such as "films/intro/moonlight", or a character's
  // portrait, such as "portraits/cat-happy".
  std::string drawing;
  // Additional CSS rules that override those of the drawing, for example to show only a part of it or to
  // close the eyes.
  std::string style;
  std::string emoji;  // an emoji to show instead of a drawing
  // The scale at which the drawing is rendered to pixels. `scale` only enlarges or shrinks these pixels.
  double size = 1;
  AnimatedNumber x, y, scale = 1, turn, opacity = 1;
  // True if movements have a constant speed. Otherwise they start and stop smoothly.
  bool movesAtConstantSpeed = false;  // the setting "steady"
  std::vector<FilmLayer> layers;
};
void from_json(const Json& json, FilmLayer& layer);

// A part of a film. Its time starts at 0. All of its pictures are on the layer `scene`, so moving or scaling
// this layer looks like a camera movement.
struct FilmShot {
  double seconds = 0;
  // Duration in seconds of the fade from the previous shot, or from black at the start of the film.
  double fade = 0;
  FilmLayer scene;
};
void from_json(const Json& json, FilmShot& shot);

// A film. The files in content/films have this format; "sample.json" there is a short example.
struct Storyboard {
  std::array<int, 2> size{1280, 720};
  int framesPerSecond = 24;
  int quality = 48;  // 0 to 63
  std::vector<FilmShot> shots;
  // Paths in the built content at which the film is available, without the file name extension. If the list
  // is empty, the path consists of "films/" and the name of the storyboard's file, such as "films/intro".
  std::vector<std::string> as;

  double DurationInSeconds() const;
};
void from_json(const Json& json, Storyboard& storyboard);

}  // namespace ContentBuilder
