/*
 * Sends a load_seq event for each reported checkpoint, and a load_full summary when checkpoint 8
 * arrives. The summary uses the times kept from checkpoints 3 and 5, so these have to be reported
 * first, and loadedFromSavedGame has to be set by then. A checkpoint that was left out shows as 0.
 */
#include "museum/launch/LaunchReports.h"

#include <malloc.h>
#include "engine/scene/Shared.h"
#include "museum/data/account/PlayerService.h"
#include "services/device/Device.h"

namespace Vantorel::Museum {

namespace {

constexpr int kLoadersDone = 3, kAtMainMenu = 5, kSaveApplied = 8;

}  // namespace

double LaunchReports::MillisecondsSinceStart() const {
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start_).count();
}

// OpenGL ES has no standard function that returns the size of the graphics memory. Phones use the system's
// memory for graphics, so "graphics_mem_size" is the size of that.
void LaunchReports::LogLoadingEvent(int checkpoint) {
  const double elapsed = MillisecondsSinceStart();
  const int systemMemory = Engine::Shared<Services::Device>().SystemMemoryMegabytes();
  // The units differ: mem_usage is the number of bytes handed out by malloc, while mem_size is in
  // megabytes.
  PlayerService::LogEvent("load_seq", {.f1 = {"elapsed", static_cast<int64_t>(elapsed)},
                                       .f2 = {"checkpoint", checkpoint},
                                       .f3 = {"mem_usage", static_cast<int64_t>(mallinfo2().uordblks)},
                                       .f4 = {"mem_size", systemMemory},
                                       .s1 = {"load_id", randomId_},
                                       .s2 = {"graphics_mem_size", systemMemory}});
  RecordTimings(checkpoint, elapsed);
}

void LaunchReports::RecordTimings(int checkpoint, double now) {
  if (checkpoint == kLoadersDone) initialCheckpoint_ = now;
  if (checkpoint == kAtMainMenu) atMainMenu_ = now;
  if (checkpoint == kSaveApplied) LogTimings(now);
}

// The three timings count from the same start, so they aren't the lengths of phases: checkpoints
// at 2000, 5000 and 9000 ms are sent as these numbers, not as 2000, 3000 and 4000.
void LaunchReports::LogTimings(double now) const {
  PlayerService::LogEvent("load_full",
                          {.f1 = {"load_timing_1_ms", initialCheckpoint_},
                           .f2 = {"load_timing_2_ms", atMainMenu_},
                           .f3 = {"load_timing_3_ms", now},
                           .s1 = {"enter_game_type", loadedFromSavedGame ? "load_game" : "new_game"}});
}

}  // namespace Vantorel::Museum
