#pragma once

#include "app/SimulatedPlayer.h"
#include "engine/base/Random.h"
#include "game-bridge/Ids.h"
#include "ui/PlayerActivityStack.h"

// The activities of the player at the end of a frame. Each window, level or script of the story is an
// activity. Several activities can overlap, for example a screen and the story behind it.
struct ActivityState {
  using Activity = Zelbrook::Vtui::PlayerActivity;
  static constexpr size_t kActivityCount = static_cast<size_t>(Activity::Hint) + 1;

  // Returns how many screens or scripts of this kind are running, including those behind other ones.
  int RunningCount(Activity activity) const { return runningCounts[static_cast<size_t>(activity)]; }
  bool MayStart(Activity activity) const { return mayStart[static_cast<size_t>(activity)]; }

  std::optional<Activity> currentActivity;
  // The next frame may destroy both objects. Afterwards, only compare the pointers.
  const Engine::Object* backKeyHandler = nullptr;
  const Engine::Component* frontScreen = nullptr;  // `backKeyHandler` if it is a component, otherwise null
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

  bool IsTappingImpatiently() const;
  float RandomFrameSeconds();
  void BecomeImpatientAfterTap();
  void TapImpatiently();
  // Stores what the player is busy with after this frame, such as a window, a level or the story.
  void RecordCurrentActivity();
  void RecordInterruptionBy(Activity newActivity);
  bool HasForbiddenInterruptionEnded() const;
  void FailIfActivityInterruptsAnother();
  void FailIfMuseumButtonsShowDuringStory();
  bool AreMuseumButtonsCovered() const;
  void FailIfCoveredButtonTakesTaps();
  void FailIfTaskLeftFurnitureUnchanged();

  Engine::Application& application_;
  Engine::Random random_;
  Engine::Vec2 lastTapPosition_{0, 0};
  double tapsImpatientlyUntil_ = 0;
  // A forbidden interruption: an activity has started on top of one that it is not allowed to interrupt.
  struct Interruption {
    Activity newActivity, interrupted;
    double startTime;
    // The interrupted activity counts as ended when at most this many activities of its kind are running.
    int runningCountWhenOver;
  };
  std::optional<Interruption> interruption_;
  ActivityState latestState_;
  bool isStoryGoingOn_ = false;  // whether the story was the current activity in the last two frames
  std::vector<Vantorel::Museum::TaskId> checkedTasks_;
};
