#include "Session.h"

#include <epoxy/gl.h>
#include <unistd.h>

#include <fstream>

#include "engine/audio/Audio.h"
#include "engine/base/Memory.h"
#include "engine/canvas/Canvases.h"
#include "engine/files/Files.h"
#include "engine/render/Renderer.h"

using namespace Engine;

namespace {

constexpr double kStep = 1. / 60;

double Percentile(std::vector<double> times, size_t percent) {
  std::ranges::sort(times);
  return times[times.size() * percent / 100];
}

double MillisecondsOf(clockid_t clock) {
  timespec time{};
  clock_gettime(clock, &time);
  return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

double MegabytesOf(std::string_view line) {
  std::ifstream status("/proc/self/status");
  double kilobytes = 0;
  for (std::string word; status >> word;) {
    if (word == line) status >> kilobytes;
  }
  return kilobytes / 1024;
}

void ForgetEarlierMemory() {
  ReturnFreedMemory();
  std::ofstream("/proc/self/clear_refs") << 5;
}

App::Settings Prepare(App::Settings settings) {
  ForgetEarlierMemory();
  settings.offscreen = true;
  settings.seed = 1;
  return settings;
}

}  // namespace

ScratchFolder::ScratchFolder()
    : folder(std::filesystem::temp_directory_path() / fmt::format("quorvane-benchmark-{}", getpid())) {}

ScratchFolder::~ScratchFolder() {
  Delete(folder);
}

Session::Session(const App::Settings& settings)
    : sink(SetReportSink([](Severity, const std::string&) {})),
      game(Prepare(settings)),
      player(game.GetApplication(), settings.data) {
  // Open a silent audio device. Sound is then decoded on another thread, as on a player's device. Without any
  // audio device, it would be decoded on the main thread.
  setenv("ALSOFT_DRIVERS", "null", 1);
  World::Current().Get<Audio>().OpenDevice();
}

void Session::Update() {
  World::Current().Step(kStep);
  World::Current().FinishFrame();
}

void Session::Draw() {
  game.GetApplication().GetRenderer().Draw(World::Current().Get<Canvases>().GetDrawList(), 1280, 720);
  glFinish();
}

void FrameTimes::Measure(Session& session) {
  const auto start = Timer::now();
  const double workBefore = MillisecondsOf(CLOCK_PROCESS_CPUTIME_ID),
               ownBefore = MillisecondsOf(CLOCK_THREAD_CPUTIME_ID);
  World::Current().Step(kStep);
  updates_.push_back(MillisecondsOf(CLOCK_THREAD_CPUTIME_ID) - ownBefore);
  session.Draw();
  calls_.push_back(static_cast<double>(session.game.GetApplication().GetRenderer().CallCount()));
  World::Current().FinishFrame();
  frames_.push_back(MillisecondsSince(start));
  ownWork_.push_back(MillisecondsOf(CLOCK_THREAD_CPUTIME_ID) - ownBefore);
  allWork_.push_back(MillisecondsOf(CLOCK_PROCESS_CPUTIME_ID) - workBefore);
}

void FrameTimes::Report(benchmark::State& state) const {
  state.counters["update, median"] = Percentile(updates_, 50);
  state.counters["update, 99 %"] = Percentile(updates_, 99);
  state.counters["frame, median"] = Percentile(frames_, 50);
  state.counters["frame, 99 %"] = Percentile(frames_, 99);
  state.counters["work, main thread"] = Percentile(ownWork_, 50);
  state.counters["work, slowest"] = std::ranges::max(ownWork_ | std::views::drop(1));
  state.counters["work, all threads"] = Percentile(allWork_, 50);
  state.counters["calls"] = std::ranges::max(calls_);
}

double MillisecondsSince(Timer::time_point start) {
  return std::chrono::duration<double, std::milli>(Timer::now() - start).count();
}

double ResidentMegabytes() {
  return MegabytesOf("VmRSS:");
}

double MostResidentMegabytes() {
  return MegabytesOf("VmHWM:");
}
