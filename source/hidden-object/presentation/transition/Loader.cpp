#include "hidden-object/presentation/transition/Loader.h"

#include "engine/base/Memory.h"

namespace HiddenObject {

using namespace Engine;

void Loader::SlideCurtainsIn(Action onInAnimComplete) {
  const Template& curtainTemplate = *doors;
  Ref<LoaderSlidingDoors>& currentCurtain = anim;
  // The curtain (two sliding doors) of an earlier call may still cover the screen. After the next lines,
  // nothing could open it, because `anim` refers to the new curtain. Therefore the old curtain is destroyed
  // as soon as the new one covers it.
  const Ref<LoaderSlidingDoors> previousCurtain = currentCurtain;
  auto& newCurtain = curtainTemplate.Copy<LoaderSlidingDoors>(Self());
  currentCurtain = newCurtain;
  newCurtain.AnimateIn([previousCurtain, onInAnimComplete] {
    if (previousCurtain) previousCurtain->Self().Destroy();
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
