#pragma once

#include <map>
#include <set>
#include <vector>

#include "scenes/Scene.h"

namespace ContentBuilder {

constexpr size_t findablePerScene = 26;
constexpr int shortestLength = 56, fewestPixels = 620;

// How a layer shows in its finished scene.
struct Sight {
  int length = 0, pixels = 0;  // of what is solid
  float seen = 0;              // the share of that which nothing covers
  float least = 0;             // the same for that third of its length of which least shows
  float contrast = 0;          // the mean step in colour across the outline that shows; black on white is 1
};

// One for each layer.
std::vector<Sight> LookAt(const Scene& scene);

// The game may cut the strips along a scene's border off the screen.
bool IsClearOfBorder(Point at, Size size);

// Why it would be unfair to ask for a layer, or null.
const char* FaultOf(const Layer& layer, const Sight& sight);

// Throws when a scene is too empty, or asks for something that can't fairly be found.
void CheckRules(const Scene& scene, const std::vector<Sight>& sights);

// Throws when a thing is at home in too many places.
void CheckPlaces(const std::map<std::string, std::vector<std::string>>& thingsByPlace);

}  // namespace ContentBuilder
