#pragma once

#include <map>
#include <optional>
#include <string>

#include "hidden-object/core/config/ValuesByLevel.h"

namespace HiddenObject {

// The quantity of each prize on the reward wheel.
struct WheelConf {
  int coinsBL = 0, coinsBR = 0, coinsTL = 0, coinsTR = 0, energy = 0, flashlight = 0, hint = 0, unEnergy = 0;
  FIELDS(coinsBL, coinsBR, coinsTL, coinsTR, energy, flashlight, hint, unEnergy)

  // Returns whether all quantities are greater than 0.
  bool AreAllPrizeAmountsPositive() const {
    return std::min({coinsBL, coinsBR, coinsTL, coinsTR, energy, flashlight, hint, unEnergy}) > 0;
  }
};

inline constexpr WheelConf kDefaultWheel{.coinsBL = 15,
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

  // Reads a version such as "1.4.2". Missing numbers are 0.
  static AppVersionVO Parse(const std::string& text);
  auto operator<=>(const AppVersionVO&) const = default;
};

struct BranchMetaVO {
  std::string branch;
  int ratio = 0;  // the percentage of the players who get this branch
  FIELDS(branch, ratio)
};

struct MetaVO {
  std::vector<BranchMetaVO> branches;
  AppVersionVO minCompatibleVersion;
  FIELDS(branches, minCompatibleVersion)

  // Chooses a branch by a random number from 0 to 99, so that each branch gets its percentage of the players.
  // If the percentages add up to less than 100, the highest numbers belong to no branch, and the result is
  // empty.
  std::string ChooseAbTestBranch(int randomPercent) const;
};

using ConfBranch = std::map<std::string, ValuesByLevel>;

// The content of "config.json". For each branch of the A/B test, it contains named values that can change
// with the level. For example, "numHints": {"l0": 5, "l10": 3} means 5 hints at level 0 and 3 hints from
// level 10 on. In between, the value is interpolated.
struct ConfDocument {
  MetaVO meta;
  std::map<std::string, ConfBranch> branches_dic;
  std::map<std::string, WheelConf> prizeWheels;

  // Throws Engine::JsonProblem if the text is invalid, for example if it contains no branch of the A/B test.
  // Mistakes in the values of the reward wheel are only reported.
  static ConfDocument Parse(const std::string& text);
};

}  // namespace HiddenObject
