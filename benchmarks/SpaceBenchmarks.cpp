// Measures the time for a frame with a field of boxes in 3D, which are all visible, at 1280 x 720.

#include <benchmark/benchmark.h>
#include <epoxy/gl.h>

#include "engine/application/Application.h"
#include "engine/canvas/Canvases.h"
#include "engine/files/Content.h"
#include "engine/render/Renderer.h"
#include "engine/space/Camera.h"
#include "engine/space/Light.h"
#include "engine/space/MeshRenderer.h"

using namespace Engine;

namespace {

using Timer = std::chrono::steady_clock;
using Milliseconds = std::chrono::duration<double, std::milli>;

constexpr int kRows = 32, kTextures = 8, kTextureSize = 128;
constexpr float kSpacing = 1.5f;

MaterialRef Chequered(int number) {
  Picture picture(kTextureSize, kTextureSize);
  for (int i = 0; i < kTextureSize * kTextureSize; ++i) {
    // Squares of 32 pixels make a 4 x 4 pattern. Pixel 32 is in column 1, row 0, which gives 1,
    // light. Pixel 4128 is in column 1, row 1, which gives 2 % 2 = 0, dark.
    const bool isLight = (i % kTextureSize / 32 + i / kTextureSize / 32) % 2;
    for (int channel = 0; channel < 4; ++channel) {
      // Channel 3 is always 255. In dark squares, the bits of `number` choose which other channels
      // are 255 too: 5 gives 255, 120, 255. The three bits tell exactly the numbers 0 to 7 apart,
      // so kTextures can't grow beyond 8 without repeated pictures.
      picture.pixels[i * 4 + channel] = isLight || channel == 3 || number >> channel & 1 ? 255 : 120;
    }
  }
  return std::make_shared<MeshMaterial>(
      MeshMaterial{.texture = std::make_shared<Texture>(std::move(picture)), .lit = true});
}

// Adds 32 x 32 boxes, and returns every fourth one. The benchmark turns these boxes in each frame.
std::vector<SpaceNode*> AddBoxes(SpaceNode& field) {
  // The boxes share these eight materials, 128 boxes to each, instead of having one of their own.
  std::vector<MaterialRef> materials;
  for (int i = 0; i < kTextures; ++i) materials.push_back(Chequered(i));
  std::vector<SpaceNode*> rotatingBoxes;
  // This is (15.5, 0, 15.5), so the field is centred on its node, and the boxes reach from -23.25
  // to 23.25 on both axes.
  const Vec3 gridCentre = Vec3(1, 0, 1) * (kRows - 1.f) / 2.f;
  for (int i = 0; i < kRows * kRows; ++i) {
    SpaceNode& box = field.AddChild("Box");
    const Vec3 gridPosition(i % kRows, 0, i / kRows);
    box.SetLocalPosition((gridPosition - gridCentre) * kSpacing);
    auto& renderer = box.Add<MeshRenderer>();
    renderer.mesh = Mesh::Basic("cube");
    renderer.SetMaterial(materials[i % kTextures]);
    // Gives 256 of the 1024 boxes. As 32 is divisible by 4, they fill whole columns: 0, 4, 8 and
    // so on.
    const bool isEveryFourthBox = i % 4 == 0;
    if (isEveryFourthBox) rotatingBoxes.push_back(&box);
  }
  return rotatingBoxes;
}

void AddCameraAndLight(SpaceNode& field) {
  SpaceNode& eye = field.AddChild("Camera");
  eye.SetLocalPosition({-50, 50, -50});
  // From (-50, 50, -50), this direction leads through the origin, the centre of the field.
  eye.SetLocalRotation(LookAlong({1, -1, 1}));
  eye.Add<Camera>().size = 20;
  field.AddChild("Sun").Add<Light>().Self().SetLocalRotation(LookAlong({1, -3, 2}));
}

}  // namespace

static void BoxesInSpace(benchmark::State& state, bool smoothEdges) {
  AddGameContentFoldersToSearchPath();
  Application application({.offscreen = true, .fixedStep = 1. / 60});
  auto& field = application.GetWorld().Scene().AddChild<SpaceNode>("Field");
  AddCameraAndLight(field);
  const std::vector<SpaceNode*> rotatingBoxes = AddBoxes(field);
  Camera::Main()->smoothEdges = smoothEdges;
  const auto drawOnceToCompileShaders = [&] { application.TakePicture(); };
  // Comes after smoothEdges is set, so that this picture is drawn with the same setting as the
  // measured frames.
  drawOnceToCompileShaders();
  Milliseconds updating{};
  for (auto _ : state) {
    const auto start = Timer::now();
    // Multiplies the present rotation, so the turns add up and these boxes have a new rotation in
    // each frame.
    for (SpaceNode* box : rotatingBoxes) box->SetLocalRotation(FromYaw(1) * box->LocalRotation());
    application.Frame();
    // Covers turning the boxes and Frame, but not the Draw call and glFinish below, which count
    // only towards the benchmark's own time.
    updating += Timer::now() - start;
    application.GetRenderer().Draw(application.GetWorld().Get<Canvases>().GetDrawList(), 1280, 720,
                                   Renderer::Purpose::Picture);
    glFinish();
  }
  // kAvgIterations divides the sum by the number of iterations: 300 ms in 100 frames are shown as
  // 3.
  state.counters["update_ms"] = {updating.count(), benchmark::Counter::kAvgIterations};
  state.counters["calls"] = static_cast<double>(application.GetRenderer().DrawCallCount());
}
// Real time is used because waiting for the GPU in glFinish needn't show up as CPU time.
BENCHMARK_CAPTURE(BoxesInSpace, plain, false)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(BoxesInSpace, smoothEdges, true)->Unit(benchmark::kMillisecond)->UseRealTime();
