#include "museum/modelling/layout/StairModels.h"

#include <numbers>

#include "museum/modelling/layout/ModelDraft.h"

namespace Vantorel::Modelling {
namespace {

float StepHeight(const StairSettings& stairs) {
  return stairs.TotalHeight / static_cast<float>(stairs.NumStairs);
}

// Returns the lower edge of each step's riser (its vertical face), from the left end to the right.
std::vector<Line> EdgesOf(const StairSettings& stairs) {
  if (stairs.NumStairs < 2 || stairs.Divisions < 2) return {};
  std::vector<Line> edges(stairs.NumStairs);
  for (int step = 0; step < stairs.NumStairs; ++step) {
    const float t = static_cast<float>(step) / static_cast<float>(stairs.NumStairs - 1);
    const float radius = stairs.StairRadius.Evaluate(t), shift = stairs.StairXOffset.Evaluate(t);
    const float sweep = glm::radians(stairs.AngleSweep.Evaluate(t));
    const float y = StepHeight(stairs) * static_cast<float>(step);
    for (int i = 0; i < stairs.Divisions; ++i) {
      const float angle = sweep * (static_cast<float>(i) / static_cast<float>(stairs.Divisions - 1) - 0.5f);
      edges[step].push_back(stairs.Scale({-shift - radius * std::cos(angle), y, -radius * std::sin(angle)}));
    }
  }
  return edges;
}

// Returns a half circle between two points, at the height of `to`. `way` is 1 or -1 and determines the side
// to which it curves.
Line RoundEnd(Vec3 from, Vec3 to, float radius, float way, int divisions) {
  from.y = to.y;
  const float start = std::atan2(from.z - to.z, from.x - to.x);
  Line end{from};
  for (int i = 1; i < divisions; ++i) {
    const float angle =
        start + way * std::numbers::pi_v<float> * static_cast<float>(i) / static_cast<float>(divisions);
    end.push_back((from + to) / 2.f + radius * Vec3(std::cos(angle), 0, std::sin(angle)));
  }
  end.push_back(to);
  return end;
}

void AddRoundEnds(VantorelModelFile& model, const Line& first, const Line& second, int divisions) {
  const Vec3 run = second.front() - first.front();
  const float radius = std::hypot(run.x, run.z) / 2;
  const Line right = RoundEnd(first.back(), second.back(), radius, 1, divisions);
  AddTop(model, RoundEnd(first.front(), second.front(), radius, -1, divisions));
  AddTop(model, right);
  AddUpright(model, AtHeight(right, 0), run.y, kSmooth);
}

void AddStringer(VantorelModelFile& model, const std::vector<Line>& edges) {
  for (size_t step = 1; step < edges.size(); ++step) {
    const Vec3 from = edges[step - 1].back(), to = edges[step].back();
    AddUpright(model, AtHeight({from, to}, 0), to.y, kSmooth).Smoothing.front().Self = 0;
  }
}

void AddTreads(VantorelModelFile& model, const std::vector<Line>& edges, float stepHeight) {
  for (size_t step = 0; step < edges.size(); ++step) {
    const Vec3 left = edges[step].front();
    const Line next = step + 1 < edges.size() ? edges[step + 1] : Line{{left.x, left.y + stepHeight, 0}};
    AddTop(model, ThereAndBack(next, AtHeight(edges[step], next.front().y)));
  }
}

}  // namespace

VantorelModelFile StairsModel(const StairSettings& stairs) {
  VantorelModelFile model;
  model.ModelInfo = {
      .Type = "underpaint", .Name = "curved-stairs", .UnderpaintSprite = {.Name = "curved-stairs"}};
  const std::vector<Line> edges = EdgesOf(stairs);
  if (edges.empty()) return model;
  for (const Line& edge : edges) {
    LoftOperation& riser = AddCurvedUpright(model, edge, StepHeight(stairs));
    if (stairs.OwnRisers) riser.ForceSubmesh = 1;
  }
  AddRoundEnds(model, edges[0], edges[1], stairs.CircularEndDivisions);
  AddStringer(model, edges);
  AddTreads(model, edges, StepHeight(stairs));
  return model;
}

VantorelModelFile BanisterModel(const BanisterSettings& banister, const StairSettings& stairs) {
  VantorelModelFile model;
  model.ModelInfo = {.Type = "generated", .Name = "curved-stairs-banisters"};
  const bool isLeft = banister.LeftBanister;
  const Vec3 offset = isLeft ? banister.LeftBanisterOffset : banister.RightBanisterOffset;
  const Vec3 mirror{1, 1, isLeft ? 1 : -1};

  Line foot;
  for (const Line& edge : EdgesOf(stairs))
    foot.push_back((isLeft ? edge.front() : edge.back()) + Vec3(offset.x, 0, offset.z));
  if (foot.empty()) return model;
  foot.front() += banister.BanisterFrontExtension * mirror;
  foot.push_back(foot.back() + banister.BanisterBackExtension * mirror);

  AddUpright(model, foot, offset.y, kSmooth);
  if (!isLeft) {
    const Line rail = Moved(foot, {0, offset.y, 0});
    AddTop(model, ThereAndBack(rail, Moved(rail, banister.HandrailOffset)), {.Self = 1, .Contribution = 0});
  }
  return model;
}

}  // namespace Vantorel::Modelling
