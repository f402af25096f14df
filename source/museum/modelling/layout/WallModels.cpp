#include "museum/modelling/layout/WallModels.h"

#include "museum/modelling/layout/ModelDraft.h"

namespace Vantorel::Modelling {
namespace {

using Strip = WallShape::Strip;
using Us = std::vector<float>;  // the texture's u coordinate at each point of a line

std::vector<Vec2> UpFirstUvs(const Us& us, const Strip& strip) {
  std::vector<Vec2> uvs;
  for (size_t i = 1; i < us.size(); ++i) {
    uvs.insert(
        uvs.end(),
        {{us[i - 1], strip.vBottom}, {us[i - 1], strip.vTop}, {us[i], strip.vTop}, {us[i], strip.vBottom}});
  }
  return uvs;
}

// For a strip that the camera would see from behind. Its quads are reversed, so their corners have another
// order.
std::vector<Vec2> AlongFirstUvs(const Us& us, const Strip& strip) {
  std::vector<Vec2> uvs = UpFirstUvs(us, strip);
  for (size_t quad = 0; quad < uvs.size(); quad += 4) std::swap(uvs[quad + 1], uvs[quad + 3]);
  return uvs;
}

std::vector<Vec2> BandUvs(const Us& us, float vOuter, float vInner) {
  std::vector<Vec2> outer, inner;
  for (const float u : us) {
    outer.emplace_back(u, vOuter);
    inner.emplace_back(u, vInner);
  }
  return ThereAndBack(outer, inner);
}

// Adds the top of the baseboard. `lineAt(out, y)` returns the line along the wall at the distance `out` from
// the wall's centre line and at the height `y`.
void AddLedge(VantorelModelFile& model, const WallShape& shape, const auto& lineAt, const Us& us) {
  if (!shape.baseboard) return;
  const float y = shape.face.foot;
  AddTop(model, ThereAndBack(lineAt(shape.baseboard->out, y), lineAt(shape.face.out, y))).CustomUvs =
      BandUvs(us, shape.vLedgeOuter, shape.vLedgeInner);
}

void AddCap(VantorelModelFile& model, const WallShape& shape, const auto& lineAt, std::vector<Vec2> uvs) {
  PolygonOperation& cap =
      AddTop(model, ThereAndBack(lineAt(shape.CapOut(), shape.top), lineAt(0, shape.top)));
  cap.CustomUvs = std::move(uvs);
  cap.ForceSubmesh = WallShape::kCapSubmesh;
}

enum class End { Start, Finish };

LoftOperation& CloseEnd(VantorelModelFile& model, const Strip& strip, const auto& lineAt, End end) {
  const Line outer = lineAt(strip.out, strip.foot), centre = lineAt(0, strip.foot);
  const size_t i = end == End::Start ? 0 : outer.size() - 1;
  return AddUpright(model, {outer[i], centre[i]}, strip.height);
}

}  // namespace

VantorelModelFile StraightWallModel(const StraightWallSettings& wall, Vec3 position, Engine::Quat rotation) {
  VantorelModelFile model;
  const auto shape = WallShape::Of(wall);
  if (!shape) return model;

  const float x0 = wall.XOffset - wall.Width / 2, x1 = wall.XOffset + wall.Width / 2;
  const auto lineAt = [&](float out, float y) {
    return Line{{x0 - out * static_cast<float>(wall.Bottom), y, -out},
                {x1 + out * static_cast<float>(wall.Top), y, -out}};
  };
  const auto uAt = [&](float x) {
    const Vec3 world = position + rotation * Vec3(x, 0, 0);
    return world.x - world.z - 0.5f;
  };
  const Us us = wall.FlipUvX ? Us{uAt(x1), uAt(x0)} : Us{uAt(x0), uAt(x1)};

  if (!wall.Backface) {
    for (const Strip& strip : shape->Strips())
      AddUpright(model, lineAt(strip.out, strip.foot), strip.height).CustomUvs = UpFirstUvs(us, strip);
  }
  AddLedge(model, *shape, lineAt, us);
  AddCap(model, *shape, lineAt, BandUvs(us, 0, 1));
  if (wall.CloseEnds) {
    for (const Strip& strip : shape->Ends()) {
      CloseEnd(model, strip, lineAt, End::Finish).FlipFace = true;
      CloseEnd(model, strip, lineAt, End::Start);
    }
  }
  return model;
}

VantorelModelFile CurvedWallModel(const CurvedWallSettings& wall) {
  VantorelModelFile model;
  const auto shape = WallShape::Of(wall);
  if (!shape || wall.Sections <= 0) return model;

  Line directions;
  Us outside, us;
  for (int i = 0; i <= wall.Sections; ++i) {
    const float share = static_cast<float>(i) / static_cast<float>(wall.Sections);
    const float angle = Engine::Mix(wall.MinAngle, wall.MaxAngle, share);
    directions.emplace_back(-std::cos(angle), 0, -std::sin(angle));
    outside.push_back(wall.TextureRepeat * share);
    us.push_back(wall.Backface ? 1 - outside.back() : outside.back());
  }
  const auto lineAt = [&](float out, float y) {
    Line arc = directions;
    for (Vec3& point : arc) point *= wall.Radius + out;
    return AtHeight(std::move(arc), y);
  };

  for (const Strip& strip : shape->Strips()) {
    AddCurvedUpright(model, lineAt(strip.out, strip.foot), strip.height).CustomUvs =
        wall.Backface ? AlongFirstUvs(us, strip) : UpFirstUvs(us, strip);
  }
  if (wall.Depth > 0) {
    AddLedge(model, *shape, lineAt, us);
    AddCap(model, *shape, lineAt, BandUvs(outside, shape->vLedgeOuter, shape->vLedgeInner));
  }
  if (wall.CloseEnds) {
    for (const Strip& strip : shape->Ends()) {
      CloseEnd(model, strip, lineAt, End::Start);
      CloseEnd(model, strip, lineAt, End::Finish);
    }
  }
  return model;
}

}  // namespace Vantorel::Modelling
