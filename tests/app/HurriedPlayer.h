#pragma once

#include "app/SimulatedPlayer.h"
#include "engine/base/Random.h"
#include "game-bridge/Ids.h"
#include "ui/Turns.h"

// Plays on an uneven machine, and can't wait: while anything comes or goes, taps are repeated, two fingers
// are at work at once and the back key is pressed. After each frame it makes sure that one at a time has the
// player, and that the tasks have left what they promised.
class HurriedPlayer : public App::SimulatedPlayer {
 public:
  HurriedPlayer(Engine::Application& application, std::filesystem::path pictureFolder, uint32_t seed);

  void Frame() override;

 private:
  using Asker = Zelbrook::Vtui::Asker;
  static constexpr size_t kAskers = static_cast<size_t>(Asker::Hint) + 1;

  void Fidget();
  void CheckTurns();
  void CheckMuseumButtons();
  void CheckTaps();
  void CheckTasks();

  // What the turns said after a frame.
  struct Standing {
    const Engine::Object* holder = nullptr;
    bool isScreen = false;  // the holder, which may be gone by the next frame
    std::optional<Asker> front;
    std::array<int, kAskers> counts{};
    std::array<bool, kAskers> mayCome{};
  };
  static Standing Look();

  Engine::Application& application_;
  Engine::Random random_;
  Engine::Vec2 lastTap_{0, 0};
  double restlessUntil_ = 0, intrudedSince_ = 0;
  std::optional<std::pair<Asker, Asker>> intrusion_;  // the guest, and in front of whom
  int hostsOnceLeft_ = 0;                             // as many are there without the one or the other
  Standing before_;
  bool isStoryGoingOn_ = false;  // since the last frame at least
  std::vector<Vantorel::Museum::TaskId> tasksDone_;
};
