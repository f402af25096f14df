#pragma once

#include <map>
#include <set>
#include <vector>

#include "scenes/LevelPicture.h"

namespace ContentBuilder {

constexpr size_t findablePerLevel = 26;
constexpr int shortestLength = 56, fewestPixels = 620;

// The size and visibility of a layer in the finished picture of a level.
struct LayerVisibility {
  int length = 0;  // longer side of the layer's opaque part, in pixels
  int pixels = 0;  // number of opaque pixels
  float seen = 0;  // fraction of the opaque pixels that no other layer covers
  // The layer is also divided into three parts along its length. This is the visible fraction of the part
  // that is covered most.
  float least = 0;
  float contrast = 0;  // mean colour difference across the visible outline; black on white is 1
};

// Returns how visible each layer is, in the order of level.layers.
std::vector<LayerVisibility> MeasureVisibilityOfLayers(const LevelPicture& level);

// Returns whether a rectangle is far enough from the border of the picture. Some screens don't show the
// strips along the border.
bool IsVisibleOnAllScreenSizes(Point topLeft, Size size);

// Returns why it would be unfair if the player had to find a hidden item, or null if it is fair.
const char* ReasonWhyTooHardToFind(const Layer& hiddenItem, const LayerVisibility& visibilityOfItem);

// Throws if a picture contains too few layers or findable items, two layers of the same name, or a findable
// item that is too hard to find (see ReasonWhyTooHardToFind).
void CheckItemsCanBeFound(const LevelPicture& level, const std::vector<LayerVisibility>& visibilityOfLayers);

// Throws if an item is listed in too many rooms.
void CheckNoItemIsInTooManyRooms(const std::map<std::string, std::vector<std::string>>& itemsByRoom);

}  // namespace ContentBuilder
