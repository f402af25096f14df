/*
 * Adds strips and polygons to a model, with ids and per-point smoothing filled in.
 */
#include "museum/modelling/layout/ModelDraft.h"

namespace Vantorel::Modelling {
namespace {

// Lofts and polygons share one numbering: after two lofts and one polygon, the next id is 4. Ids
// stay unique only while no operation is removed.
uint32_t NextId(const VantorelModelFile& model) {
  return static_cast<uint32_t>(model.Operations.Lofts.size() + model.Operations.Polygons.size() + 1);
}

}  // namespace

Line Moved(Line line, Vec3 offset) {
  for (Vec3& point : line) point += offset;
  return line;
}

Line MovedToHeight(Line line, float y) {
  for (Vec3& point : line) point.y = y;
  return line;
}

LoftOperation& AddVerticalStrip(VantorelModelFile& model, Line lowerEdge, float height,
                                SmoothingContribution smoothing) {
  LoftOperation loft{
      .Id = NextId(model), .Order = NextId(model), .Path = std::move(lowerEdge), .Offset = {0, height, 0}};
  // Uses the size of loft.Path, because lowerEdge has been moved from. Each point needs its own
  // entry.
  loft.Smoothing.assign(loft.Path.size(), smoothing);
  return model.Operations.Lofts.emplace_back(std::move(loft));
}

LoftOperation& AddSmoothVerticalStrip(VantorelModelFile& model, Line lowerEdge, float height) {
  LoftOperation& loft = AddVerticalStrip(model, std::move(lowerEdge), height, kSmooth);
  // The line must not be empty, since front and back need an element. Contribution stays 1 at both
  // ends.
  loft.Smoothing.front().Self = loft.Smoothing.back().Self = 0;
  return loft;
}

PolygonOperation& AddPolygon(VantorelModelFile& model, Line outline, SmoothingContribution smoothing) {
  PolygonOperation polygon{.Id = NextId(model), .Order = NextId(model), .Boundary = std::move(outline)};
  polygon.SmoothingY.assign(polygon.Boundary.size(), smoothing);
  return model.Operations.Polygons.emplace_back(std::move(polygon));
}

}  // namespace Vantorel::Modelling
