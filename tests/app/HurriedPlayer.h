#pragma once

#include "app/SimulatedPlayer.h"
#include "engine/base/Random.h"
#include "game-bridge/Ids.h"
#include "ui/AttentionTurns.h"

// A simulated player who is impatient and whose frame times vary. While screens open or close, it repeats
// taps, uses two fingers at once and presses the back key. After each frame, it checks that only one feature
// occupies the player, and that completed tasks have changed the furniture.
class HurriedPlayer : public App::SimulatedPlayer {
 public:
  HurriedPlayer(Engine::Application& application, std::filesystem::path pictureFolder, uint32_t seed);

  void Frame() override;

 private:
  using AttentionReason = Zelbrook::Vtui::AttentionReason;
  static constexpr size_t kAskers = static_cast<size_t>(AttentionReason::Hint) + 1;

  void TapRestlessly();
  void CheckTurns();
  void CheckMuseumButtons();
  void CheckTaps();
  void CheckTasks();

  // The state of the turns after a frame. A turn is the right to occupy the player, for example with a
  // screen.
  struct TurnState {
    const Engine::Object* holder = nullptr;
    // Whether the holder is a component; stored because the holder may be destroyed in the next frame.
    bool isScreen = false;
    std::optional<AttentionReason> front;
    std::array<int, kAskers> counts{};
    std::array<bool, kAskers> isAllowed{};
  };
  static TurnState ReadTurns();

  Engine::Application& application_;
  Engine::Random random_;
  Engine::Vec2 lastTap_{0, 0};
  double restlessUntil_ = 0, intrudedSince_ = 0;
  // The feature that took a turn without permission, and the one that it interrupted.
  std::optional<std::pair<AttentionReason, AttentionReason>> intrusion_;
  int hostTurnsAfterIntrusion_ =
      0;  // the intrusion ends when the interrupted feature has only this many turns left
  TurnState before_;
  bool isStoryGoingOn_ = false;  // whether the story had the turn in the last two frames
  std::vector<Vantorel::Museum::TaskId> tasksDone_;
};
