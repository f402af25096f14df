#include "engine/Components.h"

#include "engine/audio/AudioSource.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Particles.h"
#include "engine/canvas/Text.h"
#include "engine/canvas/TextInput.h"
#include "engine/canvas/effects/BlurredBackdrop.h"
#include "engine/canvas/effects/ColorOverlay.h"
#include "engine/canvas/effects/Dissolve.h"
#include "engine/canvas/effects/HueSaturationBrightness.h"
#include "engine/canvas/effects/Shine.h"
#include "engine/motion/Animator.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/Template.h"

namespace Engine {

void RegisterEngineComponents() {
  // clang-format off: one a line, so that additions don't meet
  REGISTER_COMPONENTS(
      Animator,
      AudioSource,
      BlurredBackdrop,
      Canvas,
      ClipPlayer,
      ColorOverlay,
      Dissolve,
      HueSaturationBrightness,
      Image,
      Particles,
      Shine,
      Text,
      TextInput)
  // clang-format on
}

}  // namespace Engine
