#pragma once

#include <vector>

#include "engine/base/Fields.h"

namespace HiddenObject {

// A key's number at one level. Only the member of its kind is filled.
struct ConfApiValPair {
  enum class VarType { INT, FLOAT, BOOL, STRING };

  int lev = 0;
  int val = 0;
  float val_f = 0;
  std::string val_s;
  VarType type = VarType::INT;
  FIELDS(lev, val, val_f, val_s, type)
};

// Points in order of level, with straight lines between them and level ones beyond the ends. Never empty.
using LevelCurve = std::vector<ConfApiValPair>;

int IntAt(const LevelCurve& curve, int level);
float FloatAt(const LevelCurve& curve, int level);

}  // namespace HiddenObject
