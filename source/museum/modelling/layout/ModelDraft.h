#pragma once

#include "museum/modelling/model/VantorelModelFile.h"

namespace Vantorel::Modelling {

using Line = std::vector<Vec3>;

inline constexpr SmoothingContribution kSharp{0, 0}, kSmooth{1, 1};

// Return a copy of the line. `Moved` adds an offset to each point, and `MovedToHeight` sets the y of each
// point.
Line Moved(Line line, Vec3 offset);
Line MovedToHeight(Line line, float y);

// Returns the first list, followed by the second list in reverse order. If the lists contain the points of
// two lines that run side by side, the result is the outline of the area between these lines.
template <class T>
std::vector<T> AppendReversed(std::vector<T> first, const std::vector<T>& second) {
  first.insert(first.end(), second.rbegin(), second.rend());
  return first;
}

// These functions add a surface to the model. They return the operation that builds the surface, so that the
// caller can set the operation's other properties. The reference may become invalid when the next surface is
// added.

// Adds a vertical strip of quads with its lower edge along the line `lowerEdge`.
LoftOperation& AddVerticalStrip(VantorelModelFile& model, Line lowerEdge, float height,
                                SmoothingContribution smoothing = kSharp);
// Adds a vertical strip that is shaded smoothly along its length. Its two ends are sharp edges.
LoftOperation& AddSmoothVerticalStrip(VantorelModelFile& model, Line lowerEdge, float height);
PolygonOperation& AddPolygon(VantorelModelFile& model, Line outline,
                             SmoothingContribution smoothing = kSharp);

}  // namespace Vantorel::Modelling
