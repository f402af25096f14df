/*
 * Measures how long it takes to build wall and floor meshes and to work with a navigation mesh.
 * The mesh benchmarks share Build, which times BuildMesh and relates the time to the number of
 * points. The others prepare a Hall outside the timed loop and then search for a path, change an
 * obstacle or derive the ground from the plan again.
 */
#include <benchmark/benchmark.h>

#include "engine/navigation/NavMesh.h"
#include "museum/modelling/layout/FloorModel.h"
#include "museum/modelling/layout/WallModels.h"

using namespace Engine;
using namespace Vantorel::Modelling;

namespace {

VantorelModelFile SquareFloor(float side) {
  return BuildFloorModel({.Boundary = {{0, 0, 0}, {side, 0, 0}, {side, 0, side}, {0, 0, side}}}, Vec3(0));
}

void Build(benchmark::State& state, const VantorelModelFile& model) {
  for (auto _ : state) benchmark::DoNotOptimize(model.BuildMesh(0));
  // Builds the mesh once more, outside the timed loop, to count its points. Complexity() thus fits
  // the time to the points and not to the benchmark's argument.
  state.SetComplexityN(std::ssize(model.BuildMesh(0)->Shape().positions));
}

// Builds the mesh of a curved wall with a baseboard. It has more points, the more sections the wall has.
void CurvedWallMesh(benchmark::State& state) {
  CurvedWallSettings wall{
      {.Height = 4, .Depth = 0.2f, .HasBaseboard = true, .BaseboardHeight = 1, .BaseboardDepth = 0.1f}};
  wall.Sections = static_cast<int>(state.range());
  // Keeps 16 sections per unit of radius: 64 sections give radius 4, and 4096 give 256.
  wall.Radius = static_cast<float>(wall.Sections) / 16;
  Build(state, BuildCurvedWallModel(wall));
}
BENCHMARK(CurvedWallMesh)->RangeMultiplier(4)->Range(64, 4096)->Complexity()->Unit(benchmark::kMillisecond);

void MeshOfAFloor(benchmark::State& state) {
  Build(state, SquareFloor(static_cast<float>(state.range())));
}
BENCHMARK(MeshOfAFloor)->Arg(25)->Arg(50)->Arg(100)->Complexity()->Unit(benchmark::kMillisecond);

// A hall with 100 x 100 floor tiles and 300 pieces of furniture.
struct Hall {
  Hall() {
    plan.AddFloor(SquareFloor(100).BuildMesh(0)->Shape());
    mesh.SetGround(Ground(plan));
    for (int i = 0; i < 300; ++i) mesh.AddObstacle(AnyObstacle());
    mesh.UpdateChangedGroundPatches(INT_MAX);
  }
  float Between(float least, float most) { return std::uniform_real_distribution(least, most)(random); }
  Obstacle AnyObstacle() {
    return {{Between(3, 97), 0.5f, Between(3, 97)}, {Between(0.5f, 3), 1, Between(0.5f, 3)}, Between(0, 90)};
  }

  // The fixed seed gives the same obstacles in each run. The order of the draws in AnyObstacle
  // counts too, and its braces evaluate them from left to right.
  std::mt19937 random{1};
  GroundPlan plan;
  NavMesh mesh;
};

void PathAcrossAHall(benchmark::State& state) {
  Hall hall;
  for (auto _ : state) {
    const Vec3 goal{99, 0, 99};
    const auto path = hall.mesh.FindPath({1, 0, 1}, goal);
    if (path.empty() || path.back() != goal) state.SkipWithError("The path does not arrive");
  }
}
BENCHMARK(PathAcrossAHall)->Unit(benchmark::kMillisecond);

// Adds an obstacle to the walkable area and removes it again.
void ChangedObstacle(benchmark::State& state) {
  Hall hall;
  for (auto _ : state) {
    // The generator goes on, so each iteration draws a new obstacle. The removal brings the hall
    // back to 300.
    const auto id = hall.mesh.AddObstacle(hall.AnyObstacle());
    hall.mesh.UpdateChangedGroundPatches(INT_MAX);
    hall.mesh.RemoveObstacle(id);
    hall.mesh.UpdateChangedGroundPatches(INT_MAX);
  }
}
BENCHMARK(ChangedObstacle)->Unit(benchmark::kMillisecond);

void GroundOfAHall(benchmark::State& state) {
  const Hall hall;
  for (auto _ : state) benchmark::DoNotOptimize(Ground(hall.plan));
}
BENCHMARK(GroundOfAHall)->Unit(benchmark::kMillisecond);

}  // namespace
