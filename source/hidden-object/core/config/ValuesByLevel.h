#pragma once

#include <vector>

#include "engine/base/Fields.h"

namespace HiddenObject {

// The value of a configuration key at one level. Usually, only the member for its type is set: val, val_f or
// val_s.
struct ConfApiValPair {
  enum class VarType { INT, FLOAT, BOOL, STRING };

  int lev = 0;
  int val = 0;
  float val_f = 0;
  std::string val_s;
  VarType type = VarType::INT;
  FIELDS(lev, val, val_f, val_s, type)
};

// The values of a configuration key at several levels, sorted by level and never empty. Values between two
// levels are interpolated. Before the first and after the last level, the value is constant.
using ValuesByLevel = std::vector<ConfApiValPair>;

int IntAt(const ValuesByLevel& configuredValues, int playerLevel);
float FloatAt(const ValuesByLevel& configuredValues, int playerLevel);

}  // namespace HiddenObject
