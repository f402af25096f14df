#include "hidden-object/start/Components.h"

#include "engine/scene/Template.h"
#include "hidden-object/start/CoreGameManager.h"
#include "hidden-object/start/HOGGameWrapper.h"
#include "hidden-object/start/IntroVideo.h"
#include "hidden-object/start/MetaTransPanel.h"
#include "hidden-object/start/PackagePadding.h"
#include "hidden-object/start/StartScene.h"

namespace HiddenObject {

// The function has one name per line, so that changes on different branches don't conflict.
void RegisterLaunchAndStartScreenComponents() {
  // clang-format off
  REGISTER_COMPONENTS(
      CoreGameManager,
      HOGGameWrapper,
      IntroVideo,
      MetaTransPanel,
      PackagePadding,
      StartScene)
  // clang-format on
}

}  // namespace HiddenObject
