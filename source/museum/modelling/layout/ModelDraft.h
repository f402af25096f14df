#pragma once

#include "museum/modelling/model/VantorelModelFile.h"

namespace Vantorel::Modelling {

using Line = std::vector<Vec3>;

inline constexpr SmoothingContribution kSharp{0, 0}, kSmooth{1, 1};

// Return a copy of the line. `Moved` adds an offset to each point, and `AtHeight` sets the y of each point.
Line Moved(Line line, Vec3 offset);
Line AtHeight(Line line, float y);

// Returns the outline of the band between two lines: the values for the first line, followed by those for the
// second one in reverse order.
template <class T>
std::vector<T> ThereAndBack(std::vector<T> there, const std::vector<T>& back) {
  there.insert(there.end(), back.rbegin(), back.rend());
  return there;
}

// Adds a vertical strip of quads with its lower edge along the line `foot`. Like the functions below, it
// returns the new operation, so that the caller can set its other properties.
LoftOperation& AddUpright(VantorelModelFile& model, Line foot, float height,
                          SmoothingContribution smoothing = kSharp);
// Adds a vertical strip that is shaded smoothly along its length. Its two ends are sharp edges.
LoftOperation& AddCurvedUpright(VantorelModelFile& model, Line foot, float height);
PolygonOperation& AddTop(VantorelModelFile& model, Line outline, SmoothingContribution smoothing = kSharp);

}  // namespace Vantorel::Modelling
