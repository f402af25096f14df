#pragma once

#include "app/SimulatedPlayer.h"
#include "engine/base/Random.h"
#include "game-bridge/Ids.h"
#include "ui/AttentionTurns.h"

// Tells which features occupied the player after a frame. A feature that occupies the player, for example
// with a screen, is said to have a turn. Each feature has its own AttentionReason.
struct ActiveFeatures {
  using Feature = Zelbrook::Vtui::AttentionReason;
  static constexpr size_t kFeatures = static_cast<size_t>(Feature::Hint) + 1;

  // Returns how many screens or scripts of this feature occupy the player, including those in the background.
  int CountOpenScreensAndScripts(Feature feature) const {
    return openScreensAndRunningScripts[static_cast<size_t>(feature)];
  }
  bool MayStart(Feature feature) const { return mayStart[static_cast<size_t>(feature)]; }

  // Returns the screen in front, or null. Screens are components. Features without a screen use an
  // AttentionTurn, which is none.
  const Engine::Component* FrontScreen() const {
    return dynamic_cast<const Engine::Component*>(backKeyHandler);
  }

  std::optional<Feature> activeFeature;
  const Engine::Object* backKeyHandler = nullptr;
  // True if the active feature shows a screen. Stored, because the next frame may destroy the screen.
  bool isScreenOpen = false;
  std::array<int, kFeatures> openScreensAndRunningScripts{};
  std::array<bool, kFeatures> mayStart{};
};

// A simulated player who is impatient and whose frame times vary. While screens open or close, it repeats
// taps, uses two fingers at once and presses the back key. After each frame, it checks that only one feature
// asks for the player's attention, and that completed tasks have changed the furniture.
class ImpatientSimulatedPlayer : public App::SimulatedPlayer {
 public:
  ImpatientSimulatedPlayer(Engine::Application& application, std::filesystem::path pictureFolder,
                           uint32_t seed);

  void Frame() override;

 private:
  using Feature = ActiveFeatures::Feature;

  // A feature has started although it may not interrupt the active one.
  struct Interruption {
    Feature intruder, interrupted;
    double startTime;
    // The result of ActiveFeatures::CountOpenScreensAndScripts for the interrupted feature when it has ended.
    // Then the interruption is over, too.
    int countAfterInterruptedFeature;
  };

  void TapRestlessly();
  // Reads which features occupy the player after this frame.
  void UpdateActiveFeatures();
  bool HasFeatureInterruptedAnother(const ActiveFeatures& now) const;
  // Describes the interruption that has begun in this frame.
  Interruption DescribeNewInterruption(const ActiveFeatures& now) const;
  bool IsFeatureInterruptionOver() const;
  void FailIfFeatureInterruptsAnother();
  void FailIfMuseumButtonsShowDuringStory();
  void FailIfCoveredButtonTakesTaps();
  void FailIfTaskLeftFurnitureUnchanged();

  Engine::Application& application_;
  Engine::Random random_;
  Engine::Vec2 lastTap_{0, 0};
  double tapsRestlesslyUntil_ = 0;
  std::optional<Interruption> interruption_;
  ActiveFeatures latestState_;
  bool isStoryGoingOn_ = false;  // whether the story was the active feature in the last two frames
  std::vector<Vantorel::Museum::TaskId> tasksDone_;
};
