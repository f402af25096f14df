/*
 * Copies a white template into the current scene, where its component plays an optional sound,
 * fades out and removes itself.
 */
#include "hidden-object/presentation/kit/WhiteFlashFullScreen.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/canvas/Image.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "hidden-object/presentation/sound/AudioManager.h"

namespace HiddenObject {

using namespace Engine;

void WhiteFlashFullScreen(bool useSound) {
  Template::Load("hidden-object/kit/white-flash")->Copy<WhiteFlashMono>(World::Current().Scene()).useSound =
      useSound;
}

void WhiteFlashMono::OnStart() {
  if (auto* audio = AudioManager::Instance(); audio && useSound) audio->playSFX(AudioManager::SFX::FLASH);
  FadeTo(Self(), 0, 0.5);
  // The wait is 0.1 seconds longer than the fade, so the node is not removed while it is still
  // visible.
  After(0.6, [this] { Self().Destroy(); });
}

}  // namespace HiddenObject
