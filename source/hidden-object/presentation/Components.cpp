#include "hidden-object/presentation/Components.h"

#include "engine/scene/ComponentTypes.h"
#include "engine/scene/Template.h"
#include "hidden-object/presentation/sound/AudioManager.h"
#include "hidden-object/presentation/sound/MusicPlayer.h"

namespace HiddenObject {

void RegisterPresentationComponents() {
  // One a line, so that additions don't meet.
  // clang-format off
  REGISTER_COMPONENTS(
      AudioManager,
      MusicPlayer)
  // clang-format on
}

}  // namespace HiddenObject
