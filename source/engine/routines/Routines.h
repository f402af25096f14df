#pragma once

#include <memory>
#include <vector>

#include "engine/routines/Routine.h"
#include "engine/scene/Clock.h"

namespace Engine {

// Steps all started routines, once a frame, in the order in which they were started.
class Routines {
 public:
  explicit Routines(const Clock& clock) : clock_(clock) {}
  ~Routines();

  // Runs the first step now. The routine ends with its owner; without one it outlives scenes and must hold
  // only Refs.
  RoutineHandle Start(Routine routine, Object* owner = nullptr);
  void StopOwnedBy(const Object& owner);

  void Step();

  size_t Count() const { return slots_.size(); }

 private:
  friend class RoutineRun;
  friend class RoutineHandle;

  // What decides whether a routine goes on, packed so that thousands that wait are passed over quickly.
  struct Slot {
    double due;
    std::shared_ptr<RoutineRun> run;
    RoutineRun::Wait wait;
  };

  static bool HasLostItsOwner(const RoutineRun& run);
  static bool IsConditionMet(RoutineRun& run);
  void Resume(RoutineRun& run);
  void Stop(RoutineRun& run);
  void DropEnded();

  const Clock& clock_;
  std::vector<Slot> slots_;
  bool anyEnded_ = false;
  int stepping_ = 0;
};

}  // namespace Engine
