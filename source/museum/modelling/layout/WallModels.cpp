/*
 * Turns wall settings into models made of vertical strips and polygons. Both builders first get
 * the cross-section from WallShape, and return an empty model if there is none. Each then defines
 * `lineAt`, which gives the wall's line at a distance and a height, so the shared helpers work for
 * straight and curved walls alike. The u values are computed separately, one for each point of
 * such a line, so their number and order must match its points.
 */
#include "museum/modelling/layout/WallModels.h"

#include "museum/modelling/layout/ModelDraft.h"

namespace Vantorel::Modelling {
namespace {

using UValues = std::vector<float>;  // the texture's u coordinate at each point along the wall

// Gives four coordinates for each pair of neighbouring points, in the order in which AddQuad lists
// a quad's corners before it turns any round. Nine u values give eight quads, so 32 coordinates.
std::vector<Vec2> StripUvs(const UValues& uValues, const WallStrip& strip) {
  std::vector<Vec2> uvs;
  for (size_t i = 1; i < uValues.size(); ++i) {
    const float left = uValues[i - 1], right = uValues[i];
    uvs.insert(uvs.end(), {{left, strip.bottomTextureV},
                           {left, strip.topTextureV},
                           {right, strip.topTextureV},
                           {right, strip.bottomTextureV}});
  }
  return uvs;
}

// Returns the texture coordinates of a strip whose quads are reversed, because the camera would otherwise see
// them from behind. The second and the fourth corner of each quad are swapped.
std::vector<Vec2> ReversedStripUvs(const UValues& uValues, const WallStrip& strip) {
  std::vector<Vec2> uvs = StripUvs(uValues, strip);
  for (size_t quad = 0; quad < uvs.size(); quad += 4) std::swap(uvs[quad + 1], uvs[quad + 3]);
  return uvs;
}

std::vector<Vec2> BandUvs(const UValues& uValues, float vOuter, float vInner) {
  std::vector<Vec2> outer, inner;
  for (const float u : uValues) {
    outer.emplace_back(u, vOuter);
    inner.emplace_back(u, vInner);
  }
  // The polygon's outline is put together by the same function, so each coordinate stays with its
  // corner.
  return AppendReversed(outer, inner);
}

// Adds the top of the baseboard. `lineAt(distance, y)` returns the line along the wall at this distance from
// the wall's centre line and at the height `y`.
void AddBaseboardTop(VantorelModelFile& model, const WallShape& shape, const auto& lineAt,
                     const UValues& uValues) {
  if (!shape.baseboard) return;
  const float y = shape.face.bottom;
  const Line outerEdge = lineAt(shape.baseboard->distance, y), innerEdge = lineAt(shape.face.distance, y);
  PolygonOperation& top = AddPolygon(model, AppendReversed(outerEdge, innerEdge));
  top.CustomUvs = BandUvs(uValues, shape.textureVAtFrontOfBaseboard, shape.textureVAtBackOfBaseboard);
}

void AddWallTop(VantorelModelFile& model, const WallShape& shape, const auto& lineAt, std::vector<Vec2> uvs) {
  // The top ends at the centre line, because the other side of the wall is a separate model with
  // its own half.
  const Line outerEdge = lineAt(shape.DistanceOfTopFromCentreLine(), shape.top),
             centreLine = lineAt(0, shape.top);
  PolygonOperation& top = AddPolygon(model, AppendReversed(outerEdge, centreLine));
  top.CustomUvs = std::move(uvs);
  top.ForceSubmesh = WallShape::kTopSubmesh;
}

enum class End { Start, Finish };

LoftOperation& CloseEnd(VantorelModelFile& model, const WallStrip& strip, const auto& lineAt, End end) {
  const Line outerEdge = lineAt(strip.distance, strip.bottom), centreLine = lineAt(0, strip.bottom);
  const size_t endPoint = end == End::Start ? 0 : outerEdge.size() - 1;
  return AddVerticalStrip(model, {outerEdge[endPoint], centreLine[endPoint]}, strip.height);
}

}  // namespace

VantorelModelFile BuildStraightWallModel(const StraightWallSettings& wall, Vec3 position,
                                         Engine::Quat rotation) {
  VantorelModelFile model;
  const auto shape = WallShape::FromSettings(wall);
  if (!shape) return model;

  const float startX = wall.XOffset - wall.Width / 2, endX = wall.XOffset + wall.Width / 2;
  const auto startMitre = static_cast<float>(wall.Bottom), endMitre = static_cast<float>(wall.Top);
  const auto lineAt = [&](float distanceFromCentre, float y) {
    // A mitre shifts the end by as much as the distance, which slants it by 45 degrees. With Width
    // 4, XOffset 0, Depth 0.2 and Bottom 1, the front face starts at x = -2.1, and the back at x =
    // -1.9.
    return Line{{startX - distanceFromCentre * startMitre, y, -distanceFromCentre},
                {endX + distanceFromCentre * endMitre, y, -distanceFromCentre}};
  };
  // Measures u on the centre line and ignores mitres, so the strips share the same values. With an
  // unrotated node at (3, 0, 2), x = -1 is the world point (2, 0, 2), which gives u = -0.5.
  const auto textureUAt = [&](float x) {
    const Vec3 world = position + rotation * Vec3(x, 0, 0);
    return world.x - world.z - 0.5f;
  };
  const UValues uValues = wall.FlipUvX ? UValues{textureUAt(endX), textureUAt(startX)}
                                       : UValues{textureUAt(startX), textureUAt(endX)};

  const bool hasWallpaper = !wall.Backface;
  if (hasWallpaper) {
    for (const WallStrip& strip : shape->Strips()) {
      const Line lowerEdge = lineAt(strip.distance, strip.bottom);
      AddVerticalStrip(model, lowerEdge, strip.height).CustomUvs = StripUvs(uValues, strip);
    }
  }
  AddBaseboardTop(model, *shape, lineAt, uValues);
  AddWallTop(model, *shape, lineAt, BandUvs(uValues, 0, 1));
  if (wall.CloseEnds) {
    for (const WallStrip& strip : shape->StripsInReverseOrder()) {
      // Without mitres, the strips at both ends run in the same direction, so BuildMesh would turn
      // them to the same side. FlipFace turns this one the other way.
      CloseEnd(model, strip, lineAt, End::Finish).FlipFace = true;
      CloseEnd(model, strip, lineAt, End::Start);
    }
  }
  return model;
}

VantorelModelFile BuildCurvedWallModel(const CurvedWallSettings& wall) {
  VantorelModelFile model;
  const auto shape = WallShape::FromSettings(wall);
  // With 0 sections, the loop below would still run once and divide 0 by 0.
  if (!shape || wall.Sections <= 0) return model;

  Line directions;
  UValues outerUValues, uValues;
  for (int i = 0; i <= wall.Sections; ++i) {
    const float fraction = static_cast<float>(i) / static_cast<float>(wall.Sections);
    const float angle = Engine::Mix(wall.MinAngle, wall.MaxAngle, fraction);
    directions.emplace_back(-std::cos(angle), 0, -std::sin(angle));
    outerUValues.push_back(wall.TextureRepeat * fraction);
    // From the inside, the arc runs across the screen in the opposite direction, so u is mirrored:
    // 0.25 becomes 0.75.
    uValues.push_back(wall.Backface ? 1 - outerUValues.back() : outerUValues.back());
  }
  const auto lineAt = [&](float distance, float y) {
    Line arc = directions;
    // The directions have length 1, so this sets the distance from the origin. Radius 3 and Depth
    // 0.2 put the front face at 3.1 and the back face at 2.9.
    for (Vec3& point : arc) point *= wall.Radius + distance;
    return MovedToHeight(std::move(arc), y);
  };

  for (const WallStrip& strip : shape->Strips()) {
    const Line lowerEdge = lineAt(strip.distance, strip.bottom);
    AddSmoothVerticalStrip(model, lowerEdge, strip.height).CustomUvs =
        wall.Backface ? ReversedStripUvs(uValues, strip) : StripUvs(uValues, strip);
  }
  if (wall.Depth > 0) {
    AddBaseboardTop(model, *shape, lineAt, uValues);
    AddWallTop(model, *shape, lineAt,
               BandUvs(outerUValues, shape->textureVAtFrontOfBaseboard, shape->textureVAtBackOfBaseboard));
  }
  if (wall.CloseEnds) {
    for (const WallStrip& strip : shape->StripsInReverseOrder()) {
      CloseEnd(model, strip, lineAt, End::Start);
      CloseEnd(model, strip, lineAt, End::Finish);
    }
  }
  return model;
}

}  // namespace Vantorel::Modelling
