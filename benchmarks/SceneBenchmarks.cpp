// Measures how long it takes to load the picture of a level, and how much time the frames take meanwhile.

#include <benchmark/benchmark.h>
#include <turbojpeg.h>
#include <unistd.h>

#include <thread>

#include "engine/application/Application.h"
#include "engine/base/Random.h"
#include "hidden-object/core/helpers/Alerts.h"
#include "hidden-object/core/helpers/Cdn.h"
#include "hidden-object/core/levels/ScenePackageStore.h"
#include "support/Disk.h"

using namespace Engine;
using namespace HiddenObject;

namespace {

using Timer = std::chrono::steady_clock;
using Milliseconds = std::chrono::duration<double, std::milli>;

// Returns a noisy picture, because a simple one would be compressed better than a real painting.
Picture Painting(int width, int height) {
  Picture picture(width, height);
  Random random(1);
  for (size_t i = 0; i < picture.pixels.size(); ++i) {
    picture.pixels[i] =
        i % 4 == 3 ? 255 : (i / 4 % width + i / 4 / width * (i % 4)) / 9 % 200 + random.Below(24);
  }
  return picture;
}

std::string Jpeg(int width, int height) {
  const std::unique_ptr<void, decltype(&tjDestroy)> packer(tjInitCompress(), tjDestroy);
  std::string bytes(tjBufSize(width, height, TJSAMP_444), '\0');
  auto* target = reinterpret_cast<unsigned char*>(bytes.data());
  unsigned long length = bytes.size();
  tjCompress2(packer.get(), Painting(width, height).pixels.data(), width, 0, height, TJPF_RGBA, &target,
              &length, TJSAMP_444, 92, TJFLAG_NOREALLOC);
  return bytes.substr(0, length);
}

std::string Png(int width, int height) {
  const auto bytes = EncodePng(Painting(width, height));
  return {bytes.begin(), bytes.end()};
}

constexpr int kObjectCount = 56, kObjectsPerSheetRow = 8;
constexpr int kObjectSide = 256;  // in pixels

// Adds an object that can be found, and its place in the sprite sheet.
void AddObjectToFind(int index, HOGSceneVO& scene, Json& sheet) {
  const std::string name = fmt::format("thing{}", index);
  scene.layers.push_back({.name = name,
                          .source = name,
                          .x = 200 + index * 25,
                          .y = 200 + index * 18,
                          .type = "normal",
                          .width = kObjectSide,
                          .height = kObjectSide,
                          .layerId = index,
                          .visible = true});
  const int column = index % kObjectsPerSheetRow, row = index / kObjectsPerSheetRow;
  sheet["frames"][name]["frame"] = {
      {"x", column * kObjectSide}, {"y", row * kObjectSide}, {"w", kObjectSide}, {"h", kObjectSide}};
}

// Returns the files of a level's picture with 2000 x 1500 pixels and 60 layers: the background, three layers
// with files of their own, and a full sprite sheet with the other layers.
std::map<std::string, std::string> FilesOfArtificialLevel() {
  std::map<std::string, std::string> files{
      {"bg.jpg", Jpeg(2000, 1500)}, {"levelPreview.jpg", Jpeg(640, 480)}, {"scene.png", Png(2048, 1792)}};
  HOGSceneVO scene{
      .width = 2000, .height = 1500, .layers = {{.name = "background_back", .width = 2000, .height = 1500}}};
  Json sheet{{"meta", {{"size", {{"w", 2048}, {"h", 1792}}}}}};
  for (int i = 0; i < kObjectCount; ++i) AddObjectToFind(i, scene, sheet);
  for (const std::string name : {"middle1", "middle2", "middle3"}) {
    scene.layers.push_back({.name = name,
                            .source = name,
                            .x = 300,
                            .y = 300,
                            .type = "background",
                            .width = 600,
                            .height = 400});
    files[name] = Png(600, 400);
  }
  files["psd-data.json"] = ToJson(scene).dump();
  files["scene.txt"] = sheet.dump();
  return files;
}

struct NoAlerts : Alerts {
  void ShowAlert(const std::string&, const std::string&) override {}
  void ShowNoInternet(ResponseCallback, const std::string&) override {}
  void ShowDownloadProgress(float) override {}
  void HideDownloadProgress() override {}
};

// Returns the CPU time of this thread. Other programs on the computer don't influence it.
Milliseconds ThreadCpuTime() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
}

struct FrameMaxima {
  Milliseconds duration{0}, cpuTime{0};

  void RunFrameAndMeasure(Application& application) {
    const auto start = Timer::now();
    const auto cpuBefore = ThreadCpuTime();
    application.Frame();
    cpuTime = std::max(cpuTime, ThreadCpuTime() - cpuBefore);
    duration = std::max<Milliseconds>(duration, Timer::now() - start);
  }
};

// Measures the time from the request until the whole picture is on the graphics card, at 60 frames per
// second. Limit: 500 ms.
void LevelPictureLoading(benchmark::State& state) {
  constexpr std::chrono::microseconds kFrame{16'667};
  constexpr std::chrono::seconds kTimeout{20};
  SetDataFolder(std::filesystem::temp_directory_path() / fmt::format("quorvane-benchmark-{}", getpid()));
  Application application({.offscreen = true});
  CreateSharedObject<Alerts, NoAlerts>();
  MakeZip(DataFolder() / "cdn/levels/hall/0/scene.zip", FilesOfArtificialLevel());
  Shared<Cdn>().BASE_URL = FileUrlOf(DataFolder() / "cdn");

  FrameMaxima maxima;
  for (auto _ : state) {
    ScenePackageStore scenePackages(Shared<Cdn>(), Shared<Alerts>());
    bool isPictureReady = false;
    scenePackages.Load({.artset = "hall"}, [&](auto) { isPictureReady = true; });
    const auto deadline = Timer::now() + kTimeout;
    while (!isPictureReady) {
      const auto frameStart = Timer::now();
      if (frameStart > deadline) throw std::runtime_error("The scene did not come");
      maxima.RunFrameAndMeasure(application);
      std::this_thread::sleep_until(frameStart + kFrame);
    }
    state.PauseTiming();
    Delete(DataFolder() / "scene");
    state.ResumeTiming();
  }
  state.counters["longest frame, ms"] = maxima.duration.count();
  state.counters["most work in a frame, ms"] = maxima.cpuTime.count();
  Delete(DataFolder());
}
BENCHMARK(LevelPictureLoading)->Unit(benchmark::kMillisecond)->UseRealTime()->Iterations(10);

}  // namespace
