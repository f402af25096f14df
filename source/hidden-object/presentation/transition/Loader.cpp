#include "hidden-object/presentation/transition/Loader.h"

#include "engine/base/Memory.h"

namespace HiddenObject {

using namespace Engine;

// The doors of an earlier call may still cover the screen. Nothing can open them any more, because `anim`
// refers to the new doors. So they are destroyed as soon as the new doors cover them.
void Loader::SlideCurtainsIn(Action onClosed) {
  const Ref<LoaderSlidingDoors> previousDoors = anim;
  auto& newDoors = doors->Copy<LoaderSlidingDoors>(Self());
  anim = newDoors;
  newDoors.AnimateIn([previousDoors, onClosed] {
    if (previousDoors) previousDoors->Self().Destroy();
    CallIfSet(onClosed);
  });
  curtainClosed = true;
}

void Loader::SlideDoorsOut() {
  ReturnFreedMemoryToSystem();  // before the doors open, because it can delay a frame
  curtainClosed = false;
  if (anim) anim->AnimateOut();
}

}  // namespace HiddenObject
