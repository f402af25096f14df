#include "museum/assets/Components.h"

#include "engine/scene/Template.h"
#include "museum/assets/sheets/BundledAssets.h"
#include "museum/assets/sound/AudioCrossfader.h"
#include "museum/assets/sound/PositionalAudio.h"
#include "museum/assets/sound/SoundEffectBank.h"

namespace Vantorel::Museum {

void RegisterAssetComponents() {
  // One component per line, so that two branches that add components cause no merge conflict.
  // clang-format off
  REGISTER_COMPONENTS(
      AudioCrossfader,
      BundledAssets,
      PlaySoundOnStart,
      PositionalAudio,
      SoundEffectBank,
      TimedPositionalAudio)
  // clang-format on
}

}  // namespace Vantorel::Museum
