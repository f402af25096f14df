#pragma once

#include <map>
#include <optional>
#include <string>

#include "hidden-object/core/config/LevelCurve.h"

namespace HiddenObject {

// The prizes of the reward wheel.
struct WheelConf {
  int coinsBL = 0, coinsBR = 0, coinsTL = 0, coinsTR = 0, energy = 0, flashlight = 0, hint = 0, unEnergy = 0;
  FIELDS(coinsBL, coinsBR, coinsTL, coinsTR, energy, flashlight, hint, unEnergy)

  // Every segment is worth something.
  bool IsSound() const {
    return std::min({coinsBL, coinsBR, coinsTL, coinsTR, energy, flashlight, hint, unEnergy}) > 0;
  }
};

inline constexpr WheelConf kBuiltInWheel{.coinsBL = 15,
                                         .coinsBR = 10,
                                         .coinsTL = 25,
                                         .coinsTR = 50,
                                         .energy = 25,
                                         .flashlight = 1,
                                         .hint = 3,
                                         .unEnergy = 1};

struct AppVersionVO {
  int major = 0, minor = 0, dev = 0;
  FIELDS(major, minor, dev)

  // From "1.4.2"; what is missing counts as 0.
  static AppVersionVO Parse(const std::string& text);
  auto operator<=>(const AppVersionVO&) const = default;
};

struct BranchMetaVO {
  std::string branch;
  int ratio = 0;  // of 100 players, so many get it
  FIELDS(branch, ratio)
};

struct MetaVO {
  std::vector<BranchMetaVO> branches;
  AppVersionVO minCompatibleVersion;
  FIELDS(branches, minCompatibleVersion)

  // The branch for a roll from 0 to 99; empty when the ratios don't reach that far.
  std::string BranchFor(int roll) const;
};

using ConfBranch = std::map<std::string, LevelCurve>;

// "config.json": for each A/B branch, named numbers as curves over the level, such as "numHints": {"l0": 5,
// "l10": 3}.
struct ConfDocument {
  MetaVO meta;
  std::map<std::string, ConfBranch> branches_dic;
  std::map<std::string, WheelConf> wheels;

  // Throws Engine::JsonProblem unless there is a branch and all but the wheels is sound.
  static ConfDocument Parse(const std::string& text);
};

}  // namespace HiddenObject
