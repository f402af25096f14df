#include "hidden-object/presentation/transition/Loader.h"

#include "engine/base/Memory.h"

namespace HiddenObject {

using namespace Engine;

void Loader::SlideCurtainsIn(Action onInAnimComplete) {
  // The doors of an earlier call may still cover the screen. After the next lines, `anim` refers to the new
  // doors, and nothing could open the old ones. Therefore the old doors are destroyed as soon as the new ones
  // cover them.
  const Ref<LoaderSlidingDoors> previousDoors = anim;
  auto& newDoors = doors->Copy<LoaderSlidingDoors>(Self());
  anim = newDoors;
  newDoors.AnimateIn([previousDoors, onInAnimComplete] {
    if (previousDoors) previousDoors->Self().Destroy();
    CallIfSet(onInAnimComplete);
  });
  curtainClosed = true;
}

void Loader::SlideDoorsOut() {
  ReturnFreedMemory();  // before the doors open, because it can delay a frame
  curtainClosed = false;
  if (anim) anim->AnimateOut();
}

}  // namespace HiddenObject
