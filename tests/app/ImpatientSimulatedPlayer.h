#pragma once

#include "app/SimulatedPlayer.h"
#include "engine/base/Random.h"
#include "game-bridge/Ids.h"
#include "ui/PlayerActivityStack.h"

// Tells which activities occupied the player after a frame. Several can overlap, for example a
// screen and the story behind it.
struct ActivityState {
  using Activity = Zelbrook::Vtui::PlayerActivity;
  static constexpr size_t kActivityCount = static_cast<size_t>(Activity::Hint) + 1;

  // Returns how many screens or scripts of this activity occupy the player, including those in the
  // background.
  int RunningCount(Activity activity) const { return runningCounts[static_cast<size_t>(activity)]; }
  bool MayStart(Activity activity) const { return mayStart[static_cast<size_t>(activity)]; }

  // Returns the screen in front, or null. Screens are components. Activities without a screen use a
  // ScopedActivity, which is none.
  const Engine::Component* FrontScreen() const {
    return dynamic_cast<const Engine::Component*>(backKeyHandler);
  }

  std::optional<Activity> currentActivity;
  const Engine::Object* backKeyHandler = nullptr;
  // True if the current activity is a script, which has no screen. Stored, because the next frame may destroy
  // the screen.
  bool isScriptInFront = false;
  std::array<int, kActivityCount> runningCounts{};
  std::array<bool, kActivityCount> mayStart{};
};

// A simulated player who is impatient and whose frame times vary. While screens open or close, it repeats
// taps, uses two fingers at once and presses the back key. After each frame, it checks that only one activity
// asks for the player's attention, and that completed tasks have changed the furniture.
class ImpatientSimulatedPlayer : public App::SimulatedPlayer {
 public:
  ImpatientSimulatedPlayer(Engine::Application& application, std::filesystem::path pictureFolder,
                           uint32_t seed);

  void Frame() override;

 private:
  using Activity = ActivityState::Activity;

  bool IsRestless() const;
  void TapRestlessly();
  // Reads which activities occupy the player after this frame.
  void RecordCurrentActivity();
  bool HasForbiddenInterruptionBegun(const ActivityState& now) const;
  void RecordInterruptionBy(Activity newActivity);
  bool IsInterruptionOver() const;
  void FailIfActivityInterruptsAnother();
  void FailIfMuseumButtonsShowDuringStory();
  void FailIfCoveredButtonTakesTaps();
  void FailIfTaskLeftFurnitureUnchanged();

  Engine::Application& application_;
  Engine::Random random_;
  Engine::Vec2 lastTapPosition_{0, 0};
  double tapsRestlesslyUntil_ = 0;
  // An activity has started although it may not interrupt the active one.
  struct Interruption {
    Activity newActivity, interrupted;
    double startTime;
    // The result of ActivityState::RunningCount for the interrupted activity when it has ended. Then the
    // interruption is over, too.
    int runningCountWhenOver;
  };
  std::optional<Interruption> interruption_;
  ActivityState latestState_;
  bool isStoryGoingOn_ = false;  // whether the story was the current activity in the last two frames
  std::vector<Vantorel::Museum::TaskId> checkedTasks_;
};
