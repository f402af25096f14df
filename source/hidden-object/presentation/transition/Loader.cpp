#include "hidden-object/presentation/transition/Loader.h"

#include "engine/base/Memory.h"

namespace HiddenObject {

using namespace Engine;

void Loader::SlideCurtainsIn(Action onInAnimComplete) {
  // Nobody could open the doors that these replace, so they go as soon as they are covered.
  const Ref<LoaderSlidingDoors> before = anim;
  anim = doors->Copy<LoaderSlidingDoors>(Self());
  anim->AnimateIn([before, onInAnimComplete] {
    if (before) before->Self().Destroy();
    CallIfSet(onInAnimComplete);
  });
  curtainClosed = true;
}

void Loader::SlideDoorsOut() {
  ReturnFreedMemory();  // nobody waits for a frame yet
  curtainClosed = false;
  if (anim) anim->AnimateOut();
}

}  // namespace HiddenObject
