#include "museum/launch/Components.h"

#include "engine/scene/Template.h"
#include "museum/launch/DailyRewardsManager.h"
#include "museum/launch/InvokeNextLevel.h"
#include "museum/launch/MetagameCore.h"

namespace Vantorel::Museum {

void RegisterLaunchComponents() {
  // One component per line, so that two branches that add components rarely cause a merge conflict.
  // clang-format off
  REGISTER_COMPONENTS(
      DailyRewardsManager,
      InvokeNextLevel,
      MetagameCore)
  // clang-format on
}

}  // namespace Vantorel::Museum
