#pragma once

#include <functional>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/base/Object.h"

namespace HiddenObject {

struct ABConfigLevel {
  std::string id;
  int idx = 0;
  FIELDS(id, idx)
};

// A changed order of the levels, for a test with some of the players.
struct LevelABConfigVO {
  std::string name, comment, dateCreated, dateModified, id;
  int levelsRangeMin = 0, levelsRangeMax = 0;
  bool remoteConfigBranchA = false, remoteConfigBranchB = false;
  std::vector<ABConfigLevel> levels;
  FIELDS(name, comment, dateCreated, dateModified, id, levelsRangeMin, levelsRangeMax, remoteConfigBranchA,
         remoteConfigBranchB, levels)
};

// Spare: nothing uses this class at present. It loads a LevelABConfigVO from the device or, if there is none,
// from the content server. Then it calls one of the two callbacks, unless this object has been destroyed
// before. If the file is on the device, the callback is called in the constructor.
class LevelConfigManager : public Engine::Object {
 public:
  LevelConfigManager(const std::string& id, std::function<void(const LevelABConfigVO&)> onLoaded,
                     std::function<void()> onFail);

 private:
  void Download(const std::string& id);
  void Parse();

  std::function<void(const LevelABConfigVO&)> onLoaded_;
  std::function<void()> onFail_;
};

}  // namespace HiddenObject
