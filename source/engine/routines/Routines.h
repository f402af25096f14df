#pragma once

#include <memory>
#include <vector>

#include "engine/routines/Routine.h"
#include "engine/scene/Clock.h"

namespace Engine {

// Continues all started routines once per frame, in the order in which they were started.
class Routines {
 public:
  explicit Routines(const Clock& clock) : clock_(clock) {}
  ~Routines();

  // Starts a routine, which runs immediately until it has to wait. It ends when its owner is destroyed.
  // Without an owner, it continues when the scene changes, so it must refer to scene objects only with Refs.
  RoutineHandle Start(Routine routine, Object* owner = nullptr);
  void StopOwnedBy(const Object& owner);

  void Step();

  size_t Count() const { return schedule_.size(); }

 private:
  friend class RoutineRun;
  friend class RoutineHandle;

  struct ScheduleEntry;

  bool IsDue(const ScheduleEntry& entry) const;
  static bool IsOwnerDestroyed(const RoutineRun& run);
  static bool IsConditionMet(RoutineRun& waitingCoroutine);
  void Resume(RoutineRun& run);
  void Stop(RoutineRun& run);
  void RemoveEnded();

  // The data that decides whether a routine can continue. All entries are in one array, so that thousands of
  // waiting routines can be checked quickly.
  struct ScheduleEntry {
    std::shared_ptr<RoutineRun> run;
    // The event that the routine waits for, such as the next frame. For GameTime and RealTime, the routine
    // continues in the first frame at or after the time `due`.
    RoutineRun::Wait wait = RoutineRun::Wait::NextFrame;
    double due = 0;
  };

  const Clock& clock_;
  std::vector<ScheduleEntry> schedule_;
  bool hasEndedRoutines_ = false;
  int stepDepth_ = 0;
};

}  // namespace Engine
