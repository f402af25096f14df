#pragma once

#include <array>
#include <string>
#include <vector>

#include "Json.h"

namespace ContentBuilder {

// One number over time. It is written as a number that stays, or as [[seconds, value], ...]; between two of
// those it moves, and before the first and after the last it rests.
struct Track {
  Track(double value = 0) : keys{{0, value}} {}

  double At(double seconds, bool steady) const;

  std::vector<std::array<double, 2>> keys;
};
void from_json(const Json& json, Track& track);

// A picture that moves, with what lies on it. Places are pixels of the film from the middle of what it lies
// on, to the right and down.
struct FilmLayer {
  // An SVG file of the content, "films/intro/moon", or a portrait, "portraits/cat-happy".
  std::string drawing;
  std::string style;  // CSS that outdoes the drawing's own, to show only a part of it or shut eyes
  std::string emoji;  // instead of a drawing
  double size = 1;    // at which the drawing is painted; `scale` only stretches those pixels
  Track x, y, scale = 1, turn, opacity = 1;
  bool steady = false;  // moves at an even pace, instead of starting and stopping softly
  std::vector<FilmLayer> layers;
};
void from_json(const Json& json, FilmLayer& layer);

// A stretch of the film, in which time counts from 0. As a layer, it moves all that is on it like a camera.
struct Shot {
  double seconds = 0;
  double fade = 0;  // seconds in which it comes in over the shot before, or over black
  FilmLayer scene;
};
void from_json(const Json& json, Shot& shot);

// A film as it is written in content/films; "sample.json" there is a short one.
struct Storyboard {
  std::array<int, 2> size{1280, 720};
  int framesPerSecond = 24;
  int quality = 48;  // 0 to 63
  std::vector<Shot> shots;
  std::vector<std::string> as;  // its names in the built content, without ending, if not that of its file

  double Seconds() const;
};
void from_json(const Json& json, Storyboard& storyboard);

}  // namespace ContentBuilder
