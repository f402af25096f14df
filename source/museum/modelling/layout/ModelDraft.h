#pragma once

#include "museum/modelling/model/VantorelModelFile.h"

namespace Vantorel::Modelling {

using Line = std::vector<Vec3>;

inline constexpr SmoothingContribution kSharp{0, 0}, kSmooth{1, 1};

// The line moved by an offset, or with every point put at a height.
Line Moved(Line line, Vec3 offset);
Line AtHeight(Line line, float y);

// Along the first list and back along the second: the outline of the band between two lines.
template <class T>
std::vector<T> ThereAndBack(std::vector<T> there, const std::vector<T>& back) {
  there.insert(there.end(), back.rbegin(), back.rend());
  return there;
}

// These append an operation, numbered from 1 on, and give it back for what else is to be set.
LoftOperation& AddUpright(VantorelModelFile& model, Line foot, float height,
                          SmoothingContribution smoothing = kSharp);
// Smooth along its length, and sharp at both ends.
LoftOperation& AddCurvedUpright(VantorelModelFile& model, Line foot, float height);
PolygonOperation& AddTop(VantorelModelFile& model, Line outline, SmoothingContribution smoothing = kSharp);

}  // namespace Vantorel::Modelling
