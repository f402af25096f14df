/*
 * Runs the game offscreen for benchmarks and turns measured frames into benchmark counters.
 * Constructing a GameSession resets the peak memory, builds the game and opens the audio device,
 * after which World::Current() is the world that frames advance. FrameTimes steps, draws and
 * finishes a frame itself and appends one value to each of its lists. Report condenses these lists
 * at the end.
 */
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

// Takes a copy, so that sorting leaves the caller's list in the order of the frames. With 200
// times, 50 gives index 100 and 99 gives index 198. The list must not be empty, and `percent` must
// be below 100.
double Percentile(std::vector<double> times, size_t percent) {
  std::ranges::sort(times);
  return times[times.size() * percent / 100];
}

double CpuMilliseconds(clockid_t clock) {
  timespec time{};
  clock_gettime(clock, &time);
  return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) / 1e6;
}

double ReadMemoryStatus(std::string_view line) {
  std::ifstream status("/proc/self/status");
  double kilobytes = 0;
  for (std::string word; status >> word;) {
    // The number follows its label as the next word, in kB: 204800 becomes 200 MB. Without a
    // matching label the result is 0.
    if (word == line) status >> kilobytes;
  }
  return kilobytes / 1024;
}

void ResetPeakMemory() {
  // Writing 5 to clear_refs sets the peak (VmHWM) to the present usage, so freed memory has to be
  // returned first or it would count towards the new peak.
  ReturnFreedMemoryToSystem();
  std::ofstream("/proc/self/clear_refs") << 5;
}

App::Settings Prepare(App::Settings settings) {
  ResetPeakMemory();
  settings.offscreen = true;
  settings.seed = 1;
  return settings;
}

}  // namespace

TemporaryDataFolder::TemporaryDataFolder()
    : folder(std::filesystem::temp_directory_path() / fmt::format("quorvane-benchmark-{}", getpid())) {}

TemporaryDataFolder::~TemporaryDataFolder() {
  Delete(folder);
}

// The members are initialised in the order of their declaration: the sink already swallows reports
// while the game is built, and Prepare resets the peak memory just before that.
GameSession::GameSession(const App::Settings& settings)
    : sink(SetReportSink([](Severity, const std::string&) {})),
      game(Prepare(settings)),
      player(game.GetApplication(), settings.data) {
  // Open a silent audio device. Sound is then decoded on another thread, as on a player's device. Without any
  // audio device, it would be decoded on the main thread.
  setenv("ALSOFT_DRIVERS", "null", 1);
  World::Current().Get<Audio>().OpenDevice();
}

void GameSession::UpdateFrame() {
  World::Current().Step(kStep);
  World::Current().FinishFrame();
}

void GameSession::DrawFrame() {
  game.GetApplication().GetRenderer().Draw(World::Current().Get<Canvases>().GetDrawList(), 1280, 720);
  // Waits until the GPU has finished, so that a measured frame includes the drawing itself.
  glFinish();
}

void FrameTimes::RunFrameAndMeasure(GameSession& session) {
  const auto start = Timer::now();
  const double cpuBefore = CpuMilliseconds(CLOCK_PROCESS_CPUTIME_ID),
               mainThreadCpuBefore = CpuMilliseconds(CLOCK_THREAD_CPUTIME_ID);
  World::Current().Step(kStep);
  // Taken before drawing, so this is the main thread's share for Step alone.
  updateTimes_.push_back(CpuMilliseconds(CLOCK_THREAD_CPUTIME_ID) - mainThreadCpuBefore);
  session.DrawFrame();
  drawCalls_.push_back(static_cast<double>(session.game.GetApplication().GetRenderer().DrawCallCount()));
  World::Current().FinishFrame();
  frameTimes_.push_back(MillisecondsSince(start));
  mainThreadCpuTimes_.push_back(CpuMilliseconds(CLOCK_THREAD_CPUTIME_ID) - mainThreadCpuBefore);
  cpuTimes_.push_back(CpuMilliseconds(CLOCK_PROCESS_CPUTIME_ID) - cpuBefore);
}

void FrameTimes::Report(benchmark::State& state) const {
  state.counters["update, median"] = Percentile(updateTimes_, 50);
  state.counters["update, 99 %"] = Percentile(updateTimes_, 99);
  state.counters["frame, median"] = Percentile(frameTimes_, 50);
  state.counters["frame, 99 %"] = Percentile(frameTimes_, 99);
  state.counters["CPU time, main thread"] = Percentile(mainThreadCpuTimes_, 50);
  // Relies on the lists being in the order of measurement, and needs at least two frames.
  state.counters["CPU time, slowest frame"] = std::ranges::max(mainThreadCpuTimes_ | std::views::drop(1));
  state.counters["CPU time, all threads"] = Percentile(cpuTimes_, 50);
  state.counters["draw calls"] = std::ranges::max(drawCalls_);
}

double MillisecondsSince(Timer::time_point start) {
  return std::chrono::duration<double, std::milli>(Timer::now() - start).count();
}

double ProcessMemoryMegabytes() {
  return ReadMemoryStatus("VmRSS:");
}

double PeakProcessMemoryMegabytes() {
  return ReadMemoryStatus("VmHWM:");
}
