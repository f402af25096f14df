#pragma once

#include "engine/scene/Shared.h"
#include "engine/scene/Template.h"
#include "hidden-object/presentation/transition/LoaderSlidingDoors.h"

namespace HiddenObject {

// Shows the loading screen: two sliding doors that cover the screen while a level is prepared. The doors are
// destroyed when they have opened again.
class Loader : public Engine::Widget, public Engine::Single<Loader> {
 public:
  std::shared_ptr<const Engine::Template> doors;
  FIELDS(doors)

  // Covers the screen with two sliding doors (the "curtains"), and calls `onClosed` when they are closed.
  // This object outlives engine scenes, so wrap the callback in Guarded(), which skips it if its owner has
  // been destroyed.
  void SlideCurtainsIn(Action onClosed);
  // Opens the doors. LoaderSlidingDoors::OnOpened is raised when they are open, always after this call has
  // returned.
  void SlideDoorsOut();

  Engine::Ref<LoaderSlidingDoors> anim;
  // True from the request to close the doors until the request to open them. In contrast,
  // LoaderSO::curtainClosed is true only while the doors are really closed.
  bool curtainClosed = false;
};

}  // namespace HiddenObject
