#include "hidden-object/start/LoginReward.h"

namespace HiddenObject {

Engine::Routine GrantLoginReward() {
  co_return;
}

}  // namespace HiddenObject
