/*
 * Replaces the box and centre of all emitters below this node; in a 1000 x 600 picture, a
 * `shapeScale` of {1, 0.5} gives a box of 1000 x 300.
 */
#include "hidden-object/level/ambience/SFXFitting.h"

#include "engine/canvas/Particles.h"

namespace HiddenObject::sfx {

using namespace Engine;

void SFXFitting::OnStart() {
  const RectNode* background = Self().ParentRect();
  if (!background) return ReportError("BG Image Transform not fouind");
  std::vector<Particles*> emitters;
  Self().GetAllInChildren(emitters);
  for (Particles* emitter : emitters) {
    emitter->boxSize = shapeScale * background->Size();
    emitter->shapePosition = shapePosition * background->Size();
  }
}

}  // namespace HiddenObject::sfx
