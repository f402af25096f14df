#pragma once

#include <map>
#include <set>
#include <vector>

#include "scenes/LevelPicture.h"

namespace ContentBuilder {

constexpr size_t findablePerLevel = 26;
constexpr int shortestLength = 56, fewestPixels = 620;

// How visible a layer is in the finished picture of a level.
struct Visibility {
  int length = 0, pixels = 0;  // in pixels, without transparent parts
  float seen = 0;              // fraction of these pixels that nothing covers
  float least = 0;             // the same for the most covered third of its length
  float contrast = 0;          // mean colour difference across the visible outline; black on white is 1
};

// Measures how visible each layer is.
std::vector<Visibility> MeasureVisibility(const LevelPicture& level);

// Returns whether a rectangle is far enough from the border of the picture. Some screens don't show the
// strips along the border.
bool IsClearOfBorder(Point at, Size size);

// Returns why it would be unfair if the player had to find the layer, or null if it is fair.
const char* ReasonWhyUnfair(const Layer& layer, const Visibility& visibility);

// Throws if a picture contains too few things, or if the player would have to find one that is too small or
// too well hidden.
void CheckRules(const LevelPicture& level, const std::vector<Visibility>& visibilities);

// Throws if a thing is listed in too many rooms.
void CheckRoomsPerThing(const std::map<std::string, std::vector<std::string>>& thingsByRoom);

}  // namespace ContentBuilder
