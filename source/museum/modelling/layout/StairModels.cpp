#include "museum/modelling/layout/StairModels.h"

#include <numbers>

#include "museum/modelling/layout/ModelDraft.h"

namespace Vantorel::Modelling {
namespace {

float StepHeight(const StairSettings& stairs) {
  return stairs.TotalHeight / static_cast<float>(stairs.NumStairs);
}

// Returns the lower edge of a step's riser (its vertical face), from the left end to the right.
Line CurvedStepEdge(const StairSettings& stairs, int step) {
  const float progress = static_cast<float>(step) / static_cast<float>(stairs.NumStairs - 1);
  const float arcRadius = stairs.StairRadius.Evaluate(progress);
  const float arcCentreX = -stairs.StairXOffset.Evaluate(progress);
  const float arcAngle = glm::radians(stairs.AngleSweep.Evaluate(progress));
  const float y = StepHeight(stairs) * static_cast<float>(step);
  Line arc;
  for (int i = 0; i < stairs.Divisions; ++i) {
    const float fraction = static_cast<float>(i) / static_cast<float>(stairs.Divisions - 1);
    const float angle = arcAngle * (fraction - 0.5f);
    arc.push_back(stairs.Scale({arcCentreX - arcRadius * std::cos(angle), y, -arcRadius * std::sin(angle)}));
  }
  return arc;
}

std::vector<Line> StepEdges(const StairSettings& stairs) {
  if (stairs.NumStairs < 2 || stairs.Divisions < 2) return {};
  std::vector<Line> edges;
  for (int step = 0; step < stairs.NumStairs; ++step) edges.push_back(CurvedStepEdge(stairs, step));
  return edges;
}

// Returns the outline of the half circle at the left or right end of the lowest step, from the step's front
// corner to its back corner. The half circle is horizontal, at the height of the back corner.
Line RoundEndOfStep(Vec3 frontCorner, Vec3 backCorner, bool isLeftEnd, float radiusOfBothEnds,
                    int divisions) {
  frontCorner.y = backCorner.y;
  const Vec3 centre = (frontCorner + backCorner) / 2.f;
  const float startAngle = std::atan2(frontCorner.z - backCorner.z, frontCorner.x - backCorner.x);
  const float halfTurnOutwards = isLeftEnd ? -std::numbers::pi_v<float> : std::numbers::pi_v<float>;
  Line arc{frontCorner};
  for (int i = 1; i < divisions; ++i) {
    const float angle = startAngle + halfTurnOutwards * static_cast<float>(i) / static_cast<float>(divisions);
    arc.push_back(centre + radiusOfBothEnds * Vec3(std::cos(angle), 0, std::sin(angle)));
  }
  arc.push_back(backCorner);
  return arc;
}

// Adds a half circle to the left and the right end of the lowest step.
void AddRoundEnds(VantorelModelFile& model, const Line& firstEdge, const Line& secondEdge, int divisions) {
  const Vec3 stepOffset = secondEdge.front() - firstEdge.front();
  const float radiusOfBothEnds = std::hypot(stepOffset.x, stepOffset.z) / 2;
  const Line leftEnd =
      RoundEndOfStep(firstEdge.front(), secondEdge.front(), /*isLeftEnd=*/true, radiusOfBothEnds, divisions);
  const Line rightEnd =
      RoundEndOfStep(firstEdge.back(), secondEdge.back(), /*isLeftEnd=*/false, radiusOfBothEnds, divisions);
  AddPolygon(model, leftEnd);
  AddPolygon(model, rightEnd);
  AddVerticalStrip(model, MovedToHeight(rightEnd, 0), stepOffset.y, kSmooth);
}

// Adds the wall under the right side of the stairs.
void AddStringer(VantorelModelFile& model, const std::vector<Line>& edges) {
  for (size_t step = 1; step < edges.size(); ++step) {
    const Vec3 start = edges[step - 1].back(), end = edges[step].back();
    AddVerticalStrip(model, MovedToHeight({start, end}, 0), end.y, kSmooth).Smoothing.front().Self = 0;
  }
}

void AddRisers(VantorelModelFile& model, const std::vector<Line>& edges, const StairSettings& stairs) {
  constexpr int kSubmeshForOtherMaterial = 1;
  for (const Line& edge : edges) {
    LoftOperation& riser = AddSmoothVerticalStrip(model, edge, StepHeight(stairs));
    if (stairs.OwnRisers) riser.ForceSubmesh = kSubmeshForOtherMaterial;
  }
}

void AddTreads(VantorelModelFile& model, const std::vector<Line>& edges, float stepHeight) {
  for (size_t step = 0; step < edges.size(); ++step) {
    const Vec3 leftEnd = edges[step].front();
    const bool isLastStep = step + 1 == edges.size();
    const Line backEdge = isLastStep ? Line{{leftEnd.x, leftEnd.y + stepHeight, 0}} : edges[step + 1];
    const Line frontEdge = MovedToHeight(edges[step], backEdge.front().y);
    AddPolygon(model, AppendReversed(backEdge, frontEdge));
  }
}

void AddHandrail(VantorelModelFile& model, const Line& edgeOnBanister, Vec3 offsetToOtherEdge) {
  constexpr SmoothingContribution kShadedLikeBanister{.Self = 1, .Contribution = 0};
  const Line otherEdge = Moved(edgeOnBanister, offsetToOtherEdge);
  AddPolygon(model, AppendReversed(edgeOnBanister, otherEdge), kShadedLikeBanister);
}

// Returns the settings of a model whose texture is the painted picture of the stairs.
VtModelInfo InfoOfPaintedStairs() {
  return {.Type = VtModelInfo::kUnderpaint,
          .Name = "curved-stairs",
          .UnderpaintSprite = {.Name = "curved-stairs"}};
}

// Returns the offset of the banister in x and z, and its height in y.
Vec3 BanisterOffset(const BanisterSettings& banister) {
  return banister.LeftBanister ? banister.LeftBanisterOffset : banister.RightBanisterOffset;
}

// Returns a line along the left or right ends of all steps, which is extended at the bottom and at the top of
// the stairs. It is empty if there are no stairs.
Line LowerEdgeOfBanister(const BanisterSettings& banister, const StairSettings& stairs) {
  const bool isLeft = banister.LeftBanister;
  const Vec3 offset = BanisterOffset(banister), mirrorZOnRightSide{1, 1, isLeft ? 1 : -1};
  Line line;
  for (const Line& step : StepEdges(stairs))
    line.push_back((isLeft ? step.front() : step.back()) + Vec3(offset.x, 0, offset.z));
  if (line.empty()) return line;
  line.front() += banister.BanisterFrontExtension * mirrorZOnRightSide;
  line.push_back(line.back() + banister.BanisterBackExtension * mirrorZOnRightSide);
  return line;
}

}  // namespace

VantorelModelFile BuildStairsModel(const StairSettings& stairs) {
  VantorelModelFile model;
  model.ModelInfo = InfoOfPaintedStairs();
  const std::vector<Line> edges = StepEdges(stairs);
  if (edges.empty()) return model;
  AddRisers(model, edges, stairs);
  AddRoundEnds(model, edges[0], edges[1], stairs.CircularEndDivisions);
  AddStringer(model, edges);
  AddTreads(model, edges, StepHeight(stairs));
  return model;
}

VantorelModelFile BuildBanisterModel(const BanisterSettings& banister, const StairSettings& stairs) {
  VantorelModelFile model;
  model.ModelInfo = {.Type = "generated", .Name = "curved-stairs-banisters"};
  const Line lowerEdge = LowerEdgeOfBanister(banister, stairs);
  if (lowerEdge.empty()) return model;
  const float height = BanisterOffset(banister).y;
  AddVerticalStrip(model, lowerEdge, height, kSmooth);
  const bool hasHandrail = !banister.LeftBanister;
  if (hasHandrail) AddHandrail(model, Moved(lowerEdge, {0, height, 0}), banister.HandrailOffset);
  return model;
}

}  // namespace Vantorel::Modelling
