#pragma once

#include "engine/scene/Shared.h"
#include "engine/scene/Template.h"
#include "hidden-object/presentation/transition/LoaderSlidingDoors.h"

namespace HiddenObject {

// Owns the doors behind which a level is set up. There are none while they are open.
class Loader : public Engine::Widget, public Engine::Single<Loader> {
 public:
  std::shared_ptr<const Engine::Template> doors;
  FIELDS(doors)

  // Calls back when the doors have met; this outlives scenes, so hand in a Guarded callback.
  void SlideCurtainsIn(Action onInAnimComplete);
  // LoaderSlidingDoors::OnOpened tells when they are open, never from within this call.
  void SlideDoorsOut();

  Engine::Ref<LoaderSlidingDoors> anim;
  // From the request to close until the request to open; LoaderSO tells how the doors really stand.
  bool curtainClosed = false;
};

}  // namespace HiddenObject
